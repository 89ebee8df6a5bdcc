// The sounds of cards on felt: paper that slides, slaps and riffles, and bells that tell what a card does.
import { bell, type Clip, hall, hiss, layers, line, note, saw, strike, tone } from './synth';

/**
 * What layers takes: the start in seconds, the clip and a factor for its loudness. Callbacks that
 * build such lists name this type as their result, which keeps the literal a tuple instead of a
 * plain array.
 */
type Part = [start: number, clip: Clip, loudness?: number];

/** Linen paper that is drawn over cloth. */
const slide = (seconds = 0.2, seed = 1): Clip =>
  hiss(
    seconds,
    line([0, 900], [seconds, 2_200]),
    line([0, 4_200], [seconds * 0.7, 9_500], [seconds, 6_000]),
    line([0, 0], [seconds * 0.3, 0.8], [seconds * 0.75, 1], [seconds, 0]),
    seed,
  );

/** A card that lands flat, with the air under it. */
const slap = (seed = 1, weight = 1): Clip =>
  layers(
    0.22,
    [0, hiss(0.06, 700, 7_500, strike(0.0006, 0.011), seed), 1.5],
    [0, tone(0.18, (t) => 96 + 110 * Math.exp(-t * 60), strike(0.001, 0.035), [1, 0.4]), weight],
    [0.006, hiss(0.1, 200, 1_400, strike(0.003, 0.025), seed + 5), 0.8],
  );

/** The corner of a card that a thumb lets go. */
const flick = (seed = 1): Clip =>
  layers(
    0.14,
    [0, slide(0.08, seed), 0.7],
    [0.05, hiss(0.03, 1_600, 9_000, strike(0.0004, 0.005), seed + 3), 1.5],
    [0.05, tone(0.05, 330 + seed * 12, strike(0.0005, 0.01), [1, 0.5]), 0.35],
  );

/**
 * Each flick gets its own seed, which changes the noise and lifts the pitch by 12, and is 0.05
 * softer than the last. flicks(4, 0.11, 0.14) starts at 0.14, 0.25, 0.36 and 0.47 with loudness 1
 * down to 0.85. Keep the count under 21, where the loudness reaches zero.
 */
const flicks = (count: number, gap: number, start = 0): Part[] =>
  Array.from({ length: count }, (_, i) => [start + i * gap, flick(i + 2), 1 - i * 0.05]);

/**
 * One bell after another, in the order of the steps. Each bell lasts 1.2 seconds whatever the gap,
 * so they ring into each other; the decay sets how much they blur.
 */
const chimes = (steps: number[], gap: number, decay: number, start = 0): Part[] =>
  steps.map((step, i) => [start + i * gap, bell(1.2, note(step), decay, [1, 2.01, 3.9]), 0.6]);

/**
 * Unlike chimes, all steps start together as one chord, twelve steps below the numbers given. That
 * lets a caller use the same numbers for both and still have the brass lie under the bells.
 */
const brass = (steps: number[], start: number, seconds = 0.6): Part[] =>
  steps.map((step) => [start, tone(seconds, note(step - 12), strike(0.012, 0.2), saw(9, 0.85)), 0.3]);

/** Clay chips that come down on each other, the lower the pile the duller. */
const chips = (): Clip =>
  hall(
    layers(
      0.75,
      ...[0, 0.055, 0.1, 0.14, 0.215, 0.25].map(
        (start, i): Part => [
          start,
          layers(
            0.14,
            [0, hiss(0.05, 1_500, 8_000, strike(0.0005, 0.006), i + 3), 1.4],
            [0, bell(0.14, 2_150 + ((i * 331) % 900), 0.024, [1, 1.72, 2.63]), 0.9],
            [0, tone(0.08, 205 + i * 14, strike(0.001, 0.017)), 0.7],
          ),
          1 - i * 0.09,
        ],
      ),
    ),
    0.14,
  );

/**
 * The steps change the bells alone; the three brass chords stay at 0.02, 0.34 and 0.66. With seven
 * steps the last bell starts at 0.6, just ahead of the last chord. An eighth would start at 0.7,
 * after it.
 */
const triumph = (steps: number[]): Clip =>
  hall(
    layers(
      2.4,
      ...chimes(steps, 0.1, 0.55),
      ...brass([0, 4, 7], 0.02, 0.5),
      ...brass([5, 9, 12], 0.34, 0.5),
      ...brass([7, 12, 16], 0.66, 1.4),
    ),
    0.3,
  );

/** Each colour has a call of its own. */
const colorCall = (steps: number[]) => () =>
  hall(layers(0.9, ...chimes(steps, 0.085, 0.26), ...brass(steps.slice(-1), 0.17, 0.4)), 0.26);

/** The sounds of VIRU. The application looks for them in a folder called "zaz". */
export const cardClips: Record<string, () => Clip> = {
  'zaz/play_card': () => hall(layers(0.4, [0, slide(0.09, 2), 0.45], [0.07, slap(3), 1]), 0.1),
  'zaz/draw_card': () => hall(layers(0.34, [0, slide(0.15, 4), 0.8], [0.11, flick(3), 0.8]), 0.1),
  'zaz/draw_plus2': () =>
    hall(layers(1, [0, slap(3, 1.3)], ...flicks(2, 0.13, 0.14), ...brass([3, -2], 0.05, 0.5)), 0.2),
  'zaz/draw_plus4': () =>
    hall(
      layers(
        1.4,
        [0, slap(6, 1.8), 1.2],
        ...flicks(4, 0.11, 0.14),
        ...brass([1, -5], 0.04, 0.5),
        ...brass([-2, -8, -14], 0.3, 0.9),
      ),
      0.26,
    ),
  'zaz/skip': () =>
    hall(
      layers(
        0.8,
        [0, slap(4)],
        [0.05, tone(0.4, line([0, 900], [0.12, 420], [0.4, 260]), strike(0.004, 0.12), [1, 0.5, 0.3]), 0.6],
        [0.2, bell(0.5, note(-5), 0.1, [1, 1.51, 2.7]), 0.7],
      ),
      0.2,
    ),
  'zaz/reverse': () =>
    hall(
      layers(
        0.9,
        [0, slap(5)],
        [
          0.04,
          hiss(0.7, 300, line([0, 1_000], [0.34, 8_000], [0.7, 900]), line([0, 0], [0.34, 1], [0.7, 0]), 8),
          0.7,
        ],
        ...chimes([12, 7, 0, 7, 12], 0.09, 0.14, 0.06),
      ),
      0.22,
    ),
  'zaz/turn_switch': () => hall(layers(0.8, ...chimes([7, 12], 0.09, 0.22)), 0.22),
  'zaz/call_zaz': () =>
    hall(layers(1.5, ...chimes([12, 16, 19, 24, 28], 0.06, 0.4), ...brass([7, 12, 16], 0.12, 0.9)), 0.3),
  'zaz/wrong_card_played': () =>
    hall(
      layers(
        0.4,
        [0, tone(0.12, 150, strike(0.004, 0.05), saw(7, 0.7)), 0.8],
        [0.13, tone(0.2, 112, strike(0.004, 0.07), saw(7, 0.7)), 0.9],
      ),
      0.1,
    ),
  'zaz/win': () => triumph([0, 4, 7, 12, 16, 19, 24]),
  'zaz/lose': () =>
    hall(layers(1.7, ...chimes([7, 3, 0, -5], 0.2, 0.42), ...brass([-5, -9], 0.62, 0.9)), 0.28),
  'zaz/color_red': colorCall([0, 3, 7]),
  'zaz/color_blue': colorCall([12, 7, 4]),
  'zaz/color_green': colorCall([2, 7, 11]),
  'zaz/color_yellow': colorCall([9, 14, 18]),
};

/** These sounds are shipped with the application. */
export const teenPattiClips: Record<string, () => Clip> = Object.fromEntries(
  Object.entries({
    // Each slide lasts 0.2 seconds and the next starts after 0.13, so they overlap by 0.07 and
    // sound like one run of cards. The seeds 2, 3 and 4 keep the three from being copies.
    card_slide: () =>
      hall(layers(0.7, ...[0, 0.13, 0.26].map((start, i): Part => [start, slide(0.2, i + 2)])), 0.1),
    // The slap comes at 0.08, while the slide still has 0.02 seconds to go, so no hole is heard
    // between them. The weight of 1.3 raises the low tone of the slap and leaves its two hisses
    // alone.
    card_place: () => hall(layers(0.4, [0, slide(0.1, 3), 0.4], [0.08, slap(7, 1.3), 1]), 0.12),
    // The last of the three flicks starts at 0.2 and ends at 0.34, which leaves room in the 0.6
    // seconds for the sound to die away.
    card_fan: () => hall(layers(0.6, ...flicks(3, 0.1)), 0.12),
    chips_stack: chips,
    // Shares triumph with 'zaz/win', so a change to the brass there is heard in both games.
    // Without the step 4 the bells are six and the last starts at 0.5.
    win: () => triumph([0, 7, 12, 16, 19, 24]),
  }).map(([name, clip]) => [`games/teen-patti/sounds/${name}`, clip]),
);
