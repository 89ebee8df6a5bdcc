/**
 * The pictures behind the large cards of the games tab. The text is on the left and the game on the right, or
 * the other way round in languages that are written from right to left.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { bytesOf } from './assets/files';
import { FESTIVE, GOLD, PINK, twinkles } from './assets/presets';
import { openStudio } from './studio/open-studio';
import type { Emitter } from './studio/stage/particles';
import type { Actor, Scene } from './studio/stage/scene';

/**
 * Resolved from the folder of this script, two levels up to the project root, so the working
 * directory of the caller does not matter.
 */
const FOLDER = join(__dirname, '../../assets/games/banners');
/** The second of the scene that becomes the picture. */
const MOMENT = 1.6;

/**
 * A key without its time. Leaving out `at` keeps callers from setting another moment than the 0
 * that `thing` writes.
 */
type Place = Omit<Actor['keys'][number], 'at'>;
/**
 * Makes an actor that stands still: its one key at 0 is its only pose, so there is no second pose
 * to move towards.
 */
const thing = (model: string, place: Place, variant?: number, halo?: string): Actor => ({
  model,
  variant,
  halo,
  keys: [{ at: 0, ...place }],
});

/**
 * Emission ends at 1.5, just before MOMENT, and the shortest life of 2 is longer than MOMENT, so
 * pieces born at 0 are still in the picture. `more` is spread last and replaces whole values: a
 * `size` of [1.6, 3] takes the place of both default numbers.
 */
const shower = (
  kind: Emitter['kind'],
  count: number,
  colors: string[],
  more: Partial<Emitter> = {},
): Emitter => ({
  kind,
  count,
  from: 0,
  to: 1.5,
  at: [0.22, -0.04],
  spread: 0.12,
  speed: [0.1, 0.42],
  gravity: 0.05,
  life: [2, 3],
  size: [1, 2.4],
  colors,
  behind: true,
  ...more,
});

/**
 * `light` colours both the rays and, together with white, the twinkles, so one list sets the mood
 * of a card. The scene must last longer than MOMENT, which 3 seconds does, and the rays run to 9
 * so that they do not end before it.
 */
const banner = (backdrop: string[], light: string[], actors: Actor[], particles: Emitter[] = []): Scene => ({
  width: 1000,
  height: 580,
  seconds: 3,
  fps: 1,
  backdrop,
  rays: [{ from: 0, to: 9, colors: light, at: [0.24, -0.04], reach: 0.62 }],
  actors,
  particles: [...particles, twinkles(30, ['#ffffff', ...light], 0.5)],
});

/**
 * Each key becomes a file name, such as hero_ludo.webp. The x of every actor here lies between
 * 0.03 and 0.44, right of the middle, which keeps the left half free for the text. A new entry has
 * to keep to that range.
 */
const banners: Record<string, Scene> = {
  hero_pool: banner(
    ['#1fae74', '#08573f', '#04211f'],
    ['#6dffc2', '#ffe9a8'],
    [
      thing('ball', { x: 0.4, y: -0.15, size: 0.15, roll: -0.3, yaw: 0.3, pitch: 0.2 }, 4),
      thing('ball', { x: 0.06, y: -0.12, size: 0.16, roll: 0.3, yaw: -0.3, pitch: 0.2 }, 7),
      thing('ball', { x: 0.23, y: -0.04, size: 0.32, roll: 0.14, yaw: -0.1, pitch: -0.08 }, 8, '#0a2c22'),
      thing('ball', { x: 0.43, y: 0.1, size: 0.2, roll: -0.2, yaw: 0.15, pitch: 0.1 }, 1),
      thing('ball', { x: 0.09, y: 0.15, size: 0.18, roll: 0.25, yaw: -0.2, pitch: 0.1 }, 11),
    ],
  ),
  hero_viru: banner(
    ['#ff7a3d', '#a31a5a', '#2a0a3e'],
    ['#ffd35c', '#ff7ab0'],
    [
      thing('card', { x: 0.06, y: 0.03, size: 0.3, roll: 0.52, yaw: 0.25, pitch: 0.1 }, 3),
      thing('card', { x: 0.17, y: -0.04, size: 0.32, roll: 0.2, yaw: 0.15, pitch: 0.1 }, 4),
      thing('card', { x: 0.41, y: 0.03, size: 0.3, roll: -0.5, yaw: -0.25, pitch: 0.1 }, 5),
      thing('card', { x: 0.29, y: -0.03, size: 0.36, roll: -0.12, yaw: -0.1, pitch: 0.08 }, 6, '#ffb020'),
    ],
    [shower('confetti', 40, FESTIVE)],
  ),
  hero_carrom: banner(
    ['#f0a23c', '#8a3c14', '#2a0f12'],
    ['#ffe3a0', '#ffb040'],
    [thing('carrom', { x: 0.22, y: 0.0, size: 0.5, yaw: 0.55, pitch: 0.86 }, 0, '#ffcf70')],
  ),
  hero_ludo: banner(
    ['#5b7bff', '#3a1fa8', '#150a42'],
    ['#9fd0ff', '#ffd35c'],
    [
      thing('ludo', { x: 0.22, y: 0.04, size: 0.5, yaw: -0.5, pitch: 0.74 }, 0, '#8fb4ff'),
      thing('die', { x: 0.42, y: -0.15, size: 0.14, yaw: 0.5, pitch: 0.5, roll: 0.3 }, 6, '#c58bff'),
      thing('die', { x: 0.04, y: -0.17, size: 0.1, yaw: -0.5, pitch: 0.4, roll: -0.4 }, 5),
    ],
    [shower('confetti', 30, FESTIVE)],
  ),
  hero_draw: banner(
    ['#c77dff', '#6a1fc8', '#21093f'],
    ['#ffd6ff', '#9fe8ff'],
    [
      thing('sketch', { x: 0.2, y: 0.02, size: 0.42, yaw: -0.22, pitch: 0.14, roll: 0.08 }, 0, '#ffffff'),
      thing('pencil', { x: 0.4, y: -0.02, size: 0.32, roll: -0.6, pitch: 0.2 }, 0),
      thing('pencil', { x: 0.03, y: -0.11, size: 0.22, roll: 0.7, pitch: 0.2 }, 1),
      thing('pencil', { x: 0.44, y: 0.16, size: 0.2, roll: -1.2, pitch: 0.2 }, 2),
    ],
    [shower('star', 16, FESTIVE)],
  ),
  hero_spy: banner(
    ['#ffb23c', '#7a2c8e', '#1c0a3e'],
    ['#ffe9a8', '#ff9a5c'],
    [
      thing('spy', { x: 0.2, y: 0.03, size: 0.52, yaw: 0.22, pitch: 0.08 }, 0, '#ffd27a'),
      thing('spy', { x: 0.38, y: 0.12, size: 0.28, roll: -0.12, yaw: -0.3, pitch: 0.1 }, 1, '#9fe8ff'),
    ],
  ),
  hero_trivia: banner(
    ['#38c6e8', '#4a2fc4', '#160a42'],
    ['#ffe9a8', '#9fe8ff'],
    [
      thing('trivia', { x: 0.07, y: -0.05, size: 0.26, roll: 0.28, yaw: 0.35 }, 1),
      thing('trivia', { x: 0.41, y: 0.06, size: 0.24, roll: -0.26, yaw: -0.4 }, 2),
      thing('trivia', { x: 0.235, y: 0.01, size: 0.44, roll: -0.08, pitch: 0.06 }, 0, '#ffd35c'),
    ],
    [shower('star', 16, FESTIVE)],
  ),
  hero_teen_patti: banner(
    ['#d8243c', '#7a0c34', '#1f0618'],
    ['#ffd35c', '#ff8a6a'],
    [
      thing('card', { x: 0.09, y: 0.01, size: 0.33, roll: 0.4, yaw: 0.2, pitch: 0.1 }, 1),
      thing('card', { x: 0.38, y: 0.01, size: 0.33, roll: -0.4, yaw: -0.2, pitch: 0.1 }, 2),
      thing('card', { x: 0.235, y: -0.035, size: 0.38, roll: 0, yaw: 0.06, pitch: 0.06 }, 0, '#ffb020'),
      thing('coin', { x: 0.11, y: 0.19, size: 0.11, yaw: 0.5, pitch: 0.5 }),
      thing('coin', { x: 0.2, y: 0.22, size: 0.13, yaw: -0.3, pitch: 0.7 }),
      thing('coin', { x: 0.36, y: 0.2, size: 0.13, yaw: -0.6, pitch: 0.4 }),
    ],
    [shower('coin', 14, GOLD, { size: [1.6, 3] })],
  ),
  hero_blind_date: banner(
    ['#ff6fae', '#a0186e', '#2c0838'],
    ['#ffc2e0', '#ff8ac4'],
    [
      thing('heart', { x: 0.36, y: -0.06, size: 0.28, yaw: -0.4, roll: -0.2 }, 0, '#ff9ecb'),
      thing('heart', { x: 0.16, y: 0.0, size: 0.34, yaw: 0.35, roll: 0.16 }, 0, '#ff5fa2'),
      thing('mic', { x: 0.3, y: 0.09, size: 0.26, roll: -0.4, yaw: 0.2 }),
      thing('rose', { x: 0.44, y: 0.13, size: 0.2, roll: -0.4 }),
    ],
    [shower('heart', 18, PINK, { size: [1.4, 3] }), shower('petal', 24, PINK)],
  ),
};

/** Moves the game to the left, for pictures with digits: these cannot simply be mirrored. */
const turned = ({ actors, rays, ...scene }: Scene): Scene => ({
  ...scene,
  rays: rays?.map(({ at: [x, y] = [0, 0], ...ray }) => ({ ...ray, at: [-x, y] })),
  actors: actors.map((actor) => ({
    ...actor,
    keys: actor.keys.map(({ x = 0, roll = 0, yaw = 0, ...key }) => ({
      ...key,
      x: -x,
      roll: -roll,
      yaw: -yaw,
    })),
  })),
});
// The ball with variant 8 goes from x 0.23, roll 0.14 and yaw -0.1 to -0.23, -0.14 and 0.1, while
// y, size and pitch stay, so its digit still reads the right way round. `turned` builds new
// objects and leaves the first scene as it was.
banners.hero_pool_turned = turned(banners.hero_pool!);
// The fan is mirrored as a whole: the outer card at x 0.06 with roll 0.52 ends at -0.06 with roll
// -0.52. The other banners get no second file.
banners.hero_viru_turned = turned(banners.hero_viru!);

/**
 * Draws the banners one after another in a single studio. The first failure rejects the promise,
 * and files written before it stay on disk.
 */
export async function gameBanners(): Promise<void> {
  // sharp does not create missing folders when it writes. With `recursive`, a folder that is
  // already there is no error.
  mkdirSync(FOLDER, { recursive: true });
  // Opened outside the `try`: if this fails, there is no studio to close.
  const studio = await openStudio();
  try {
    // The entries are read at the time of the call, so the two turned scenes added above are
    // included.
    for (const [name, scene] of Object.entries(banners)) {
      // The film call below passes a time but no scene, so it depends on the one prepared here.
      // Both calls must be awaited in this order, and the loop must not run in parallel.
      await studio.call('scene', 'prepare', scene);
      // Effort 6 is the slowest WebP setting: it costs time here and gives smaller files at the
      // same quality.
      await sharp(bytesOf(await studio.call('scene', 'film', MOMENT)))
        .webp({ quality: 82, effort: 6 })
        .toFile(join(FOLDER, `${name}.webp`));
    }
  } finally {
    // Runs after a failure too, and the error still reaches the caller.
    await studio.close();
  }
}
