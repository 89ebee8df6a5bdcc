// In browsers, a press is a click. The second click of a double click counts only for the button that got the first one.
import { View } from 'react-native';

export const TapShield = View;

const DOUBLE_TAP_MS = 350;
/** A finger doesn't hit the same point twice. */
const NEAR = 30;

let last = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0, button: null as Element | null };

document.addEventListener(
  'click',
  (event) => {
    const { target, detail, timeStamp: at, clientX: x, clientY: y } = event;
    const button = (target as Element).closest('[tabindex], a, input, textarea');
    // Browsers count the clicks of a mouse, but not those of a finger.
    const isTouch = (event as PointerEvent).pointerType === 'touch';
    const isNear = Math.hypot(x - last.x, y - last.y) < NEAR;
    const isSecond = detail > 1 || (isTouch && isNear && at - last.at < DOUBLE_TAP_MS);
    if (isSecond && button !== last.button) {
      event.stopPropagation();
      event.preventDefault();
    }
    last = { at, x, y, button };
  },
  { capture: true },
);
