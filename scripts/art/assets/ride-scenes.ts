// The rides that people arrive with, and the launches of the room's rocket.
import type { Emitter } from '../studio/stage/particles';
import type { Actor, Scene } from '../studio/stage/scene';
import { burst, drizzle, FESTIVE, firework, GOLD, NEON, PINK, STAGE, takeOff, twinkles } from './presets';

/**
 * Turns short descriptions into full scenes of about four seconds, in two families. A `Ride` goes
 * through `arrival`, which adds the common path, rays, wave and sparks to what is special about
 * it. A rocket level goes through `launch`, which reads its colours from `LEVELS` and scales
 * fireworks and coins with the level. Both use the shared emitters of `presets`, and the results
 * are collected in records by name when the module loads.
 */
interface Ride {
  actor: Omit<Actor, 'keys'>;
  /**
   * Must not be empty: the first colour is also used for the halo and the wave.
   */
  colors: string[];
  /** The ride's size in widths of the screen. `yaw` and `pitch` turn it while it is presented. */
  size: number;
  /**
   * The base that `arrival` turns around. For -0.6 the ride enters at -0.1, reaches the middle at
   * -0.6, turns on to -0.95 and leaves at -0.25.
   */
  yaw: number;
  pitch: number;
  /**
   * Added to the sparks and twinkles that every ride gets.
   */
  particles: Emitter[];
  score?: string;
}

/** The ride comes in from the left, turns in the middle, and leaves to the right. */
function arrival({ actor, colors, size, yaw, pitch, particles, score = 'magic' }: Ride): Scene {
  // The size grows along the whole path, as if the ride came closer: a `size` of 0.92 enters at
  // 0.55 and leaves at about 1.2. The last key is at 3.9, so the ride is off to the right before
  // the scene ends at 4.
  const keys: Actor['keys'] = [
    { at: 0, x: -1.2, y: -0.1, size: size * 0.6, yaw: yaw + 0.5, pitch },
    { at: 1.2, x: 0, y: 0, size, yaw, pitch, ease: 'out' },
    { at: 2.1, yaw: yaw - 0.35, size: size * 1.04 },
    { at: 3, x: 0.03, yaw: yaw + 0.1, size: size * 1.06 },
    { at: 3.9, x: 1.5, y: 0.12, size: size * 1.3, yaw: yaw + 0.35, ease: 'in' },
  ];
  // `actor` is spread after `alive` and `halo`, so a ride may replace them, but `keys` come last
  // and always win. The sparks at 1.05 and the wave at 1.1 lead into the arrival in the middle at
  // 1.2.
  return {
    ...STAGE,
    score,
    seconds: 4,
    actors: [{ alive: true, halo: colors[0], ...actor, keys }],
    rays: [{ from: 0.6, to: 3.6, colors, reach: 1.15 }],
    waves: [{ at: 1.1, color: colors[0]!, place: [0, 0.1] }],
    particles: [burst(1.05, colors, 60), twinkles(26, ['#ffffff', ...colors], 0.5), ...particles],
  };
}

/**
 * Follows the model and blows to the left, around half a turn, because rides travel to the right.
 * The negative gravity lets the dust rise.
 */
const dust = (colors: string[], more: Partial<Emitter> = {}): Emitter => ({
  kind: 'smoke',
  count: 44,
  from: 0.1,
  to: 3.7,
  at: 'model',
  spread: 0.16,
  angle: [0.44, 0.54],
  speed: [0.15, 0.5],
  gravity: -0.08,
  life: [0.7, 1.4],
  size: [7, 14],
  colors,
  behind: true,
  ...more,
});

/**
 * Faster and narrower than `dust` and without gravity, so the lines stay level and suggest speed.
 */
const streaks = (colors: string[]): Emitter => ({
  kind: 'trail',
  count: 56,
  from: 0,
  to: 3.9,
  at: 'model',
  spread: 0.26,
  angle: [0.47, 0.53],
  speed: [0.7, 1.8],
  life: [0.4, 0.8],
  size: [0.8, 1.8],
  colors,
  behind: true,
});

/**
 * Rides without a `score` get the default of `arrival`. Where `burst` is spread into an emitter,
 * as for the swan's hearts, the fields after it replace the sparks' kind and motion.
 */
export const rideScenes: Record<string, Scene> = {
  ride_gold_sports_car: arrival({
    actor: { model: 'car', variant: 1 },
    score: 'engine',
    colors: GOLD,
    size: 0.92,
    yaw: -0.6,
    pitch: 0.2,
    particles: [streaks(GOLD), dust(['#fff0c8', '#e8c070'])],
  }),
  ride_royal_elephant: arrival({
    actor: { model: 'elephant' },
    score: 'parade',
    colors: ['#ff5fa2', '#ffd35c', '#ff8a3a'],
    size: 0.82,
    yaw: -0.5,
    pitch: 0.1,
    particles: [drizzle('petal', 70, ['#ff8a1e', '#ffb52e', '#ff4f7b', '#ffd35c'], { from: 0, to: 3 })],
  }),
  ride_tavrio_rickshaw: arrival({
    actor: { model: 'rickshaw' },
    score: 'parade',
    colors: ['#ffd35c', '#58d07a', '#ff8a3a'],
    size: 0.78,
    yaw: -0.6,
    pitch: 0.2,
    particles: [
      dust(['#f0e6ff', '#c8b8e8']),
      drizzle('confetti', 60, FESTIVE, { from: 0.6, to: 3, size: [1.2, 2.4] }),
    ],
  }),
  ride_flying_carpet: arrival({
    actor: { model: 'carpet', float: 0.03 },
    colors: ['#a06bff', '#ffd35c', '#ff5fa2'],
    size: 0.86,
    yaw: -0.5,
    pitch: 0.5,
    particles: [
      streaks(['#ffe9a8', '#e2c0ff']),
      {
        kind: 'glint',
        count: 90,
        from: 0,
        to: 3.9,
        at: 'model',
        spread: 0.3,
        angle: [0.42, 0.58],
        speed: [0.1, 0.5],
        gravity: 0.2,
        life: [0.7, 1.4],
        size: [2, 6],
        colors: GOLD,
        behind: true,
      },
    ],
  }),
  ride_neon_spacecraft: arrival({
    actor: { model: 'saucer', float: 0.03 },
    colors: NEON,
    size: 0.84,
    yaw: 0,
    pitch: 0.28,
    particles: [
      streaks(NEON),
      {
        kind: 'smoke',
        count: 70,
        from: 0.3,
        to: 3.7,
        at: 'model',
        spread: 0.05,
        angle: [0.72, 0.78],
        speed: [0.5, 1],
        life: [0.5, 0.9],
        size: [6, 15],
        colors: ['#58ffe8', '#58c8ff'],
        behind: true,
      },
    ],
  }),
  ride_swan_queen: arrival({
    actor: { model: 'swan', float: 0.015 },
    colors: ['#ffb0d0', '#c8e4ff', '#ffffff'],
    size: 0.8,
    yaw: -0.35,
    pitch: 0.1,
    particles: [
      drizzle('petal', 60, ['#ffffff', '#ffd0e4', '#ffe9f4'], { from: 0, to: 3 }),
      {
        ...burst(1.1, PINK, 30),
        kind: 'heart',
        speed: [0.4, 1],
        size: [2.5, 5],
        life: [1.2, 2],
        gravity: -0.1,
        behind: true,
      },
    ],
  }),
};

/**
 * The position in this list is the level counted from 0. It is also the variant of the rocket
 * model and decides the number of fireworks, so a new level needs a further place in `SKY` as
 * well.
 */
const LEVELS = [
  { flame: ['#ffd35c', '#ff8a2e', '#ff5a2e'], light: '#ff8a3a' },
  { flame: ['#c8f4ff', '#58c8ff', '#3a7aff'], light: '#3a9dff' },
  { flame: ['#e8c8ff', '#a06bff', '#ff4fd0'], light: '#a06bff' },
  { flame: ['#ffd0e4', '#ff5fa2', '#ff2f6e'], light: '#ff4f9a' },
  { flame: ['#fff6d0', '#ffd35c', '#ffa020'], light: '#ffc23a' },
];
/** Where the fireworks open. */
const SKY: [number, number][] = [
  [0.08, -0.55],
  [-0.28, -0.3],
  [0.3, -0.2],
  [-0.2, -0.85],
  [0.26, -0.8],
];

/** Higher levels are greeted with more fireworks. */
const launch = (level: number): Scene => {
  // `level` must be an index of `LEVELS`, 0 to 4; any other value fails here.
  const { flame, light } = LEVELS[level]!;
  // The rocket rises into view, shakes from 0.8 to 1.1, and takes off as the wave and the flash
  // appear; by 2.5 it is above the screen. Level 0 gets one firework and 14 coins, level 4 five
  // fireworks and 46 coins. The fireworks start 0.18 apart, so the fifth starts at 2.07 and opens
  // 0.85 later. Every second one is gold instead of the level's own colours.
  return {
    ...STAGE,
    score: 'rocket',
    seconds: 4.2,
    actors: [
      {
        model: 'rocket',
        variant: level,
        halo: light,
        keys: [
          { at: 0, y: 1.4, size: 0.8, yaw: -1.2, pitch: 0.05 },
          { at: 0.6, y: 0.42, size: 0.88, yaw: 0, ease: 'back' },
          { at: 0.8, x: 0.012 },
          { at: 0.9, x: -0.012 },
          { at: 1, x: 0.012 },
          { at: 1.1, x: 0, y: 0.46 },
          { at: 2.5, y: -1.9, size: 0.8, yaw: 5, ease: 'in' },
        ],
      },
    ],
    rays: [{ from: 0.7, to: 3.9, colors: [light, ...flame], at: [0, 0.2], reach: 1.25 }],
    waves: [{ at: 1.1, color: light, place: [0, 0.9], reach: 1.1 }],
    flashes: [{ at: 1.15, color: light, place: [0, 0.95], reach: 0.9 }],
    particles: [
      ...takeOff(
        { from: 0.7, to: 2.4, colors: ['#e8dcff', '#b9a4e8', flame[0]!] },
        { from: 0.8, to: 2.5, colors: flame },
      ),
      ...SKY.slice(0, level + 1).flatMap((place, i) =>
        firework(1.35 + i * 0.18, place, i % 2 ? GOLD : flame),
      ),
      drizzle('coin', 14 + level * 8, [], {
        from: 1.8,
        to: 3,
        speed: [0.5, 0.9],
        gravity: 0.5,
        life: [1.4, 2],
        size: [3, 6],
      }),
      twinkles(30, ['#ffffff', flame[0]!], 0.6),
    ],
  };
};

/**
 * Names count from 1 and levels from 0, so `rocket_level1_launch` is `launch(0)`.
 */
export const rocketScenes: Record<string, Scene> = Object.fromEntries(
  LEVELS.map((_, level) => [`rocket_level${level + 1}_launch`, launch(level)]),
);
