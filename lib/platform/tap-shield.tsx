import { type Ref, useLayoutEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

const DOUBLE_TAP_MS = 350;

/**
 * For buttons in windows that open by themselves. Somebody who is typing may go on for this long after such a window has covered
 * the keyboard.
 */
export const SURPRISE_MS = 800;

interface TapShieldProps extends ViewProps {
  ref?: Ref<View>;
  /** Where the view lies. When this changes, it takes all touches again: they were meant for what was there before. */
  place?: number;
  /** How long the view takes all touches. */
  ms?: number;
}

/**
 * For what a press opens, and for what appears or moves by itself. At first it takes all touches itself: the second tap of the
 * double tap that opened it could otherwise confirm a payment.
 */
export function TapShield({ place, ms = DOUBLE_TAP_MS, ...props }: TapShieldProps) {
  const movedAt = useRef(Number.NEGATIVE_INFINITY);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the view appears or moves
  useLayoutEffect(() => {
    // Not `Date.now()`: when the phone's clock is set back, the shield would take all touches for minutes.
    movedAt.current = performance.now();
  }, [place]);
  const isNew = () => performance.now() - movedAt.current < ms;
  return <View {...props} onStartShouldSetResponderCapture={isNew} />;
}
