import { drawSpin } from '@/sandbox/world/gem-cascade';
import { seededRandom } from '@/sandbox/world/random';
import { GRID_COLS } from '@/shared/gem-cascade';
import { clearedMs, fallsOf, fallTime, landMs, NORMAL, runsOnMs, TURBO } from './timing';

test.each([
  // The removed rows of the first column, how many cells each of its gems falls (from top to bottom), and how long
  // this takes in normal and turbo mode.
  [[3, 5], [2, 2, 2, 2, 2, 1], 290, 200],
  [[0, 1, 2, 3, 4, 5], [6, 6, 6, 6, 6, 6], 330, 225],
  [[0], [1, 0, 0, 0, 0, 0], 250, 175],
  [[], [0, 0, 0, 0, 0, 0], 250, 175],
])('after removing rows %p, gems fall %p cells', (rows, expected, time, turboTime) => {
  const falls = fallsOf(rows.map((row) => row * GRID_COLS));
  expect(falls.filter((_, cell) => cell % GRID_COLS === 0)).toEqual(expected);
  expect([fallTime(falls, NORMAL), fallTime(falls, TURBO)]).toEqual([time, turboTime]);
});

test('lets every gem of a cascade fall from its previous place', () => {
  const random = seededRandom('falls');
  for (let spin = 0; spin < 300; spin++) {
    const { initialBoard, steps } = drawSpin(random);
    let before = initialBoard;
    for (const { boardAfter, removedCells } of steps) {
      for (const [cell, fall] of fallsOf(removedCells).entries()) {
        const from = cell - fall * GRID_COLS;
        if (from >= 0 && !removedCells.includes(from)) expect(boardAfter[cell]).toBe(before[from]);
      }
      before = boardAfter;
    }
  }
});

test.each([
  // The earliest and the latest end of a spin, in milliseconds.
  ['at normal speed', NORMAL, 1_318, 1_533],
  ['at turbo speed', TURBO, 835, 985],
])('%s, the reels stop in time, but not too early', (_, pace, first, last) => {
  const stopsAfter = (elapsed: number) =>
    [0, 1, 2, 3, 4, 5].map((column) => elapsed + runsOnMs(column, elapsed, pace));
  // When the spin ends if the response arrives before the old gems are gone.
  const atOnce = Math.max(...stopsAfter(clearedMs(pace))) + landMs(pace);
  expect(atOnce).toBeGreaterThanOrEqual(first);
  expect(atOnce).toBeLessThanOrEqual(last + 1);

  // After a late response, each column still waits for its turn.
  for (let late = 320; late < 2_000; late += 37)
    for (const [column, stop] of stopsAfter(late).entries())
      expect(stop).toBeGreaterThanOrEqual(late + column * pace.runStagger - 0.01);
});
