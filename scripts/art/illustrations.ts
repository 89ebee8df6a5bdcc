/** The pictures of the guides for families and agencies: wide scenes of modelled things and people. */
import { join } from 'node:path';
import sharp from 'sharp';
import { bytesOf } from './assets/files';
import { type Chance, chance, glint, svg, times } from './draw';
import { rays } from './emblems';
import { bokeh, circle, ellipse, glow, path, rect, shaded } from './scenery';
import { openStudio, type Studio } from './studio/open-studio';
import type { Part } from './studio/stage/stills';

const ROOT = join(__dirname, '../..');
const [WIDTH, HEIGHT] = [990, 330];

/** What stands in a scene: a model, or the portrait of a demo user in a golden ring. */
interface Thing {
  part?: Part;
  /**
   * Wins over `part` if both are set, since `layer` looks at it first. The scenes below give each
   * thing exactly one of the two.
   */
  portrait?: string;
  /**
   * `x` and `y` are the centre of the thing, `size` the edge of the square around it, in pixels of
   * the scene.
   */
  x: number;
  y: number;
  size: number;
}

interface Scene {
  /** Edge, middle and light of the backdrop. */
  colors: [string, string, string];
  behind?: (c: Chance) => string;
  /**
   * Painted in this order, so later things cover earlier ones where they overlap.
   */
  things: Thing[];
  before?: (c: Chance) => string;
}

const model = (name: string, x: number, y: number, size: number, pose: Partial<Part> = {}): Thing => ({
  part: { model: name, ...pose },
  x,
  y,
  size,
});
const person = (portrait: string, x: number, y: number, size = 92): Thing => ({ portrait, x, y, size });
const coin = (x: number, y: number, size: number, yaw = 0.4, pitch = 0.15) =>
  model('coin', x, y, size, { yaw, pitch, zoom: 1.15 });

/** A pile of coins that lie flat, seen from slightly above; `y` is where it stands. */
const pile = (x: number, y: number, count: number, size = 96) =>
  times(count, (i) => coin(x + ((i * 7) % 3) * 3 - 3, y - i * size * 0.135, size, 0, -1.05));

const sparks = (c: Chance, count: number, color = '#FFF1B8') =>
  times(count, () =>
    glint(
      c.between(20, WIDTH - 20),
      c.between(12, HEIGHT - 70),
      c.between(4, 13),
      color,
      c.between(0.4, 0.95),
    ),
  ).join('');

/**
 * `x` is the middle of the step. The step reaches 20 below the picture, so its rounded lower
 * corners are cut off and it seems to rise from the edge.
 */
const step = (x: number, top: number, light: string, dark: string) =>
  shaded([light, dark], (f) => rect(x - 62, top, 124, HEIGHT - top + 20, 12, f)) +
  rect(x - 62, top, 124, 7, 4, '#fff', 'opacity=".45"');

/**
 * The index is the tier: it sets the place and height of the step and also the variant of the
 * shield on it, so moving a pair puts its step under another shield.
 */
const TIERS: [string, string][] = [
  ['#B9743F', '#5A2C12'],
  ['#18A873', '#064D38'],
  ['#E8A11E', '#7A4206'],
  ['#9FB0CF', '#44526E'],
  ['#3D8CF0', '#12307A'],
  ['#E2334A', '#6E0A1E'],
  ['#B04DF0', '#4A1080'],
];

/**
 * Spreads seven steps evenly: the first is centred on 93, the last on 93 + 6 * 134 = 897, which is
 * 93 from the right edge of 990. As a step is 124 wide, gaps of 10 remain.
 */
const placeOf = (tier: number) => 93 + tier * 134;
const topOf = (tier: number) => 286 - tier * 21;

/**
 * Each key becomes part of the file name, and the position of a scene in this record seeds its
 * chance, so a scene put in between gives those after it another seed.
 */
const scenes: Record<string, Scene> = {
  family_overview: {
    colors: ['#3A0F5E', '#A33A9E', '#FFC2DA'],
    behind: (c) =>
      bokeh(c, 20, ['#FFD98A', '#FF9EC4'], 0, HEIGHT) +
      ellipse(495, 318, 330, 46, '#2A0A4A', 'opacity=".35"'),
    things: [
      model('castle', 495, 158, 330, { yaw: 0.2, pitch: 0.12 }),
      person('a12', 262, 112),
      person('a01', 728, 112),
      person('a05', 150, 196, 108),
      person('a08', 840, 196, 108),
      person('a20', 292, 244, 118),
      person('a15', 698, 244, 118),
      model('heart', 190, 78, 62, { yaw: 0.4, roll: 0.2 }),
      model('heart', 812, 72, 54, { yaw: -0.4, roll: -0.25 }),
    ],
    before: (c) => sparks(c, 16),
  },
  family_leveling: {
    colors: ['#150A44', '#4A2AB0', '#A9B8FF'],
    // Each shield is centred 52 above its step, and 2 more for each tier because it also grows by
    // 5. The last is 176 wide and centred on 96, so it reaches down to 184 and overlaps its step,
    // whose top is at 160.
    behind: () => TIERS.map(([light, dark], i) => step(placeOf(i), topOf(i), light, dark)).join(''),
    things: TIERS.map((_, i) =>
      model('shield', placeOf(i), topOf(i) - 52 - i * 2, 146 + i * 5, { variant: i, yaw: -0.3 + i * 0.1 }),
    ),
    before: (c) => sparks(c, 18),
  },
  family_badges: {
    colors: ['#4A0A2E', '#C2376E', '#FFD98A'],
    behind: () => ellipse(495, 306, 400, 34, '#2E0620', 'opacity=".4"'),
    things: [
      model('shield', 150, 180, 200, { variant: 3, yaw: 0.4 }),
      model('shield', 840, 180, 200, { variant: 4, yaw: -0.4 }),
      model('shield', 310, 172, 250, { variant: 2, yaw: 0.22 }),
      model('shield', 680, 172, 250, { variant: 6, yaw: -0.22 }),
      model('shield', 495, 182, 300, { variant: 5 }),
      model('crown', 495, 44, 118, { pitch: 0.2, zoom: 1.1 }),
    ],
    before: (c) => sparks(c, 22),
  },
  agency_overview: {
    colors: ['#0B1A5E', '#5A2AC2', '#7FE0FF'],
    behind: () =>
      times(41, (i) => {
        // The product of sine and cosine stays within 1, so bars are 40 to 190 high. They are
        // centred on y = 170 and so swell up and down alike, as a sound wave does.
        const height = 40 + 150 * Math.abs(Math.sin(i * 0.62) * Math.cos(i * 0.21));
        return rect(
          26 + i * 23,
          170 - height / 2,
          9,
          height,
          5,
          i % 2 ? '#7FE0FF' : '#FF8AE0',
          'opacity=".34"',
        );
      }).join('') + ellipse(495, 312, 220, 26, '#08083A', 'opacity=".45"'),
    things: [
      person('a03', 356, 92),
      person('a18', 634, 92),
      person('a07', 232, 186, 120),
      person('a10', 758, 186, 120),
      person('a22', 104, 128, 96),
      person('a24', 886, 128, 96),
      model('mic', 495, 166, 330, { roll: -0.22, pitch: 0.12, yaw: 0.2 }),
    ],
    before: (c) => sparks(c, 16, '#D9F5FF'),
  },
  agency_benefits: {
    colors: ['#0A3A34', '#128A6A', '#FFE38A'],
    behind: () => ellipse(495, 300, 430, 40, '#04201C', 'opacity=".5"'),
    things: [
      ...pile(196, 262, 6),
      ...pile(108, 280, 3),
      ...pile(802, 262, 7),
      ...pile(890, 280, 4),
      model('tree', 330, 160, 270, { yaw: -0.3, pitch: 0.1 }),
      model('ring', 664, 176, 220, { pitch: 0.3, yaw: 0.4 }),
      model('box', 495, 184, 270, { yaw: -0.2, pitch: 0.45, zoom: 0.95, shift: [0, -0.1, 0] }),
      coin(404, 56, 58, 0.9),
      coin(600, 48, 66, -0.6),
      coin(206, 92, 52, -0.9, 0.5),
      coin(800, 84, 56, 0.7, 0.4),
    ],
    before: (c) => sparks(c, 24),
  },
  agency_targets: {
    colors: ['#2A0A5E', '#7A2AC2', '#FFB36A'],
    // The ground for five piles that climb from 2 coins at x = 424 to 12 at x = 888. The top coin
    // of the last pile lies at 274 - 11 * 112 * 0.135, about 108, just where the crown above it
    // ends.
    behind: () => ellipse(520, 306, 430, 32, '#16043A', 'opacity=".45"'),
    things: [
      ...[2, 4, 6, 9, 12].flatMap((count, i) => pile(424 + i * 116, 274, count, 112)),
      model('target', 196, 166, 300, { yaw: 0.35, pitch: 0.08, zoom: 0.96 }),
      model('crown', 890, 58, 100, { pitch: 0.24, zoom: 1.1 }),
    ],
    before: (c) => sparks(c, 16),
  },
};

const shadow = (x: number, y: number, size: number) =>
  ellipse(x, y + size * 0.06, size * 0.36, size * 0.36, '#0A0320', 'opacity=".18"');

function backdrop({ colors: [edge, middle, light], behind }: Scene, c: Chance): string {
  return svg(
    WIDTH,
    HEIGHT,
    shaded([edge, middle, edge], (f) => rect(0, 0, WIDTH, HEIGHT, 0, f), [0, 0, 1, 0.25]) +
      rays(495, 170, 720, 30, light, 0.1) +
      glow(495, 150, 420, light, 0.42) +
      (behind?.(c) ?? ''),
  );
}

/**
 * Embeds the picture as base64, so the drawing needs no file beside it. The type is fixed to PNG,
 * which is why `portrait` converts the avatar first.
 */
const image = (png: Buffer, x: number, y: number, size: number, more = '') =>
  `<image href="data:image/png;base64,${png.toString('base64')}" x="${x}" y="${y}" width="${size}" height="${size}" ${more}/>`;

async function portrait(name: string, size: number): Promise<Buffer> {
  const face = await sharp(join(ROOT, `sandbox/cdn/files/avatars/${name}.webp`))
    .png()
    .toBuffer();
  // Drawn on a grid of 100: the golden disc fills it, the face is clipped to a radius of 45, and
  // the 5 left over form the ring. At size 92 the ring is 4.6 pixels wide.
  const drawing =
    shaded(['#FFF6CF', '#FFC933', '#B8651E'], (f) => circle(50, 50, 50, f), [0.1, 0, 0.8, 1]) +
    '<clipPath id="disc"><circle cx="50" cy="50" r="45"/></clipPath>' +
    image(face, 5, 5, 90, 'clip-path="url(#disc)"') +
    path('M18 34A36 36 0 0 1 50 10A40 40 0 0 0 18 34z', '#fff', 'opacity=".35"');
  return sharp(Buffer.from(svg(size, size, drawing, '0 0 100 100')))
    .png()
    .toBuffer();
}

/** Draws one thing on an empty picture of the scene's size, which crops it at the edges. */
async function layer({ part, portrait: name, x, y, size }: Thing, studio: Studio): Promise<Buffer> {
  const png = name
    ? await portrait(name, size)
    : bytesOf(await studio.call('stills', 'photograph', part, size));
  const below = name ? shadow(x, y, size) : '';
  // Turns the centre into a corner: the castle at 495 158 with size 330 starts at 330 -7, so its
  // top 7 rows are cropped. Each layer has the full size of the scene, so they stack without
  // offsets.
  return Buffer.from(svg(WIDTH, HEIGHT, below + image(png, x - size / 2, y - size / 2, size)));
}

export async function illustrations(): Promise<void> {
  const studio = await openStudio();
  try {
    for (const [index, [name, scene]] of Object.entries(scenes).entries()) {
      const c = chance(900 + index);
      const layers: Buffer[] = [];
      for (const thing of scene.things) layers.push(await layer(thing, studio));
      // `before` takes its chances here, ahead of `behind`, although it is painted later. Swapping
      // the two would change the picture of a scene in which both use `c`.
      layers.push(Buffer.from(svg(WIDTH, HEIGHT, scene.before?.(c) ?? '')));
      // The things go onto the backdrop in order, the sparks on top. The PNG is cut down to 220
      // colours, and dithering softens the bands that this leaves in gradients.
      await sharp(Buffer.from(backdrop(scene, c)))
        .composite(layers.map((input) => ({ input })))
        .png({ palette: true, colours: 220, effort: 10, compressionLevel: 9, dither: 0.8 })
        .toFile(join(ROOT, `assets/illustrations/illustration_${name}.png`));
    }
  } finally {
    // Runs on failure too, so an avatar that can't be read doesn't leave the studio open.
    await studio.close();
  }
}
