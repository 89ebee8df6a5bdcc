/** The pictures of the table games: a backdrop for each game, and a small scene for each mode. */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { bytesOf } from './assets/files';
import { GOLD, twinkles } from './assets/presets';
import { chance, n, radial, save, svg, times } from './draw';
import { glow, rect } from './scenery';
import { openStudio } from './studio/open-studio';
import type { Actor, Scene } from './studio/stage/scene';

const FOLDER = 'assets/games/tables';
/** The second of the scene that becomes the picture. */
const MOMENT = 1.6;

const thing = (
  model: string,
  x: number,
  y: number,
  size: number,
  more: Partial<Actor['keys'][number]> & { variant?: number; halo?: string } = {},
): Actor => {
  const { variant, halo, ...place } = more;
  return { model, variant, halo, keys: [{ at: 0, x, y, size, pitch: 0.2, ...place }] };
};

const mode = (backdrop: string[], light: string, ...actors: Actor[]): Scene => ({
  width: 480,
  height: 252,
  seconds: 3,
  fps: 1,
  backdrop,
  rays: [{ from: 0, to: 9, colors: [light, '#ffe9a8'], reach: 0.55 }],
  actors,
  particles: [twinkles(14, ['#ffffff', ...GOLD], 0.5)],
});

const card = (variant: number, x: number, y: number, roll: number, size = 0.36) =>
  thing('card', x, y, size, { variant, roll, yaw: -roll * 0.3, pitch: 0.08 });

const modes: Record<string, Scene> = {
  'ludo-classic': mode(
    ['#5a6cff', '#34189c', '#150a42'],
    '#9fd0ff',
    thing('pawn', -0.25, 0.0, 0.34, { variant: 3 }),
    thing('pawn', 0.25, 0.0, 0.34, { variant: 1 }),
    thing('pawn', -0.1, 0.03, 0.42, { variant: 0 }),
    thing('pawn', 0.11, 0.03, 0.42, { variant: 2 }),
  ),
  'ludo-quick': mode(
    ['#ff7a4d', '#b01550', '#33062e'],
    '#ffd35c',
    thing('die', 0.24, 0.05, 0.24, { variant: 6, yaw: 0.45, pitch: 0.5, roll: 0.2 }),
    thing('pawn', -0.06, 0.02, 0.46, { variant: 2, roll: 0.24, halo: '#ffb020' }),
    thing('pawn', -0.29, 0.13, 0.28, { variant: 3, roll: 1.2 }),
  ),
  'pool-casual': mode(
    ['#23b47c', '#08573f', '#04211f'],
    '#8dffce',
    thing('ball', -0.22, 0.03, 0.3, { variant: 1, roll: 0.2, yaw: -0.2 }),
    thing('ball', 0.22, 0.04, 0.3, { variant: 7, roll: -0.2, yaw: 0.2 }),
    thing('ball', 0.0, 0.0, 0.38, { variant: 11, roll: 0.3 }),
  ),
  'pool-pro': mode(
    ['#3a86d8', '#123a8a', '#061236'],
    '#9fe0ff',
    thing('ball', 0, 0.0, 0.46, { variant: 8, roll: 0.12, pitch: -0.06, halo: '#ffd35c' }),
    thing('crown', 0.0, -0.19, 0.22, { roll: 0.1 }),
  ),
  'carrom-casual': mode(
    ['#f2a943', '#9a4716', '#331409'],
    '#ffe3a0',
    thing('carrom', 0, 0.02, 0.62, { yaw: 0.5, pitch: 0.9 }),
  ),
  'carrom-pro': mode(
    ['#c23a5c', '#6a0f38', '#260618'],
    '#ffb0c0',
    thing('carrom', -0.06, 0.05, 0.62, { yaw: -0.35, pitch: 0.8 }),
    thing('crown', 0.27, -0.11, 0.24, { roll: -0.2, halo: '#ffb020' }),
  ),
  'viru-classic': mode(
    ['#4d8dff', '#2a2aa8', '#0f0a42'],
    '#a8d8ff',
    card(3, -0.2, 0.02, 0.34),
    card(5, 0.2, 0.02, -0.34),
    card(4, 0, -0.01, 0.02, 0.42),
  ),
  'viru-stacking': mode(
    ['#ff9a3d', '#c02a4a', '#3a0a2e'],
    '#ffe08a',
    ...times(5, (i) =>
      card(i === 4 ? 6 : 3 + (i % 3), -0.24 + i * 0.12, 0.04 - i * 0.012, 0.4 - i * 0.17, 0.36),
    ),
  ),
  'teen-patti-classic': mode(
    ['#e0304a', '#7a0c34', '#1f0618'],
    '#ffd35c',
    card(1, -0.17, 0.02, 0.3, 0.38),
    card(2, 0.17, 0.02, -0.3, 0.38),
    card(0, 0, -0.01, 0, 0.44),
  ),
  'teen-patti-muflis': mode(
    ['#8b5cf6', '#3d1a9c', '#150842'],
    '#d6c2ff',
    ...[
      [1, -0.17, 0.3, 0.38],
      [2, 0.17, -0.3, 0.38],
      [0, 0, 0, 0.44],
    ].map(([variant, x, lean, size]) =>
      thing('card', x!, 0, size!, { variant, roll: Math.PI - lean!, pitch: 0.08 }),
    ),
  ),
  'who-is-the-spy-classic': mode(
    ['#7c6cf0', '#31207c', '#120a36'],
    '#c9c2ff',
    thing('face', -0.2, 0.02, 0.36, { yaw: 0.3 }),
    thing('face', 0.2, 0.02, 0.36, { yaw: -0.3 }),
    thing('target', 0, 0, 0.24, { halo: '#ff5f7a' }),
  ),
  'who-is-the-spy-blank': {
    ...mode(['#5a5f80', '#23264a', '#0a0b1e'], '#c2c9ff', thing('face', 0, 0.02, 0.42, { variant: 3 })),
    caption: { text: '?', at: 0, size: 0.3 },
  },
  'guess-my-drawing-classic': mode(
    ['#c77dff', '#6a1fc8', '#21093f'],
    '#ffd6ff',
    thing('sketch', -0.05, 0.0, 0.46, { yaw: -0.22, pitch: 0.14, roll: 0.08 }),
    thing('pencil', 0.25, 0.0, 0.36, { roll: -0.6 }),
  ),
  'guess-my-drawing-hard': mode(
    ['#ff6f91', '#a3154a', '#2e0620'],
    '#ffc2d0',
    ...times(4, (i) => thing('pencil', -0.21 + i * 0.14, 0.0, 0.42, { variant: i, roll: 0.3 - i * 0.2 })),
  ),
};

// Motifs around 0, about 40 wide.
const spade =
  'M0 -20C7 -8 23 -1 20 11C18 20 7 20 3 13Q4 21 10 25H-10Q-4 21 -3 13C-7 20 -18 20 -20 11C-23 -1 -7 -8 0 -20z';
const diamond = 'M0 -22L16 0L0 22L-16 0z';
const pawn = 'M0 -22A9 9 0 0 1 6 -6Q7 6 14 15V21H-14V15Q-7 6 -6 -6A9 9 0 0 1 0 -22z';
const leaf = 'M0 -22Q16 -6 0 22Q-16 -6 0 -22z';
const circle = 'M0 -17A17 17 0 1 1 -0.1 -17zM0 -9A9 9 0 1 0 0.1 -9z';

const tableBackdrops: Record<string, { colors: [string, string, string]; light: string; motif: string }> = {
  ludo: { colors: ['#4A2AA8', '#25106A', '#0E0530'], light: '#9C7BFF', motif: pawn },
  carrom: { colors: ['#8A4A1E', '#45200E', '#1A0A08'], light: '#FFC070', motif: circle },
  viru: { colors: ['#A8264A', '#5A0F3C', '#1E061E'], light: '#FF8A7A', motif: diamond },
  pool: { colors: ['#11705A', '#07403A', '#031A1C'], light: '#6FFFCF', motif: circle },
  'guess-my-drawing': { colors: ['#7A2FB8', '#3C1372', '#150630'], light: '#F0A0FF', motif: leaf },
  'who-is-the-spy': { colors: ['#33417E', '#181F4E', '#080A22'], light: '#8FA8FF', motif: diamond },
  'teen-patti': { colors: ['#8E1838', '#4A0A2A', '#1A0414'], light: '#FFB07A', motif: spade },
};

/** Velvet with a woven pattern, and lamps above it. */
function tableBackdrop(name: string): string {
  const { colors, light, motif } = tableBackdrops[name]!;
  const c = chance(name.length * 7 + name.charCodeAt(0));
  const woven = times(15, (row) =>
    times(9, (column) => {
      const [x, y] = [column * 96 + (row % 2 ? 0 : 48) - 24, row * 96 + 20];
      return `<path d="${motif}" transform="translate(${x} ${y}) scale(.92)" fill="#fff" opacity="${n(0.055 - row * 0.0022)}"/>`;
    }).join(''),
  ).join('');
  const lamps = times(16, () => {
    const radius = c.between(14, 50);
    return glow(
      c.between(0, 720),
      c.between(0, 1) ** 2 * 900,
      radius,
      c.next() < 0.5 ? '#FFD66B' : light,
      c.between(0.1, 0.34),
    );
  }).join('');
  return svg(
    720,
    1280,
    radial('velvet', [colors[0], `${colors[1]}@0.46`, colors[2]], [0.5, 0.16, 0.95]) +
      rect(0, 0, 720, 1280, 0, 'url(#velvet)') +
      woven +
      glow(360, 60, 520, light, 0.34) +
      glow(360, 1290, 420, light, 0.14) +
      lamps,
  );
}

export async function tableGames(): Promise<void> {
  for (const name of Object.keys(tableBackdrops))
    await save(`${FOLDER}/${name}.webp`, tableBackdrop(name), { quality: 78 });
  const folder = join(__dirname, '../..', FOLDER);
  mkdirSync(folder, { recursive: true });
  const studio = await openStudio();
  try {
    for (const [name, scene] of Object.entries(modes)) {
      await studio.call('scene', 'prepare', scene);
      await sharp(bytesOf(await studio.call('scene', 'film', MOMENT)))
        .webp({ quality: 82, effort: 6 })
        .toFile(join(folder, `${name}.webp`));
    }
  } finally {
    await studio.close();
  }
}
