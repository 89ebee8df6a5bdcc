import { useRouter } from 'expo-router';
import { closeRoomSheet } from '@/features/rooms/room-modals.store';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { teardownRoom } from '@/lib/room-teardown';
import { useRoomStore } from '@/store/room.store';
import { executeExitRoom, executeMinimizeRoom } from './leave-room';
import type { LeavingState } from './leaving-state';

/** Pause between closing the dialog and leaving the screen. */
const BEFORE_NAVIGATION_MS = 60;
/** If the screen is still there after this time, the next way of leaving it is tried. */
const FALLBACK_MS = 500;

interface Navigation {
  goBack: () => void;
}

export function useLeaving(leavingState: LeavingState, navigation: Navigation) {
  const router = useRouter();

  /** Goes back. If the screen is still there afterwards, replaces it with the home screen. */
  const leaveRoomScreen = () => {
    closeRoomSheet('exitDialog');
    setTimeout(() => {
      if (router.canGoBack()) router.back();
      else router.replace('/(tabs)');
    }, BEFORE_NAVIGATION_MS);
    setTimeout(() => {
      if (!leavingState.isMounted) return;
      try {
        navigation.goBack();
      } catch {
        // The next timeout tries another way.
      }
    }, BEFORE_NAVIGATION_MS + FALLBACK_MS);
    setTimeout(
      () => {
        if (!leavingState.isMounted) return;
        leavingState.end();
        router.replace('/(tabs)');
      },
      BEFORE_NAVIGATION_MS + 2 * FALLBACK_MS,
    );
  };

  const handleExitRoom = () => {
    if (!leavingState.begin({ isExiting: true })) return;
    const { roomSessionId, setIsInRoomScreen, setMinimized, disconnectRoom } = useRoomStore.getState();
    setIsInRoomScreen(false);
    setMinimized(false);
    const teardownRoomFn = async () => {
      // The user may have entered another room by then.
      const { roomSessionId: currentSessionId } = useRoomStore.getState();
      if (currentSessionId === null || currentSessionId === roomSessionId) await teardownRoom();
    };
    // Ignores `skipSeatLeave`: the seat must be freed here, because nothing else does so once the room is left.
    const disconnectRoomFn = () => disconnectRoom();
    void executeExitRoom({ disconnectRoomFn, teardownRoomFn, leaveRoomScreen }).then(tellOfRunningTable);
  };

  const handleMinimizeRoom = () => {
    if (!leavingState.begin({ isExiting: false })) return;
    const { setIsInRoomScreen, setMinimized } = useRoomStore.getState();
    executeMinimizeRoom({ setIsInRoomScreen, setMinimized, leaveRoomScreen });
  };

  return { handleExitRoom, handleMinimizeRoom };
}
