import { isOutcomeUnknown } from '@/lib/api/server-error';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { getSubscribedRooms, subscribeRoom } from '../api';

let isRunning = false;

/** The request toggles, so a retry could undo it. After a lost response, the list of followed rooms is checked instead. */
async function toggleOnServer(
  roomId: string,
  isFollowed: boolean,
): Promise<{ subscribed: boolean; subscribersCount?: number }> {
  try {
    const answer = await subscribeRoom(roomId);
    // The button was out of date, so the request did the opposite. Toggle again.
    const last = answer.subscribed === isFollowed ? await subscribeRoom(roomId) : answer;
    // Some servers leave the new state out.
    return { subscribed: !isFollowed, ...last };
  } catch (error) {
    if (!isOutcomeUnknown(error)) throw error;
    return { subscribed: (await getSubscribedRooms()).some(({ _id }) => _id === roomId) };
  }
}

/**
 * Follows a room or stops following it, whichever the button offers. Resolves to whether the user follows the room now,
 * or to undefined after an error. Does nothing while another request is running, because it would undo that one.
 */
export async function toggleFollow(roomId: string, isShownFollowed: boolean): Promise<boolean | undefined> {
  if (isRunning) return undefined;
  isRunning = true;
  try {
    const { subscribed, subscribersCount } = await toggleOnServer(roomId, isShownFollowed);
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
    isRunning = false;
  }
}
