/*
 * Checks single moves by a table, then compares two ways to compute the same move.
 * `ludoNextPosition` reaches the target by arithmetic, while `ludoStepPath` walks there square by
 * square, so a mistake in one shows up as a disagreement with the other.
 */
import { LUDO_START_SQUARES, type LudoMode, ludoNextPosition, ludoStepPath } from './ludo-moves';

describe('ludoNextPosition', () => {
  // Green starts on 13, so square 11 is 50 steps along its way, (11 - 13 + 52) % 52, and the next
  // step enters the home column at 100.
  test.each<[string, number, number, LudoMode, boolean, number | null]>([
    ['red', 50, 1, 'classic', false, 100],
    ['red', 50, 6, 'classic', false, 200],
    ['red', 48, 3, 'classic', false, 100],
    ['green', 11, 1, 'classic', false, 100],
    ['green', 10, 6, 'classic', false, 104],
    ['yellow', 50, 4, 'classic', false, 2],
    ['red', 102, 3, 'classic', false, 200],
    ['red', 102, 4, 'classic', false, null],
    ['blue', -1, 6, 'classic', false, 39],
    ['blue', 200, 1, 'classic', false, null],
    ['blue', -999, 1, 'survive', false, null],
    ['red', 50, 3, 'quick', false, 1],
    ['red', 50, 3, 'quick', true, 102],
    ['red', 50, 3, 'survive', true, 1],
  ])('moves %s from %i by %i (%s, way home open: %s) to %s', (color, from, roll, mode, isHomeOpen, to) => {
    expect(ludoNextPosition(color, from, roll, mode, isHomeOpen)).toBe(to);
  });
});

test('a classic move and its path end on the same square, one step for each pip', () => {
  for (const color of Object.keys(LUDO_START_SQUARES)) {
    // The track and the home column. Yard and finish are left out, since a token leaves the yard
    // in one jump and can't leave the finish.
    for (const from of [...Array(52).keys(), 100, 101, 102, 103, 104]) {
      for (let roll = 1; roll <= 6; roll++) {
        const to = ludoNextPosition(color, from, roll);
        // A token never stands on the one square behind its own start.
        if (to === null || (from < 52 && (from - LUDO_START_SQUARES[color as 'red'] + 52) % 52 === 51))
          continue;
        // For rolls above 1 this also rules out the fallback to a jump, whose path has one square.
        expect(ludoStepPath(color, from, to)).toHaveLength(roll);
      }
    }
  }
});

// In the last row the walk runs through the home column to the finish, where no next square
// exists, so just the target is returned.
test.each([
  ['red', 48, 100, [49, 50, 100]],
  ['green', 50, 2, [51, 0, 1, 2]],
  ['red', 12, -1, [-1]],
  // Beyond the token's own home column, as in the quick game: drawn as a jump.
  ['red', 49, 3, [3]],
])('finds the path of a %s token from %i to %i', (color, from, to, path) => {
  expect(ludoStepPath(color, from, to)).toEqual(path);
});
