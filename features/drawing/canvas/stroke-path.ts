import type { DrawPoint } from '@/shared/wire/drawing';

const short = (value: number): number => Math.round(value * 100) / 100;

/** A smooth line along the points, as an SVG path. */
export function strokePath(points: readonly DrawPoint[], width: number, height: number): string {
  const places = points.map(({ x, y }): [number, number] => [x * width, y * height]);
  const [first] = places;
  if (!first) return '';
  const at = (x: number, y: number) => `${short(x)} ${short(y)}`;
  const start = `M${at(...first)}`;
  // A tap leaves a round dot.
  if (places.length === 1) return `${start}L${at(first[0] + 0.1, first[1] + 0.1)}`;
  const curves = places.slice(1).map(([x, y], index) => {
    const [beforeX, beforeY] = places[index]!;
    return `Q${at(beforeX, beforeY)} ${at((beforeX + x) / 2, (beforeY + y) / 2)}`;
  });
  return `${start}${curves.join('')}L${at(...places.at(-1)!)}`;
}
