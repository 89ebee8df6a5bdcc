/**
 * Functions that all drawing scripts share: seeded random numbers, small SVG helpers, and saving a picture in
 * its final format.
 */
import { mkdirSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import sharp from 'sharp';
import { chance as numbers } from './studio/stage/motion';

const root = join(__dirname, '../..');

/** Random choices. The same seed gives the same choices, and so the same picture, on every run. */
export function chance(seed: number) {
  const next = numbers(seed);
  return {
    next,
    between: (low: number, high: number) => low + next() * (high - low),
    pick: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!,
  };
}

export type Chance = ReturnType<typeof chance>;

/** The results of `draw` for 0, 1, 2 and so on. */
export const times = <T>(count: number, draw: (i: number) => T): T[] =>
  Array.from({ length: count }, (_, i) => draw(i));

/** Shortens a number for the SVG text, to two decimals. */
export const n = (value: number) => Math.round(value * 100) / 100;

export const svg = (width: number, height: number, body: string, viewBox = `0 0 ${width} ${height}`) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">${body}</svg>`;

/** A gradient's stops: colours spread evenly, or `colour@offset`, each with an optional opacity after a slash. */
function stops(colors: string[]): string {
  return colors
    .map((entry, i) => {
      const [paint = '', at] = entry.split('@');
      const [color, opacity = '1'] = paint.split('/');
      const offset = at ?? String(n(i / Math.max(1, colors.length - 1)));
      return `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`;
    })
    .join('');
}

export function linear(id: string, colors: string[], [x1, y1, x2, y2] = [0, 0, 0, 1]): string {
  return `<linearGradient id="${id}" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${stops(colors)}</linearGradient>`;
}

export function radial(id: string, colors: string[], [cx, cy, r] = [0.5, 0.5, 0.5]): string {
  return `<radialGradient id="${id}" cx="${cx}" cy="${cy}" r="${r}">${stops(colors)}</radialGradient>`;
}

export const blur = (id: string, deviation: number) =>
  `<filter id="${id}" x="-100%" y="-100%" width="300%" height="300%"><feGaussianBlur stdDeviation="${deviation}"/></filter>`;

/** A four-pointed glint of light. */
export function glint(x: number, y: number, r: number, color = '#fff', opacity = 1): string {
  const w = r * 0.14;
  return `<path d="M${n(x)} ${n(y - r)}Q${n(x + w)} ${n(y - w)} ${n(x + r)} ${n(y)}Q${n(x + w)} ${n(y + w)} ${n(x)} ${n(y + r)}Q${n(x - w)} ${n(y + w)} ${n(x - r)} ${n(y)}Q${n(x - w)} ${n(y - w)} ${n(x)} ${n(y - r)}z" fill="${color}" opacity="${n(opacity)}"/>`;
}

type Options = { width?: number; height?: number; quality?: number; colors?: number };

/**
 * Renders an SVG text into `file` (below the project's folder); the file's ending decides the format. Returns the size
 * of the file in bytes.
 */
export async function save(
  file: string,
  source: string,
  { width, height, quality = 80, colors }: Options = {},
) {
  const path = join(root, file);
  mkdirSync(dirname(path), { recursive: true });
  let picture = sharp(Buffer.from(source), { unlimited: true });
  if (width) picture = picture.resize(width, height ?? null, { kernel: 'lanczos3' });
  if (/\.jpe?g$/.test(file))
    picture = picture.flatten({ background: '#140a2a' }).jpeg({ quality, mozjpeg: true });
  else if (file.endsWith('.webp'))
    picture = picture.webp({ quality, effort: 6, smartSubsample: true, alphaQuality: 90 });
  else
    picture = picture.png({
      palette: colors !== undefined,
      colours: colors,
      effort: 10,
      compressionLevel: 9,
      dither: 0.8,
    });
  await picture.toFile(path);
  return statSync(path).size;
}
