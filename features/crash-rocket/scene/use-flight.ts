import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

const MIN_FLIGHT_MS = 1_000;
/** Used if the server hasn't sent the end of the flight. */
const USUAL_FLIGHT_MS = 5_000;
/** The background picture ends after so many seconds of flight. */
const MAX_SKY_SECONDS = 66;
const RETURN = { duration: 900, easing: Easing.inOut(Easing.cubic) };

export interface FlightTimes {
  phase: string;
  flightStartMs: number;
  flightEndsAt: number;
  isStopped: boolean;
}

export interface Flight {
  /** Progress on the path across the arena, from 0 to 1. */
  progress: SharedValue<number>;
  /** Seconds since the launch. */
  seconds: SharedValue<number>;
}

/** Animates the flight. It can start in the middle, if the game is opened during one. */
export function useFlight({ phase, flightStartMs, flightEndsAt, isStopped }: FlightTimes): Flight {
  const progress = useSharedValue(0);
  const seconds = useSharedValue(0);
  const isFlying = phase === 'calculating' && !isStopped;

  useEffect(() => {
    if (phase !== 'betting') return;
    progress.set(0);
    seconds.set(withTiming(0, RETURN));
  }, [phase, progress, seconds]);

  useEffect(() => {
    if (!isFlying) return;
    // Animate even with reduced motion, because the multiplier keeps rising, too.
    const run = (value: SharedValue<number>, to: number, durationMs: number) => {
      const elapsed = Math.max(0, Date.now() - flightStartMs);
      const duration = Math.max(0, durationMs - elapsed);
      value.set(Math.min(to, (to * elapsed) / durationMs));
      value.set(withTiming(to, { duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never }));
    };
    const length = flightEndsAt > 0 ? flightEndsAt - flightStartMs : USUAL_FLIGHT_MS;
    run(progress, 1, Math.max(MIN_FLIGHT_MS, length));
    run(seconds, MAX_SKY_SECONDS, MAX_SKY_SECONDS * 1_000);
    return () => {
      cancelAnimation(progress);
      cancelAnimation(seconds);
    };
  }, [isFlying, flightStartMs, flightEndsAt, progress, seconds]);

  return { progress, seconds };
}
