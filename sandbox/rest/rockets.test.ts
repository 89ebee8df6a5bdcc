/** @jest-environment node */
import type { RoomSnapshot } from '@/shared/wire/room';
import type { RocketLeaderboardResult, RocketStatus } from '@/shared/wire/room-activity';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';

/**
 * Plays two ways of winning gold in rooms through the HTTP routes and a room's WebSocket: rockets
 * launched by gifts, and bags caught in a rain. Both tests share one sandbox but sign in to worlds
 * of their own, 'launch' and 'rain'. Within a test the requests build on each other, so their
 * order matters. Both check the wallet, where a reward paid twice would show.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

test('launches several tiers with one large gift, and gives the rewards of each once', async () => {
  const [asha, ravi] = [await signedIn(sandbox, 'asha', 'launch'), await signedIn(sandbox, 'ravi', 'launch')];
  const { body: names } = await asha.call('GET', '/sandbox/world');
  const roomId = names.rooms['Sunset Lounge'] as string;
  await ravi.call('POST', '/sandbox/balances', { user: 'ravi', goldCoins: 10_000_000 });
  await ravi.call('POST', `/rooms/${roomId}/join`, {});
  const socket = await asha.socket(`/ws/rooms/${roomId}`);

  const gifts = (await ravi.call('GET', '/gifts')).body as {
    _id: string;
    category: string;
    coinCost: number;
  }[];
  const gift = gifts.find(({ category, coinCost }) => category === 'luxury' && coinCost >= 10_000)!;
  // Rounding up keeps the total at or above 2,500,000 coins whatever the gift costs. A gift for
  // 30,000 gives 84 pieces, or 2,520,000 coins.
  const quantity = Math.ceil(2_500_000 / gift.coinCost);
  await ravi.call('POST', '/gifts/send', { receiverId: asha.userId, giftId: gift._id, quantity, roomId });

  // Every next() waits for one further result, so the awaits must run one after the other for the
  // tiers to come out as 1, then 2.
  const results = [
    (await socket.next<RocketLeaderboardResult>('ROCKET_LEADERBOARD_RESULT')).payload!,
    (await socket.next<RocketLeaderboardResult>('ROCKET_LEADERBOARD_RESULT')).payload!,
  ];
  expect(results.map(({ tier }) => tier)).toEqual([1, 2]);
  expect(results[0]!.effectSeq).not.toBe(results[1]!.effectSeq);
  expect(results[1]!.participants![0]).toMatchObject({ userId: ravi.userId, coinsWon: 170_000, rank: 1 });
  const crown = await socket.next<{ holder: object }>('CROWN_CHANGED');
  expect(crown.payload?.holder).toMatchObject({ userId: ravi.userId });
  const { goldCoins } = (await ravi.call('GET', '/me/wallet')).body;
  // The price of the gifts goes off the 10,000,000 set above, and two rewards come on top; 170,000
  // is the coinsWon of tier 2. A reward paid twice or left out would break the sum.
  expect(goldCoins).toBe(10_000_000 - quantity * gift.coinCost + 80_000 + 170_000);
  const owned = JSON.stringify((await ravi.call('GET', '/store/inventory')).body);
  for (const key of ['rocket_2_avatar_frame', 'rocket_2_chat_bubble', 'zefa_ride_neon_spacecraft'])
    expect(owned).toContain(key);
  const status = (await asha.call<RocketStatus>('GET', `/rooms/${roomId}/rocket`)).body;
  expect(status.unlockedTier).toBe(2);
  expect(status.roomContributors[0]?.userId).toBe(ravi.userId);

  // The largest rocket shows the top giver in the room's header.
  await ravi.call('POST', '/sandbox/balances', { user: 'ravi', goldCoins: 20_000_000 });
  // Rounds down this time, because rounding up could cost more than the 20,000,000 coins just set.
  const more = Math.floor(20_000_000 / gift.coinCost);
  await ravi.call('POST', '/gifts/send', {
    receiverId: asha.userId,
    giftId: gift._id,
    quantity: more,
    roomId,
  });
  const { pinnedAvatar } = (await asha.call<RoomSnapshot>('GET', `/rooms/${roomId}`)).body;
  expect(pinnedAvatar).toMatchObject({ userId: ravi.userId, userName: 'Ravi' });
  socket.close();
});

// A "rain" of gold bags falls when the gifts of all rooms together have reached a milestone of the day.
test('lets a user catch each bag of a rain once, and start each rain once a day', async () => {
  const ravi = await signedIn(sandbox, 'ravi', 'rain');
  const start = (milestone: number) => ravi.call('POST', '/rooms/super-rocket/start-drop', { milestone });
  const claim = (bagIndex: number) =>
    ravi.call('POST', '/rooms/super-rocket/claim', { milestone: 60e6, bagIndex, rainIndex: 1 });
  const gold = async () => (await ravi.call('GET', '/me/wallet')).body.goldCoins as number;

  // Claiming comes before any start, which shows that RAIN_OVER also stands for a rain that has
  // not begun.
  expect((await claim(0)).body.code).toBe('RAIN_OVER');
  expect((await start(1_680e6)).body.code).toBe('MILESTONE_LOCKED');
  expect((await start(60e6)).body).toMatchObject({ success: true });
  expect((await start(60e6)).body.code).toBe('ALREADY_CLAIMED');
  // Read after the rain has started, so that the difference at the end is the gain from bag 3
  // alone.
  const before = await gold();
  const { coinsWon } = (await claim(3)).body;
  // Bag 3 has just been caught; 28, -1 and 0.5 try a high, a negative and a fractional index. The
  // wallet check afterwards shows that none of these four paid anything.
  for (const bag of [3, 28, -1, 0.5]) expect((await claim(bag)).body.code).toBe('BAG_GONE');
  expect(await gold()).toBe(before + coinsWon);
  const { luckyTop100 } = (await ravi.call('GET', '/rooms/super-rocket')).body;
  expect(luckyTop100).toContainEqual(expect.objectContaining({ name: 'Ravi' }));
});
