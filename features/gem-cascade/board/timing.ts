// Timing of the animations on the board. Distances are in cells, times in milliseconds.
import { GRID_COLS, GRID_ROWS, GRID_SIZE } from '@/shared/gem-cascade';

export interface Pace {
  /** Speed of the reels in cells per second. */
  speed: number;
  /** How long a column falls out, and how much later the next one starts. */
  exitMs: number;
  exitStagger: number;
  /** How long the first column spins at least, and how much longer each further one. */
  runMs: number;
  runStagger: number;
  /** Basic duration of a fall, and the extra time for each cell (at most three cells). */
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

/** Duration of one turn of a reel. */
export const turnMs = ({ speed }: Pace): number => (GRID_ROWS * 1000) / speed;
/** Duration of the last turn of a reel, which slows down. Afterwards the reel overshoots and comes back. */
export const slowMs = (pace: Pace): number => 2 * turnMs(pace);
export const BUMP_MS = 70;
const BACK_MS = 90;
export const landMs = (pace: Pace): number => slowMs(pace) + BUMP_MS + BACK_MS;

/** When the last old gem has fallen out. */
export const clearedMs = ({ exitMs, exitStagger }: Pace): number =>
  exitMs + (GRID_COLS - 1) * exitStagger + 40;

/**
 * How far the reel of a column is ahead of the last reel, as a share of a turn. It makes the reels look different.
 */
export const leadOf = (column: number): number => (GRID_COLS - 1 - column) / GRID_COLS;

/**
 * How long a column must keep spinning to end with a full turn. The spin began `elapsed` milliseconds ago.
 */
export function runsOnMs(column: number, elapsed: number, pace: Pace): number {
  const turn = turnMs(pace);
  const least = Math.max(0, pace.runMs - elapsed) + column * pace.runStagger;
  const rounds = leadOf(column) + elapsed / turn;
  return (Math.ceil(rounds + least / turn) - rounds) * turn;
}

/** How many cells each gem of the new board falls. New gems of a column fall in together from above. */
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
