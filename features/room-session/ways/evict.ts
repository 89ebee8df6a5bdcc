import { router } from 'expo-router';
import { useRoomStore } from '@/store/room.store';

/** The room is over for this user: it is left, and not entered again by itself. */
function leaveForGood(): void {
  const { setKickedOrLeftRoom, leaveRoom } = useRoomStore.getState();
  setKickedOrLeftRoom(true);
  leaveRoom();
}

/** Puts the user out of the room, onto the home screen. */
export function evict(): void {
  leaveForGood();
  try {
    router.dismissTo('/(tabs)');
  } catch {
    // The room is left all the same.
  }
}
