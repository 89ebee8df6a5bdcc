import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { leaveRoom } from '@/features/rooms/api';
import { closeRoomSheet } from '@/features/rooms/room-modals.store';
import { teardownRoom } from '@/lib/room-teardown';
import { useRoomStore } from '@/store/room.store';
import { executeExitRoom, executeMinimizeRoom } from './leave-room';

const BEFORE_NAVIGATION_MS = 60;
const FALLBACK_MS = 500;

/** How far the user is on the way out. Read by what happens when the screen goes. */
export interface WayOut {
  isLeaving: boolean;
  /** Leaving for good, not minimising. */
  isExiting: boolean;
  isMounted: boolean;
}

export const atHome = (): WayOut => ({ isLeaving: false, isExiting: false, isMounted: true });

interface Navigation {
  goBack: () => void;
}

export function useLeaving(roomId: string, wayOut: WayOut, navigation: Navigation) {
  const router = useRouter();

  useEffect(() => {
    wayOut.isMounted = true;
    return () => {
      wayOut.isMounted = false;
    };
  }, [wayOut]);

  /** Goes back. Where that does not take the screen away, the home screen replaces it. */
  const leaveRoomScreen = () => {
    closeRoomSheet('exitOrMinimizeModalVisible');
    setTimeout(() => {
      if (router.canGoBack()) router.back();
      else router.replace('/(tabs)');
    }, BEFORE_NAVIGATION_MS);
    setTimeout(() => {
      if (!wayOut.isMounted) return;
      try {
        navigation.goBack();
      } catch {
        // The next step follows.
      }
    }, BEFORE_NAVIGATION_MS + FALLBACK_MS);
    setTimeout(
      () => {
        if (!wayOut.isMounted) return;
        wayOut.isLeaving = false;
        router.replace('/(tabs)');
      },
      BEFORE_NAVIGATION_MS + 2 * FALLBACK_MS,
    );
  };

  const proceedExitRoom = () => {
    if (wayOut.isLeaving) return;
    Object.assign(wayOut, { isLeaving: true, isExiting: true });
    const { setIsInRoomScreen, setMinimized, disconnectRoom } = useRoomStore.getState();
    setIsInRoomScreen(false);
    setMinimized(false);
    void executeExitRoom({ disconnectRoomFn: disconnectRoom, teardownRoomFn: teardownRoom, leaveRoomScreen });
  };

  const handleExitRoom = (isOwner: boolean) => {
    if (wayOut.isLeaving) return;
    if (isOwner) leaveRoom(roomId).catch(() => {});
    proceedExitRoom();
  };

  const handleMinimizeRoom = () => {
    if (wayOut.isLeaving) return;
    Object.assign(wayOut, { isLeaving: true, isExiting: false });
    const { setIsInRoomScreen, setMinimized } = useRoomStore.getState();
    executeMinimizeRoom({ setIsInRoomScreen, setMinimized, leaveRoomScreen });
  };

  return { handleExitRoom, handleMinimizeRoom, proceedExitRoom };
}
