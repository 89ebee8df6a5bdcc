// One asset of each format that a player puts together itself: a sprite sheet, a Spine figure, a picture with
// stretchable borders, and a Lottie animation.
import { writeFileSync } from 'node:fs';
import sharp, { type Sharp } from 'sharp';
import { glint, linear, radial, svg, times } from '../draw';
import { openStudio, type Studio } from '../studio/open-studio';
import type { Part } from '../studio/stage/stills';
import { bytesOf, provide } from './files';

/**
 * Builds four assets that consist of data as well as pictures, and hands each to `provide` under
 * its final path. The plate and the hearts are computed from numbers alone, while the coin and the
 * lamp need photographs from the studio. Those two collect square cells, which `lay` arranges on
 * one sheet, and then write a description of the cells beside the picture. `CELL` is the side of
 * such a cell in pixels and is used for photographs, flames and coordinates alike, so they have to
 * change together.
 */
const CELL = 120;

interface Sheet {
  picture: Sharp;
  /** Where each cell lies. */
  cells: { x: number; y: number; width: number; height: number }[];
}

/**
 * Fills the sheet row by row. With four columns, cell 5 lies at x 120 and y 120, and twelve cells
 * give a sheet of 480 by 360. The pictures are not resized here, so each must already be `CELL`
 * wide and high. `cells` in the result keeps the order of the input, which lets callers match
 * names by index.
 */
function lay(cells: Buffer[], columns: number): Sheet {
  const places = cells.map((_, i) => ({
    x: (i % columns) * CELL,
    y: Math.floor(i / columns) * CELL,
    width: CELL,
    height: CELL,
  }));
  const canvas = {
    width: columns * CELL,
    height: Math.ceil(cells.length / columns) * CELL,
    channels: 4 as const,
  };
  // The background is fully transparent, so places without a cell stay empty. Sharp only renders
  // this when `webp` writes the file.
  const picture = sharp({ create: { ...canvas, background: '#0000' } }).composite(
    cells.map((input, i) => ({ input, left: places[i]!.x, top: places[i]!.y })),
  );
  return { picture, cells: places };
}

const webp = (picture: Sharp, file: string) => picture.webp({ quality: 84, effort: 6 }).toFile(file);
/** The path of a further file of the asset. `file` is still the draft that `provide` renames. */
const beside = (file: string, ending: string) => file.replace('draft-', '').replace(/\w+$/, ending);

async function coinSheet(studio: Studio, file: string) {
  // Twelve steps cover half a turn, and the last stops at 11/12 of it. The next step would be the
  // half turn itself, so a repeating player goes straight back to the first picture. This looks
  // smooth as long as both faces of the coin are alike.
  const shots = times(12, (i): Part => ({ model: 'coin', yaw: (i / 12) * Math.PI, pitch: 0.2, zoom: 1.15 }));
  const cells: Buffer[] = [];
  for (const part of shots) cells.push(bytesOf(await studio.call('stills', 'photograph', part, CELL)));
  const sheet = lay(cells, 4);
  await webp(sheet.picture, file);
  // `beside` drops the draft prefix and changes the ending, so `draft-coin_spin.webp` leads to
  // `coin_spin.json`. The description is thus written under its final name at once.
  writeFileSync(beside(file, 'json'), JSON.stringify(sheet.cells));
}

/** A flame that leans with the wind; `turn` runs from 0 to 1. */
const flame = (turn: number) => {
  // The lean swings once per turn: 0 at the start, 9 to the right at 0.25, 9 to the left at 0.75.
  const lean = 9 * Math.sin(turn * Math.PI * 2);
  // The height swings twice per turn, from 57 at 0 to 43 at 0.25 and back to 57 at 0.5. Both waves
  // end where they began, so the flame repeats without a jump.
  const tall = 50 + 7 * Math.cos(turn * Math.PI * 4);
  // Both flames stand at y 62 and their tips lean equally far, so the small bright one stays
  // inside the large one. At the greatest height of 57 the tip is at y 5, still within the cell.
  const shape = (w: number, h: number) =>
    `M${60 - w} 62C${60 - w} ${62 - h * 0.4} ${60 + lean * 0.4} ${62 - h * 0.55} ${60 + lean} ${62 - h}C${62 + lean * 0.6} ${62 - h * 0.5} ${60 + w} ${62 - h * 0.4} ${60 + w} 62C${60 + w} 76 ${60 - w} 76 ${60 - w} 62z`;
  return svg(
    CELL,
    CELL,
    `<defs>${radial('g', ['#ffb040/.65', '#ff8a20/.2@.5', '#ff8a20/0'])}${linear('f', ['#ff5a1e', '#ffb02e', '#ffe27a'])}</defs>` +
      `<circle cx="60" cy="48" r="46" fill="url(#g)"/><path d="${shape(15, tall)}" fill="url(#f)"/><path d="${shape(7.5, tall * 0.6)}" fill="#fff6c8"/>`,
  );
};

/** An oil lamp with its flame in eight pictures. */
async function oilLamp(studio: Studio, file: string) {
  const bowl: Part = { model: 'diya', pitch: 0.35, at: [0.5, 0.64], size: 0.86 };
  // The bowl comes first and the flames follow in order, which `Promise.all` keeps. `names` below
  // relies on exactly this order.
  const cells = [
    bytesOf(await studio.call('stills', 'photograph', bowl, CELL)),
    ...(await Promise.all(
      times(8, (i) =>
        sharp(Buffer.from(flame(i / 8)))
          .png()
          .toBuffer(),
      ),
    )),
  ];
  const sheet = lay(cells, 3);
  await webp(sheet.picture, file);
  const names = ['bowl', ...times(8, (i) => `flame_${i}`)];
  const regions = sheet.cells.map(
    ({ x, y }, i) =>
      `${names[i]}\n  rotate: false\n  xy: ${x}, ${y}\n  size: ${CELL}, ${CELL}\n  orig: ${CELL}, ${CELL}\n  offset: 0, 0\n  index: -1`,
  );
  // The page names its picture and size by hand: the name must match the path in `drawPieces`, and
  // three rows are right only for nine cells in three columns.
  const page = `diya.webp\nsize: ${CELL * 3}, ${CELL * 3}\nformat: RGBA8888\nfilter: Linear, Linear\nrepeat: none`;
  writeFileSync(beside(file, 'atlas'), `${page}\n${regions.join('\n')}\n`);
  // Nine keys for eight pictures: the last one, at 0.8, shows `flame_0` again. Without it the
  // animation would end at 0.7, and `flame_7` would get no time on the screen.
  const keys = times(9, (i) => ({ time: i / 10, name: `flame_${i % 8}` }));
  const skeleton = {
    skeleton: { spine: '3.8', width: CELL, height: CELL },
    bones: [{ name: 'root' }],
    slots: [
      { name: 'bowl', bone: 'root', attachment: 'bowl' },
      { name: 'flame', bone: 'root', attachment: 'flame_0' },
    ],
    animations: {
      burn: { slots: { bowl: { attachment: [{ time: 0, name: 'bowl' }] }, flame: { attachment: keys } } },
    },
  };
  writeFileSync(beside(file, 'json'), JSON.stringify(skeleton));
}

/** A plate whose rim keeps its shape at any size: twelve pixels on every side. */
const goldenPlate = () =>
  svg(
    64,
    64,
    `<defs>${linear('b', ['#5b2aa8', '#2a1252'])}${linear('r', ['#fff2b8', '#ffc23a', '#b8690f', '#ffd766'])}</defs>` +
      `<rect x="2" y="2" width="60" height="60" rx="11" fill="url(#b)" stroke="url(#r)" stroke-width="3.5"/>` +
      [8, 56].flatMap((x) => [8, 56].map((y) => glint(x, y, 6, '#fff6d0'))).join(''),
  );

/** A Lottie animation of hearts that beat and rise. The short names are those of the format. */
function beatingHeart(): object {
  // `t` is a frame and `s` the value there. The handles make each change start and end gently.
  const key = (t: number, s: number[]) => ({
    t,
    s,
    i: { x: [0.4, 0.4, 0.4], y: [1, 1, 1] },
    o: { x: [0.4, 0.4, 0.4], y: [0, 0, 0] },
  });
  const still = (k: number | number[]) => ({ a: 0, k });
  // `i` and `o` are handles relative to the point of the same index in `v`, so the three lists
  // must stay in step. At the notch, `[0, -34]`, both handles point up, which forms the two lobes.
  const outline = {
    c: true,
    v: [
      [0, 62],
      [-70, -14],
      [0, -34],
      [70, -14],
    ],
    i: [
      [14, -14],
      [0, 38],
      [0, -34],
      [0, -42],
    ],
    o: [
      [-14, -14],
      [0, -42],
      [0, -34],
      [0, 38],
    ],
  };
  // `start` also chooses the behaviour. With 0 the heart stays in place and fully visible.
  // Otherwise it fades in until `start + 8`, rises by 62 and drifts 14 away from the middle: the
  // one at x 42 ends at x 28. The gradient runs from `color` to a darker red, each stop written as
  // its position and three colour parts.
  const layer = (ind: number, x: number, y: number, size: number, color: number[], start: number) => ({
    ty: 4,
    ind,
    ip: 0,
    op: 60,
    st: 0,
    ks: {
      o: {
        a: 1,
        k: [key(0, [start ? 0 : 100]), key(start + 8, [100]), key(52, [100]), key(59, [start ? 0 : 100])],
      },
      r: still(0),
      p: start
        ? { a: 1, k: [key(start, [x, y, 0]), key(59, [x + (x < 100 ? -14 : 14), y - 62, 0])] }
        : still([x, y, 0]),
      a: still([0, 0, 0]),
      s: {
        a: 1,
        k: [0, 12, 24, 36, 48, 59].map((t, i) =>
          key(t, [size * (i % 2 ? 1.14 : 1), size * (i % 2 ? 1.14 : 1), 100]),
        ),
      },
    },
    shapes: [
      {
        ty: 'gr',
        it: [
          { ty: 'sh', ks: still(outline as never) },
          {
            ty: 'gf',
            t: 1,
            o: still(100),
            s: still([0, -50]),
            e: still([0, 60]),
            g: { p: 2, k: still([0, ...color, 1, color[0]! * 0.62, 0, 0.2]) },
          },
          { ty: 'tr', p: still([0, 0]), a: still([0, 0]), s: still([100, 100]), r: still(0), o: still(100) },
        ],
      },
    ],
  });
  // Sixty frames at 30 per second last two seconds. Lottie puts the first layer in front, so the
  // small hearts pass over the large one.
  return {
    v: '5.7.0',
    fr: 30,
    ip: 0,
    op: 60,
    w: 200,
    h: 200,
    nm: 'beating heart',
    ddd: 0,
    assets: [],
    layers: [
      layer(1, 42, 96, 26, [1, 0.62, 0.78], 6),
      layer(2, 160, 88, 32, [1, 0.5, 0.7], 14),
      layer(3, 100, 112, 92, [1, 0.3, 0.5], 0),
    ],
  };
}

export async function drawPieces(): Promise<void> {
  await provide('nine_patches/golden_plate.webp', (file) => webp(sharp(Buffer.from(goldenPlate())), file));
  await provide('effects/lottie/beating_heart.json', async (file) =>
    writeFileSync(file, JSON.stringify(beatingHeart())),
  );
  // Opened outside the `try`, so `finally` only closes a studio that did open, even if drawing
  // fails.
  const studio = await openStudio();
  try {
    await provide('sprites/coin_spin.webp', (file) => coinSheet(studio, file));
    await provide('spine/diya.webp', (file) => oilLamp(studio, file));
  } finally {
    await studio.close();
  }
}
