import type { RoomState } from './state';

/** Whether the user has blocked somebody. The room's chat and voices leave out the same people. */
export const isBlocked = ({ room }: Pick<RoomState, 'room'>, userId: string | undefined): boolean =>
  !!userId && !!room?.blockedIds?.includes(userId);
