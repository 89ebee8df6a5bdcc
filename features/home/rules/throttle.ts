/** Lets a call through at most once in `ms`. */
export function throttled<A extends unknown[]>(ms: number, run: (...args: A) => void) {
  let last = 0;
  return (...args: A): void => {
    const now = Date.now();
    if (now - last < ms) return;
    last = now;
    run(...args);
  };
}
