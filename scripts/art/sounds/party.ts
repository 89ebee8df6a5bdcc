// The drawing game and the spy game: paper, pencils, ink and a little suspense.
import { bell, type Clip, hall, hiss, layers, line, note, strike, tone } from './synth';

type Layer = [at: number, clip: Clip, loudness: number];

const chimes = (notes: number[], gap: number, decay: number): Layer[] =>
  notes.map((step, i) => [i * gap, bell(1, note(step), decay, [1, 2.01, 3.9]), 0.7]);

/** A drop that falls into a glass. */
const plop = () =>
  layers(0.2, [
    0,
    tone(0.16, line([0, 380], [0.05, 620], [0.16, 1_150]), strike(0.004, 0.035), [1, 0.15]),
    0.8,
  ]);

/** The pencil's two quick lines, and a bell that calls. */
const turn = () =>
  hall(
    layers(
      1,
      [0, hiss(0.14, 1_800, 6_500, strike(0.03, 0.05), 3), 0.7],
      [0.17, hiss(0.16, 2_200, 7_500, strike(0.03, 0.05), 8), 0.7],
      ...chimes([12, 19], 0.1, 0.3).map(([at, clip, loudness]): Layer => [at + 0.3, clip, loudness]),
    ),
    0.2,
  );

/** Stiff paper through the air, then flat on the table. */
const flip = () =>
  hall(
    layers(
      0.9,
      [
        0,
        hiss(
          0.4,
          line([0, 300], [0.3, 1_600]),
          line([0, 1_800], [0.3, 7_000]),
          line([0, 0], [0.22, 0.9], [0.4, 0]),
        ),
        0.9,
      ],
      [0.38, hiss(0.06, 500, 5_000, strike(0.001, 0.014), 5), 1.1],
      [0.38, tone(0.3, (t) => 130 * Math.exp(-t * 5) + 50, strike(0.001, 0.08), [1, 0.3]), 1],
    ),
    0.25,
  );

const stamp = () =>
  hall(
    layers(
      0.4,
      [0, tone(0.3, (t) => 170 * Math.exp(-t * 9) + 60, strike(0.001, 0.06), [1, 0.4]), 1.2],
      [0, hiss(0.07, 700, 4_500, strike(0.001, 0.016), 11), 0.9],
    ),
    0.15,
  );

/** Two low steps: somebody has been found out. */
const caught = () =>
  hall(
    layers(
      1.9,
      ...[
        [0, -17],
        [0.26, -21],
      ].map(
        ([at, step]): Layer => [
          at!,
          tone(1.2, note(step!), strike(0.01, 0.34), [1, 0.7, 0.5, 0.35, 0.2, 0.12]),
          0.8,
        ],
      ),
      [0.26, hiss(0.5, 60, 900, strike(0.002, 0.12), 2), 0.7],
    ),
    0.4,
  );

export const partyClips: Record<string, () => Clip> = {
  'party/guess': plop,
  'party/found': () => hall(layers(1.2, [0, plop(), 0.9], ...chimes([12, 16, 19, 24], 0.06, 0.32)), 0.28),
  'party/turn': turn,
  'party/flip': flip,
  'party/vote': stamp,
  'party/caught': caught,
  'party/win': () => hall(layers(2.4, ...chimes([0, 4, 7, 12, 7, 12, 16, 24], 0.11, 0.5)), 0.34),
};
