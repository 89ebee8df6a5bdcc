import { router } from 'expo-router';
import { getCurrentScreen } from '@/lib/client-errors';

/** On a slow phone, a button still takes taps for so long after the first one, until the next screen is drawn. */
const DRAWING_MS = 700;

const { push } = router;
let last = { target: '', from: '', at: Number.NEGATIVE_INFINITY };

/** Ignores the second tap of a double tap. It would open the screen twice, and the user would have to go back twice. */
router.push = (href, options) => {
  const target = JSON.stringify(href);
  const from = getCurrentScreen();
  const at = performance.now();
  // After going back, the same button works at once.
  if (target === last.target && from !== last.from && at - last.at < DRAWING_MS) return;
  last = { target, from, at };
  push(href, options);
};
