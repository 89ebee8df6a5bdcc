// Sounds that are shipped with the application, because games need them at once. The keys are paths below
// "assets/", without the ending.
import { chance } from '../studio/stage/motion';
import { teenPattiClips } from './cards';
import { clips } from './clips';
import { gemClips } from './gems';
import { bell, type Clip, hall, held, hiss, layers, line, note, saw, strike, tone } from './synth';

const TAU = Math.PI * 2;

/** A clay chip that falls on felt and hits another one. */
const chip = (seconds = 0.3) => {
  const click = (pitch: number, seed: number) =>
    layers(
      0.12,
      [0, hiss(0.05, 1400, 7500, strike(0.0006, 0.006), seed), 1.6],
      [0, bell(0.12, pitch, 0.022, [1, 1.72, 2.63]), 0.9],
      [0, tone(0.08, 210, strike(0.001, 0.016)), 0.7],
    );
  // The second click is higher and softer, and it is over at 0.182 s. The silence after it is room
  // for the echo: `hall` returns a clip of the same length, so an echo that reaches past the end
  // is lost.
  return hall(layers(seconds, [0, click(2450, 3)], [0.062, click(2980, 5), 0.62]), 0.12);
};

/** When the light of a ten-second spin reaches its next tile: it runs evenly, then slows down. */
function steps(): number[] {
  // Tiles per second, seconds at full speed, seconds of braking, and the share of the speed that
  // is left at the end. `cruise` and `braking` together must stay at the ten seconds of the spin.
  const [speed, cruise, braking, rest] = [12.57, 6.8, 3.2, 0.19];
  const travelled = (t: number) => {
    const late = Math.max(0, t - cruise);
    // The subtracted part comes from a speed that falls in a straight line from 1 to `rest`. At 10
    // s, `late` is 3.2, so the light has travelled 12.57 * (10 - 1.296), about 109.4 tiles.
    return speed * (t - ((1 - rest) * late * late) / braking / 2);
  };
  const times: number[] = [];
  // The light covers at most 0.025 tiles in 2 ms, so one check for each step cannot miss a tile.
  // The first tick is at 0 s, and the last, number 109, at about 9.85 s.
  for (let t = 0, next = 0; t < 9.98; t += 0.002)
    if (travelled(t) >= next) {
      times.push(t);
      next++;
    }
  return times;
}

/**
 * Half tones for eight ticks, up and back down, so that the figure can repeat.
 */
const RUN = [-9, -2, 3, 7, 10, 7, 3, -2];

const wheel = () => {
  // From step 56, about 4.5 s into the spin, the figure is two half tones higher. At full speed
  // eight tiles take 0.636 s, so the louder ticks nearly meet the drum, which beats every 0.64 s.
  const ticks = steps().map((start, step): [number, Clip, number] => [
    start,
    layers(
      0.3,
      [0, hiss(0.03, 900, 5200, strike(0.0006, 0.004), step), 0.7],
      [0, bell(0.3, note(RUN[step % 8]! + (step >= 56 ? 2 : 0)), 0.085, [1, 3.93]), 0.85],
    ),
    step % 8 === 0 ? 0.75 : 0.5,
  ]);
  const drum = (start: number): [number, Clip, number] => [
    start,
    tone(0.3, (t) => 64 + 80 * Math.exp(-t * 45), strike(0.003, 0.07), [1, 0.3]),
    0.55,
  ];
  const tension = tone(
    10,
    (t) => note(-21 + t * 0.5) * (1 + 0.004 * Math.sin(TAU * 5 * t)),
    line([0, 0], [1, 0.16], [6.8, 0.3], [9.7, 0.5], [10, 0]),
    saw(5, 1.4),
  );
  // The eleven drum beats stop at 6.4 s, before the light brakes at 6.8 s.
  return hall(
    layers(10, ...ticks, ...Array.from({ length: 11 }, (_, beat) => drum(beat * 0.64)), [0, tension, 0.5]),
    0.2,
  );
};

const sigh = () =>
  hall(
    layers(
      1.5,
      ...[7, 3, -2].map((n, k): [number, Clip, number] => [
        k * 0.2,
        tone(
          0.9,
          line([0, note(n - 12)], [0.9, note(n - 12.6)]),
          strike(0.006, k === 2 ? 0.32 : 0.13),
          [1, 0.2, 0.35],
        ),
        0.8,
      ]),
      [0.4, tone(0.9, line([0, 98], [0.9, 82]), strike(0.01, 0.25), [1, 0.3]), 0.5],
    ),
    0.3,
  );

/** The sound is softer at its ends, so that nobody hears where it repeats. */
const flight = () => {
  const seconds = 2.4;
  // 0.42 at both ends and 1 in the middle. The pitch below runs through one full sine in the same
  // time, so both curves end on the values they began with.
  const breath = (t: number) => 0.42 + 0.58 * Math.sin((t / seconds) * Math.PI) ** 2;
  // There is no `hall` here, because its echo begins empty and would make the start differ from
  // the end.
  return layers(
    seconds,
    [0, hiss(seconds, 70, (t) => 700 + 900 * breath(t), breath, 4), 1.3],
    [0, tone(seconds, (t) => 58 + 5 * Math.sin((t / seconds) * TAU), breath, saw(9, 0.9)), 0.45],
    [0, hiss(seconds, 2400, 6000, (t) => 0.18 * breath(t), 9), 1],
  );
};

const payout = () => {
  const random = chance(12);
  // Each coin draws its start first and its pitch second. Another call of `random` in between
  // would change the coins after it.
  const coins = Array.from({ length: 18 }, (_, n): [number, Clip, number] => [
    0.3 + n * 0.05 + random() * 0.03,
    bell(0.3, 2100 + random() * 1900, 0.05, [1, 2.71]),
    0.22,
  ]);
  return hall(
    layers(
      1.7,
      [0, bell(1, 1568, 0.3, [1, 2, 3.01]), 0.7],
      [0.1, bell(1.2, 2093, 0.42, [1, 2, 3.01]), 0.9],
      ...coins,
      [0.12, clips['games/greedy/greedy_win']!(), 0.4],
    ),
    0.3,
  );
};

/**
 * Pitch and noise both sink, from 134 towards 44 Hz and from 6500 to 260 Hz. The third layer
 * crackles, as its loudness jumps between full and a fifth about ten times a second.
 */
const burst = () =>
  hall(
    layers(
      2,
      [0, tone(1.2, (t) => 44 + 90 * Math.exp(-t * 18), strike(0.002, 0.34), [1, 0.4]), 1.7],
      [0, hiss(1.8, 50, line([0, 6500], [0.25, 2200], [1.8, 260]), strike(0.002, 0.36), 3), 1.5],
      [0.09, hiss(1.4, 300, 3800, (t) => (Math.sin(t * 61) > 0.2 ? 1 : 0.2) * strike(0.01, 0.3)(t), 8), 0.35],
      [0, tone(0.5, line([0, 880], [0.5, 180]), held(0.5, 0.01, 0.4), saw(6, 1)), 0.2],
    ),
    0.4,
    1,
  );

/** A latch springs, and old hinges turn. */
const hinges = (seconds: number) =>
  layers(
    seconds,
    [0, hiss(0.05, 900, 5200, strike(0.0006, 0.008), 4), 1.3],
    [0, bell(0.3, 640, 0.05, [1, 2.7, 4.1]), 0.7],
    [
      0.03,
      tone(0.4, (t) => 150 + 60 * t + 14 * Math.sin(TAU * 17 * t), held(0.4, 0.03, 0.2), saw(9, 0.8)),
      0.16,
    ],
    [0.34, tone(0.4, 96, strike(0.002, 0.09), [1, 0.4]), 0.9],
  );

const treasure = () => {
  const random = chance(23);
  // Coins get softer as they fall: the first has a loudness of 0.3, the last about 0.1.
  const coins = Array.from({ length: 34 }, (_, n): [number, Clip, number] => [
    0.3 + n * 0.042 + random() * 0.03,
    bell(0.32, 1900 + random() * 2300, 0.06, [1, 2.71]),
    0.3 * (1 - n / 50),
  ]);
  const fanfare = [0, 4, 7, 12, 16].map((step, n): [number, Clip, number] => [
    0.24 + n * 0.085,
    bell(1.7, note(step + 3), 0.5, [1, 2, 3.01, 4.1]),
    0.62,
  ]);
  return hall(layers(2.4, [0, hinges(0.8), 0.8], ...fanfare, ...coins), 0.34);
};

const emptyChest = () =>
  hall(
    layers(
      1.5,
      [0, hinges(0.8), 1],
      [0.42, tone(0.9, line([0, 330], [0.25, 300], [0.9, 196]), held(0.9, 0.04, 0.45), saw(4, 1.2)), 0.3],
      [0.5, hiss(0.9, 200, 1400, strike(0.12, 0.3), 7), 0.16],
    ),
    0.4,
  );

/**
 * The values are functions, so nothing is rendered until one is called. A later key replaces an
 * equal one from the spreads above it.
 */
export const gameClips: Record<string, () => Clip> = {
  ...gemClips,
  ...teenPattiClips,
  'sounds/ludo/treasure_cheat_open_full': treasure,
  'sounds/ludo/treasure_cheat_open_empty': emptyChest,
  'sounds/games/animal_rush/lucky_pro_select': chip,
  'sounds/games/animal_rush/lucky_pro_win': clips['games/animal_rush/lucky_pro_win']!,
  'sounds/games/animal_rush/lucky_pro_lose': sigh,
  'sounds/games/greedy/greedy_drawing': wheel,
  'games/crash_rocket/audio/rocketcrush_onclick_bet': () =>
    layers(0.45, [0, chip(0.45)], [0.05, bell(0.4, note(19), 0.1, [1, 2.4]), 0.3]),
  'games/crash_rocket/audio/rocketcrush_fly_loop': flight,
  'games/crash_rocket/audio/rocketcrush_win': payout,
  'games/crash_rocket/audio/rocketcrush_boom': burst,
};
