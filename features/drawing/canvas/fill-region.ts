// What a tap with the bucket fills: the patch of one colour around it. It is worked out on a grid of fixed size, so that
// every phone fills the same, however large its canvas is.
import type { CanvasAction, DrawPoint, FillAction } from '@/shared/wire/drawing';
import { mergeStrokes } from './merge-strokes';

export const PAPER = '#FDFBF7';

const COLUMNS = 240;
const ROWS = 180;
/** The width of the canvas, in layout units, for which strokes have their size. */
const USUAL_WIDTH = 360;
const UNIT = COLUMNS / USUAL_WIDTH;

/** A piece of a row, in cells. */
interface Run {
  row: number;
  from: number;
  to: number;
}

type Grid = string[];

/** Colours all cells within half of the pen's width of a piece of line. */
function drawLine(grid: Grid, from: DrawPoint, to: DrawPoint, size: number, color: string): void {
  const [ax, ay] = [from.x * COLUMNS, from.y * ROWS];
  const [dx, dy] = [to.x * COLUMNS - ax, to.y * ROWS - ay];
  const length = dx * dx + dy * dy;
  // A thin line has no holes through which colour could run out.
  const radius = Math.max(0.75, (size * UNIT) / 2);
  const top = Math.max(0, Math.floor(Math.min(ay, ay + dy) - radius));
  const bottom = Math.min(ROWS - 1, Math.ceil(Math.max(ay, ay + dy) + radius));
  const left = Math.max(0, Math.floor(Math.min(ax, ax + dx) - radius));
  const right = Math.min(COLUMNS - 1, Math.ceil(Math.max(ax, ax + dx) + radius));
  for (let row = top; row <= bottom; row++)
    for (let column = left; column <= right; column++) {
      const [x, y] = [column + 0.5 - ax, row + 0.5 - ay];
      const along = length === 0 ? 0 : Math.min(1, Math.max(0, (x * dx + y * dy) / length));
      if ((x - along * dx) ** 2 + (y - along * dy) ** 2 <= radius * radius)
        grid[row * COLUMNS + column] = color;
    }
}

/** Colours the patch and tells its rows. */
function flood(grid: Grid, { x, y, color }: FillAction): Run[] {
  const startColumn = Math.min(COLUMNS - 1, Math.floor(x * COLUMNS));
  const startRow = Math.min(ROWS - 1, Math.floor(y * ROWS));
  const found = grid[startRow * COLUMNS + startColumn];
  if (found === color) return [];
  const runs: Run[] = [];
  const open: [column: number, row: number][] = [[startColumn, startRow]];
  while (open.length > 0) {
    const [column, row] = open.pop()!;
    const line = row * COLUMNS;
    if (grid[line + column] !== found) continue;
    let from = column;
    let to = column;
    while (from > 0 && grid[line + from - 1] === found) from--;
    while (to < COLUMNS - 1 && grid[line + to + 1] === found) to++;
    grid.fill(color, line + from, line + to + 1);
    runs.push({ row, from, to });
    for (const next of [row - 1, row + 1]) {
      if (next < 0 || next >= ROWS) continue;
      for (let cell = from; cell <= to; cell++)
        if (grid[next * COLUMNS + cell] === found) open.push([cell, next]);
    }
  }
  return runs;
}

/** The filled patches, by the id of their taps. */
export function fillRegions(actions: readonly CanvasAction[]): Map<string, Run[]> {
  const regions = new Map<string, Run[]>();
  if (actions.every(({ type }) => type === 'stroke')) return regions;
  const grid: Grid = new Array(COLUMNS * ROWS).fill(PAPER);
  let drawn = 0;
  actions.forEach((action, index) => {
    if (action.type === 'stroke') return;
    for (const { tool, color, size, points } of mergeStrokes(actions.slice(drawn, index)))
      for (const [place, point] of points.entries())
        drawLine(grid, points[Math.max(0, place - 1)]!, point, size, tool === 'eraser' ? PAPER : color);
    drawn = index;
    regions.set(action.id, flood(grid, action));
  });
  return regions;
}

/** A patch as the text of an SVG path. It reaches a little below the lines around it, so that no paper shines through. */
export function regionPath(runs: readonly Run[], width: number, height: number): string {
  const cell = [width / COLUMNS, height / ROWS] as const;
  const short = (value: number) => Math.round(value * 10) / 10;
  return runs
    .map(({ row, from, to }) => {
      const wide = short((to - from + 2) * cell[0]);
      return `M${short((from - 0.5) * cell[0])} ${short((row - 0.5) * cell[1])}h${wide}v${short(2 * cell[1])}h${-wide}z`;
    })
    .join('');
}
