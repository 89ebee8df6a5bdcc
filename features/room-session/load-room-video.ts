import { getRoomWatchStateApi } from '@/features/rooms/watch-api';
import type { WatchState } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';

/** Whether events have told something newer than the answer since the question was asked. */
function isOvertaken(asked: WatchState | null, held: WatchState | null, answer: WatchState | null): boolean {
  if (held?.videoId !== asked?.videoId) return true;
  return held && answer ? held.updatedAtServerMs > answer.updatedAtServerMs : false;
}

/** Loads the video that the active room watches. Fails when the server does not answer. */
export async function loadRoomVideo(roomId: string): Promise<void> {
  const asked = useRoomStore.getState();
  const { state } = await getRoomWatchStateApi(roomId);
  const { activeRoomId, roomSessionId, watchState, setWatchState } = useRoomStore.getState();
  if (activeRoomId !== roomId || roomSessionId !== asked.roomSessionId) return;
  if (!isOvertaken(asked.watchState, watchState, state)) setWatchState(state ?? null);
}
