// Carrom and pool: pieces that hit each other or the frame, and fall into the net.
import { bell, type Clip, hall, hiss, layers, line, note, strike, tone } from './synth';

/** Two pieces that meet: a short, dry sound. */
const clack = (pitch: number, seed: number, body = 0.5) =>
  layers(
    0.2,
    [0, hiss(0.03, 1_600, 9_000, strike(0.0003, 0.0035), seed), 1.5],
    [0, bell(0.12, pitch, 0.014, [1, 1.83, 2.91, 4.3]), 1],
    [0, tone(0.12, pitch * 0.31, strike(0.0006, 0.018), [1, 0.4]), body],
  );

/** The frame of rosewood, and the board that hums with it. */
const knock = (pitch: number, seed: number) =>
  layers(
    0.4,
    [0, hiss(0.05, 240, 3_600, strike(0.0006, 0.009), seed), 1.4],
    [0, tone(0.3, (t) => pitch * (1 + 0.5 * Math.exp(-t * 90)), strike(0.0008, 0.045), [1, 0.5, 0.22]), 1],
    [0, tone(0.35, pitch * 0.47, strike(0.002, 0.07)), 0.7],
  );

/** A piece that falls over the edge, against the rim, and down into the net. */
const fall = (pitch: number, seed: number) =>
  layers(
    0.7,
    [0, clack(pitch, seed, 0.7), 0.75],
    [0.055, knock(210, seed + 1), 0.8],
    [0.12, knock(150, seed + 2), 0.95],
    [0.14, hiss(0.3, 300, 2_600, line([0, 0], [0.03, 0.6], [0.3, 0]), seed + 3), 0.5],
    [0.2, clack(pitch * 0.8, seed + 4), 0.28],
  );

const chimes = (start: number, notes: number[], gap: number, decay: number): [number, Clip, number][] =>
  notes.map((step, i) => [start + i * gap, bell(1.1, note(step), decay, [1, 2.01, 3.9]), 0.6]);

/** A disc that runs over powdered wood. */
const glide = (seconds: number, seed: number) =>
  hiss(seconds, 500, 3_400, line([0, 0], [0.04, 0.5], [seconds, 0]), seed);

export const carromClips: Record<string, () => Clip> = {
  'carrom/start_battle': () =>
    hall(
      layers(
        1.4,
        [0, knock(190, 3), 1],
        [0.16, knock(230, 5), 0.9],
        ...chimes(0.3, [0, 4, 7, 12], 0.08, 0.34),
      ),
      0.24,
    ),
  // A fingernail hits the striker, which glides away.
  'carrom/hit_out': () =>
    hall(
      layers(0.5, [0, knock(330, 7), 0.7], [0.004, clack(1_350, 8, 0.9), 1], [0.02, glide(0.36, 9), 0.45]),
      0.1,
    ),
  'carrom/ball_collider_with_ball': () => hall(clack(1_780, 11), 0.09),
  'carrom/ball_collider_with_wall': () => hall(knock(205, 13), 0.12),
  'carrom/color_ball_in_hole': () =>
    hall(layers(1, [0, fall(1_500, 17), 1], ...chimes(0.2, [7, 12], 0.07, 0.2)), 0.16),
  'carrom/red_ball_in_hole_fly': () =>
    hall(layers(1.7, [0, fall(1_700, 23), 1], ...chimes(0.2, [4, 7, 12, 16, 19], 0.075, 0.38)), 0.28),
  'carrom/cue_ball_in_hole': () =>
    hall(
      layers(
        1.1,
        [0, fall(1_100, 29), 1],
        [0.26, tone(0.6, line([0, 300], [0.5, 150]), strike(0.02, 0.2), [1, 0.5, 0.3]), 0.6],
      ),
      0.18,
    ),
  'carrom/change_round': () =>
    hall(layers(0.9, [0, clack(1_500, 31), 0.5], ...chimes(0.03, [7, 12], 0.12, 0.28)), 0.22),
  'carrom/move_operation_area': () =>
    hall(layers(0.2, [0, clack(900, 37, 0.8), 0.5], [0, glide(0.14, 38), 0.5]), 0.06),
  'carrom/red_ball_covered': () => hall(layers(1.7, ...chimes(0, [0, 7, 12, 16, 19, 24], 0.07, 0.42)), 0.3),
  'carrom/cue_ball_reborn': () =>
    hall(
      layers(
        0.9,
        [0, tone(0.3, line([0, 220], [0.26, 640]), strike(0.05, 0.12), [1, 0.25]), 0.5],
        [0.24, clack(1_250, 41, 0.9), 0.9],
        [0.33, clack(1_320, 42), 0.35],
      ),
      0.14,
    ),
};
