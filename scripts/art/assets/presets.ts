// Particles that several scenes share.
import type { Emitter } from '../studio/stage/particles';

/**
 * Holds the full-screen stage, the palettes and the particle emitters that scenes are composed of.
 * Most helpers fill in defaults and spread the caller's fields last, so a caller can replace any
 * of them, even `kind`. Angles are parts of a full turn: 0.25 points up, as for the climbing
 * firework, and 0.75 down.
 */
export const STAGE = { width: 480, height: 1040, fps: 24 };

/**
 * The first colour of a palette counts most, as `arrival` also takes it for the halo and the wave
 * of a ride.
 */
export const GOLD = ['#ffd35c', '#ffb020', '#fff0b8'];
export const PINK = ['#ff5fa2', '#ff9ecb', '#ff2f6e'];
export const NEON = ['#58e0ff', '#a06bff', '#ff4fd0'];
export const FESTIVE = ['#ffd35c', '#ff4f7b', '#58e0ff', '#9dff7a', '#c58bff'];

/** Sparks in all directions. */
export const burst = (from: number, colors: string[], count = 70, more: Partial<Emitter> = {}): Emitter => ({
  kind: 'spark',
  count,
  from,
  to: from + 0.15,
  speed: [0.4, 1.7],
  gravity: 0.35,
  life: [0.7, 1.5],
  size: [0.8, 2.2],
  colors,
  behind: true,
  ...more,
});

/** A firework: it climbs, then opens. */
export const firework = (from: number, [x, y]: [number, number], colors: string[]): Emitter[] => [
  {
    kind: 'trail',
    count: 1,
    from,
    to: from + 0.01,
    at: [x, 1.1],
    angle: [0.25, 0.25],
    speed: [(1.1 - y) * 1.35, (1.1 - y) * 1.35],
    life: [0.95, 0.95],
    size: [2, 2],
    colors: ['#ffe9a8'],
    behind: true,
  },
  burst(from + 0.85, colors, 64, {
    kind: 'trail',
    at: [x, y],
    to: from + 0.9,
    speed: [0.5, 0.95],
    gravity: 0.22,
    life: [1, 1.6],
    size: [1.3, 2],
    behind: true,
  }),
];

/** The smoke that a rocket leaves on the ground, and the fire below it. */
export const takeOff = (smoke: Partial<Emitter>, fire: Partial<Emitter>): Emitter[] => [
  {
    kind: 'smoke',
    count: 110,
    from: 0,
    to: 1,
    at: [0, 1.02],
    spread: 0.2,
    angle: [0, 0.5],
    speed: [0.2, 1],
    gravity: -0.06,
    life: [1, 2],
    size: [11, 22],
    behind: true,
    ...smoke,
  },
  {
    kind: 'spark',
    count: 220,
    from: 0,
    to: 1,
    at: 'model',
    spread: 0.05,
    angle: [0.72, 0.78],
    speed: [1.1, 2.4],
    gravity: 0.5,
    life: [0.25, 0.6],
    size: [2.4, 6],
    behind: true,
    ...fire,
  },
];

/**
 * Starts above the upper edge and falls. The times suit scenes of four seconds or more; shorter
 * ones should pass their own `from` and `to`.
 */
export const drizzle = (
  kind: Emitter['kind'],
  count: number,
  colors: string[],
  more: Partial<Emitter> = {},
): Emitter => ({
  kind,
  count,
  from: 0.3,
  to: 3.8,
  at: [0, -1.15],
  spread: 0.62,
  angle: [0.7, 0.8],
  speed: [0.25, 0.6],
  gravity: 0.16,
  life: [2.2, 3.2],
  size: [2, 4],
  colors,
  ...more,
});

/**
 * Takes no further fields, so a caller who needs another `to` spreads the result and overrides it,
 * as the medals do.
 */
export const twinkles = (count: number, colors = GOLD, spread = 0.48): Emitter => ({
  kind: 'glint',
  count,
  from: 0.4,
  to: 4.2,
  spread,
  speed: [0, 0.06],
  life: [0.5, 1.1],
  size: [3, 8],
  colors,
});
