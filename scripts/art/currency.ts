/** The pictures of the currencies. Larger amounts have richer pictures, and each has a small version. */
import { join } from 'node:path';
import sharp from 'sharp';
import { glint, save, svg } from './draw';
import { at, circle, ellipse, glow, path, shaded } from './scenery';

/**
 * Relative to the project's folder, which save() adds by itself. The code that opens these files
 * with sharp directly has to join the root on its own.
 */
const FOLDER = 'sandbox/cdn/files/currency';
/**
 * The middle of the canvas, 120, is written out in heap and heapOfGold, so a new size has to be
 * carried into both.
 */
const SIZE = 240;

type Piece = () => string;
/** Where the pieces of a heap lie: x, y, size, turn. The last one lies on top. */
const HEAPS: [number, number, number, number][][] = [
  [[0, 0, 1, 0]],
  [
    [-34, 18, 0.74, -14],
    [32, -6, 0.8, 12],
  ],
  [
    [-46, 34, 0.62, -18],
    [48, 30, 0.62, 18],
    [0, -12, 0.84, 0],
  ],
  [
    [-54, -30, 0.5, -22],
    [56, -26, 0.5, 20],
    [-46, 40, 0.6, -12],
    [48, 42, 0.6, 14],
    [0, 2, 0.86, 0],
  ],
];

interface GemShades {
  light: string;
  body: string;
  deep: string;
  rim: string;
}

/**
 * The rim is a slightly larger outline under the body, so it shows as an edge. The facets are
 * translucent layers on top, and their order decides how the colours mix.
 */
const gem =
  ({ light, body, deep, rim }: GemShades): Piece =>
  () =>
    path('M-52 -74H52L98 -22L0 96L-98 -22z', rim) +
    path('M-48 -68H48L88 -22L0 84L-88 -22z', body) +
    path('M-48 -68L-88 -22H-36z', light, 'opacity=".75"') +
    path('M48 -68L88 -22H36z', deep, 'opacity=".55"') +
    path('M-48 -68H48L36 -22H-36z', light) +
    path('M-48 -68H0L-36 -22z', '#fff', 'opacity=".55"') +
    path('M-88 -22H-36L0 84z', light, 'opacity=".35"') +
    path('M88 -22H36L0 84z', deep, 'opacity=".7"') +
    shaded(['#fff/.5', '#fff/0'], (f) => path('M-36 -22H36L0 84z', f)) +
    glint(-40, -44, 26, '#fff', 0.95);

const superCoin: Piece = () =>
  circle(0, 6, 92, '#8a4a08') +
  shaded(['#ffe9a3', '#fbbf24', '#c26a0c'], (f) => circle(0, 0, 92, f), [0, 0, 1, 1]) +
  circle(0, 0, 74, '#8a4a08', 0.7) +
  shaded(['#a56bff', '#6d28d9', '#34076b'], (f) => circle(0, 2, 71, f), [0, 0, 1, 1]) +
  shaded(['#fff8dc', '#ffc93d', '#e8890c'], (f) =>
    path('M0 -50L15 -18L50 -14L24 10L31 45L0 28L-31 45L-24 10L-50 -14L-15 -18z', f),
  ) +
  path('M-62 -48A78 78 0 0 1 20 -76A90 90 0 0 0 -62 -48z', '#fff', 'opacity=".75"');

/**
 * The keys become the file names, and the second value colours the glow behind heaps of three or
 * more pieces.
 */
const drawn: Record<string, [Piece, light: string]> = {
  super_coin: [superCoin, '#a56bff'],
  diamond: [gem({ light: '#b8f6ff', body: '#38c9ea', deep: '#0b6fb5', rim: '#0a5a94' }), '#67e8f9'],
  super_diamond: [gem({ light: '#ffc9ef', body: '#d873f0', deep: '#6a1fc4', rim: '#5b1a9e' }), '#f0abfc'],
};

const heap = (piece: Piece, light: string, places: (typeof HEAPS)[number]) =>
  svg(
    SIZE,
    SIZE,
    ellipse(120, 214, 78, 12, '#12042a', 'opacity=".28"') +
      (places.length > 2 ? glow(120, 116, 118, light, 0.4) : '') +
      at(120, 120, places.map(([x, y, size, turn]) => at(x, y, piece(), size, turn)).join(''), 1.02),
  );

/** Gold has a model of its own; heaps are made of its picture. */
async function heapOfGold(tier: number): Promise<void> {
  // Tier 1 is the input: gold_coin_1.webp has to exist before this runs, because the heaps are
  // composed from it.
  const file = (one: number) => join(__dirname, '../..', FOLDER, `gold_coin_${one}.webp`);
  const places = HEAPS[tier - 1]!;
  // In tier 3 the top coin has size 0.84, so its side is 240 * 0.84 * 0.84, rounded to 169, and it
  // lands at left 36, top 24. The side also stands for the height, which expects a square source.
  // The turn is not used, so coins stay upright.
  const coins = places.map(async ([x, y, size], index) => {
    const side = Math.round(SIZE * size * 0.84);
    const isBehind = index < places.length - 1;
    const coin = sharp(file(1))
      .resize(side)
      .modulate({ brightness: isBehind ? 0.88 : 1 });
    return {
      input: await coin.png().toBuffer(),
      left: Math.round(120 + x - side / 2),
      top: Math.round(120 + y - side / 2),
    };
  });
  const light = svg(SIZE, SIZE, glow(120, 116, 118, '#ffd23d', 0.4));
  const sparks = svg(SIZE, SIZE, tier === 4 ? glint(40, 40, 22) + glint(204, 56, 16) : '');
  // Promise.all keeps the order of the places, whichever coin is ready first, so the last one
  // still ends up on top.
  await sharp({ create: { width: SIZE, height: SIZE, channels: 4, background: '#0000' } })
    .composite([{ input: Buffer.from(light) }, ...(await Promise.all(coins)), { input: Buffer.from(sparks) }])
    .webp({ quality: 86, effort: 6 })
    .toFile(file(tier));
}

/**
 * The order matters: the small pictures at the end are scaled from files that the two loops before
 * them have written.
 */
export async function currency(): Promise<void> {
  for (const [kind, [piece, light]] of Object.entries(drawn))
    for (const [index, places] of HEAPS.entries())
      await save(`${FOLDER}/${kind}_${index + 1}.webp`, heap(piece, light, places), { quality: 86 });
  for (const tier of [2, 3, 4]) await heapOfGold(tier);
  // A heap is unrecognisable beside a line of text, so the small pictures show only one or two pieces.
  for (const kind of ['gold_coin', ...Object.keys(drawn)])
    for (const tier of [1, 2, 3, 4]) {
      // Inside this loop the name hides the drawing function path from the scenery.
      const path = (name: string) => join(__dirname, '../..', FOLDER, `${kind}_${name}.webp`);
      // Tiers 1 and 2 shrink the single piece, tiers 3 and 4 the pair: diamond_3_64.webp comes
      // from diamond_2.webp.
      const picture = sharp(path(tier < 3 ? '1' : '2')).resize(64);
      await picture.webp({ quality: 84, effort: 6 }).toFile(path(`${tier}_64`));
    }
}
