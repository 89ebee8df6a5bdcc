// Checks that users see the changes that administrators make to wallets, withdrawals and switches.
import type { AuditEntry } from '@/shared/wire/admin-content';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

/**
 * One sandbox server serves all these tests, and each test signs its users in to a named world.
 * The tests change something as Meera through the administrators' routes, then read the result as
 * the user it concerns, over REST or a socket. Most worlds belong to one test, but 'reports' is
 * used by two, so the later one finds what the earlier one left there.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/** Signs in Meera, who is an administrator, and another user. */
const both = async (world: string, other = 'asha') =>
  [await signedIn(sandbox, 'meera', world), await signedIn(sandbox, other, world)] as const;

it('adjusts a wallet once for each idempotency key, and never below zero', async () => {
  const [meera, asha] = await both('wallet');
  const wallet = async () => (await asha.call('GET', '/me/wallet')).body;
  // The order is spread last, so it can replace the defaults. Calls that name no coins still send
  // a valid 0.
  const adjust = (order: object) =>
    meera.call('POST', `/admin/users/${asha.userId}/wallet-adjustment`, {
      coins: 0,
      reason: 'Lost in a game',
      ...order,
    });
  const before = await wallet();
  const order = { coins: 700, diamonds: -100, idempotencyKey: 'a', rechargeInr: 500 };
  // Both requests are under way together, so the key must also hold when the second arrives before
  // the first is answered.
  const answers = await Promise.all([adjust(order), adjust(order)]);
  expect(answers[0].body).toMatchObject({ vipTier: 3 });
  expect(answers[1].body).toEqual(answers[0].body);
  const after = await wallet();
  // The same order went out twice, yet gold rises by 700 and not 1,400, and diamonds fall by 100
  // and not 200.
  expect([after.goldCoins - before.goldCoins, after.diamonds - before.diamonds]).toEqual([700, -100]);

  // The 5 coins alone would be fine; the super coins would fall below zero. The comparison of gold
  // at the end shows that the order is refused as a whole and not applied in part.
  const tooMuch = await adjust({ coins: 5, superCoins: -1e9, idempotencyKey: 'b' });
  expect(tooMuch.body.code).toBe('INSUFFICIENT_BALANCE');
  // A fraction, a huge number sent as text, and a recharge of 100,001 are each refused as invalid
  // input.
  for (const wrong of [{ coins: 1.5 }, { coins: '1e30' }, { rechargeInr: 100_001 }])
    expect((await adjust({ ...wrong, idempotencyKey: 'c' })).status).toBe(400);
  expect((await wallet()).goldCoins).toBe(after.goldCoins);
});

it('pays a withdrawal out once, or returns it once', async () => {
  const [meera, ravi] = await both('payouts', 'ravi');
  const list = async () => (await meera.call('GET', '/admin/withdrawals?status=pending,approved')).body;
  const decide = async (id: string, step: string) =>
    (await meera.call('POST', `/admin/withdrawals/${id}/${step}`, { reason: 'No' })).status;
  // The list holds pending and approved withdrawals of all users, so Ravi's own is picked by
  // username.
  const own = (await list()).find(({ username }: { username: string }) => username === 'ravi');
  const diamonds = async () => (await ravi.call('GET', '/me/wallet')).body.superDiamonds;
  const before = await diamonds();
  // The socket is opened before the rejections, so the message about the refund cannot be missed.
  const socket = await ravi.socket('/ws/me');
  const refunds = await Promise.all([decide(own._id, 'reject'), decide(own._id, 'reject')]);
  await socket.next('WALLET_CHANGED');
  // Either request may win, so the statuses are sorted before the comparison: one succeeds and the
  // other meets a conflict.
  expect(refunds.sort()).toEqual([204, 409]);
  // The diamonds come back once. A double refund would show twice the amount of the withdrawal.
  expect((await diamonds()) - before).toBe(own.diamondsAmount);

  // The list is fetched again: Ravi's withdrawal is rejected by now and no longer matches the
  // filter, so this finds another one.
  const waiting = (await list()).find(({ status }: { status: string }) => status === 'pending');
  // A withdrawal must be approved before it can be completed, and a completed one can no longer be
  // rejected. The four calls walk through that order, with a refused step at each end.
  expect(await decide(waiting._id, 'complete')).toBe(409);
  expect(await decide(waiting._id, 'approve')).toBe(204);
  expect(await decide(waiting._id, 'complete')).toBe(204);
  expect(await decide(waiting._id, 'reject')).toBe(409);
});

it('refuses stakes for a paused game, and tells everybody', async () => {
  const [meera, asha] = await both('games');
  const socket = await asha.socket('/ws/me');
  // Gives the code of the refusal, or undefined when the stake is accepted.
  const stake = async () => (await asha.call('POST', '/games/greedy/bet', { bets: { 0: 100 } })).body.code;
  await meera.call('POST', '/admin/minigames/greedy/kill-switch', { enabled: false });
  // Waiting for the message proves that a user who did nothing hears of the pause, and that the
  // bootstrap is read after it.
  await socket.next('PLATFORM_CHANGED');
  expect((await asha.call('GET', '/api/v1/bootstrap')).body.pausedGames).toEqual(['greedy']);
  expect(await stake()).toBe('GAME_PAUSED');
  await meera.call('POST', '/admin/minigames/greedy/kill-switch', { enabled: true });
  // Only the pause is tested here, so a refusal for another reason would still pass.
  expect(await stake()).not.toBe('GAME_PAUSED');
});

it('offers an update to older versions, and requires it below the minimum', async () => {
  const [meera, asha] = await both('update');
  const verdict = async (build: string) =>
    (await asha.call('GET', `/system-config/app-version?build=${build}`)).body.updateStatus;
  // Before any change, 230 counts as current. The same build gets another verdict once the policy
  // below is set.
  expect(await verdict('230')).toBe('up_to_date');
  expect((await asha.call('POST', '/system-config/app-version', { latestBuild: 1 })).status).toBe(403);
  // Nobody could update to a minimum above the latest version.
  const beyond = { latestBuild: 240, minSupportedBuild: 2_300 };
  expect((await meera.call('POST', '/system-config/app-version', beyond)).status).toBe(400);
  await meera.call('POST', '/system-config/app-version', { latestBuild: 240, minSupportedBuild: 230 });
  // With 240 as the latest and 230 as the minimum, 229 is below the minimum and must update, 230
  // meets it exactly and is only offered the update, and 240 is current. A build that is not a
  // number, such as 'dev', is left alone. Promise.all keeps the answers in the order of the
  // builds.
  expect(await Promise.all(['229', '230', '240', 'dev'].map(verdict))).toEqual([
    'update_blocking',
    'update_available',
    'up_to_date',
    'up_to_date',
  ]);
});

it('hides an administrator in invisible mode, and gives them no seat', async () => {
  const [meera, asha] = await both('ghost');
  // The room is read straight from the state of the world, which must hold one that Asha owns.
  const room = [...sandbox.world('ghost').rooms.values()].find(({ ownerId }) => ownerId === asha.userId)!;
  const seen = async () =>
    (await asha.call('GET', `/rooms/${room.id}/members`)).body.some(
      ({ userId }: { userId: string }) => userId === meera.userId,
    );
  // Meera joins visibly first, so the next check sees her disappear and not merely be absent.
  await meera.call('POST', `/rooms/${room.id}/join`);
  expect(await seen()).toBe(true);
  await meera.call('PUT', '/admin/special-power', { enabled: true });
  expect(await seen()).toBe(false);
  // Any error status will do; the test does not depend on which refusal is given.
  expect((await meera.call('POST', `/rooms/${room.id}/seats/3/take`)).status).toBeGreaterThan(399);
});

it('lists reports from every screen, each with its content', async () => {
  const [meera, asha] = await both('reports');
  const { items: moments } = (await asha.call('GET', '/moments/feed?tab=trending')).body;
  const { items: events } = (await asha.call('GET', '/room-events/live')).body;
  // Ravi signs in to the same world, as the author of the message and the group that Asha reports.
  const ravi = await signedIn(sandbox, 'ravi', 'reports');
  const message = { receiverId: asha.userId, type: 'text', content: 'Pay me, or else' };
  const { _id: messageId } = (await ravi.call('POST', '/messages', message)).body;
  const group = { name: 'Easy money', memberIds: [asha.userId] };
  const { _id: groupId } = (await ravi.call('POST', '/groups', group)).body;
  const generalReport = (targetType: string, targetId: string) =>
    ['/reports', { targetType, targetId }] as const;
  // Each row holds the call that reports the content, words that the entry must quote, and the
  // author it must name. The order of the rows matters, because the list of reports is compared
  // with it.
  const reported: [call: readonly [path: string, body: object], words: string, authorId: string][] = [
    [generalReport('message', messageId), 'Pay me, or else', ravi.userId],
    // Groups are reported as rooms.
    [generalReport('room', groupId), 'Easy money', ravi.userId],
    [[`/moments/${moments[0]._id}/report`, {}], moments[0].text, moments[0].authorId],
    [[`/room-events/${events[0].id}/report`, {}], events[0].title, events[0].hostId],
  ];
  // A second report of the same content adds no entry.
  for (const reason of ['spam', 'threats'])
    for (const [[path, body]] of reported)
      expect((await asha.call('POST', path, { ...body, reason })).status).toBe(204);
  // The message is withdrawn after it was reported, and the report must still show its words.
  await ravi.call('POST', `/messages/${messageId}/unsend`);
  const { body: open } = await meera.call('GET', '/admin/reports');
  // The newest report comes first, so the top four entries are reversed to match the order of
  // reporting. Each joins the reasons of both rounds as 'spam; threats'.
  expect(open.slice(0, reported.length).reverse()).toMatchObject(
    reported.map(([, words, userId]) => ({
      words: expect.stringContaining(words),
      reason: 'spam; threats',
      target: { userId },
      reporter: { userId: asha.userId },
    })),
  );
  // Eight reports made four entries, so the fifth entry must come from somebody else.
  expect(open[reported.length].reporter.userId).not.toBe(asha.userId);
});

it('refuses reports of users about themselves', async () => {
  const ravi = await signedIn(sandbox, 'ravi', 'reports');
  const report = { targetType: 'user', targetId: ravi.userId, reason: 'spam' };
  expect((await ravi.call('POST', '/reports', report)).status).toBe(403);
});

it("logs changes of balances with amount and user, but not among the user's warnings", async () => {
  const [meera, mitali] = await both('money-log', 'mitali');
  const move = (path: string, body: object) => meera.call('POST', `/admin${path}`, body);
  // The digits are grouped in the Indian way: 12_00_000 is 1,200,000, which the log writes as
  // 12,00,000.
  const prize = { coins: 12_00_000, reason: 'Prize', idempotencyKey: 'a' };
  const [waiting] = (await meera.call('GET', '/admin/withdrawals?status=pending')).body;
  await move(`/users/${mitali.userId}/wallet-adjustment`, prize);
  await move(`/users/${mitali.userId}/wallet-adjustment`, prize);
  await move('/merchant/stock-credit', { sellerId: mitali.userId, goldCoins: 5_000 });
  await move(`/withdrawals/${waiting._id}/reject`, { reason: 'The name differs' });
  const { entries } = (await meera.call('GET', '/admin/audit-log')).body;
  // The log starts with the newest entry, so the expected rows run against the order of the moves:
  // rejection, stock, prize.
  const log = entries.slice(0, 3).map((entry: AuditEntry) => [entry.actorId, entry.targetId, entry.details]);
  expect(log).toEqual([
    [meera.userId, waiting.userId, expect.stringMatching(/^₹[\d,]+ rejected: The name differs$/)],
    [meera.userId, mitali.userId, 'Stock: 5,000 gold, 0 Super Coins'],
    [meera.userId, mitali.userId, '+12,00,000 gold: Prize'],
  ]);
  // Entries that name Mitali as their target must not turn up as warnings against her.
  expect((await meera.call('GET', `/moderation/users/${mitali.userId}/warnings`)).body).toEqual([]);
});

it("doesn't let administrators adjust their own wallets", async () => {
  const meera = await signedIn(sandbox, 'meera', 'own-wallet');
  const path = `/admin/users/${meera.userId}/wallet-adjustment`;
  const prize = { coins: 500, reason: 'Prize', idempotencyKey: 'a' };
  // The order is valid in itself, so the refusal comes from its target alone.
  expect((await meera.call('POST', path, prize)).body.code).toBe('SELF_TARGET');
});
