/** Runs at most once in `ms`, even if the phone's clock is set back. */
export function throttled<A extends unknown[]>(ms: number, run: (...args: A) => void) {
  let last = Number.NEGATIVE_INFINITY;
  return (...args: A): void => {
    const now = performance.now();
    if (now - last < ms) return;
    last = now;
    run(...args);
  };
}
