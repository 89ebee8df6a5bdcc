/** @jest-environment node */
// What boards and cards announce for the end of a day, a week or a month really comes.
import type { AgencyTargetMonth } from '@/shared/wire/admin-content';
import type { CampaignBoard, CampaignEvent } from '@/shared/wire/campaign';
import type { FamilyLeague } from '@/shared/wire/family';
import type { GameBoard, LuckyBoard } from '@/shared/wire/minigames';
import type { NotificationRecord } from '@/shared/wire/notification';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { dayEnd, dayStart, monthEnd, monthKey, weekEnd } from '../world/calendar';
import { families } from '../world/families';
import { walletOf } from '../world/wallets';

const DAY_MS = 86_400_000;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

async function begin(name: string, username = 'asha') {
  const user = await signedIn(sandbox, username, name);
  const world = sandbox.world(name);
  const moveTo = (now: number) => user.call('POST', '/sandbox/clock', { now });
  /** Those of this day. */
  const prizesOf = (userId: string, note: string) =>
    walletOf(world, userId).recentActivity.flatMap(({ type, createdAt, goldCoinsDelta = 0, ...entry }) =>
      type === 'event_reward' && entry.note === note && Date.parse(createdAt) >= dayStart(world.now())
        ? goldCoinsDelta
        : [],
    );
  return { ...user, world, moveTo, prizesOf };
}

test('the best players of a day and of a week are paid once', async () => {
  const { call, world, moveTo, prizesOf } = await begin('players');
  await moveTo(weekEnd(world.now()) - DAY_MS / 2);
  const { entries = [] } = (
    await call<LuckyBoard>('GET', '/games/lucky-leaderboard?game=spin77&window=today')
  ).body;
  const { leaderboard = [] } = (await call<GameBoard>('GET', '/games/leaderboard?game=ludo&period=weekly'))
    .body;
  await moveTo(dayEnd(world.now()) + 10_000);
  for (const [game, players, prizes] of [
    ['77 Deza', entries, [200_000, 100_000, 50_000]],
    ['Ludo Party', leaderboard, [100_000, 75_000, 50_000]],
  ] as const) {
    const paid = [...world.people.keys()].flatMap((id) => prizesOf(id, game));
    expect(paid.sort((a, b) => b - a)).toEqual(prizes);
    // Who hides has another id on the board.
    const [best] = players.filter(({ userId }) => world.people.has(userId));
    expect(prizesOf(best!.userId, game)).toHaveLength(1);
  }
  // A new week: nobody has played more than today.
  const { myRank } = (await call<GameBoard>('GET', '/games/leaderboard?game=ludo&period=weekly')).body;
  expect(myRank).toBeNull();
});

test('a gift counts once on every board, and not on those of the next day', async () => {
  const { call, userId, world, moveTo } = await begin('boards');
  const { room } = (await call('GET', '/rooms/mine')).body;
  const [receiverId] = [...world.rooms.get(room._id)!.occupants];
  const scores = async () => {
    const paths = ['blue?period=daily', 'room?period=daily', 'room?period=weekly'];
    const boards = await Promise.all(paths.map((path) => call('GET', `/leaderboards/${path}`)));
    return boards.map(({ body }) => {
      const entries = body.entries as { userId?: string; ownerId?: string; value: number }[];
      return entries.find((entry) => (entry.userId ?? entry.ownerId) === userId)?.value ?? 0;
    });
  };
  await call('POST', `/rooms/${room._id}/join`);
  const idle = await scores();
  const gift = { roomId: room._id, receiverId, giftId: 'gift_masala_chai', quantity: 1_000 };
  // The first one brings her onto the board of givers.
  await call('POST', '/gifts/send', gift);
  const before = await scores();
  await call('POST', '/gifts/send', gift);
  expect(await scores()).toEqual(before.map((score) => score + 199_000));
  await moveTo(dayEnd(world.now()));
  expect((await scores()).slice(0, 2)).toEqual([0, idle[1]]);
});

test('every family that has reached the gate gets its share, not only the first three', async () => {
  const { call, world, moveTo } = await begin('gate');
  const { board = [], weekEndsAt } = (await call<FamilyLeague>('GET', '/clans/league/current')).body;
  const fourth = families(world).get(board[3]!.clanId)!;
  fourth.weeklySpend = 5_000_000;
  const wallet = walletOf(world, fourth.leaderId);
  const before = wallet.goldCoins;
  await moveTo(Date.parse(weekEndsAt));
  expect(wallet.goldCoins).toBeGreaterThan(before);
});

test('families that take part fight for a day, and one of each two wins', async () => {
  const { call, world, moveTo } = await begin('wars');
  const news = async () =>
    (await call<NotificationRecord[]>('GET', '/me/notifications')).body.flatMap(({ title, body }) =>
      title === 'Family War' ? (body ?? '') : [],
    );
  await moveTo(dayEnd(world.now()) + 6 * 60_000);
  expect(await news()).toEqual([expect.stringContaining('is your rival today')]);
  await moveTo(world.now() + DAY_MS);
  expect((await news()).filter((body) => /has beaten|was stronger/.test(body))).toHaveLength(1);
});

test('a month of the agencies is settled when it is over, with all the days that its hosts have worked', async () => {
  const { call, world, moveTo } = await begin('hosts', 'meera');
  const month = monthKey(world.now());
  await moveTo(monthEnd(world.now()) + 5 * DAY_MS);
  const rowsOf = async (key: string) =>
    (await call<AgencyTargetMonth>('GET', `/admin/agency-targets/settlements?month=${key}`)).body.rows ?? [];
  const settled = await rowsOf(month);
  expect(settled.every(({ settledAt }) => settledAt)).toBe(true);
  expect(settled.filter(({ settlement }) => settlement?.includes('"paid":true')).length).toBeGreaterThan(5);
  const next = await rowsOf(monthKey(world.now()));
  expect(next.filter(({ giftValueSc }) => giftValueSc > 0).length).toBeGreaterThan(50);
});

test('a campaign that is over stands still, and the next one begins with an empty purse', async () => {
  const { call, userId, world, moveTo, prizesOf } = await begin('campaigns');
  const running = async () => (await call('GET', '/events/active')).body.events as CampaignEvent[];
  const gifting = async () => (await running()).find(({ slug }) => slug?.startsWith('top-gifter'))!;
  const first = await gifting();
  const board = async ({ id }: CampaignEvent) =>
    (await call<CampaignEvent>('GET', `/events/${id}`)).body.boards!.gifter as CampaignBoard;
  expect((await board(first)).me?.score).toBeGreaterThan(0);

  await moveTo(Date.parse(first.endsAt!) + 1_000);
  const [last, second] = [await board(first), await gifting()];
  expect(prizesOf(last.top[0]!.userId!, first.title!)).toContain(5_000_000);
  await moveTo(world.now() + DAY_MS);
  expect(await board(first)).toEqual(last);
  expect((await board(second)).me).toEqual({ rank: null, score: 0 });
  expect((await board(second)).top.length).toBeGreaterThan(10);

  // Ninth of the creators, with one approved post.
  await moveTo(world.now() + 12 * DAY_MS);
  expect(prizesOf(userId, 'Share & Win').sort()).toEqual([25_000, 500_000]);
});
