import { router } from 'expo-router';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { useRoomStore } from '@/store/room.store';
import { isRoomInFront } from './room-screens';

/** Removes the user from the room. If they are on another screen, they stay there: they may be writing. */
export function evict(): void {
  const { activeRoomId, setKickedOrLeftRoom, setExitedRoomId, leaveRoom } = useRoomStore.getState();
  // Otherwise, the user would re-enter automatically. A screen of the room that is below another one closes later.
  setKickedOrLeftRoom(true);
  setExitedRoomId(activeRoomId);
  leaveRoom();
  try {
    if (activeRoomId && isRoomInFront(activeRoomId)) router.dismissTo('/(tabs)');
  } catch {
    // The navigation has failed, but the user has left the room.
  }
  void tellOfRunningTable();
}
