import { getRoomWatchStateApi } from '@/features/rooms/watch-api';
import { useRoomStore } from '@/store/room.store';

/** Loads the video that the active room is watching. Rejects if the request fails. */
export async function loadRoomVideo(roomId: string): Promise<void> {
  const { roomSessionId: visit } = useRoomStore.getState();
  // Comparing the videos before and after the request is not enough: one may have begun and ended in between.
  let hasVideoChanged = false;
  const stop = useRoomStore.subscribe(({ watchState }, { watchState: before }) => {
    hasVideoChanged ||= watchState?.videoId !== before?.videoId;
  });
  const { state } = await getRoomWatchStateApi(roomId).finally(stop);
  const { activeRoomId, roomSessionId, watchState: held, setWatchState } = useRoomStore.getState();
  if (hasVideoChanged || activeRoomId !== roomId || roomSessionId !== visit) return;
  if (held && state && held.updatedAtServerMs > state.updatedAtServerMs) return;
  setWatchState(state ?? null);
}
