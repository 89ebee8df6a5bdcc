/** Caches measured positions for a short time only, because they change with every layout. */
export function createPositionCache<Point>(lifetimeMs = 1_500, now: () => number = Date.now) {
  const held = new Map<string, { at: number; point: Point }>();
  return {
    get(key: string): Point | undefined {
      const entry = held.get(key);
      return entry && now() - entry.at < lifetimeMs ? entry.point : undefined;
    },
    set: (key: string, point: Point): void => void held.set(key, { at: now(), point }),
    clear: (): void => held.clear(),
  };
}
