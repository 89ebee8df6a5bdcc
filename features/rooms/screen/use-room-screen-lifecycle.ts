// While a room's screen is open, keeps the phone awake, handles the back button, and stores whether the room is
// minimised.
import { useIsFocused } from 'expo-router';
import { useEffect, useLayoutEffect } from 'react';
import { isRoomInFront, registerRoomInFront, registerRoomScreen } from '@/features/room-session/open-room';
import { resetRoomModals } from '@/features/rooms/room-modals.store';
import { showView } from '@/lib/active-view';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import { onHardwareBack } from '@/lib/platform/back-handler';
import { keepScreenOn } from '@/lib/platform/screen-on';
import { useEvent } from '@/lib/use-event';
import { useRoomStore } from '@/store/room.store';
import { releaseAllSoundboardPlayers } from '../soundboard-player';
import { handleRoomAppStateChange } from './leaving/leave-room';
import type { LeavingState } from './leaving/leaving-state';

const KEEP_AWAKE_INTERVAL_MS = 60_000;

/** Keeps the phone awake, and closes the dialog for leaving when the user leaves the application or returns. */
function useRoomAppState(): void {
  useEffect(() => {
    let release = keepScreenOn();
    // Browsers let the screen go dark after a change of tabs.
    const keepAwake = () => {
      if (currentAppState() !== 'active') return;
      release();
      release = keepScreenOn();
    };
    const timer = setInterval(keepAwake, KEEP_AWAKE_INTERVAL_MS);
    const remove = onAppStateChange((state) => {
      if (state === 'active') keepAwake();
      handleRoomAppStateChange(state);
    });
    return () => {
      clearInterval(timer);
      remove();
      release();
    };
  }, []);
}

/**
 * Stores whether the active room is on screen or minimised to its bubble: users must always see where they can
 * be heard. Does nothing while another room is active, for example if this screen still asks for a PIN.
 */
function updateMinimized(roomId: string, { isExiting }: LeavingState): void {
  const { activeRoomId, setIsInRoomScreen, setMinimized } = useRoomStore.getState();
  if (isExiting || (activeRoomId !== null && activeRoomId !== roomId)) return;
  const isShown = isRoomInFront(roomId);
  setIsInRoomScreen(isShown);
  setMinimized(!isShown && activeRoomId !== null);
}

/** Returns whether the screen has the focus. While it has, `onBack` handles the back button. */
export function useRoomScreenLifecycle(
  roomId: string,
  leavingState: LeavingState,
  onBack: () => boolean,
): boolean {
  const isFocused = useIsFocused();
  const back = useEvent(onBack);

  // A layout effect, so that it runs before anything opens a sheet.
  useLayoutEffect(() => {
    resetRoomModals();
    return resetRoomModals;
  }, []);

  useEffect(() => showView(`room:${roomId}`), [roomId]);

  useRoomAppState();
  useEffect(() => registerRoomScreen(roomId), [roomId]);

  // Unlike the user's own music, sounds of the soundboard don't go on when the user minimises the room.
  useEffect(() => () => releaseAllSoundboardPlayers(), []);

  useEffect(() => {
    if (!isFocused) return;
    const removeBackHandler = onHardwareBack(() => back());
    const unregister = registerRoomInFront(roomId);
    return () => {
      removeBackHandler();
      unregister();
    };
  }, [isFocused, roomId]);

  // The room may also become active after the user has moved on to another screen.
  const activeRoomId = useRoomStore((s) => s.activeRoomId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of either must update the store
  useEffect(() => updateMinimized(roomId, leavingState), [activeRoomId, isFocused, roomId, leavingState]);

  useEffect(() => {
    const unmount = leavingState.mount();
    return () => {
      unmount();
      updateMinimized(roomId, leavingState);
    };
  }, [roomId, leavingState]);

  return isFocused;
}
