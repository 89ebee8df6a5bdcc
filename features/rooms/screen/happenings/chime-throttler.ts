/** Limits how often a chime sounds, whatever the number of its causes. */
export function createChimeThrottler(minIntervalMs = 15_000) {
  let lastChimeAt = Number.NEGATIVE_INFINITY;
  return {
    /** A suppressed chime does not start a new interval. */
    shouldPlayChime(now: number = performance.now(), isSuppressed = false): boolean {
      if (isSuppressed || !(now - lastChimeAt >= minIntervalMs)) return false;
      lastChimeAt = now;
      return true;
    },
    reset(): void {
      lastChimeAt = Number.NEGATIVE_INFINITY;
    },
  };
}
