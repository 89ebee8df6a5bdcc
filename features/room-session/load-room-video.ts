import { getRoomWatchStateApi } from '@/features/rooms/watch-api';
import { useRoomStore } from '@/store/room.store';

/** Loads the video that the active room watches. Fails when the server does not answer. */
export async function loadRoomVideo(roomId: string): Promise<void> {
  const { roomSessionId: asking } = useRoomStore.getState();
  // A video may begin and end while the question is under way: no comparison of before and after would tell.
  let isOvertaken = false;
  const stop = useRoomStore.subscribe(({ watchState }, { watchState: before }) => {
    isOvertaken ||= watchState?.videoId !== before?.videoId;
  });
  const { state } = await getRoomWatchStateApi(roomId).finally(stop);
  const { activeRoomId, roomSessionId, watchState: held, setWatchState } = useRoomStore.getState();
  if (isOvertaken || activeRoomId !== roomId || roomSessionId !== asking) return;
  if (held && state && held.updatedAtServerMs > state.updatedAtServerMs) return;
  setWatchState(state ?? null);
}
