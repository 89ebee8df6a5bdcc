// Saves the settings of a room. By then the sheet is closed, and the user may be in another room.

import type { RoomSettings } from '@/features/rooms/api';
import { updateRoomSettings } from '@/features/rooms/api';
import { perform } from '@/lib/api/perform';
import { showOutcome } from '@/lib/api/server-error';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { roomServices } from '@/lib/room-services';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';

/** Resolves to whether it succeeded. Errors are shown to the user here. */
export function saveRoom(
  room: RoomSnapshot,
  settings: RoomSettings & { maxSeats: number },
): Promise<boolean> {
  const { maxSeats, roomName, photoUrl, tags } = settings;
  /** The room store, or null if the user is in another room by now. */
  const storeOfRoom = () => {
    const state = useRoomStore.getState();
    return state.room?._id === room._id ? state : null;
  };
  return perform(() => updateRoomSettings(room._id, settings), {
    changes: [
      APP_QUERY_KEYS.room.newbieTasks(room._id),
      APP_QUERY_KEYS.room.detail(room._id),
      APP_QUERY_KEYS.rooms.all,
    ],
    optimisticUpdate: () => {
      const seatsBefore = storeOfRoom()?.room?.seatsArray ?? [];
      if (maxSeats === room.maxSeats) return () => {};
      storeOfRoom()?.optimisticUpdateMaxSeats(maxSeats);
      return () => storeOfRoom()?.rollbackMaxSeats(room.maxSeats, seatsBefore);
    },
    onDone: () => {
      if (!roomName) return;
      const shown = { roomName, photoUrl: photoUrl ?? null };
      storeOfRoom()?.updateActiveRoom(shown);
      storeOfRoom()?.patchRoom({ ...shown, tags });
    },
    failure: (error) => {
      showOutcome(error, 'Save Failed', 'Could not save room settings.');
      // Loads the room again for its current seats.
      roomServices.requestResync();
    },
  });
}
