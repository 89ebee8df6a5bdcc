// Gem Cascade: glass that rings, higher with every fall of gems.
import { chance } from '../studio/stage/motion';
import { bell, type Clip, hall, held, hiss, layers, line, note, saw, strike, tone } from './synth';

type Part = [start: number, clip: Clip, loudness?: number];
/**
 * Ratios to the lowest partial. They are not whole numbers, which makes the ring glassy; `bell`
 * also lets the higher ones fade sooner, the fourth 3.7 times as fast as the first.
 */
const GLASS = [1, 2.32, 4.25, 6.63];
const ring = (step: number, seconds = 0.7, decay = 0.22) => bell(seconds, note(step), decay, GLASS);

/** A run of glass notes upwards, with a breath of air below. */
const climb = (steps: number[]): Clip =>
  hall(
    layers(0.9, ...steps.map((step, i): Part => [i * 0.055, ring(step), 0.62]), [
      0,
      hiss(0.4, 1800, line([0, 3000], [0.4, 9000]), held(0.4, 0.05, 0.25), steps[0]),
      0.35,
    ]),
    0.3,
  );

const splinters = (): Clip => {
  const random = chance(31);
  // Each piece draws start, pitch and decay, in this order. The last one starts before 0.19 s and
  // lasts 0.25 s, so all of them end within the clip.
  const pieces = Array.from(
    { length: 15 },
    (_, i): Part => [
      0.012 * i + random() * 0.02,
      bell(0.25, 2400 + random() * 4200, 0.035 + random() * 0.04, GLASS),
      0.4 * (1 - i / 20),
    ],
  );
  return hall(
    layers(
      0.6,
      [0, hiss(0.25, 1500, 9000, strike(0.001, 0.05), 5), 1.1],
      [0, tone(0.2, (t) => 110 + 170 * Math.exp(-t * 40), strike(0.001, 0.05), [1, 0.4]), 0.9],
      ...pieces,
    ),
    0.26,
  );
};

/**
 * The pitch drops from 182 towards 92 Hz within a few hundredths of a second, which is heard as a
 * thud. The clip stays dry, without `hall`.
 */
const landing = (): Clip =>
  layers(
    0.35,
    [0, tone(0.25, (t) => 92 + 90 * Math.exp(-t * 50), strike(0.002, 0.06), [1, 0.4]), 1],
    [0.004, bell(0.3, 1180, 0.035, [1, 1.51, 2.7]), 0.35],
    [0, hiss(0.06, 500, 4200, strike(0.001, 0.014), 7), 0.7],
  );

const field = (): Clip =>
  hall(
    layers(
      0.8,
      [0, tone(0.7, (t) => note(-5) * (1 + 0.5 * t), held(0.7, 0.08, 0.4), saw(7, 1.2)), 0.3],
      [0, hiss(0.7, 900, line([0, 1500], [0.5, 7000]), held(0.7, 0.1, 0.4), 3), 0.4],
      [0.06, ring(7), 0.45],
      [0.14, ring(14), 0.4],
    ),
    0.3,
  );

/** A fanfare of as many chords as the prize deserves. */
const fanfare = (chords: number[][], coins: number): Clip => {
  // The number of coins is also the seed, so another number changes where the coins fall and how
  // they sound.
  const random = chance(coins);
  // Chords start 0.2 s apart and ring for 1.2 s, so they need 1 + 0.2 s for each chord. With 0.3 s
  // for each, the last one always fits: six chords end at 2.2 s of 2.8 s.
  const seconds = 1 + chords.length * 0.3;
  const played = chords.flatMap((chord, i) =>
    chord.flatMap((step): Part[] => [
      [i * 0.2, ring(step, 1.2, 0.4), 0.42],
      [i * 0.2, tone(0.7, note(step - 12), strike(0.01, 0.28), saw(8, 0.9)), 0.2],
    ]),
  );
  // The latest start is 0.45 s before the end, which leaves enough time for a coin of 0.3 s.
  const shower = Array.from(
    { length: coins },
    (): Part => [0.25 + random() * (seconds - 0.7), bell(0.3, 2000 + random() * 2600, 0.05, [1, 2.71]), 0.2],
  );
  return hall(layers(seconds, ...played, ...shower), 0.32);
};

/**
 * Chords in half tones from 440 Hz. `LAST` is `FIRST` an octave higher, so a fanfare that ends on
 * it comes home.
 */
const FIRST = [0, 4, 7];
const SECOND = [5, 9, 12];
const THIRD = [7, 11, 14];
const LAST = [12, 16, 19];

const clips: Record<string, () => Clip> = {
  click_001: () =>
    layers(
      0.2,
      [0, hiss(0.03, 900, 6000, strike(0.0005, 0.006), 2), 1.2],
      [0, bell(0.2, 880, 0.04, [1, 2]), 0.6],
    ),
  impactMetal_000: landing,
  forceField_000: field,
  zap1: splinters,
  phaserUp1: () => climb([0, 4, 7]),
  phaserUp2: () => climb([2, 7, 11]),
  phaserUp3: () => climb([4, 9, 12, 16]),
  powerUp1: () => climb([7, 11, 14, 19]),
  // The fifth note starts at 0.22 s and would ring until 0.92 s, but `climb` ends at 0.9 s. Longer
  // runs would lose more of their last note.
  powerUp2: () => climb([7, 12, 16, 19, 24]),
  'chips-stack-1': () => layers(0.14, [0, bell(0.14, 2700, 0.025, [1, 1.72, 2.63]), 0.7]),
  jingles_HIT00: () => fanfare([FIRST, LAST], 6),
  jingles_HIT03: () => fanfare([FIRST, SECOND, LAST], 14),
  jingles_STEEL03: () => fanfare([FIRST, SECOND, THIRD, LAST], 26),
  jingles_STEEL06: () => fanfare([FIRST, THIRD, SECOND, THIRD, LAST, LAST.map((step) => step + 5)], 44),
};

export const gemClips = Object.fromEntries(
  Object.entries(clips).map(([name, clip]) => [`games/gem-cascade/sounds/${name}`, clip]),
);
