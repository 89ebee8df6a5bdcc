/** Lets a chime sound now and then, however often its reason comes up. */
export function createChimeThrottler(minIntervalMs = 15_000) {
  let lastChimeAt = Number.NEGATIVE_INFINITY;
  return {
    /** A suppressed chime does not count as one. */
    shouldPlayChime(now: number = Date.now(), isSuppressed = false): boolean {
      if (isSuppressed || !(now - lastChimeAt >= minIntervalMs)) return false;
      lastChimeAt = now;
      return true;
    },
    reset(): void {
      lastChimeAt = Number.NEGATIVE_INFINITY;
    },
  };
}
