import { useLayoutEffect, useRef } from 'react';
import { type GestureResponderEvent, TextInput } from 'react-native';

/** Between the ends of two taps. Nobody aims at a new button faster, either. */
const DOUBLE_TAP_MS = 400;
/** A finger doesn't hit the same point twice. */
const NEAR = 30;

/** Screen readers, keyboards and mice press without a finger. In browsers, such a press may even lack its `nativeEvent`. */
const NO_TOUCH = { pageX: Number.NaN, pageY: Number.NaN, timestamp: Number.NaN };

/** The last press of any button that did something. */
let last = { button: {}, x: 0, y: 0, handledAt: Number.NaN };

/**
 * Tells which presses of a button must do nothing, because they are the second tap of a double tap:
 *
 * - if the first tap pressed another button in the same place, such as "Next" before "Pay". Where React would reuse the first
 *   one for the second, give them different keys. (In browsers, `lib/platform/tap-shield.web.tsx` takes care of that.)
 * - if the button is a toggle, which now offers the opposite.
 */
export function useSecondTaps(isToggle = false): (press: GestureResponderEvent) => boolean {
  const appearedAt = useRef(0);
  useLayoutEffect(() => {
    appearedAt.current = performance.now();
  }, []);

  return ({ nativeEvent }) => {
    const handledAt = performance.now();
    const { pageX: x, pageY: y, timestamp: touchedAt } = nativeEvent?.changedTouches?.[0] ?? NO_TOUCH;
    // A busy phone handles taps late. Whoever sees nothing happen taps again, even before the first tap is handled. Both times
    // count from the phone's start.
    const isSoon = touchedAt - last.handledAt < DOUBLE_TAP_MS || handledAt - last.handledAt < DOUBLE_TAP_MS;
    const isNew = handledAt - appearedAt.current < DOUBLE_TAP_MS;
    const isSecondTap =
      last.button === appearedAt
        ? isToggle && isSoon
        : Math.hypot(x - last.x, y - last.y) < NEAR &&
          // "Send" appears with the first letter, which may be the only one.
          (isSoon || (isNew && !TextInput.State.currentlyFocusedInput()));
    if (!isSecondTap) last = { button: appearedAt, x, y, handledAt };
    return isSecondTap;
  };
}
