/** @jest-environment node */
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { weekEnd } from '../world/calendar';

/**
 * These tests send gifts through the API of one shared sandbox and check what happens to gold,
 * diamonds, rankings and levels. Each test names a world, and the helper signs two people in
 * there, sets the gold and brings both into a room. Tests that move the clock use a world of their
 * own.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/** Puts Asha, with this much gold, and Ravi into Asha's room. */
async function inRoom(world: string, goldCoins: number) {
  // Both must sign in to the same world, or they could not meet in its room.
  const [asha, ravi] = [await signedIn(sandbox, 'asha', world), await signedIn(sandbox, 'ravi', world)];
  const { body: names } = await asha.call('GET', '/sandbox/world');
  const roomId = Object.values<string>(names.rooms)[0]!;
  await asha.call('POST', '/sandbox/balances', { user: 'asha', goldCoins });
  for (const person of [asha, ravi]) await person.call('POST', `/rooms/${roomId}/join`, {});
  const gold = async () => (await asha.call('GET', '/me/wallet')).body.goldCoins as number;
  // The extra fields are spread last, so a test can replace the quantity or the room.
  const send = (giftId: string, more: object = {}) =>
    asha.call('POST', '/gifts/send', { receiverId: ravi.userId, giftId, quantity: 1, roomId, ...more });
  return { asha, ravi, roomId, gold, send };
}

test('charges a gift once for each idempotency key, and pays and notifies the receiver', async () => {
  const { ravi, gold, send } = await inRoom('gift-once', 1_000);
  // The socket is opened before the gift is sent, so that the event can't be missed.
  const socket = await ravi.socket('/ws/me');
  const { diamonds } = (await ravi.call('GET', '/me/wallet')).body;
  const rose = { quantity: 3, idempotencyKey: 'combo_1' };
  expect((await send('gift_single_red_rose', rose)).status).toBe(200);
  expect((await send('gift_single_red_rose', rose)).status).toBe(200);
  // Two requests with the same key cost as much as one: 1,000 - 297 leaves 703.
  expect(await gold()).toBe(1_000 - 3 * 99);
  await socket.next('WALLET_CHANGED');
  expect((await ravi.call('GET', '/me/wallet')).body.diamonds).toBe(diamonds + 3 * 99);
});

test('takes nothing for a gift that is refused', async () => {
  const { asha, ravi, roomId, gold, send } = await inRoom('gift-refused', 1_000);
  // Asha can pay for one teddy bear at most, and the negative and fractional quantities must fail
  // before any price is worked out from them.
  const refusals: [string, object, string][] = [
    ['gift_teddy_bear_heart', { quantity: 2 }, 'INSUFFICIENT_COINS'],
    ['gift_single_red_rose', { quantity: -5 }, 'INVALID_QUANTITY'],
    ['gift_single_red_rose', { quantity: 0.5 }, 'INVALID_QUANTITY'],
    ['gift_promise_ring', {}, 'PROPOSAL_ONLY'],
    ['gift_teddy_couple', {}, 'CP_ONLY'],
    ['gift_of_nothing', {}, 'GIFT_NOT_FOUND'],
  ];
  for (const [giftId, more, code] of refusals)
    expect((await send(giftId, more)).body).toMatchObject({ code });
  // From here on the room is still named in the request, but Asha is no longer in it.
  await asha.call('POST', `/rooms/${roomId}/leave`, {});
  expect((await send('gift_single_red_rose')).body).toMatchObject({ code: 'NOT_IN_ROOM' });
  const toOneself = { receiverId: asha.userId, giftId: 'gift_single_red_rose', quantity: 1 };
  expect((await asha.call('POST', '/messages/gifts', toOneself)).body).toMatchObject({ code: 'SELF_GIFT' });
  await asha.call('POST', '/sandbox/bans', { user: 'ravi' });
  // The later receiverId replaces Asha's own, so this request gets past the check for gifts to
  // oneself and reaches the one for bans.
  const banned = await asha.call('POST', '/messages/gifts', { ...toOneself, receiverId: ravi.userId });
  expect([banned.status, banned.body.code]).toEqual([403, 'ACCOUNT_BANNED']);
  // One look at the end covers all the refusals above, as any charge would have lowered the sum.
  expect(await gold()).toBe(1_000);
});

test('counts a tenth of a lucky gift in the room, but all of it for the level', async () => {
  const { asha, roomId, send } = await inRoom('gift-lucky', 100_000);
  // Reads the value in the room's ranking, the coins of the room's rocket and the progress of the
  // level, in this order. Asha may not be in the ranking before her first gift, which counts as 0.
  const figures = async () => {
    const { entries } = (await asha.call('GET', `/rooms/${roomId}/leaderboard`)).body;
    const own = entries.find(({ userId }: { userId: string }) => userId === asha.userId);
    const { totalCoinsToday } = (await asha.call('GET', `/rooms/${roomId}/rocket`)).body;
    const { blueLevelProgress } = (await asha.call('GET', '/me/progression')).body;
    return [own?.value ?? 0, totalCoinsToday, blueLevelProgress];
  };
  const before = await figures();
  await send('gift_lucky_dice', { quantity: 10 });
  // Ten dice at 100 each cost 1,000. The two figures of the room grow by 100, the level by the
  // full 1,000.
  expect((await figures()).map((figure, index) => figure - before[index])).toEqual([100, 100, 1_000]);
});

test('allows the free gift again after two minutes', async () => {
  const { asha, send } = await inRoom('gift-free', 0);
  expect((await send('gift_finger_heart_glow')).status).toBe(200);
  expect((await send('gift_finger_heart_glow')).body).toMatchObject({ code: 'GIFT_COOLDOWN' });
  // Moves the sandbox's clock, so the test doesn't have to wait.
  await asha.call('POST', '/sandbox/clock', { advanceMs: 120_000 });
  // Asha is no longer in the room, because she had no connection for so long.
  expect((await send('gift_finger_heart_glow', { roomId: undefined })).status).toBe(200);
});

test('draws for each unit of a lucky gift, and pays the wins', async () => {
  // This world was used by an earlier test, but inRoom sets the gold to 100,000 again, so the sum
  // below starts from a known figure.
  const { gold, send } = await inRoom('gift-lucky', 100_000);
  const { luckyResult } = (await send('gift_lucky_dice', { quantity: 99 })).body;
  expect(luckyResult.draws).toHaveLength(99);
  expect(luckyResult.totalWinCoins).toBeGreaterThan(0);
  // The stake is 99 × 100 = 9,900, and the wins are added on top of what is left.
  expect(await gold()).toBe(100_000 - 9_900 + luckyResult.totalWinCoins);
});

test("honours Sunday's top giver on Monday, although a new week has begun", async () => {
  const { asha, ravi, roomId, send } = await inRoom('gift-spotlight', 1e9);
  const monday = weekEnd(sandbox.world('gift-spotlight').now());
  // One hour before the week ends, so the gift belongs to the old week.
  await asha.call('POST', '/sandbox/clock', { now: monday - 3_600_000 });
  // The jump of the clock can take both out of the room, so they join again before the gift.
  for (const person of [asha, ravi]) await person.call('POST', `/rooms/${roomId}/join`, {});
  expect((await send('gift_teddy_bear_heart', { quantity: 999 })).status).toBe(200);
  // Two hours after the gift, and one hour into the new week.
  await asha.call('POST', '/sandbox/clock', { now: monday + 3_600_000 });
  const { top3 } = (await asha.call('GET', '/economy/daily-spotlight')).body;
  expect(top3[0].userId).toBe(asha.userId);
});
