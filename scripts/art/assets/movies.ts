// SVGA movies: the frames that users engrave with their names, the banners of launched rockets, and the bars that
// announce who enters a room.
import { existsSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { glint, linear, radial, svg, times } from '../draw';
import { openStudio, type Studio } from '../studio/open-studio';
import { bytesOf, CDN, provide } from './files';
import { encodeFirstVersion, encodeMovie, type Movie, type Placement } from './svga';

type Picture = Movie['images'][string];

const TURN = Math.PI * 2;
const FPS = 20;
const FRAMES = 40;
/** From 0 to 1 while the movie runs once. */
const phase = (frame: number) => frame / FRAMES;

async function png(source: Buffer | string, width: number, height: number, colors = 160): Promise<Picture> {
  const picture = sharp(Buffer.from(source as string)).resize(width, height, {
    fit: 'contain',
    background: '#0000',
  });
  return { png: await picture.png({ palette: true, colours: colors, effort: 10 }).toBuffer(), width, height };
}

const spark = (color: string) =>
  png(
    svg(
      64,
      64,
      `<defs>${radial('g', [`${color}/.8`, `${color}/.2@.4`, `${color}/0`])}</defs><circle cx="32" cy="32" r="32" fill="url(#g)"/>${glint(32, 32, 30)}`,
    ),
    64,
    64,
  );

const sheen = (width: number, height: number) =>
  png(
    svg(
      width,
      height,
      `<defs>${linear('s', ['#fff/0', '#fff/.75@.5', '#fff/0'], [0, 0, 1, 0])}</defs><path d="M${height * 0.4} 0H${width}L${width - height * 0.4} ${height}H0z" fill="url(#s)"/>`,
    ),
    width,
    height,
    64,
  );

/** Glints that flare up one after another at given places. */
const flares = (places: [number, number][], size = 0.6): Movie['sprites'] =>
  places.map(([x, y], i) => ({
    image: 'spark',
    placeAt: (frame): Placement => {
      const glow = Math.max(0, Math.sin(TURN * (phase(frame) + i / places.length))) ** 4;
      return { x, y, scale: size * (0.3 + 0.7 * glow), turn: phase(frame) * 0.8, alpha: glow };
    },
  }));

const customFrames = [
  { name: 'frame_crystal_fire_palace', color: '#ffd98a', hole: [150, 135, 153] },
  { name: 'frame_pink_crystal_royal', color: '#ffc2dc', hole: [150, 144, 139] },
] as const;

async function engravedFrame(
  { name, color, hole: [cx, cy, d] }: (typeof customFrames)[number],
  file: string,
) {
  const art = await sharp(join(CDN, `frames/avatar_animated_svga/${name}.poster.webp`))
    .png()
    .toBuffer();
  const reach = d / 2 + 12;
  const onRing = (turn: number): [number, number] => [
    cx + reach * Math.cos(turn),
    cy + reach * Math.sin(turn),
  ];
  const movie = encodeMovie({
    width: 300,
    height: 300,
    fps: FPS,
    frames: FRAMES,
    images: { art: await png(art, 300, 300, 220), spark: await spark(color) },
    sprites: [
      { image: 'art', placeAt: () => ({ x: 150, y: 150 }) },
      ...[0, 0.5].map((start) => ({
        image: 'spark',
        placeAt: (frame: number): Placement => {
          const [x, y] = onRing(TURN * (phase(frame) + start));
          return { x, y, scale: 0.55, turn: phase(frame) * TURN, alpha: 0.9 };
        },
      })),
      ...flares([onRing(-1.57), [60, 80], [240, 80], [70, 210], [230, 210], [150, 250]], 0.8),
    ],
  });
  writeFileSync(file, movie);
}

const ROCKETS = [
  ['#ff5a6e', '#7a1236'],
  ['#4aa8ff', '#123a8a'],
  ['#b06bff', '#3d1280'],
  ['#ff6fc0', '#7a1260'],
  ['#ffc94a', '#8a4a08'],
] as const;

/** A plate with a golden rim, brighter towards the middle. */
const plate = (width: number, height: number, light: string, dark: string) => {
  const r = height * 0.36;
  return svg(
    width,
    height,
    `<defs>${linear('b', [dark, light, dark], [0, 0, 1, 0.15])}${linear('r', ['#fff6c8', '#ffc23a', '#a85a08', '#ffe08a'])}${linear('t', ['#fff/.45', '#fff/0'])}</defs>` +
      `<rect x="${height * 0.2}" y="${height * 0.07}" width="${width - height * 0.4}" height="${height * 0.86}" rx="${r}" fill="url(#b)" stroke="url(#r)" stroke-width="5"/>` +
      `<rect x="${height * 0.3}" y="${height * 0.12}" width="${width - height * 0.6}" height="${height * 0.3}" rx="${r * 0.6}" fill="url(#t)"/>` +
      times(9, (i) =>
        glint(
          width * (0.2 + i * 0.085),
          height * (0.34 + 0.32 * ((i * 0.618) % 1)),
          5 + (i % 3) * 3,
          '#fff',
          0.5,
        ),
      ).join(''),
  );
};

async function banner(studio: Studio, level: number, file: string) {
  const [width, height] = [568, 156];
  const [light, dark] = ROCKETS[level]!;
  const rocket = bytesOf(
    await studio.call(
      'stills',
      'photograph',
      { model: 'rocket', variant: level, roll: -1.15, yaw: 0.5 },
      150,
    ),
  );
  const movie: Movie = {
    width,
    height,
    fps: FPS,
    frames: FRAMES,
    images: {
      plate: await png(plate(width, height, light, dark), width, height),
      rocket: await png(rocket, 118, 118),
      spark: await spark('#ffe08a'),
      sheen: await sheen(130, 130),
    },
    sprites: [
      { image: 'plate', placeAt: () => ({ x: width / 2, y: height / 2 }) },
      { image: 'plate.matte', placeAt: () => ({ x: width / 2, y: height / 2 }) },
      {
        image: 'sheen',
        within: 'plate.matte',
        placeAt: (frame) => ({ x: -60 + 1.5 * phase(frame) * width, y: height / 2, alpha: 0.7 }),
      },
      ...times(5, (i) => ({
        image: 'spark',
        placeAt: (frame: number): Placement => {
          const age = (phase(frame) * 3 + i / 5) % 1;
          return {
            x: 46 - age * 46,
            y: 94 + age * 22 + 6 * Math.sin(i * 2),
            scale: 0.7 * (1 - age),
            alpha: 1 - age,
          };
        },
      })),
      {
        image: 'rocket',
        placeAt: (frame) => ({
          x: 64,
          y: 76 + 3 * Math.sin(TURN * phase(frame) * 2),
          turn: 0.03 * Math.sin(TURN * phase(frame) * 2),
        }),
      },
      ...flares([
        [150, 34],
        [320, 120],
        [470, 36],
        [545, 90],
      ]),
    ],
  };
  // One banner uses the first version of the format, because many existing movies still do.
  writeFileSync(file, level === 0 ? encodeFirstVersion(movie) : encodeMovie(movie));
}

const bars = {
  'svga/bar_purple_streak': ['#b06bff', '#3d1280'],
  'mp4/bar_red_gold_fire_wide': ['#ff7a3a', '#8a1212'],
  'mp4/bar_orange_glow': ['#ffb04a', '#a84a08'],
  'mp4/bar_member_red_fire': ['#ff5a5a', '#7a0a1a'],
  'pag/bar_blue_galaxy_crystal': ['#5ac8ff', '#14287a'],
  'pag/bar_gold_wide': ['#ffd86a', '#9a5a08'],
  'pag/bar_gold_wings': ['#fff0b8', '#b87814'],
  'pag/bar_bronze_slots_777': ['#e8a06a', '#6a3414'],
} as const;

async function arrivalBar([light, dark]: readonly [string, string], file: string) {
  const [width, height] = [520, 110];
  const movie = encodeMovie({
    width,
    height,
    fps: FPS,
    frames: FRAMES,
    images: {
      plate: await png(plate(width, height, light, dark), width, height, 96),
      spark: await spark(light),
      sheen: await sheen(120, 90),
    },
    sprites: [
      { image: 'plate', placeAt: () => ({ x: width / 2, y: height / 2 }) },
      {
        image: 'sheen',
        placeAt: (frame) => ({
          x: 90 + phase(frame) * 340,
          y: height / 2,
          alpha: 0.75 * Math.sin(phase(frame) * Math.PI),
        }),
      },
      ...flares(
        [
          [60, 26],
          [180, 86],
          [300, 24],
          [420, 84],
          [480, 30],
        ],
        0.7,
      ),
    ],
  });
  writeFileSync(file, movie);
}

export async function drawMovies(): Promise<void> {
  for (const frame of customFrames)
    if (existsSync(join(CDN, `frames/avatar_animated_svga/${frame.name}.poster.webp`)))
      await provide(`frames/avatar_animated_svga/${frame.name}.svga`, (file) => engravedFrame(frame, file));
  for (const [name, colors] of Object.entries(bars))
    await provide(`entrance_bars/${name}.svga`, (file) => arrivalBar(colors, file));
  const studio = await openStudio();
  try {
    for (const level of ROCKETS.keys())
      await provide(`rocket/svga/rocket_banner_level${level + 1}.svga`, (file) =>
        banner(studio, level, file),
      );
    await provide('rocket/svga/super_rocket_card.svga', (file) => banner(studio, 4, file));
  } finally {
    await studio.close();
  }
}
