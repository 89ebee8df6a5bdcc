/** Time limit for hidden pages, which draw no frames. */
const LATEST_MS = 1000;

/** Runs `work` after the next frame has been drawn. Returns a function that cancels it. */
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
