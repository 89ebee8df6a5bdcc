import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { subscribeRoom } from '../api';

let isAsking = false;

/**
 * Follows a room, or stops following it. Gives whether it is followed now; undefined when that did not change. The call
 * turns around what is, so a second press must wait for the first.
 */
export async function toggleFollow(roomId: string): Promise<boolean | undefined> {
  if (isAsking) return undefined;
  isAsking = true;
  try {
    const { subscribed, subscribersCount } = await subscribeRoom(roomId);
    const { room, patchRoom } = useRoomStore.getState();
    const { userId } = useAuthStore.getState();
    if (room?._id === roomId && userId) {
      const others = (room.subscribers ?? []).filter((id) => id !== userId);
      const subscribers = subscribed ? [...others, userId] : others;
      patchRoom({ subscribers, subscriberCount: subscribersCount ?? subscribers.length });
    }
    return subscribed;
  } catch {
    return undefined;
  } finally {
    isAsking = false;
  }
}
