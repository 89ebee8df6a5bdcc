/*
 * Starts a video on the server and shows the returned session, with failures reported to the user
 * instead of thrown.
 */
import { startRoomWatchApi } from '@/features/rooms/watch-api';
import { showServerError } from '@/lib/api/server-error';
import { useRoomStore } from '@/store/room.store';

/** Starts a video for the whole room. */
export async function startWatching(roomId: string, videoId: string): Promise<void> {
  try {
    const { state } = await startRoomWatchApi(roomId, videoId);
    // Read after the request, so that a room left meanwhile gets no session.
    const { activeRoomId, setWatchState } = useRoomStore.getState();
    if (state && activeRoomId === roomId) setWatchState(state);
  } catch (error) {
    showServerError(error, 'YouTube');
  }
}
