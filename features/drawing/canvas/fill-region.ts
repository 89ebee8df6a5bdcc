// Finds the area that a tap with the bucket fills. It is computed on a grid of fixed size, so that all phones
// get the same result, however large their canvas is.
import type { CanvasAction, DrawPoint, FillAction } from '@/shared/wire/drawing';
import { mergeStrokes } from './merge-strokes';

export const PAPER = '#FDFBF7';

const COLUMNS = 240;
const ROWS = 180;
/** Stroke sizes refer to a canvas of this width, in layout units. */
const USUAL_WIDTH = 360;
const CELLS_PER_UNIT = COLUMNS / USUAL_WIDTH;

/** Adjacent cells of a row, including `to`. */
interface Run {
  row: number;
  from: number;
  to: number;
}

type Grid = string[];

/** Colours all cells that a stroke of this size covers between two points. */
function drawLine(grid: Grid, from: DrawPoint, to: DrawPoint, size: number, color: string): void {
  const [ax, ay] = [from.x * COLUMNS, from.y * ROWS];
  const [dx, dy] = [to.x * COLUMNS - ax, to.y * ROWS - ay];
  const lengthSquared = dx * dx + dy * dy;
  // Even the thinnest line must be closed, or the fill would leak through it.
  const radius = Math.max(0.75, (size * CELLS_PER_UNIT) / 2);
  const top = Math.max(0, Math.floor(Math.min(ay, ay + dy) - radius));
  const bottom = Math.min(ROWS - 1, Math.ceil(Math.max(ay, ay + dy) + radius));
  const left = Math.max(0, Math.floor(Math.min(ax, ax + dx) - radius));
  const right = Math.min(COLUMNS - 1, Math.ceil(Math.max(ax, ax + dx) + radius));
  for (let row = top; row <= bottom; row++)
    for (let column = left; column <= right; column++) {
      const [x, y] = [column + 0.5 - ax, row + 0.5 - ay];
      const along = lengthSquared === 0 ? 0 : Math.min(1, Math.max(0, (x * dx + y * dy) / lengthSquared));
      if ((x - along * dx) ** 2 + (y - along * dy) ** 2 <= radius * radius)
        grid[row * COLUMNS + column] = color;
    }
}

/** Fills the area, and returns its cells row by row. */
function flood(grid: Grid, { x, y, color }: FillAction): Run[] {
  const startColumn = Math.min(COLUMNS - 1, Math.floor(x * COLUMNS));
  const startRow = Math.min(ROWS - 1, Math.floor(y * ROWS));
  const oldColor = grid[startRow * COLUMNS + startColumn];
  if (oldColor === color) return [];
  const runs: Run[] = [];
  const pending: [column: number, row: number][] = [[startColumn, startRow]];
  while (pending.length > 0) {
    const [column, row] = pending.pop()!;
    const rowStart = row * COLUMNS;
    if (grid[rowStart + column] !== oldColor) continue;
    let from = column;
    let to = column;
    while (from > 0 && grid[rowStart + from - 1] === oldColor) from--;
    while (to < COLUMNS - 1 && grid[rowStart + to + 1] === oldColor) to++;
    grid.fill(color, rowStart + from, rowStart + to + 1);
    runs.push({ row, from, to });
    for (const next of [row - 1, row + 1]) {
      if (next < 0 || next >= ROWS) continue;
      for (let cell = from; cell <= to; cell++)
        if (grid[next * COLUMNS + cell] === oldColor) pending.push([cell, next]);
    }
  }
  return runs;
}

/** The filled areas, by the ids of their taps. */
export function fillRegions(actions: readonly CanvasAction[]): Map<string, Run[]> {
  const regions = new Map<string, Run[]>();
  if (actions.every(({ type }) => type === 'stroke')) return regions;
  const grid: Grid = new Array(COLUMNS * ROWS).fill(PAPER);
  let drawn = 0;
  actions.forEach((action, index) => {
    if (action.type === 'stroke') return;
    for (const { tool, color, size, points } of mergeStrokes(actions.slice(drawn, index)))
      for (const [i, point] of points.entries())
        drawLine(grid, points[Math.max(0, i - 1)]!, point, size, tool === 'eraser' ? PAPER : color);
    drawn = index;
    regions.set(action.id, flood(grid, action));
  });
  return regions;
}

/** The edges of the area: for each corner the corners to which edges lead. The area is on their right. */
function edgesOf(runs: readonly Run[]): Map<number, number[]> {
  // The grid has a border of empty cells here, so that cells at its edge need no special case.
  const wide = COLUMNS + 2;
  const inside = new Uint8Array(wide * (ROWS + 2));
  for (const { row, from, to } of runs)
    inside.fill(1, (row + 1) * wide + from + 1, (row + 1) * wide + to + 2);
  const edges = new Map<number, number[]>();
  const add = (start: number, end: number) => {
    const ends = edges.get(start);
    if (ends) ends.push(end);
    else edges.set(start, [end]);
  };
  for (const { row, from, to } of runs)
    for (let column = from; column <= to; column++) {
      const cell = (row + 1) * wide + column + 1;
      const corner = row * wide + column;
      if (!inside[cell - wide]) add(corner, corner + 1);
      if (!inside[cell + 1]) add(corner + 1, corner + wide + 1);
      if (!inside[cell + wide]) add(corner + wide + 1, corner + wide);
      if (!inside[cell - 1]) add(corner + wide, corner);
    }
  return edges;
}

/** Smooths the steps of the grid. */
const smooth = (loop: [x: number, y: number][]): [x: number, y: number][] =>
  loop.map(([x, y], i) => {
    const [beforeX, beforeY] = loop.at(i - 1)!;
    const [afterX, afterY] = loop[(i + 1) % loop.length]!;
    return [(beforeX + 2 * x + afterX) / 4, (beforeY + 2 * y + afterY) / 4];
  });

/** The area as an SVG path: its outline and the outlines of its holes. */
export function regionPath(runs: readonly Run[], width: number, height: number): string {
  const edges = edgesOf(runs);
  const wide = COLUMNS + 2;
  const short = (value: number) => Math.round(value * 10) / 10;
  let path = '';
  const addLoop = (start: number): void => {
    const corners: [number, number][] = [];
    let corner = start;
    do {
      const ends = edges.get(corner)!;
      corners.push([corner % wide, Math.floor(corner / wide)]);
      const next = ends.pop()!;
      if (ends.length === 0) edges.delete(corner);
      corner = next;
    } while (corner !== start);
    const places = smooth(smooth(smooth(corners))).map(
      ([x, y]) => `${short((x / COLUMNS) * width)} ${short((y / ROWS) * height)}`,
    );
    path += `M${places.join('L')}z`;
  };
  // Two loops may touch at a corner, which then starts both.
  for (const start of edges.keys()) while (edges.has(start)) addLoop(start);
  return path;
}
