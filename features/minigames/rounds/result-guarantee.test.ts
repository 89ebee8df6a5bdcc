/*
 * Runs the controller against a map in place of the storage and scripted server answers, and
 * checks which results it shows and which balances it credits. Most tests build a controller with
 * `phone`, feed it bets, settlements, snapshots or spin ends, and then compare the logs that its
 * callbacks fill. Two controllers that share one map stand for the same app before and after a
 * restart: records in the map survive, while stakes and settlements in memory do not. Fake time
 * lets the retry delays pass at once.
 */
import { QueryClient } from '@tanstack/react-query';
import { ApiError } from '@/lib/api/error';
import { connectSession, session } from '@/lib/session';
import { seededRandom } from '@/sandbox/world/random';
import type { RoundResultAnswer } from '@/shared/wire/minigames';
import { RoundResultGuaranteeController } from './result-guarantee';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * `newBalanceCoins` is the whole new balance, not an amount to add. That is why a credit appears
 * below as 10_400 and not as 500.
 */
const settled = (roundId: string, netPayout = 500) => ({
  roundId,
  netPayout,
  totalBet: 100,
  newBalanceCoins: 10_400,
  balanceVersion: 7,
});

/**
 * Without a fetch function, the server answers `undefined`, which counts as no result. The default
 * map is created anew for each call, so controllers share records only if a test passes the same
 * map.
 */
function phone(
  fetchRoundResultFn?: () => Promise<RoundResultAnswer | undefined>,
  kept = new Map<string, string>(),
) {
  const shown: [string, number][] = [];
  const credited: number[] = [];
  const controller = new RoundResultGuaranteeController({
    game: 'greedy',
    queryClient: new QueryClient(),
    fetchRoundResultFn: fetchRoundResultFn ?? (async () => undefined),
    storageOverride: {
      getString: (key) => kept.get(key),
      set: (key, value) => void kept.set(key, String(value)),
      remove: (key) => kept.delete(key),
    },
    // `push` returns the new length, which is never `false`, so the controller counts the result
    // as shown and marks the round.
    onShowResult: ({ roundId, netPayout }) => shown.push([roundId, netPayout]),
    onApplyBalance: (coins) => credited.push(coins),
  });
  return { controller, shown, credited, kept };
}

test('shows and credits a result exactly once, in whatever order its events arrive', async () => {
  // The fixed seed gives the same orders in each run, so a failure can be repeated.
  const random = seededRandom('arrivals');
  for (let round = 0; round < 50; round++) {
    // The fetch needs a real answer here: if a spin end or a reconnect comes first, no settlement
    // is cached yet and the controller loads it.
    const { controller, shown, credited } = phone(async () => ({ userSettlement: settled('r1') }));
    controller.recordBetPlaced('r1', 100);
    const events = [
      () => controller.cacheSettlement('r1', settled('r1')),
      () => controller.onSnapshotArrived({ roundId: 'r1', lastSettlement: settled('r1'), phase: 'result' }),
      () =>
        controller.onSnapshotArrived({ roundId: 'r2', previousRoundId: 'r1', lastSettlement: settled('r1') }),
      () => controller.onSpinEnd('r1'),
      () => controller.onForegroundOrReconnect(),
      () => controller.onSpinEnd('r1'),
    ];
    for (const tell of random.shuffled(events)) {
      tell();
      // Sometimes lets a running fetch finish between two events. Otherwise the next event arrives
      // while the fetch is still waiting and may show the result before it.
      if (random.next() < 0.4) await jest.advanceTimersByTimeAsync(1);
    }
    await jest.advanceTimersByTimeAsync(100);
    expect(shown).toEqual([['r1', 500]]);
    expect(credited).toEqual([10_400]);
  }
});

test('shows nothing during the spin, or to players without a bet', () => {
  const { controller, shown } = phone();
  controller.onSnapshotArrived({ roundId: 'r1', lastSettlement: settled('r1'), phase: 'calculating' });
  controller.onSnapshotArrived({
    roundId: 'r2',
    lastSettlement: { ...settled('r2'), totalBet: 0 },
    phase: 'result',
  });
  expect(shown).toEqual([]);
  // No bet was recorded here. The stake of 100 comes from the settlement in the first snapshot,
  // which was cached although it was not shown.
  controller.onSpinEnd('r1');
  expect(shown).toEqual([['r1', 500]]);
});

test('does not show a refused bet as lost, even if the server sends results to players without a bet', async () => {
  const nothing = { ...settled('r1', 0), totalBet: 0 };
  const { controller, shown } = phone(async () => ({ userSettlement: nothing }));
  controller.recordBetPlaced('r1', 100);
  // The fetched settlement gets the remembered stake of 100 as its total, but the check for a
  // missing bet reads the server's own figures: payout 0 and stake 0.
  controller.onSpinEnd('r1');
  await jest.advanceTimersByTimeAsync(20_000);
  controller.recordBetPlaced('r2', 100);
  controller.cacheSettlement('r2', { ...nothing, roundId: 'r2' });
  controller.onSpinEnd('r2');
  expect(shown).toEqual([]);
  // The stake counts after all.
  controller.cacheSettlement('r2', settled('r2', 0));
  // The refusal had deleted the stake of r2. Caching a total of 100 has set it again, so a payout
  // of 0 now counts as a real loss.
  controller.onSpinEnd('r2');
  expect(shown).toEqual([['r2', 0]]);
});

test('requests a missing result with growing delays', async () => {
  const fetchResult = jest.fn().mockRejectedValue(new TypeError('Failed to fetch'));
  const { controller, shown } = phone(fetchResult);
  controller.recordBetPlaced(undefined, 100);
  // The stake of 100 had no round yet. The first snapshot with an id assigns it to r1.
  controller.onSnapshotArrived({ roundId: 'r1' });
  controller.onSpinEnd('r1');
  // The attempts start at 0, 1,000, 3,000 and 7,000 ms, so the fourth is still one millisecond
  // away.
  await jest.advanceTimersByTimeAsync(6_999);
  expect(fetchResult).toHaveBeenCalledTimes(3);
  // This answer names no stake, which differs from a stake of 0: it counts as a loss, and the
  // total is filled in from the recorded bet.
  fetchResult.mockResolvedValue({ winner: '3', netPayout: 0 });
  await jest.advanceTimersByTimeAsync(1);
  expect(shown).toEqual([['r1', 0]]);
  expect(controller.getCachedSettlement('r1')).toMatchObject({ winningSector: 3, totalBet: 100 });
});

test('after a restart during a round, the result is shown and credited once', () => {
  const { kept, controller } = phone();
  controller.recordBetPlaced('r1', 100);
  // There is no phase, but r1 counts as ended because the current round is already r2.
  const snapshot = { roundId: 'r2', previousRoundId: 'r1', lastSettlement: settled('r1') };
  const second = phone(undefined, kept);
  second.controller.onSnapshotArrived(snapshot);
  const third = phone(undefined, kept);
  third.controller.onSnapshotArrived(snapshot);
  expect([second.shown.length, second.credited.length, third.shown.length, third.credited.length]).toEqual([
    1, 1, 0, 0,
  ]);
});

test('a result that arrives after the game was closed is credited, and shown when the game opens again', () => {
  const { kept, controller, shown, credited } = phone();
  controller.recordBetPlaced('r1', 100);
  controller.destroy();
  controller.cacheSettlement('r1', settled('r1'));
  controller.onSpinEnd('r1');
  expect([shown, credited]).toEqual([[], [10_400]]);
  const next = phone(undefined, kept);
  next.controller.onSnapshotArrived({ roundId: 'r2', previousRoundId: 'r1', lastSettlement: settled('r1') });
  // Closing left r1 without a shown mark but with a credited one, so the next controller shows it
  // and adds no second credit.
  expect([next.shown, next.credited]).toEqual([[['r1', 500]], []]);
});

test('keeps pending bets separate for each user, and forgets rounds that no longer exist', async () => {
  const kept = new Map<string, string>();
  // The controller reads the user id once, when it is built, so the user must be connected before
  // `phone` is called.
  const as = (userId: string) => connectSession({ ...session, userId: () => userId } as never);
  const gone = jest.fn().mockRejectedValue(new ApiError('No such round', 404));
  as('asha');
  phone(undefined, kept).controller.recordBetPlaced('r1', 100);
  as('ravi');
  phone(gone, kept).controller.onForegroundOrReconnect();
  expect(gone).not.toHaveBeenCalled();

  as('asha');
  phone(gone, kept).controller.onForegroundOrReconnect();
  // Five attempts with waits of 1, 2, 4 and 8 seconds take 15 seconds. After the last 404, the
  // pending bet is deleted from the map.
  await jest.advanceTimersByTimeAsync(20_000);
  gone.mockClear();
  phone(gone, kept).controller.onForegroundOrReconnect();
  expect(gone).not.toHaveBeenCalled();
});

test('shows a result only once, even if the storage is full', () => {
  const kept = new Map<string, string>();
  kept.set = () => {
    throw new Error('QuotaExceededError');
  };
  // Marks that can't be written stay in the controller's memory, where the second spin end finds
  // them.
  const { controller, shown } = phone(undefined, kept);
  controller.recordBetPlaced('r1', 100);
  controller.cacheSettlement('r1', settled('r1'));
  controller.onSpinEnd('r1');
  controller.onSpinEnd('r1');
  expect(shown).toEqual([['r1', 500]]);
});

test('deletes the records of old rounds and keeps the latest ones', () => {
  const { controller, kept } = phone();
  // With a limit of 50, the rounds r0 to r9 are dropped and r10 is the oldest one left.
  for (let round = 0; round < 60; round++) controller.markRoundShown(`r${round}`);
  expect([
    controller.isRoundShown('r5'),
    controller.isRoundShown('r10'),
    controller.isRoundShown('r59'),
  ]).toEqual([false, true, true]);
  // 50 rounds, the list of their ids, and the round that was shown last.
  expect(kept.size).toBe(52);
});

test('shows no result a second time, however many rounds the player stays', () => {
  const { controller, shown, credited } = phone();
  for (let round = 0; round < 60; round++) {
    controller.recordBetPlaced(`r${round}`, 100);
    controller.cacheSettlement(`r${round}`, settled(`r${round}`));
    controller.onSpinEnd(`r${round}`);
  }
  // This goes through all stakes still in memory. Those of r0 to r9 must have been deleted
  // together with their marks, or their results would appear again.
  controller.onForegroundOrReconnect();
  expect([shown.length, credited.length]).toEqual([60, 60]);
});
