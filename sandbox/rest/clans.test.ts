/** @jest-environment node */
import type { FamilyDetails, FamilyLeague, FamilyRecord, HallPage, WishingTree } from '@/shared/wire/family';
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';
import { weekStart } from '../world/calendar';
import { families } from '../world/families';
import { walletOf } from '../world/wallets';

const DAY_MS = 86_400_000;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

async function begin(name: string) {
  const control = caller(sandbox, name);
  await control.call('POST', '/sandbox/worlds', { name, scenario: 'quiet' });
  const world = sandbox.world(name);
  const as = async (username: string) => {
    const user = await signedIn(sandbox, username, name);
    const my = async () => (await user.call<FamilyDetails>('GET', '/clans/my')).body;
    const tagSeenBy = async (viewer: { call: typeof user.call }) =>
      (await viewer.call('POST', '/users/batch', { ids: [user.userId] })).body[0].clanTag;
    return { ...user, my, tagSeenBy };
  };
  const moveTo = (time: number) => control.call('POST', '/sandbox/clock', { now: time });
  return { world, as, moveTo };
}

const ROYALS = { name: 'Royals', tag: 'roy', description: '', currency: 'gold' };

test('founds a family for a single payment, and refuses invalid names and tags', async () => {
  const { world, as } = await begin('founding');
  const [kabir, asha] = [await as('kabir'), await as('asha')];
  const wallet = walletOf(world, kabir.userId);
  const createFamily = async (changes = {}) =>
    (await kabir.call('POST', '/clans', { ...ROYALS, ...changes })).body?.code;
  expect(await createFamily()).toBe('INSUFFICIENT_COINS');
  wallet.goldCoins = 12_000_000;
  expect([
    await createFamily({ tag: 'SUN' }),
    await createFamily({ tag: 'R' }),
    await createFamily({ name: '' }),
  ]).toEqual(['TAG_TAKEN', 'INVALID_TAG', 'INVALID_NAME']);
  expect(wallet.goldCoins).toBe(12_000_000);
  expect(await Promise.all([createFamily(), createFamily()])).toContain('ALREADY_IN_CLAN');
  expect(wallet.goldCoins).toBe(7_000_000);
  expect(await kabir.my()).toMatchObject({ clan: { name: 'Royals', tag: 'ROY' }, clanRole: 'leader' });
  expect(await kabir.tagSeenBy(asha)).toBe('ROY');
});

test('lets an accepted member write in the chat and take over the family, until it is disbanded', async () => {
  const { as } = await begin('belonging');
  const [asha, kabir] = [await as('asha'), await as('kabir')];
  const id = (await asha.my()).clan!._id;
  expect((await kabir.call('POST', `/clans/${id}/join`)).body).toEqual({ status: 'pending' });
  expect((await kabir.call('POST', `/clans/${id}/apply`)).status).toBe(409);
  const waiting = (await asha.call('GET', `/clans/${id}/applications`)).body as {
    id: string;
    userId: string;
  }[];
  const own = waiting.find(({ userId }) => userId === kabir.userId)!;
  expect((await kabir.call('POST', `/clans/applications/${own.id}/approve`)).status).toBe(403);
  await asha.call('POST', `/clans/applications/${own.id}/approve`);

  const { groupId } = (await kabir.call('GET', `/clans/${id}/chat`)).body;
  const write = () => kabir.call('POST', `/groups/${groupId}/messages`, { type: 'text', content: 'Hello!' });
  expect((await write()).status).toBe(200);
  // A member who could leave the chat would miss everything the family writes.
  expect((await kabir.call('POST', `/groups/${groupId}/leave`)).body.code).toBe('FAMILY_CHAT');

  expect((await asha.call('POST', '/clans/leave')).body.code).toBe('LEADER_CANNOT_LEAVE');
  await asha.call('POST', '/clans/roles', { targetUserId: kabir.userId, role: 'officer' });
  expect((await kabir.call('POST', `/clans/members/${asha.userId}/kick`)).status).toBe(403);
  await asha.call('POST', '/clans/transfer', { targetUserId: kabir.userId, leave: true });
  expect([(await asha.my()).clan, (await kabir.my()).clanRole]).toEqual([null, 'leader']);
  // The field must be null: if it were missing, clients would go on showing the old tag.
  expect(await asha.tagSeenBy(kabir)).toBeNull();

  await kabir.call('POST', '/clans/disband');
  expect((await kabir.my()).clan).toBeNull();
  expect((await write()).status).toBe(404);
});

test('accepts applications automatically while the leader is signed out', async () => {
  const { world, as, moveTo } = await begin('answers');
  const kabir = await as('kabir');
  const { _id } = (await kabir.call<FamilyRecord[]>('GET', '/clans/leaderboard')).body.at(-2)!;
  // Somebody signs in as the family's leader, and out again.
  const { leaderId } = families(world).get(_id)!;
  world.sessions.open(leaderId, '');
  world.sessions.closeAllOf(leaderId);
  await kabir.call('POST', `/clans/${_id}/apply`);
  expect((await kabir.my()).clan).toBeNull();
  await moveTo(world.now() + 60_000);
  expect((await kabir.my()).clan).toMatchObject({ _id });
});

test("pays the gold shown for watering the family's tree, and a stage's reward only after three days of watering", async () => {
  const { world, as, moveTo } = await begin('watering');
  const monday = weekStart(world.now()) + 7 * DAY_MS + DAY_MS / 2;
  await moveTo(monday);
  const asha = await as('asha');
  const path = `/clans/${(await asha.my()).clan!._id}/tree`;
  const tree = async () => (await asha.call<WishingTree>('GET', path)).body;
  const wallet = walletOf(world, asha.userId);
  const claim = async () => (await asha.call('POST', `${path}/claim`, { stage: 2 })).body;
  for (let day = 0; day < 3; day++) {
    await moveTo(monday + day * DAY_MS);
    const [{ dailyGold, myWateringDays }, before] = [await tree(), wallet.goldCoins];
    expect(myWateringDays).toBe(day);
    expect((await claim()).code).toBe('UNDER_MIN_DAYS');
    const answers = await Promise.all([1, 2].map(() => asha.call('POST', `${path}/water`)));
    expect(answers.map(({ status }) => status).sort()).toEqual([200, 409]);
    expect(wallet.goldCoins - before).toBe(dailyGold);
  }
  expect((await tree()).claimableStages).toContain(2);
  expect(await claim()).toMatchObject({ goldGranted: 40_000, trialItem: { durationDays: 3 } });
  expect((await claim()).code).toBe('ALREADY_CLAIMED');
  await moveTo(monday + 7 * DAY_MS);
  expect(await tree()).toMatchObject({ myWateringDays: 0, claimableStages: [] });

  // A user is paid for only one watering a day, even after a change of family.
  const ravi = await as('ravi');
  expect((await ravi.call('POST', `${path}/water`)).status).toBe(200);
  await ravi.call('POST', '/clans/leave');
  const families = (await ravi.call<FamilyRecord[]>('GET', '/clans/leaderboard')).body;
  // A family below level 5 lets anybody join.
  const young = `/clans/${families.find(({ clanLevel }) => clanLevel < 5)!._id}`;
  expect((await ravi.call('POST', `${young}/join`)).body).toEqual({ status: 'joined' });
  expect((await ravi.call('POST', `${young}/tree/water`)).body.code).toBe('ALREADY_WATERED');
});

test('pays a finished quest once a month', async () => {
  const { world, as } = await begin('quests');
  const asha = await as('asha');
  const wallet = walletOf(world, asha.userId);
  const before = wallet.goldCoins;
  const claim = (id: string) => asha.call('POST', `/clans/quests/${id}/claim`);
  expect((await claim('family_gifts')).body.code).toBe('NOT_COMPLETED');
  const answers = await Promise.all([claim('family_mic_days'), claim('family_mic_days')]);
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 409]);
  expect(wallet.goldCoins - before).toBe(100_000);
});

test('pays the champions at the end of a league week, and lists past weeks in pages without gaps', async () => {
  const { world, as, moveTo } = await begin('league');
  const harpreet = await as('harpreet');
  const league = async () => (await harpreet.call<FamilyLeague>('GET', '/clans/league/current')).body;
  const { weekKey, weekEndsAt } = await league();
  const wallet = walletOf(world, harpreet.userId);
  const before = wallet.goldCoins;
  await moveTo(Date.parse(weekEndsAt) + 60_000);
  expect(wallet.goldCoins).toBeGreaterThan(before);
  expect((await league()).weekKey > weekKey).toBe(true);

  const seen: string[] = [];
  let next: string | null | undefined = '';
  do {
    const path: string = `/clans/league/hall-of-champions?limit=12&beforeWeekKey=${next}`;
    const page: HallPage = (await harpreet.call<HallPage>('GET', path)).body;
    seen.push(...(page.weeks ?? []).map((week) => week.weekKey));
    expect(page.weeks?.every(({ champions }) => champions.length > 0)).toBe(true);
    next = page.nextBeforeWeekKey;
  } while (next);
  expect(seen[0]).toBe(weekKey);
  expect(new Set(seen).size).toBe(31);
  expect([...seen].sort().reverse()).toEqual(seen);
});
