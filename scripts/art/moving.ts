/** Pictures that move: a drawing for every moment, joined into one animated file. */
import { mkdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import sharp from 'sharp';
import { glint, times } from './draw';

const PICTURES = 14;
const PICTURE_MS = 110;

/** `drawAt` gets the moment of the loop, from 0 to just below 1. */
export async function saveMoving(
  file: string,
  width: number,
  height: number,
  drawAt: (t: number) => string,
): Promise<void> {
  const path = join(__dirname, '../..', file);
  mkdirSync(dirname(path), { recursive: true });
  const pictures = await Promise.all(
    times(PICTURES, (i) =>
      sharp(Buffer.from(drawAt(i / PICTURES)))
        .resize(width, height)
        .ensureAlpha()
        .raw()
        .toBuffer(),
    ),
  );
  const raw = { width, height: height * PICTURES, channels: 4, pageHeight: height } as const;
  await sharp(Buffer.concat(pictures), { raw })
    .webp({ quality: 64, alphaQuality: 75, effort: 6, loop: 0, delay: pictures.map(() => PICTURE_MS) })
    .toFile(path);
}

/** Up and down once in a loop; `phase` sets neighbours apart. */
export const swing = (t: number, phase = 0) => Math.sin(2 * Math.PI * (t + phase));

/** Glints that come and go in turn: x, y and size each. */
export const twinkles = (places: [number, number, number][], t: number) =>
  places.map(([x, y, size], i) => glint(x, y, size * (0.65 + 0.5 * swing(t, i * 0.37)))).join('');

/** A light that runs once round a ring. */
export function runningLight(x: number, y: number, radius: number, width: number, t: number): string {
  const round = 2 * Math.PI * radius;
  const arc = (share: number, opacity: number) =>
    `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="#fff" stroke-opacity="${opacity}" stroke-width="${width}" stroke-linecap="round" stroke-dasharray="${round * share} ${round}" transform="rotate(${360 * t - 180 * share} ${x} ${y})"/>`;
  return arc(0.16, 0.25) + arc(0.1, 0.35) + arc(0.04, 0.6);
}
