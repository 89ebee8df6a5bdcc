/*
 * Tests the steps from canvas actions to what is drawn: joining pieces of strokes, turning points
 * into a path, computing filled areas and outlining them. Points are shares of the canvas from 0
 * to 1. Most fill tests compare the share of grid cells that were filled, and the last one checks
 * that the outline encloses the same area.
 */
import type { CanvasAction, DrawPoint, StrokeAction } from '@/shared/wire/drawing';
import { fillRegions, regionPath } from './fill-region';
import { mergeStrokes } from './merge-strokes';
import { strokePath } from './stroke-path';

const at = (x: number, y: number): DrawPoint => ({ x, y });
/**
 * The defaults give all strokes the same style, so pieces can join unless a case overrides it.
 */
const stroke = (id: string, points: DrawPoint[], style: Partial<StrokeAction> = {}): StrokeAction => ({
  type: 'stroke',
  seq: 0,
  id,
  tool: 'brush',
  color: '#000000',
  size: 5,
  points,
  ...style,
});
const tap = (id: string, x: number, y: number, color = '#ff0000'): CanvasAction => ({
  type: 'fill',
  seq: 0,
  id,
  x,
  y,
  color,
});

// Each expected pair is a key and its number of points. In the first case 2 + 2 points become 3,
// because the common point is kept once.
test.each<[string, CanvasAction[], [key: string, points: number][]]>([
  [
    'joins two pieces of a stroke at their common point',
    [stroke('a:0', [at(0, 0), at(1, 0)]), stroke('a:1', [at(1, 0), at(1, 1)])],
    [['a#0', 3]],
  ],
  [
    'keeps all points of two pieces with a gap between them',
    [stroke('a:0', [at(0, 0), at(1, 0)]), stroke('a:1', [at(0, 1), at(1, 1)])],
    [['a#0', 4]],
  ],
  [
    'does not join pieces if another stroke lies between them',
    [stroke('a:0', [at(0, 0)]), stroke('b:0', [at(0, 0)]), stroke('a:1', [at(0, 0)])],
    [
      ['a#0', 1],
      ['b#0', 1],
      ['a#1', 1],
    ],
  ],
  [
    'does not join pieces of different width',
    [stroke('a:0', [at(0, 0)]), stroke('a:1', [at(0, 0)], { size: 10 })],
    [
      ['a#0', 1],
      ['a#1', 1],
    ],
  ],
  ['ignores fills and empty strokes', [tap('f', 0, 0), stroke('a:0', [])], []],
])('%s', (_, actions, expected) => {
  // Joining must not add points to the action it started from, so the input is compared before and
  // after.
  const before = JSON.stringify(actions);
  expect(mergeStrokes(actions).map(({ key, points }) => [key, points.length])).toEqual(expected);
  expect(JSON.stringify(actions)).toBe(before);
});

// Each curve bends at the previous point and ends halfway to the next one: from 0,0 to 10,0 it
// ends at 5,0. A last straight line reaches the final point.
test('curves a line at its points, and draws a dot for a tap', () => {
  expect(strokePath([], 100, 100)).toBe('');
  expect(strokePath([at(0.5, 0.5)], 100, 200)).toBe('M50 100L50.1 100.1');
  expect(strokePath([at(0, 0), at(0.1, 0), at(0.1, 0.1)], 100, 100)).toBe('M0 0Q0 0 5 0Q10 0 10 5L10 10');
});

/**
 * The last point repeats the first, which closes the box. It encloses a quarter of the canvas. The
 * line takes a little from both sides, hence about 0.24 inside and 0.74 outside.
 */
const BOX = [at(0.25, 0.25), at(0.75, 0.25), at(0.75, 0.75), at(0.25, 0.75), at(0.25, 0.25)];
/** Cells of the grid on which fills are computed. */
const GRID_CELLS = 240 * 180;
/** The share of the canvas that the tap "f" fills. */
const filledShare = (actions: CanvasAction[]) =>
  fillRegions(actions)
    .get('f')!
    .reduce((sum, { from, to }) => sum + to - from + 1, 0) / GRID_CELLS;

test('fills only the enclosed area', () => {
  const box = stroke('a', BOX);
  expect(filledShare([box, tap('f', 0.5, 0.5)])).toBeCloseTo(0.24, 1);
  expect(filledShare([box, tap('f', 0.1, 0.1)])).toBeCloseTo(0.74, 1);
  expect(filledShare([tap('f', 1, 1)])).toBe(1);
  // A tap on the line itself only fills the line.
  expect(filledShare([box, tap('f', 0.25, 0.5)])).toBeLessThan(0.04);
  // The box was drawn after the fill, so it doesn't limit it.
  expect(filledShare([tap('f', 0.5, 0.5), box])).toBe(1);
  // The eraser opens the box, so the fill flows out.
  const gap = stroke('b', [at(0.25, 0.45), at(0.25, 0.55)], { tool: 'eraser', size: 18 });
  // Inside and outside together, which is only possible through the gap.
  expect(filledShare([box, gap, tap('f', 0.5, 0.5)])).toBeGreaterThan(0.9);
  // An earlier tap has already given the area this colour.
  expect(filledShare([box, tap('e', 0.5, 0.5), tap('f', 0.5, 0.5)])).toBe(0);
  expect(filledShare([box, tap('e', 0.5, 0.5), tap('f', 0.5, 0.5, '#00ff00')])).toBeCloseTo(0.24, 1);
});

test('fills the same area whether strokes arrive whole or in pieces, even with the thinnest pen', () => {
  const whole = [stroke('a', BOX, { size: 2 }), tap('f', 0.5, 0.5)];
  // After slice(1), no is the index of the point before, so a:0 runs from the first corner to the
  // second, and four pieces make up the box.
  const pieces = [
    ...BOX.slice(1).map((point, no) => stroke(`a:${no}`, [BOX[no]!, point], { size: 2 })),
    tap('f', 0.5, 0.5),
  ];
  expect(fillRegions(pieces)).toEqual(fillRegions(whole));
  // Equal regions alone would also pass if both leaked. The limit shows that the fill stayed
  // inside.
  expect(filledShare(whole)).toBeLessThan(0.26);
});

/** The area that the path fills. Its holes run in the opposite direction, so they are subtracted. */
function areaOf(path: string): number {
  const loops = path.split('z').filter(Boolean);
  return loops.reduce((sum, loop) => {
    const places = loop
      .slice(1)
      .split('L')
      .map((place) => place.split(' ').map(Number) as [number, number]);
    // The shoelace formula: a square with sides of 1 adds up to 2 in one direction and -2 in the
    // other. The remainder operator leads from the last point back to the first.
    const doubledArea = places.reduce((area, [x, y], i) => {
      const [nextX, nextY] = places[(i + 1) % places.length]!;
      return area + x * nextY - nextX * y;
    }, 0);
    return sum + doubledArea / 2;
  }, 0);
}

test('outlines the filled area without its holes', () => {
  const ring = stroke('a', BOX, { size: 18 });
  // A tap at 0.1 fills the outside, which has the box as a hole. A tap at 0.5 fills the inside,
  // which has none.
  for (const place of [0.1, 0.5]) {
    const actions = [ring, tap('f', place, place)];
    const area = areaOf(regionPath(fillRegions(actions).get('f')!, 1_000, 1_000)) / 1_000_000;
    expect(area).toBeCloseTo(filledShare(actions), 2);
  }
});
