// Draws the spins of the gem cascade, a game against the house. Clusters of equal gems pay and vanish, and the gems
// that fall into the gaps can form new clusters.
import {
  type CascadeCluster,
  type CascadeStep,
  GRID_COLS,
  GRID_ROWS,
  GRID_SIZE,
  MULTIPLIER_LADDER,
  SYMBOLS,
} from '@/shared/gem-cascade';
import type { Random } from './random';

const { WILD } = SYMBOLS;
const SMALLEST_CLUSTER = 5;

/** By symbol: how often the gem appears, and what five of it pay, in hundredths of the stake. */
const GEMS: [weight: number, pays: number][] = [
  [21, 75],
  [19, 90],
  [17, 115],
  [15, 165],
  [13, 240],
  [11, 375],
  [9, 740],
];
const WILD_CHANCE = 0.012;
/** The highest win of a spin, in hundredths of the stake. */
const MAX_WIN_100 = 50_000;

export interface Spin {
  initialBoard: number[];
  steps: CascadeStep[];
  /** The win, in hundredths of the stake. */
  multiplier100: number;
}

const TOTAL_WEIGHT = GEMS.reduce((sum, [weight]) => sum + weight, 0);

function drawGem(random: Random): number {
  if (random.next() < WILD_CHANCE) return WILD;
  let left = random.next() * TOTAL_WEIGHT;
  return GEMS.findIndex(([weight]) => {
    left -= weight;
    return left < 0;
  });
}

/** Each further gem of a cluster raises its win by half. */
const payOf = ({ symbol, cells }: CascadeCluster): number =>
  Math.round(GEMS[symbol]![1] * 1.5 ** (cells.length - SMALLEST_CLUSTER));

function neighboursOf(cell: number): number[] {
  const column = cell % GRID_COLS;
  return [
    ...(column > 0 ? [cell - 1] : []),
    ...(column < GRID_COLS - 1 ? [cell + 1] : []),
    ...(cell >= GRID_COLS ? [cell - GRID_COLS] : []),
    ...(cell < GRID_SIZE - GRID_COLS ? [cell + GRID_COLS] : []),
  ];
}

function clusterFrom(board: number[], start: number, taken: Set<number>): CascadeCluster {
  const symbol = board[start]!;
  const cells = new Set([start]);
  for (const cell of cells)
    for (const next of neighboursOf(cell))
      if (!taken.has(next) && (board[next] === symbol || board[next] === WILD)) cells.add(next);
  return { symbol, cells: [...cells].sort((a, b) => a - b) };
}

/** Finds the clusters with the highest win first, so that a wild gem between two belongs to the better one. */
function clustersIn(board: number[]): CascadeCluster[] {
  const found: CascadeCluster[] = [];
  const taken = new Set<number>();
  for (;;) {
    let best: CascadeCluster | undefined;
    for (let cell = 0; cell < GRID_SIZE; cell++) {
      if (board[cell] === WILD || taken.has(cell)) continue;
      const cluster = clusterFrom(board, cell, taken);
      if (cluster.cells.length >= SMALLEST_CLUSTER && (!best || payOf(cluster) > payOf(best))) best = cluster;
    }
    if (!best) return found;
    found.push(best);
    for (const cell of best.cells) taken.add(cell);
  }
}

function refill(board: number[], removed: Set<number>, random: Random): number[] {
  const after = [...board];
  for (let column = 0; column < GRID_COLS; column++) {
    const cells = Array.from({ length: GRID_ROWS }, (_, row) => row * GRID_COLS + column);
    const stay = cells.filter((cell) => !removed.has(cell)).map((cell) => board[cell]!);
    const fresh = Array.from({ length: GRID_ROWS - stay.length }, () => drawGem(random));
    for (const [row, gem] of [...fresh, ...stay].entries()) after[cells[row]!] = gem;
  }
  return after;
}

export function drawSpin(random: Random): Spin {
  const initialBoard = Array.from({ length: GRID_SIZE }, () => drawGem(random));
  const steps: CascadeStep[] = [];
  let board = initialBoard;
  let multiplier100 = 0;
  for (let clusters = clustersIn(board); clusters.length > 0; clusters = clustersIn(board)) {
    const stepMultiplier = MULTIPLIER_LADDER[steps.length] ?? MULTIPLIER_LADDER.at(-1)!;
    multiplier100 += clusters.reduce((sum, cluster) => sum + payOf(cluster), 0) * stepMultiplier;
    const removedCells = clusters.flatMap(({ cells }) => cells);
    board = refill(board, new Set(removedCells), random);
    steps.push({ stepMultiplier, clusters, removedCells, boardAfter: board });
  }
  return { initialBoard, steps, multiplier100: Math.min(MAX_WIN_100, Math.floor(multiplier100)) };
}
