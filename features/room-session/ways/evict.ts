import { router } from 'expo-router';
import { useRoomStore } from '@/store/room.store';
import { isAnyRoomScreenMounted } from './room-screens';

/** The room is over for this user: it is left, and not entered again by itself. */
export function leaveForGood(): void {
  const { setKickedOrLeftRoom, leaveRoom } = useRoomStore.getState();
  setKickedOrLeftRoom(true);
  leaveRoom();
}

/** Puts the user out of the room, onto the home screen. */
export function evict(): void {
  leaveForGood();
  goHome();
}

/** Away from a room screen on which nothing happens any more, unless another room was opened meanwhile. */
export function leaveDeadScreen(): void {
  if (isAnyRoomScreenMounted() && !useRoomStore.getState().activeRoomId) goHome();
}

function goHome(): void {
  try {
    router.replace('/(tabs)');
  } catch {
    // The room is left all the same.
  }
}
