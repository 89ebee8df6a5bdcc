import type { RoomSnapshot } from '@/shared/wire/room';

/** How many admins a room may have. */
export const adminLimitOf = ({ adminSlots, level }: Pick<RoomSnapshot, 'adminSlots' | 'level'>): number =>
  adminSlots ?? (level || 1) + 2;
