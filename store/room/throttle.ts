interface Entry {
  appliedAt: number;
  pending?: boolean;
  timer?: ReturnType<typeof setTimeout>;
}

/** Applies at most one change per user in `pauseMs`. The latest change is always applied in the end. */
export function createUserThrottle(pauseMs: number, apply: (userId: string, value: boolean) => void) {
  const entries = new Map<string, Entry>();

  function set(userId: string, value: boolean): void {
    const now = performance.now();
    const entry = entries.get(userId);
    const wait = entry ? entry.appliedAt + pauseMs - now : 0;
    if (!entry || wait <= 0) {
      clearTimeout(entry?.timer);
      entries.set(userId, { appliedAt: now });
      apply(userId, value);
      return;
    }
    entry.pending = value;
    entry.timer ??= setTimeout(() => {
      const { pending } = entry;
      entry.timer = undefined;
      entry.pending = undefined;
      if (pending !== undefined) set(userId, pending);
    }, wait);
  }

  return {
    set,
    /** Call it when the waiting change is out of date. */
    drop(userId: string): void {
      const entry = entries.get(userId);
      if (entry) entry.pending = undefined;
    },
    clear(): void {
      for (const { timer } of entries.values()) clearTimeout(timer);
      entries.clear();
    },
  };
}
