import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  type SharedValue,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

/** A value that starts at `from`, and then moves between `to` and `back`. Each way takes `ms`. */
export function useLoop(
  from: number,
  to: number,
  back: number,
  ms: number,
  shape: 'sine' | 'quadratic' = 'quadratic',
): SharedValue<number> {
  const value = useSharedValue(from);
  useEffect(() => {
    const config = { duration: ms, easing: Easing.inOut(shape === 'sine' ? Easing.sin : Easing.quad) };
    value.set(withRepeat(withSequence(withTiming(to, config), withTiming(back, config)), -1));
    return () => cancelAnimation(value);
  }, [value, to, back, ms, shape]);
  return value;
}
