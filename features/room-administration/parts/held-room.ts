import type { HeldRoom } from '@/store/room.store';
import { useRoomStore } from '@/store/room.store';

/** Shows changes that the server has accepted, unless the user is in another room by now. */
export function patchHeldRoom(roomId: string, changes: Partial<HeldRoom>): void {
  const { room, patchRoom } = useRoomStore.getState();
  if (room?._id === roomId) patchRoom(changes);
}
