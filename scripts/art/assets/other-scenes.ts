// The other animations: the crown that appears over a room, the medals of new levels, the rocket on its button, small
// bursts of particles, and banners with words.
import type { Scene } from '../studio/stage/scene';
import { burst, drizzle, FESTIVE, GOLD, STAGE, twinkles } from './presets';

/**
 * Describes animations as plain data, each a `Scene` with a picture size, a length, actors with
 * timed keys, and particles built by the helpers in `presets`. Scenes of one kind come from a
 * small factory that takes what differs, such as a level or a text, and records map names to the
 * results. Times in a scene count from its start, and several start below 0 so that an effect is
 * already under way in the first picture.
 */
export const goldenLight: Scene = {
  ...STAGE,
  score: 'magic',
  seconds: 4.5,
  actors: [
    {
      model: 'crown',
      halo: '#ffb020',
      keys: [
        { at: 0, y: -1.5, size: 0.4, yaw: -4, pitch: 0.5 },
        { at: 1, y: -0.42, size: 0.52, yaw: 0, pitch: 0.26, ease: 'back' },
        { at: 3.7, yaw: 1.5, size: 0.55 },
        { at: 4.4, y: -0.7, size: 0.3, yaw: 3, alpha: 0, ease: 'in' },
      ],
    },
  ],
  rays: [{ from: 0.1, to: 4.3, colors: GOLD, reach: 1.5 }],
  waves: [
    { at: 0.9, color: '#ffd35c' },
    { at: 1.2, color: '#fff0b8', reach: 1.2 },
  ],
  flashes: [{ at: 0.95, color: '#ffd35c', place: [0, -0.4], reach: 0.9 }],
  particles: [
    burst(0.9, GOLD, 110, { at: [0, -0.4], speed: [0.5, 2] }),
    drizzle('confetti', 90, FESTIVE, { size: [1.2, 2.6] }),
    drizzle('coin', 26, [], { size: [3, 6], speed: [0.5, 0.9], gravity: 0.3 }),
    twinkles(50, GOLD, 0.6),
  ],
};

/**
 * The variant of the frame for level 10, 20 and so on. The application writes the number of the level into the frame.
 */
const MEDALS = [10, 7, 3, 5, 1, 2, 8, 4, 6, 11];

/**
 * `tens` counts from 1, while `MEDALS` is indexed from 0: level 30 calls `medal(3)`, which takes
 * `MEDALS[2]`, so variant 3 of the frame model. The presets are timed for longer scenes, so the
 * confetti and the twinkles get an earlier `to` that fits 3.2 seconds. `to: 3` has to follow the
 * spread, or the preset's 4.2 would win.
 */
const medal = (tens: number): Scene => ({
  width: 400,
  height: 400,
  fps: 24,
  seconds: 3.2,
  score: 'magic',
  backdrop: ['#6a34c8', '#34146e', '#14062e'],
  actors: [
    {
      model: 'frame',
      variant: MEDALS[tens - 1],
      alive: true,
      keys: [
        { at: 0, size: 0.05, yaw: -4, pitch: 0, roll: 0 },
        { at: 0.8, size: 0.74, yaw: 0, ease: 'back' },
        { at: 3.2, size: 0.76, yaw: 0.12 },
      ],
    },
  ],
  rays: [{ from: 0, to: 4.5, colors: GOLD, reach: 0.9 }],
  waves: [{ at: 0.7, color: '#ffd35c', reach: 0.6 }],
  particles: [
    burst(0.65, GOLD, 60, { speed: [0.3, 1.1] }),
    drizzle('confetti', 50, FESTIVE, { at: [0, -0.6], from: 0.5, to: 2.6, size: [1.4, 2.8] }),
    { ...twinkles(24, GOLD, 0.45), to: 3 },
  ],
});

/**
 * The length of `MEDALS` decides how many scenes exist: index 0 becomes `level_up_lv10` and index
 * 9 becomes `level_up_lv100`. Another entry would add a scene for level 110.
 */
export const levelScenes: Record<string, Scene> = Object.fromEntries(
  MEDALS.map((_, i) => [`level_up_lv${(i + 1) * 10}`, medal(i + 1)]),
);

/**
 * One colour for each rocket level, counted from 0, so `waitingRocket` accepts 0 to 4. Its first
 * and last keys agree in place and roll, which lets the 1.5 seconds repeat without a jump. The
 * sparks start at -0.6, earlier than their longest life of 0.4, so the exhaust is already full at
 * 0.
 */
const FLAMES = ['#ff8a2e', '#58c8ff', '#a06bff', '#ff5fa2', '#ffd35c'];

/** A rocket that waits with running engines. */
export const waitingRocket = (level: number): Scene => ({
  width: 144,
  height: 144,
  fps: 12,
  seconds: 1.5,
  actors: [
    {
      model: 'rocket',
      variant: level,
      halo: FLAMES[level],
      keys: [
        { at: 0, x: 0.04, y: -0.05, size: 0.74, roll: -0.5, yaw: 0.4 },
        { at: 0.75, x: 0.06, y: -0.08, roll: -0.46 },
        { at: 1.5, x: 0.04, y: -0.05, roll: -0.5 },
      ],
    },
  ],
  particles: [
    {
      kind: 'spark',
      count: 60,
      from: -0.6,
      to: 1.5,
      at: [-0.17, 0.26],
      spread: 0.03,
      angle: [0.62, 0.68],
      speed: [0.3, 0.9],
      life: [0.2, 0.4],
      size: [4, 9],
      colors: [FLAMES[level]!, '#fff0b8'],
      behind: true,
    },
  ],
});

/**
 * One frame in one second makes this a still picture. The caption's time of -1 lies before that
 * frame, so its start has already passed.
 */
export const hundredPoints: Scene = {
  width: 240,
  height: 240,
  fps: 1,
  seconds: 1,
  actors: [],
  caption: { text: '100', at: -1, size: 0.52, colors: ['#ff8a9a', '#ff1f44', '#c00028'] },
};

/** A small burst of particles that begins and ends with an empty picture. */
const puff = (kind: 'coin' | 'glint', colors: string[]): Scene => ({
  width: 200,
  height: 200,
  fps: 15,
  seconds: 1.2,
  actors: [],
  particles: [
    burst(0, GOLD, 34, { life: [0.4, 0.9], speed: [0.4, 1.3] }),
    {
      kind,
      count: 22,
      from: 0,
      to: 0.1,
      speed: [0.4, 1.5],
      gravity: 0.9,
      life: [0.6, 1.05],
      size: [5, 11],
      colors,
    },
  ],
});
/**
 * The coins get no colours, but the sparks around them are gold in both puffs. The last coin or
 * glint starts at 0.1 and lives at most 1.05, so it is gone at 1.15, just before the end at 1.2. A
 * longer life would break the empty last picture.
 */
export const puffs = { coin_burst_gold: puff('coin', []), sparkle_gold_burst: puff('glint', GOLD) };

/** A scene with words. One frame of it becomes the picture. */
const card = (
  text: string,
  size: number,
  colors: string[],
  actors: Scene['actors'],
  [width, height]: [number, number],
): Scene => ({
  width,
  height,
  fps: 1,
  seconds: 4,
  backdrop: colors,
  actors,
  caption: { text, at: 0, size },
  rays: [{ from: -1, to: 6, colors: GOLD, reach: 0.6 }],
  particles: [
    drizzle('coin', 40, [], { from: -2, to: 2, at: [0, -0.4], size: [2, 4] }),
    twinkles(40, GOLD, 0.5),
  ],
});
/**
 * A single key keeps the rocket in one place. Variant 4 is the highest level, as levels count from
 * 0.
 */
const rocketAt = (x: number): Scene['actors'] => [
  { model: 'rocket', variant: 4, keys: [{ at: 0, x, y: 0, size: 0.26, roll: -0.8, yaw: 0.4 }] },
];
/**
 * The longer the text, the smaller its size: 0.2 for six letters, 0.17 for seven, 0.11 for twelve
 * characters. The three colours become the backdrop.
 */
export const cards: Record<string, Scene> = {
  'banners/activity_cards/card_lucky_winner_1': card(
    'LUCKY!',
    0.2,
    ['#b8307a', '#5a1260', '#22083a'],
    [],
    [360, 200],
  ),
  'banners/activity_cards/card_lucky_winner_2': card(
    'JACKPOT',
    0.17,
    ['#3a6ae8', '#2a1a90', '#140a3a'],
    [],
    [360, 200],
  ),
  'banners/event_wide/banner_super_rocket': card(
    'SUPER ROCKET',
    0.11,
    ['#7a34e8', '#3a1280', '#160632'],
    rocketAt(-0.42),
    [640, 180],
  ),
};
