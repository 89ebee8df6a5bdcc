// After a restart, the server doesn't know who is in a room.
import { ApiError } from '@/lib/api/client';
import { isOutcomeUnknown } from '@/lib/api/server-error';
import { useRoomStore } from '@/store/room.store';
import { joinRoom } from './room-records';

const says = (error: unknown, text: string): boolean =>
  !!(error as Error | undefined)?.message?.includes(text);

/** Whether the server asks the user to join the room first. */
export const isAskedToJoin = (error: unknown): boolean =>
  (error instanceof ApiError && error.code === 'NOT_IN_ROOM') || says(error, 'Join the room');

/** For gifts and chat lines, which the server also refuses with other words. */
export const isNotInRoom = (error: unknown): boolean =>
  isAskedToJoin(error) || says(error, 'not in this room');

/** Whether the user has left this room. Joining it again would take them out of the one they have entered since. */
export function hasLeft(roomId: string): boolean {
  const { activeRoomId, exitedRoomId } = useRoomStore.getState();
  return activeRoomId ? activeRoomId !== roomId : exitedRoomId === roomId;
}

/** If the server says that the user isn't in the room, joins it again, with its PIN, and repeats the request once. */
export async function withRoomPresenceRetry<T>(
  roomId: string | undefined,
  send: () => Promise<T>,
  isRefusal = isNotInRoom,
): Promise<T> {
  try {
    return await send();
  } catch (error) {
    if (!roomId || !isRefusal(error) || hasLeft(roomId)) throw error;
    const { activeRoomId, roomPassword } = useRoomStore.getState();
    try {
      await joinRoom(roomId, activeRoomId === roomId ? roomPassword : null);
    } catch {
      throw error;
    }
    try {
      return await send();
    } catch (later) {
      // If the second outcome is unknown, the request may have succeeded, so don't report the refusal.
      throw isOutcomeUnknown(later) ? later : error;
    }
  }
}
