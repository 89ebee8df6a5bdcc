/*
 * Pins the level table and the reading of a server record to exact numbers. The rows of the first
 * test are used in both directions, from a level to its start and span, and from experience back
 * to the level. The other tests cover the ends of the table and records with missing, broken or
 * excessive values.
 */
import {
  DEFAULT_THRESHOLDS,
  generateDefaultThresholds,
  levelAt,
  selectNormalizedProgression,
} from './levels';

test.each([
  [1, 0, 6_203],
  [2, 6_203, 16_926],
  [3, 23_129, 30_871],
  [5, 101_746, 67_467],
  [10, 694_278, 210_337],
  [50, 99_139_384, 7_595_098],
  [100, 2_009_495_757, 106_120_558],
  [179, 76_799_663_386, 3_337_612_417],
])('level %i begins at %i and spans %i', (level, start, span) => {
  const { currentTierFloor, nextLevelThreshold } = selectNormalizedProgression(
    { pinkLevel: level },
    'popular',
  );
  expect([currentTierFloor, nextLevelThreshold]).toEqual([start, span]);
  // The first and last points of a level belong to it, and one more starts the next: 0 and 6,202
  // are level 1, 6,203 is level 2.
  expect([levelAt(start), levelAt(start + span - 1), levelAt(start + span)]).toEqual([
    level,
    level,
    level + 1,
  ]);
});

test('the table ends with the highest level', () => {
  // One fewer than the levels, because level 1 begins at 0 and has no threshold.
  expect(DEFAULT_THRESHOLDS).toHaveLength(179);
  expect(generateDefaultThresholds(1)).toEqual([]);
  // No threshold is greater, so the search finds nothing and the highest level is returned.
  expect(levelAt(Number.MAX_SAFE_INTEGER)).toBe(180);
});

// Values are rounded down before they are limited to 1 to 180, so 0.5 becomes 0 and then 1.
test.each([
  [undefined, 1],
  [0, 1],
  [-4, 1],
  [0.5, 1],
  ['12', 12],
  [180.9, 180],
  [500, 180],
  ['many', 1],
])('a level of %p counts as %i', (blueLevel, level) => {
  expect(selectNormalizedProgression({ blueLevel } as never, 'gifter').currentLevel).toBe(level);
});

test('starts at level 1 without a record', () => {
  expect(selectNormalizedProgression(null, 'gifter')).toMatchObject({
    currentXP: 0,
    remainingXP: 6_203,
    progressRatio: 0,
    nextLevel: 2,
    claimedMilestones: [],
  });
});

test('shows a full bar for too much experience', () => {
  // Level 1 spans 6,203. The excess stays visible in `currentXP`, while the ratio and the
  // remainder stop at their limits.
  const record = { blueLevel: 1, blueLevelProgress: 9_000.7, claimedMilestones: ['blue_5', 7, null] };
  expect(selectNormalizedProgression(record as never, 'gifter')).toMatchObject({
    currentXP: 9_000,
    remainingXP: 0,
    progressRatio: 1,
    claimedMilestones: ['blue_5'],
  });
});

test('shows a full bar at the highest level', () => {
  expect(selectNormalizedProgression({ pinkLevel: 180 }, 'popular')).toMatchObject({
    progressRatio: 1,
    nextLevel: null,
    nextTierCeil: null,
    isMaxLevel: true,
  });
});
