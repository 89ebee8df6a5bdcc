/*
 * Checks which source a tier's board is built from, how gold and prizes are projected before a
 * launch, and how amounts are shortened. The helpers build a minimal status whose givers are
 * already in order of coins; settled cases add a tier history or pass a launch result instead.
 */
import { FALLBACK_TIERS } from '@/shared/room-rocket';
import type { RocketContributor, RocketStatus, RocketTier } from '@/shared/wire/room-activity';
import { buildRocketTierBoard, formatRewardAmount, standingOnBoard } from './board-rules';

/**
 * Coins fall from 100 in steps of 1. The projection ranks by position and doesn't sort, so the
 * order matters.
 */
const givers = (count: number): RocketContributor[] =>
  Array.from({ length: count }, (_, i) => ({ userId: `user-000${i}`, coinsSpent: 100 - i }));

const statusWith = (more: Partial<RocketStatus>): RocketStatus => ({
  unlockedTier: 0,
  fuelPercent: 0,
  topContributors: [],
  roomContributors: [],
  ...more,
});

/**
 * Has no tier history, which leads to the projection. The tier is the first in the list because
 * tier 1 is read from index 0.
 */
const inProgress = (count: number, tier: RocketTier = FALLBACK_TIERS[0]!) =>
  buildRocketTierBoard({ tier: 1, status: statusWith({ tiers: [tier], topContributors: givers(count) }) });

const plainTier = { tier: 1, targetCoins: 1, coinPool: 100 };

// With the table, places 11 and 12 are beyond the paid ten and get 0. Without it, 100 is split
// among three: each share is 33, and the first place gets the rest, 100 - 2 * 33 = 34.
test.each<[string, number, RocketTier | undefined, number[]]>([
  [
    'by the reward table',
    12,
    undefined,
    [80_000, 60_000, 40_000, 5500, 5500, 5500, 5500, 5500, 5500, 5500, 0, 0],
  ],
  ['as equal shares without a reward table', 3, plainTier, [34, 33, 33]],
  [
    'as half of the pool for each of the first three, if the cap is two places',
    5,
    { ...plainTier, cap: 2 },
    [50, 50, 50, 0, 0],
  ],
])('projects the gold of each place %s', (_, count, tier, gold) => {
  const board = inProgress(count, tier);
  expect(board.participants.map(({ coinsWon }) => coinsWon)).toEqual(gold);
  expect(board.isSettled).toBe(false);
});

test('gives prizes only to the first three, and replaces a duration of 0 days by the usual one', () => {
  // 0 is falsy, so each place falls back to 3 minus its index. The fourth place has no prizes at
  // all, hence `undefined`.
  const rewards = { ...FALLBACK_TIERS[0]!.rewards, frame: { key: 'frame', days: [0, 0, 0] } };
  const { participants } = inProgress(4, { ...plainTier, rewards });
  const frames = participants.map(
    ({ rewardItems }) => rewardItems?.find(({ slot }) => slot === 'frame')?.days,
  );
  expect(frames).toEqual([3, 2, 1, undefined]);
});

/**
 * Has the same tier as the boards below, so only the presence of a status can rule it out.
 */
const otherResult = { tier: 1, participants: [{ rank: 1, userId: 'other', coinsWon: 5 }] };

test('shows what was paid out according to the status, not the given result', () => {
  // The second winner has no rank or name: the rank follows from the position, the name from the
  // last four characters of the id.
  const winners = [
    { userId: 'first', rank: 1, coinsWon: 70 },
    { userId: 'second-9876', coinsWon: 0 },
  ];
  const status = statusWith({ tiers: [...FALLBACK_TIERS], tierHistory: [{ tier: 1, winners }] });
  const board = buildRocketTierBoard({ tier: 1, status, result: otherResult });
  expect(board).toMatchObject({ isSettled: true, totalDistributed: 70, numRecipients: 1 });
  expect(board.participants).toMatchObject([
    { rank: 1, expWon: 80_000 },
    { rank: 2, userName: 'User 9876', expWon: 0 },
  ]);
  expect(standingOnBoard(board, 'first')).toMatchObject({ label: 'You Won', coinsWon: 70 });
});

test('ignores the given result while the status has no winners', () => {
  const running = buildRocketTierBoard({ tier: 1, status: statusWith({}), result: otherResult });
  expect(running).toMatchObject({ isSettled: false, participants: [] });
});

test('shows the given result if there is no status, but only for the tier that was launched', () => {
  const result = {
    tier: 2,
    tierName: 'Second',
    totalCoinsDistributed: 9,
    numRecipients: 1,
    participants: [{ rank: 1, userId: 'first', coinsWon: 9 }],
    rewardTable: { top3: [{ exp: 4 }] },
  };
  // The entry has no experience of its own, so the 4 comes from the result's table at rank 1.
  expect(buildRocketTierBoard({ tier: 2, result })).toMatchObject({
    tierName: 'Second',
    totalDistributed: 9,
    isSettled: true,
    participants: [{ expWon: 4, isSettled: true }],
  });
  expect(buildRocketTierBoard({ tier: 4, result })).toMatchObject({ isSettled: false, participants: [] });
});

// Only exact multiples of a unit lose the decimal: 1,000,040 isn't one, so it keeps ".0".
test.each([
  [999, '999'],
  [1_000, '1K'],
  [62_500, '62.5K'],
  [999_999, '1000.0K'],
  [1_000_000, '1M'],
  [1_000_040, '1.0M'],
])('formats %i as %s', (amount, text) => {
  expect(formatRewardAmount(amount)).toBe(text);
});
