/** @jest-environment node */
// Prizes that are announced for the end of a day, week or month are really paid.
import type { AgencyTargetMonth } from '@/shared/wire/admin-content';
import type { CampaignBoard, CampaignEvent } from '@/shared/wire/campaign';
import type { CoronationPage } from '@/shared/wire/court';
import type { FamilyLeague } from '@/shared/wire/family';
import type { Leaderboard, RankedHost } from '@/shared/wire/leaderboard';
import type { GameBoard, LuckyBoard } from '@/shared/wire/minigames';
import type { NotificationRecord } from '@/shared/wire/notification';
import type { GeniesBounty } from '@/shared/wire/room-activity';
import { createSandbox, type Sandbox } from '../server';
import { signedIn } from '../test-client';
import { hostMonths } from '../world/agency-targets';
import { dayEnd, dayStart, monthEnd, monthKey, weekEnd } from '../world/calendar';
import { families } from '../world/families';
import { holds } from '../world/inventory';
import { onMoneyMoved, walletOf } from '../world/wallets';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/**
 * Signs a user in to a world with the given name. Each test passes its own name, so moving the
 * clock or the money in one test does not disturb the boards of another.
 */
async function begin(name: string, username = 'asha') {
  const user = await signedIn(sandbox, username, name);
  const world = sandbox.world(name);
  // Takes an absolute time in milliseconds. The tests await it before they look at what was paid
  // on the way.
  const moveTo = (now: number) => user.call('POST', '/sandbox/clock', { now });
  /** The prizes that a user got today from one board, game or campaign. `note` is its name. */
  const prizesOf = (userId: string, note: string) =>
    walletOf(world, userId).recentActivity.flatMap(({ type, createdAt, goldCoinsDelta = 0, ...entry }) =>
      type === 'event_reward' && entry.note === note && Date.parse(createdAt) >= dayStart(world.now())
        ? goldCoinsDelta
        : [],
    );
  return { ...user, world, moveTo, prizesOf };
}

test('pays nothing but the prizes of the boards in a week without any activity', async () => {
  const { call } = await begin('idle');
  const moved = new Set<string>();
  // The listener also hears of money in other worlds, so it has to compare the name of the world.
  onMoneyMoved(({ name }, _userId, _changes, type) => {
    if (name === 'idle') moved.add(type);
  });
  // The week passes in 168 steps of one hour, so that the wedding route is asked again in each of
  // them.
  for (let hour = 0; hour < 7 * 24; hour += 1) {
    // Weddings begin when somebody asks for them. Each ends with free gold for people in the couple's room.
    await call('GET', '/cp/wedding/active');
    await call('POST', '/sandbox/clock', { advanceMs: HOUR_MS });
  }
  // The set holds kinds of movements, not their number. Any further kind, such as gold from a
  // wedding, would make this fail.
  expect([...moved].sort()).toEqual(['event_reward', 'family_league']);
});

test('pays the best players of a day and of a week once', async () => {
  const { call, world, moveTo, prizesOf } = await begin('players');
  // Noon of the last day of the week. The day and the week then end at the same moment, so a
  // single move of the clock settles both boards.
  await moveTo(weekEnd(world.now()) - DAY_MS / 2);
  // Both boards are read before the move, because afterwards the same addresses show the new day
  // and the new week.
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
    // Collects the prizes of everybody in the world. The comparison with exactly three amounts
    // fails if a place is paid twice or a fourth person gets something.
    const paid = [...world.people.keys()].flatMap((id) => prizesOf(id, game));
    expect(paid.sort((a, b) => b - a)).toEqual(prizes);
    // People who hide have another id on the board.
    const [best] = players.filter(({ userId }) => world.people.has(userId));
    // The list has the order of the board, so the first player with a known id is the best one who
    // can be looked up. One entry means one payment.
    expect(prizesOf(best!.userId, game)).toHaveLength(1);
  }
  // A new week has begun, in which Asha has not played yet.
  const { myRank } = (await call<GameBoard>('GET', '/games/leaderboard?game=ludo&period=weekly')).body;
  expect(myRank).toBeNull();
});

test('counts a gift once on every board, and not on those of the next day', async () => {
  const { call, userId, world, moveTo } = await begin('boards');
  const { room } = (await call('GET', '/rooms/mine')).body;
  // The receiver is picked from the occupants before Asha joins, so that she does not end up
  // sending the gift to herself.
  const [receiverId] = [...world.rooms.get(room._id)!.occupants];
  const scores = async () => {
    const paths = ['blue?period=daily', 'room?period=daily', 'room?period=weekly'];
    const boards = await Promise.all(paths.map((path) => call('GET', `/leaderboards/${path}`)));
    return boards.map(({ body }) => {
      const entries = body.entries as { userId?: string; ownerId?: string; value: number }[];
      // The board of givers names a userId and the boards of rooms an ownerId. Asha owns the room,
      // so one comparison serves both. Somebody who is not on a board counts as 0.
      return entries.find((entry) => (entry.userId ?? entry.ownerId) === userId)?.value ?? 0;
    });
  };
  await call('POST', `/rooms/${room._id}/join`);
  // Kept for the end of the test, where the daily score of the room must be back at this value.
  const idle = await scores();
  const gift = { roomId: room._id, receiverId, giftId: 'gift_masala_chai', quantity: 1_000 };
  // The first gift puts Asha on the board of givers.
  await call('POST', '/gifts/send', gift);
  const before = await scores();
  await call('POST', '/gifts/send', gift);
  // 1,000 gifts add 199,000 points, 199 for each, to all three boards. A gift counted twice would
  // add 398,000.
  expect(await scores()).toEqual(before.map((score) => score + 199_000));
  // The check below takes only the first two scores, those of the daily boards. The third belongs
  // to the week, which need not end with this day.
  await moveTo(dayEnd(world.now()));
  // On a new day, real people begin at zero, and rooms with what their simulated guests usually give.
  expect((await scores()).slice(0, 2)).toEqual([0, idle[1]]);
});

test('ranks hosts by the points of the battles they won, pays the best of the week, and resets the board', async () => {
  const { call, userId, world, moveTo, prizesOf } = await begin('battles');
  const { room } = (await call('GET', '/rooms/mine')).body;
  const [receiverId] = [...world.rooms.get(room._id)!.occupants];
  const week = async () => {
    const { entries = [] } = (await call<Leaderboard<RankedHost>>('GET', '/leaderboards/pk?mode=team')).body;
    return entries.find((host) => host.userId === userId)?.points ?? 0;
  };
  // The points before the battle are the base, since the host may have some from earlier battles
  // of the week.
  const before = await week();
  await call('POST', `/rooms/${room._id}/join`);
  await call('POST', `/rooms/${room._id}/seats/7/take`);
  // The battle lasts three minutes. The clock later moves by four, so it is over when the points
  // are read again.
  await call('POST', `/rooms/${room._id}/pk/team/start`, { durationMinutes: 3 });
  await call('POST', `/rooms/${room._id}/pk/start`);
  await call('POST', '/gifts/send', {
    roomId: room._id,
    receiverId,
    giftId: 'gift_masala_chai',
    quantity: 1_000,
  });
  await moveTo(world.now() + 4 * 60_000);
  // The gift of 199,000 was sent during the battle, and the host gets its full value as points for
  // the victory.
  expect(await week()).toBe(before + 199_000);

  // Becoming anonymous at the last moment must not cost the prize.
  world.people.get(userId)!.isAnonymous = true;
  // Paying for the week has to go by the real account here, because the host is already hidden
  // when the week ends.
  await moveTo(weekEnd(world.now()));
  expect(prizesOf(userId, 'PK Battles')).toEqual([300_000]);
  for (const board of ['PK Battles', 'Room Battles']) {
    const paid = [...world.people.keys()].flatMap((id) => prizesOf(id, board));
    // Room battles pay the same three prizes as hosts do. The sum over all people shows that no
    // place is paid twice.
    expect(paid.sort((a, b) => b - a)).toEqual([300_000, 200_000, 100_000]);
  }
  expect(await week()).toBe(0);
});

test('lends the coronation crown for a week to the first of each rank of the court', async () => {
  const { call, world, moveTo } = await begin('coronation');
  // One minute before the end, the pages of the court still show the week that is about to be
  // decided.
  await moveTo(weekEnd(world.now()) - 60_000);
  const firsts = await Promise.all(
    [1, 2, 3, 4, 5, 6].map(async (rank) => {
      const { body } = await call<CoronationPage>('GET', `/court/coronation?rank=${rank}`);
      return body.items[0]?.userId ?? '';
    }),
  );
  // Looks at the people who were first in the old week, whoever leads the court by the time of the
  // call.
  const crowned = () => firsts.map((id) => world.people.get(id)?.avatarFrame === 'frame_coronation_crown');
  await moveTo(weekEnd(world.now()));
  expect(crowned()).toEqual(Array(6).fill(true));
  // The clock stands at the start of a new week, so weekEnd now gives the end of that one. The
  // crown must still be worn a minute before it.
  await moveTo(weekEnd(world.now()) - 60_000);
  expect(crowned()).toEqual(Array(6).fill(true));
});

test("pays the reward for a room's weekly target on Monday, to those who are partners then", async () => {
  const { call, userId, world, moveTo } = await begin('bounty');
  const { room } = (await call('GET', '/rooms/mine')).body;
  const { _id: roomId } = room;
  const [ravi, kabir] = ['ravi', 'kabir'].map(
    (name) => [...world.people.values()].find(({ username }) => username === name)!.id,
  );
  const path = `/rooms/${roomId}/genies-bounty`;
  // Pays for the three elephants below, whose value brings the room to its weekly target.
  await call('POST', '/sandbox/balances', { user: 'asha', goldCoins: 10_000_000 });
  await call('POST', `/rooms/${roomId}/join`);
  await call('POST', '/gifts/send', { roomId, receiverId: ravi, giftId: 'gift_royal_elephant', quantity: 3 });
  // Ravi becomes a partner before the week ends and so shares in the reward. Kabir is added just
  // after the end.
  await call('POST', `${path}/partners`, { userId: ravi });
  const bounties = (id: string) =>
    walletOf(world, id).recentActivity.flatMap(({ type, goldCoinsDelta }) =>
      type === 'bounty_reward' ? goldCoinsDelta : [],
    );
  await moveTo(weekEnd(world.now()));
  await call('POST', `${path}/partners`, { userId: kabir });
  // The owner gets 680,000 and Ravi 55,000 for the finished week. Kabir's list is empty, although
  // he is a partner by the time of this check.
  expect([userId, ravi!, kabir!].map(bounties)).toEqual([[680_000], [55_000], []]);
  expect((await call<GeniesBounty>('GET', path)).body.claimEligibility).toMatchObject({
    settledLevel: 5,
    claimed: true,
  });
  await moveTo(weekEnd(world.now()));
  // A second week has ended without new gifts. The owner still has one reward, so the old target
  // was not paid again.
  expect(bounties(userId)).toHaveLength(1);
});

test('pays every family that has spent enough in the week, not only the first three', async () => {
  const { call, world, moveTo } = await begin('gate');
  const { board = [], weekEndsAt } = (await call<FamilyLeague>('GET', '/clans/league/current')).body;
  // Index 3 is the fourth place, the first one behind the three leaders.
  const fourth = families(world).get(board[3]!.clanId)!;
  // The spending is set directly on the record of the family, without sending gifts for it.
  fourth.weeklySpend = 5_000_000;
  const wallet = walletOf(world, fourth.leaderId);
  // The wallet object stays the same and changes in place, so the old amount must be kept as a
  // number.
  const before = wallet.goldCoins;
  await moveTo(Date.parse(weekEndsAt));
  expect(wallet.goldCoins).toBeGreaterThan(before);
});

test('pairs families for a war every day, and notifies members of their rival and of the result', async () => {
  const { call, world, moveTo } = await begin('wars');
  const warNotices = async () =>
    (await call<NotificationRecord[]>('GET', '/me/notifications')).body.flatMap(({ title, body }) =>
      title === 'Family War' ? (body ?? '') : [],
    );
  // Six minutes after midnight, the families have been paired and their members notified.
  await moveTo(dayEnd(world.now()) + 6 * 60_000);
  expect(await warNotices()).toEqual([expect.stringContaining('is your rival today')]);
  // The newest notification comes first in the list. The one of the second night must name the
  // result and then the rival, and the one of the first night stays behind it.
  await moveTo(world.now() + DAY_MS);
  // The result and the next rival come in one notification. Two every night would soon hide all others.
  expect(await warNotices()).toEqual([
    expect.stringMatching(/(has beaten|was stronger).+rival/),
    expect.stringContaining('is your rival today'),
  ]);
});

test('settles the month of an agency when it is over, with all days that its hosts have worked', async () => {
  const { call, world, moveTo } = await begin('hosts', 'meera');
  // The key is taken before the clock moves, since monthKey would afterwards give the following
  // month.
  const month = monthKey(world.now());
  await moveTo(monthEnd(world.now()) + 5 * DAY_MS);
  const rowsOf = async (key: string) =>
    (await call<AgencyTargetMonth>('GET', `/admin/agency-targets/settlements?month=${key}`)).body.rows ?? [];
  const settled = await rowsOf(month);
  // This would also pass for an empty list. The number of paid hosts below rules that out.
  expect(settled.every(({ settledAt }) => settledAt)).toBe(true);
  // The settlement is a text with JSON in it, so the test looks for the written form of the field.
  const paid = settled.filter(({ settlement }) => settlement?.includes('"paid":true'));
  expect(paid.length).toBeGreaterThan(5);
  for (const { hostId } of paid) expect(holds(world, hostId, 'top_host_frame')).toBeDefined();
  const next = await rowsOf(monthKey(world.now()));
  // Five days into the next month, its rows already show gifts for more than 50 hosts, so work
  // went on after the settlement.
  expect(next.filter(({ giftValueSc }) => giftValueSc > 0).length).toBeGreaterThan(50);
});

test('counts the day and the hours of a host who stays seated over the end of a month', async () => {
  const { call, socket, userId, world, moveTo } = await begin('midnight', 'ravi');
  // The host will sit from three hours before the end of the month until two hours after it. These
  // five hours must be split 3 to 2.
  await moveTo(monthEnd(world.now()) - 3 * HOUR_MS);
  const last = monthKey(world.now());
  // Calculates the months anew on each call, so later calls see the work done since.
  const month = (key: string) => hostMonths(world, key).find(({ hostId }) => hostId === userId)!;
  // The host already has hours and days in this month, so the test compares differences.
  const { hours, validDays } = month(last);
  const { id } = [...world.rooms.values()].find(({ name }) => name === 'Sunset Lounge')!;
  // Opening the application makes this a valid day of work.
  await socket('/ws/me');
  expect(month(last).validDays).toBe(validDays + 1);
  await socket(`/ws/rooms/${id}`);
  expect((await call('POST', `/rooms/${id}/seats/7/take`)).status).toBe(200);
  await moveTo(monthEnd(world.now()) + 2 * HOUR_MS);
  // Allows a difference of less than 0.05 hours, or three minutes, for the time around taking the
  // seat.
  expect(month(last).hours - hours).toBeCloseTo(3, 1);
  // The status shows the new month, which has only the two hours after midnight.
  expect((await call('GET', '/agencies/target/status')).body.progress.totalHours).toBe(2);
});

test('pays a withdrawal within a day', async () => {
  const { call, world, moveTo } = await begin('withdrawals', 'ravi');
  await call('POST', '/sandbox/balances', { user: 'ravi', superDiamonds: 10_000_000 });
  const asked = await call('POST', '/wallet/withdrawals', {
    superDiamondsAmount: 10_000_000,
    upiId: 'ravi@oksbi',
  });
  expect(asked.status).toBe(200);
  // The clock first moves by a minute and then by a whole day, so steps that follow one another
  // have time to happen.
  await moveTo(world.now() + 60_000);
  await moveTo(world.now() + DAY_MS);
  const { body: notifications } = await call<NotificationRecord[]>('GET', '/me/notifications');
  // 10,000,000 super diamonds become ₹500, which is 20,000 for one rupee.
  expect(notifications.map(({ title }) => title)).toContain('Withdrawal paid: ₹500');
});

test('freezes the result of a finished campaign, and starts the next one at zero', async () => {
  const { call, userId, world, moveTo, prizesOf } = await begin('campaigns');
  const running = async () => (await call('GET', '/events/active')).body.events as CampaignEvent[];
  const gifting = async () => (await running()).find(({ slug }) => slug?.startsWith('top-gifter'))!;
  const first = await gifting();
  // Reads a campaign by its id, which still works when it is over and no longer among the running
  // ones.
  const board = async ({ id }: CampaignEvent) =>
    (await call<CampaignEvent>('GET', `/events/${id}`)).body.boards!.gifter as CampaignBoard;
  // Asha needs a score above zero here. Otherwise the zero in the next campaign would prove
  // nothing.
  expect((await board(first)).me?.score).toBeGreaterThan(0);

  await moveTo(Date.parse(first.endsAt!) - 1_000);
  // The leader is looked up one second before the end, while the board still gives the real id.
  const leader = world.people.get((await board(first)).top[0]!.userId!)!;
  leader.isAnonymous = true;
  await moveTo(Date.parse(first.endsAt!) + 1_000);
  expect((await board(first)).top[0]).toMatchObject({ userName: 'Anonymous', avatarUrl: null });
  // The name is hidden on the board, but the prize has reached the wallet of the real account.
  expect(prizesOf(leader.id, first.title!)).toContain(5_000_000);
  // With the flag lifted, the board names the winner again, so the test can find the username and
  // sign in.
  leader.isAnonymous = false;
  const [last, second] = [await board(first), await gifting()];
  await moveTo(world.now() + DAY_MS);
  // The winner signs in for the first time. That must not change the result.
  const { username } = world.people.get(last.top[0]!.userId!)!;
  await signedIn(sandbox, username, 'campaigns');
  expect(await board(first)).toEqual(last);
  // The next campaign has its own scores: nothing from the first one is carried over to Asha.
  expect((await board(second)).me).toEqual({ rank: null, score: 0 });
  expect((await board(second)).top.length).toBeGreaterThan(10);

  // Asha came ninth among the creators, with one approved post.
  await moveTo(world.now() + 12 * DAY_MS);
  // prizesOf sees only the current day, so the move above must end on the day of the payment.
  // Without a comparator, sort compares numbers as text, which still puts 25000 before 500000.
  expect(prizesOf(userId, 'Share & Win').sort()).toEqual([25_000, 500_000]);
});
