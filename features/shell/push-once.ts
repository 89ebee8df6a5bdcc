import { router } from 'expo-router';

/** How long a button still takes taps after the next screen was built, until a slow phone has drawn it. */
const DRAWING_MS = 2_000;

const NO_PUSH = { target: '', at: Number.NEGATIVE_INFINITY, isOpening: false };

const { push, replace } = router;
let last = NO_PUSH;

const isSecondTap = (target: string) => target === last.target && performance.now() - last.at < DRAWING_MS;

/** Ignores the second tap of a double tap. It would open the screen twice, and the user would have to go back twice. */
router.push = (href, options) => {
  const target = JSON.stringify(href);
  if (isSecondTap(target)) return;
  const at = performance.now();
  push(href, options);
  last = { target, at, isOpening: true };
};

/** While a room's screen opens, a second tap on the room calls `replace`, which would build the same screen again. */
router.replace = (href, options) => {
  if (!isSecondTap(JSON.stringify(href))) replace(href, options);
};

/** Called after each change of the screen. */
export function followScreen(): void {
  // The first change shows the pushed screen, and building it may have taken long. After going back, the same button works at once.
  last = last.isOpening ? { ...last, at: performance.now(), isOpening: false } : NO_PUSH;
}
