// Quests, invitations and shared posts: each reward is paid once.
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

const goldOf = async (person: Awaited<ReturnType<typeof signedIn>>) =>
  (await person.call('GET', '/me/wallet')).body.goldCoins as number;

it('pays a finished quest once, and an unfinished one never', async () => {
  const asha = await signedIn(sandbox, 'asha', 'quests');
  const { quests } = (await asha.call('GET', '/events/quests')).body;
  const finished = quests.find(
    (one: Record<string, unknown>) => one.completed && !one.claimed && one.rewardItem,
  );
  const before = await goldOf(asha);
  const claim = (questId: string) => asha.call('POST', '/events/claim-quest', { questId });
  const claims = await Promise.all([claim(finished.id), claim(finished.id), claim('quest_gift_50m')]);
  expect(claims.map(({ status }) => status).sort()).toEqual([200, 409, 409]);
  expect((await goldOf(asha)) - before).toBe(finished.rewardCoins);
});

it('pays for an invited friend once for each step, and refuses people who invited each other', async () => {
  const [asha, kabir] = [
    await signedIn(sandbox, 'asha', 'friends'),
    await signedIn(sandbox, 'kabir', 'friends'),
  ];
  const { inviteCode, totalInvited } = (await asha.call('GET', '/economy/invites')).body;
  const [hers, his] = [await goldOf(asha), await goldOf(kabir)];
  const bind = (who: typeof asha, code: string) => who.call('POST', '/economy/invites/bind', { code });
  expect((await bind(asha, inviteCode)).body.code).toBe('OWN_CODE');
  expect((await bind(kabir, 'NOSUCH')).body.code).toBe('UNKNOWN_CODE');
  expect((await bind(kabir, inviteCode.toLowerCase())).status).toBe(200);
  expect((await bind(kabir, inviteCode)).body.code).toBe('ALREADY_BOUND');
  expect([(await goldOf(asha)) - hers, (await goldOf(kabir)) - his]).toEqual([750_000, 50_000]);

  // The friend's first visit to a room is the second step.
  await kabir.call('POST', '/me/onboarding/complete', { dateOfBirth: '1998-04-02' });
  const room = [...sandbox.world('friends').rooms.values()].find(({ name }) => name === 'Sunset Lounge')!;
  for (let i = 0; i < 2; i++) {
    const socket = await kabir.socket(`/ws/rooms/${room.id}`);
    socket.close();
    await socket.closed;
  }
  expect((await goldOf(asha)) - hers).toBe(1_500_000);
  expect((await asha.call('GET', '/economy/invites')).body.totalInvited).toBe(totalInvited + 1);

  const claim = () => asha.call('POST', '/economy/invites/claim-milestone', { milestoneCount: 5, count: 5 });
  expect((await Promise.all([claim(), claim()])).map(({ status }) => status).sort()).toEqual([200, 409]);

  // Asha invited Kabir, and Kabir now invites Ravi. Ravi must not invite Asha in turn.
  const ravi = await signedIn(sandbox, 'ravi', 'friends');
  const codeOf = async (who: typeof asha) => (await who.call('GET', '/economy/invites')).body.inviteCode;
  expect((await bind(ravi, await codeOf(kabir))).status).toBe(200);
  expect((await bind(asha, await codeOf(ravi))).body.code).toBe('INVITED_EACH_OTHER');
});

it('accepts only links to posts on the chosen platform, and each once', async () => {
  const ravi = await signedIn(sandbox, 'ravi', 'posts');
  const submit = async (platform: string, url: string) =>
    (await ravi.call('POST', '/share-promo/submit', { platform, url })).status;
  expect(await submit('instagram', 'https://instagram.com.example.org/reel/1')).toBe(400);
  expect(await submit('youtube', 'javascript:alert(1)')).toBe(400);
  expect(await submit('youtube', 'https://youtu.be/abc')).toBe(200);
  expect(await submit('youtube', 'https://youtu.be/abc')).toBe(409);
  // A post doesn't count before its views are verified.
  expect((await ravi.call('GET', '/share-promo/leaderboard')).body).toMatchObject({
    myRank: null,
    myScore: 0,
  });
});
