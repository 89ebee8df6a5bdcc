import { router } from 'expo-router';

/** How long a button still takes taps after the next screen was built, until a slow phone has drawn it. */
const DRAWING_MS = 700;

const NO_PUSH = { target: '', at: Number.NEGATIVE_INFINITY, isOpening: false };

const { push } = router;
let last = NO_PUSH;

/** Ignores the second tap of a double tap. It would open the screen twice, and the user would have to go back twice. */
router.push = (href, options) => {
  const target = JSON.stringify(href);
  const at = performance.now();
  if (target === last.target && at - last.at < DRAWING_MS) return;
  push(href, options);
  last = { target, at, isOpening: true };
};

/** Called after each change of the screen. */
export function followScreen(): void {
  // The first change shows the pushed screen, and building it may have taken long. After going back, the same button works at once.
  last = last.isOpening ? { ...last, at: performance.now(), isOpening: false } : NO_PUSH;
}
