// Sends what was changed in the settings. The sheet is closed by then, and the user may be in another room.

import type { RoomSettings } from '@/features/rooms/api';
import { updateRoomSettings } from '@/features/rooms/api';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { showOutcome } from '@/lib/server-error';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';

export async function saveRoom(
  room: RoomSnapshot,
  settings: RoomSettings & { maxSeats: number },
): Promise<boolean> {
  const { maxSeats, roomName, photoUrl, tags } = settings;
  const held = () => {
    const state = useRoomStore.getState();
    return state.room?._id === room._id ? state : null;
  };
  const seatsBefore = held()?.room?.seatsArray ?? [];
  const isResized = maxSeats !== room.maxSeats;
  if (isResized) held()?.optimisticUpdateMaxSeats(maxSeats);
  try {
    await updateRoomSettings(room._id, settings);
  } catch (error) {
    if (isResized) held()?.rollbackMaxSeats(room.maxSeats, seatsBefore);
    showOutcome(error, 'Save Failed', 'Could not save room settings.');
    return false;
  }
  if (roomName) {
    const shown = { roomName, photoUrl: photoUrl ?? null };
    held()?.updateActiveRoom(shown);
    held()?.patchRoom({ ...shown, tags });
  }
  void refreshAll([['derized-tasks', room._id], APP_QUERY_KEYS.room.detail(room._id), ['rooms']]);
  return true;
}
