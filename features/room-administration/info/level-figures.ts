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
  // Without `??`, because null in `live` means that there is no next level.
  const nextThreshold = (live ? live.nextThreshold : info.nextThreshold) || null;
  return {
    level,
    gifted,
    nextThreshold,
    admins: info.adminCount ?? 0,
    adminSlots: live?.adminSlots ?? info.adminSlots ?? level + 2,
    remaining: nextThreshold ? Math.max(0, nextThreshold - gifted) : 0,
    percent: nextThreshold ? Math.min(100, Math.max(0, Math.round((gifted / nextThreshold) * 100))) : 100,
  };
}
