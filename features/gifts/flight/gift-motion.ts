// The default animations of gifts without their own.
import {
  Easing,
  type EasingFunction,
  ReduceMotion,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { SETTLING } from '@/ui/spring';
import { matchName } from './gift-emojis';

/**
 * `animate` tells the kinds apart by their property, `hold` first, then `spring`, so a step must
 * have only one of these.
 */
type Step =
  | { to: number; ms: number; easing: EasingFunction }
  | { spring: number; damping: number; stiffness?: number }
  | { hold: number };

/**
 * The `Channel` type is derived from this list, and the drawn gift loops over it to start and
 * cancel. A new channel also needs a start value there.
 */
export const CHANNELS = ['opacity', 'scale', 'rotation', 'x', 'y', 'x1', 'y1', 'x2', 'y2', 'y3'] as const;

/** `x` and `y` move the gift, the numbered ones its three particles. In points; rotation in degrees. */
export type Channel = (typeof CHANNELS)[number];
/**
 * A channel that is left out is not animated.
 */
export type Motion = Partial<Record<Channel, Step[]>>;

const to = (value: number, ms: number, easing: EasingFunction = Easing.inOut(Easing.quad)): Step => ({
  to: value,
  ms,
  easing,
});
/**
 * A spring has no set duration: the next step of its channel waits until it has settled.
 */
const spring = (value: number, damping: number, stiffness?: number): Step => ({
  spring: value,
  damping,
  stiffness,
});
/**
 * Not a move of its own: it delays the following one, and has no effect at the end of a list.
 */
const hold = (ms: number): Step => ({ hold: ms });

const easeIn = Easing.in(Easing.quad);
const easeOut = Easing.out(Easing.quad);

/**
 * The three times add up to the visible duration: 200 + 1900 + 300 gives 2400 ms. The sum must
 * stay below the 3000 ms after which the overlay removes a drawn gift, or it would vanish before
 * fading out.
 */
const fade = (inMs: number, holdMs: number, outMs: number) => [to(1, inMs), hold(holdMs), to(0, outMs)];

/** Moves the first two particles, and the third one upwards if `y3` is given. */
const scatter = (ms: number, [x1, y1]: number[], [x2, y2]: number[] = [], y3?: number): Motion =>
  Object.fromEntries(
    Object.entries({ x1, y1, x2, y2, y3 }).flatMap(([channel, value]) =>
      value === undefined ? [] : [[channel, [to(value, ms)]]],
    ),
  );

/**
 * Gets the size as arguments, so that distances can be fractions of it.
 */
type Choreography = (width: number, height: number) => Motion;

/**
 * The first matching row is used. Moves of 10 ms put a gift at its starting point while it is
 * still almost transparent. With a width of 400, the yacht jumps to -160 and then sails to 140.
 * Channels run side by side, so their times have to be matched by hand: the car tilts after a hold
 * of 700 ms, just as it reaches the middle.
 */
const MOTIONS: [RegExp, Choreography][] = [
  [
    /rocket/,
    (w, h) => ({
      opacity: fade(200, 1900, 300),
      scale: [spring(1.6, 8, 100), to(2.2, 1200), to(0.4, 600)],
      rotation: [to(-15, 300), to(-45, 800, easeOut)],
      y: [to(80, 300), to(-0.45 * h, 1400, easeIn)],
      x: [to(-10, 300), to(0.35 * w, 1400, easeIn)],
      ...scatter(1500, [-60, 120], [60, 140]),
    }),
  ],
  [
    /yacht/,
    (w) => ({
      opacity: fade(300, 1800, 300),
      scale: [spring(1.7, 10, 90)],
      x: [to(-0.4 * w, 10), to(0.35 * w, 2200, Easing.linear)],
      rotation: [to(5, 500), to(-5, 500), to(5, 500), to(0, 500)],
      ...scatter(1800, [-80, 40], [80, 40]),
    }),
  ],
  [
    /jet/,
    (w) => ({
      opacity: fade(150, 1800, 200),
      scale: [to(0.8, 200), to(2, 1000), to(2.4, 800)],
      x: [to(-0.45 * w, 10), to(0.45 * w, 1800, easeOut)],
      y: [to(60, 10), to(-120, 1800, easeOut)],
      rotation: [to(-25, 1800)],
    }),
  ],
  [
    /car/,
    (w) => ({
      opacity: fade(200, 1800, 300),
      scale: [spring(1.8, 9)],
      x: [to(-0.4 * w, 10), to(0, 700, easeOut), to(0.45 * w, 1000, easeIn)],
      rotation: [hold(700), to(-10, 300), to(0, 700)],
    }),
  ],
  [
    /crown/,
    () => ({
      opacity: fade(300, 1800, 300),
      scale: [spring(2.2, 6, 80), to(2, 800), to(2.3, 800)],
      y: [to(-80, 10), spring(0, 10)],
      rotation: [to(-8, 600), to(8, 600), to(0, 600)],
      ...scatter(1500, [-100, -60], [100, -60]),
    }),
  ],
  [
    /dragon/,
    () => ({
      opacity: fade(250, 1900, 300),
      scale: [to(1.2, 300), spring(2.4, 8), to(1.8, 800)],
      x: [to(-120, 400), to(80, 1200), to(0, 600)],
      rotation: [to(12, 600), to(-12, 800), to(0, 600)],
      ...scatter(1200, [120, 40]),
    }),
  ],
  [
    /starship|galaxy/,
    () => ({
      opacity: fade(200, 2000, 300),
      scale: [to(0.4, 100), spring(2.6, 6, 70), to(2.2, 1000), to(3.2, 800)],
      rotation: [to(360, 2200, Easing.linear)],
      ...scatter(1800, [-140, 100], [140, 100], -150),
    }),
  ],
];

/**
 * For names without a row above; visible for 2250 ms in total.
 */
const anyGift: Choreography = () => ({
  opacity: fade(250, 1700, 300),
  scale: [spring(2, 8, 100), to(1.7, 1000), to(2.1, 600)],
  y: [to(40, 10), to(-30, 1800)],
  ...scatter(1500, [-80, -80], [80, -80]),
});

/**
 * The match is a function, not a finished motion, so only the chosen one is computed.
 */
export const motionOf = (name: string, width: number, height: number): Motion =>
  (matchName(MOTIONS, name) ?? anyGift)(width, height);

/** For users who have turned animations off: the gift only fades in and out. */
export const STILL: Motion = {
  opacity: fade(250, 1700, 300),
  scale: [to(2, 0)],
  ...scatter(0, [-80, -80], [80, -80]),
};

/** Combines the steps into one sequence. It also runs with reduced motion, which would skip to the invisible end. */
export function animate(steps: Step[]): number {
  // Waiting time collected for the next move. The car's rotation, `hold(700), to(-10, 300), to(0,
  // 700)`, becomes two moves: the first delayed by 700 ms, the second following directly, 1700 ms
  // in all.
  let pause = 0;
  const moves: number[] = [];
  for (const step of steps) {
    if ('hold' in step) {
      // Consecutive holds add up.
      pause += step.hold;
      continue;
    }
    const move =
      'spring' in step
        ? withSpring(step.spring, { ...SETTLING, damping: step.damping, stiffness: step.stiffness ?? 100 })
        : withTiming(step.to, { duration: step.ms, easing: step.easing });
    moves.push(pause > 0 ? withDelay(pause, move) : move);
    // Without this reset, every later move would wait again.
    pause = 0;
  }
  // Typed as a number, but it is an animation: it only runs once it is assigned to a shared value.
  return withSequence(ReduceMotion.Never, ...moves);
}
