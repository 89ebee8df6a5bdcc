// Ludo: wood, ivory and small bells.
import { bell, type Clip, hall, hiss, layers, line, note, strike, tone } from './synth';

/** A pawn of lacquered wood on an ivory square. */
const tap = (pitch: number, seed: number) =>
  layers(
    0.16,
    [0, hiss(0.04, 900, 6_000, strike(0.0006, 0.006), seed), 0.8],
    [0, tone(0.16, pitch, strike(0.001, 0.03), [1, 0.35, 0.12]), 1],
    [0, tone(0.1, 190, strike(0.001, 0.025)), 0.7],
  );

/**
 * Every bell lasts one second, whatever its `decay`, so a clip needs the last start plus one
 * second to hold it whole. The four notes of 'ludo/lost' start up to 0.6 s and fill its 1.6 s
 * exactly.
 */
const chimes = (notes: number[], gap: number, decay: number): [number, Clip, number][] =>
  notes.map((step, i) => [i * gap, bell(1, note(step), decay, [1, 2.01, 3.9]), 0.75]);

/** An ivory die that jumps less and less high, in a tray of wood. */
const roll = () => {
  // Seconds at which the die touches the tray. The gaps shrink from about 0.08 to 0.035 s, but not
  // evenly.
  const bounces = [0.02, 0.1, 0.17, 0.25, 0.31, 0.39, 0.45, 0.5, 0.55, 0.59, 0.625];
  // The remainders vary the bounces without random numbers: the ivory sounds at 700, 837, 974,
  // 1111 and then 828 Hz, while the wood repeats 170, 195 and 220 Hz. Loudness falls from 1 to
  // 0.45 at the eleventh bounce, which ends at 0.745 s and leaves a tenth of a second for the
  // echo.
  return hall(
    layers(
      0.85,
      ...bounces.map((at, i): [number, Clip, number] => [
        at,
        layers(
          0.12,
          [0, hiss(0.05, 1_300, 8_000, strike(0.0005, 0.007), i + 3), 1.1],
          [0, tone(0.12, 700 + ((i * 137) % 420), strike(0.0008, 0.018), [1, 0.4]), 0.7],
          [0, tone(0.1, 170 + (i % 3) * 25, strike(0.001, 0.022)), 0.8],
        ),
        1 - i * 0.055,
      ]),
    ),
    0.14,
  );
};

/** How a pawn falls and rolls away. */
const hit = () =>
  hall(
    layers(
      0.8,
      [0, hiss(0.14, 300, 7_000, strike(0.001, 0.03), 9), 1.3],
      [0, tone(0.4, (t) => 240 * Math.exp(-t * 7) + 55, strike(0.001, 0.11), [1, 0.4, 0.2]), 1.3],
      [0.03, bell(0.6, note(12), 0.16, [1, 2.76, 5.4]), 0.55],
      [0.14, tone(0.4, line([0, 900], [0.4, 1_900]), strike(0.02, 0.13), [1, 0.2]), 0.35],
    ),
    0.22,
  );

/**
 * Both limits of the noise rise together with the tone, and the lower one stays below the upper
 * one. `line` keeps its last value after 0.9 s, so the pitch then stands still while the loudness
 * runs down to 0.
 */
const rocket = () =>
  hall(
    layers(
      1.1,
      [
        0,
        hiss(
          1.1,
          line([0, 200], [0.9, 1_400]),
          line([0, 1_500], [0.9, 8_000]),
          line([0, 0], [0.08, 0.9], [0.75, 0.6], [1.1, 0]),
          5,
        ),
        1,
      ],
      [
        0,
        tone(1, line([0, 110], [0.9, 520]), line([0, 0], [0.1, 0.5], [0.8, 0.3], [1, 0]), [1, 0.5, 0.3]),
        0.6,
      ],
    ),
    0.2,
  );

/**
 * The length given to `layers` includes the time for the echo, because `hall` does not make a clip
 * longer. 'ludo/move' taps three times, at 620, 690 and 760 Hz.
 */
export const ludoClips: Record<string, () => Clip> = {
  'ludo/clock_start': () => hall(layers(0.9, ...chimes([7, 14], 0.11, 0.26)), 0.22),
  'ludo/tip': () => hall(layers(0.3, [0, tap(1_050, 2)]), 0.1),
  'ludo/cooldown': () => hall(layers(0.25, [0, tap(1_500, 4)]), 0.1),
  'ludo/roll': roll,
  'ludo/move': () =>
    hall(
      layers(0.7, ...[0, 1, 2].map((i): [number, Clip, number] => [i * 0.15, tap(620 + i * 70, i + 1), 1])),
      0.12,
    ),
  'ludo/hit': hit,
  'ludo/back_home': () => hall(layers(1.6, ...chimes([0, 4, 7, 12, 16], 0.08, 0.42)), 0.3),
  'ludo/win': () => hall(layers(2.2, ...chimes([0, 4, 7, 12, 7, 12, 16, 19], 0.12, 0.5)), 0.32),
  'ludo/lost': () => hall(layers(1.6, ...chimes([7, 3, 0, -5], 0.2, 0.4)), 0.28),
  'ludo/rocket': rocket,
  'ludo/collect_magic_item': () => hall(layers(1.2, ...chimes([12, 16, 19, 24], 0.055, 0.3)), 0.3),
};
