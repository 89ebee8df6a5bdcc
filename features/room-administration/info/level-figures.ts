// The numbers on a room's level card.
import type { RoomInfo } from '@/shared/wire/room-administration';
import type { RoomLevelStats } from '@/store/room.store';

type LevelInfo = Partial<
  Pick<RoomInfo, 'level' | 'lifetimeGiftedValue' | 'nextThreshold' | 'adminSlots' | 'adminCount'>
>;

/** `live` is newer than `info`. It is null if the live numbers belong to another room. */
export function levelFigures(info: LevelInfo, live: RoomLevelStats | null) {
  const level = live?.level ?? info.level ?? 1;
  const gifted = live?.lifetimeGiftedValue ?? info.lifetimeGiftedValue ?? 0;
  // Null is a valid value: there is no next level.
  const next = (live ? live.nextThreshold : info.nextThreshold) || null;
  return {
    level,
    gifted,
    next,
    admins: info.adminCount ?? 0,
    adminSlots: live?.adminSlots ?? info.adminSlots ?? level + 2,
    remaining: next ? Math.max(0, next - gifted) : 0,
    percent: next ? Math.min(100, Math.max(0, Math.round((gifted / next) * 100))) : 100,
  };
}
