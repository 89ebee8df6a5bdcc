/** A page that nobody looks at draws no frames. */
const LATEST_MS = 1000;

/** Runs `work` once what was drawn last is on the screen. Gives the way to call it off. */
export function afterFrame(work: () => void): () => void {
  let timer = setTimeout(() => {
    cancelAnimationFrame(frame);
    work();
  }, LATEST_MS);
  const frame = requestAnimationFrame(() => {
    clearTimeout(timer);
    // The frame is drawn right after this callback.
    timer = setTimeout(work, 0);
  });
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
