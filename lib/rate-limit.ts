/** Returns a function that is true for the same key at most `count` times in `pauseMs`. */
export function createRateLimit(pauseMs: number, count = 1) {
  const times = new Map<string, number[]>();
  return (key: string): boolean => {
    // Users can set the phone's clock, but not this one.
    const now = performance.now();
    const recent = (times.get(key) ?? []).filter((time) => now - time < pauseMs);
    if (recent.length >= count) return false;
    times.set(key, [...recent, now]);
    return true;
  };
}

/** Whether this host may invite the user now. Invitations cover the screen, and one host could keep it covered. */
export const mayInvite = createRateLimit(60_000, 3);
