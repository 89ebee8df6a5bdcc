// The 20 levels of a room.

const TOP_LEVEL = 20;

/** Total value of a room's gifts that each level needs, starting with level 1. */
export const DEFAULT_ROOM_LEVEL_THRESHOLDS: readonly number[] = [
  0, 81_000, 740_000, 2_700_000, 6_800_000, 14_000_000, 25_000_000, 41_000_000, 63_000_000, 92_000_000,
  130_000_000, 170_000_000, 230_000_000, 300_000_000, 380_000_000, 470_000_000, 580_000_000, 700_000_000,
  840_000_000, 1_000_000_000,
];

/** How many administrators each level allows. */
export const DEFAULT_ROOM_ADMIN_SLOTS: readonly number[] = DEFAULT_ROOM_LEVEL_THRESHOLDS.map(
  (_, index) => index + 3,
);

/** At the top level the owner may use a wallpaper of their own, whatever their rank. */
export const unlocksWallpaper = (level: number): boolean => level >= TOP_LEVEL;

const clamp = (level: number, top: number) => Math.min(Math.max(Math.floor(level), 1), top);

export function adminSlotsFor(level: number, slots = DEFAULT_ROOM_ADMIN_SLOTS): number {
  const known = clamp(level, TOP_LEVEL);
  return slots[known - 1] ?? known + 2;
}

/** The gift value of the next level, or null at the top. */
export function nextThresholdFor(level: number, thresholds = DEFAULT_ROOM_LEVEL_THRESHOLDS): number | null {
  if (level >= TOP_LEVEL) return null;
  return thresholds[clamp(level, TOP_LEVEL - 1)] ?? null;
}
