import type { RoomSnapshot } from '@/shared/wire/room';
import { type RoomLevelStats, useRoomStore } from '@/store/room.store';

type Room = Pick<RoomSnapshot, '_id' | 'adminSlots' | 'level'>;

/** How many admins a room may have. Gifts can raise this number: `live` has the new one before `room` does. */
const limitOf = ({ _id, adminSlots, level }: Room, live: RoomLevelStats | null): number =>
  (live?.roomId === _id ? live.adminSlots : adminSlots) ?? (level || 1) + 2;

export const adminLimitOf = (room: Room): number => limitOf(room, useRoomStore.getState().roomLevelStats);

export const useAdminLimit = (room: Room): number =>
  useRoomStore(({ roomLevelStats }) => limitOf(room, roomLevelStats));
