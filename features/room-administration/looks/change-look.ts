// Changes the look of a room: its theme and background.
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { type HeldRoom, useRoomStore } from '@/store/room.store';
import { patchHeldRoom } from '../parts/held-room';

type Look = Partial<Pick<HeldRoom, 'theme' | 'backgroundUrl' | 'customTheme'>>;

/**
 * Sends a new look, and shows it once the server has accepted it. Somebody else may change the look before the
 * response arrives. The event about that raises `themeVersion`, and the response is then out of date.
 */
export async function changeLook<Answer>(
  roomId: string,
  send: () => Promise<Answer>,
  lookOf: (answer: Answer) => Look,
): Promise<void> {
  const { themeVersion } = useRoomStore.getState();
  const answer = await send();
  const state = useRoomStore.getState();
  if (state.room?._id === roomId && state.themeVersion === themeVersion) {
    const look = lookOf(answer);
    if (look.theme) state.updateActiveRoom({ theme: look.theme });
    patchHeldRoom(roomId, look);
  }
  void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.room.detail(roomId) });
}
