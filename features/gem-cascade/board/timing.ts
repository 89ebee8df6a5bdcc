// When what moves on the board. Lengths are in cells, times in milliseconds.
import { GRID_COLS, GRID_ROWS, GRID_SIZE } from '@/shared/gem-cascade';

export interface Pace {
  /** The reels run so many cells in a second. */
  speed: number;
  /** An old column falls out, each a little after the one before. */
  exitMs: number;
  exitStagger: number;
  /** The first column runs at least so long, each further one longer. */
  runMs: number;
  runStagger: number;
  /** A fall takes the first, and the second for each cell up to three. */
  fallMs: number;
  fallCellMs: number;
}

export const NORMAL: Pace = {
  speed: 28,
  exitMs: 150,
  exitStagger: 24,
  runMs: 380,
  runStagger: 70,
  fallMs: 210,
  fallCellMs: 40,
};
export const TURBO: Pace = {
  speed: 40,
  exitMs: 100,
  exitStagger: 12,
  runMs: 200,
  runStagger: 35,
  fallMs: 150,
  fallCellMs: 25,
};

export const paceOf = (isTurbo: boolean): Pace => (isTurbo ? TURBO : NORMAL);

/** One round of a reel. */
export const turnMs = ({ speed }: Pace): number => (GRID_ROWS * 1000) / speed;
/** A reel comes to rest over one round, from full speed; then it overshoots, and comes back. */
export const slowMs = (pace: Pace): number => 2 * turnMs(pace);
export const BUMP_MS = 70;
const BACK_MS = 90;
export const landMs = (pace: Pace): number => slowMs(pace) + BUMP_MS + BACK_MS;

/** When the last of the old gems is gone. */
export const clearedMs = ({ exitMs, exitStagger }: Pace): number =>
  exitMs + (GRID_COLS - 1) * exitStagger + 40;

/** The columns run out of step: how much of a round each is ahead. */
export const leadOf = (column: number): number => (GRID_COLS - 1 - column) / GRID_COLS;

/** How long a column runs on, to its next whole round, when the spin began `elapsed` ago. */
export function runsOnMs(column: number, elapsed: number, pace: Pace): number {
  const turn = turnMs(pace);
  const least = Math.max(0, pace.runMs - elapsed) + column * pace.runStagger;
  const rounds = leadOf(column) + elapsed / turn;
  return (Math.ceil(rounds + least / turn) - rounds) * turn;
}

/** How far each gem of the new board has to fall to its place. New gems of a column come in together from above. */
export function fallsOf(removedCells: readonly number[]): number[] {
  const falls = new Array<number>(GRID_SIZE).fill(0);
  for (let column = 0; column < GRID_COLS; column++) {
    const removed = new Set(
      removedCells.filter((cell) => cell % GRID_COLS === column).map((cell) => Math.floor(cell / GRID_COLS)),
    );
    const survivors = Array.from({ length: GRID_ROWS }, (_, row) => row).filter((row) => !removed.has(row));
    for (let row = 0; row < GRID_ROWS; row++) {
      const from = survivors[row - removed.size];
      falls[row * GRID_COLS + column] = from === undefined ? removed.size : row - from;
    }
  }
  return falls;
}

export const fallTime = (falls: readonly number[], { fallMs, fallCellMs }: Pace): number =>
  fallMs + fallCellMs * Math.min(3, Math.max(1, ...falls));
