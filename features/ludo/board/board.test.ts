/*
 * Checks the geometry of the Ludo board, the difference between two states of a match, and the
 * stacking of tokens that share a cell.
 */
import type { LudoColor } from '@/shared/ludo-moves';
import { diffMoves, drawnTokens } from './diff-moves';
import { getCoordinatesForToken, LUDO_TRACK_CELLS, stackTokens } from './geometry';

const side = (userId: string, color: LudoColor, ...tokens: number[]) => ({ userId, color, tokens });

test('the track is a ring of 52 adjacent squares', () => {
  // Cells are compared as strings such as "6,13", since a set would treat two equal arrays as
  // different.
  expect(new Set(LUDO_TRACK_CELLS.map(String)).size).toBe(52);
  LUDO_TRACK_CELLS.forEach(([x, y], square) => {
    const [nextX, nextY] = LUDO_TRACK_CELLS[(square + 1) % 52]!;
    // The larger of the two distances must be 1, so diagonal steps at the corners pass, but a
    // repeated cell or a gap doesn't. The modulo also checks the step from the last square to the
    // first.
    expect(Math.max(Math.abs(nextX - x), Math.abs(nextY - y))).toBe(1);
  });
});

// Position -1 is the yard, where the token's index picks the spot. An unknown colour such as
// 'pink' must still give a cell.
test.each<[string, number, number, [number, number]]>([
  ['red', 0, 0, [6, 13]],
  ['red', 13, 0, [1, 6]],
  ['red', 26, 0, [8, 1]],
  ['red', 39, 0, [13, 8]],
  ['blue', 104, 0, [9, 7]],
  ['yellow', -1, 3, [12.4, 3.4]],
  ['green', 200, 2, [7, 7]],
  ['pink', 100, 0, [7, 13]],
])('finds the cell of a %s token at position %d', (color, position, token, [x, y]) => {
  expect(getCoordinatesForToken(color, position, token)).toEqual({ x, y });
});

// Red moves four squares, from 5 to 9, and both the burst and the hold on `b:0` wait 600 ms for
// it. Keys are the user id and the index of the token.
test('a captured token waits until the capturing one has arrived', () => {
  const before = [side('a', 'red', 5, 30), side('b', 'yellow', 9, -1)];
  const { captures, holds, sound } = diffMoves(drawnTokens(before), [
    side('a', 'red', 9, 30),
    side('b', 'yellow', -1, -1),
  ]);
  expect(captures).toEqual([{ x: 1, y: 8, color: '#FBC02D', delayMs: 600 }]);
  expect([...holds]).toEqual([['b:0', 600]]);
  expect(sound).toBe('step');
});

test('stacks only tokens on the same cell, and none in the yard or at the finish', () => {
  const groups = stackTokens([side('a', 'red', 8, -1, 200), side('b', 'green', 8, 21, -1)]);
  expect(groups.get('b:0')).toEqual({ place: 1, count: 2 });
  expect([groups.get('b:1')?.count, groups.get('a:1'), groups.get('a:2')]).toEqual([1, undefined, undefined]);
});
