import { useEffect, useRef } from 'react';
import {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const PERSPECTIVE = 600;

/** Flips a card. The caller changes its content halfway, when the card can't be seen. */
export function useFlip(halfMs: number) {
  const angle = useSharedValue(0);
  const isFlipping = useRef(false);
  const style = useAnimatedStyle(() => ({
    transform: [{ perspective: PERSPECTIVE }, { rotateY: `${angle.get()}deg` }],
  }));
  useEffect(() => () => cancelAnimation(angle), [angle]);

  /** Does nothing and returns false if the card is still flipping. */
  const flip = (change: () => void): boolean => {
    if (isFlipping.current) return false;
    isFlipping.current = true;
    const rest = () => {
      isFlipping.current = false;
    };
    const turnBack = () => {
      change();
      angle.set(
        withTiming(0, { duration: halfMs, easing: Easing.out(Easing.quad) }, () => scheduleOnRN(rest)),
      );
    };
    angle.set(
      withTiming(90, { duration: halfMs, easing: Easing.in(Easing.quad) }, () => scheduleOnRN(turnBack)),
    );
    return true;
  };
  return { flip, style };
}
