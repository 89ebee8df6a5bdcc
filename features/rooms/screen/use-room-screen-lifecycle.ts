// What follows from a room's screen being open, and from its closing.
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useIsFocused } from 'expo-router';
import { useEffect, useLayoutEffect } from 'react';
import { isRoomInFront, noteRoomInFront, registerRoomScreen } from '@/features/room-session/open-room';
import { resetRoomModals } from '@/features/rooms/room-modals.store';
import { showView } from '@/lib/active-view';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import { onHardwareBack } from '@/lib/platform/back-handler';
import { useEvent } from '@/lib/use-event';
import { useRoomStore } from '@/store/room.store';
import { handleRoomAppStateChange } from './leaving/leave-room';
import type { WayOut } from './leaving/way-out';

const AWAKE = 'tavrio-room';
const STAY_AWAKE_MS = 60_000;

function useKeepAwake(): void {
  useEffect(() => {
    const keepAwake = () => {
      if (currentAppState() === 'active') activateKeepAwakeAsync(AWAKE).catch(() => {});
    };
    keepAwake();
    const timer = setInterval(keepAwake, STAY_AWAKE_MS);
    const remove = onAppStateChange((state) => {
      if (state === 'active') keepAwake();
      handleRoomAppStateChange(state);
    });
    return () => {
      clearInterval(timer);
      remove();
      Promise.resolve(deactivateKeepAwake(AWAKE)).catch(() => {});
    };
  }, []);
}

/**
 * Updates whether the active room is on its screen or minimised to its bubble, so that users always see where
 * they can be heard. The screen of another room, or one that asks for a PIN, does not change this.
 */
function place(roomId: string, { isExiting }: WayOut): void {
  const { activeRoomId, setIsInRoomScreen, setMinimized } = useRoomStore.getState();
  if (isExiting || (activeRoomId !== null && activeRoomId !== roomId)) return;
  const isShown = isRoomInFront(roomId);
  setIsInRoomScreen(isShown);
  setMinimized(!isShown && activeRoomId !== null);
}

/** Returns whether the screen has the focus. While it has, `onBack` handles the back button. */
export function useRoomScreenLifecycle(roomId: string, wayOut: WayOut, onBack: () => boolean): boolean {
  const isFocused = useIsFocused();
  const back = useEvent(onBack);

  // A layout effect, so that it runs before anything opens a sheet.
  useLayoutEffect(() => {
    resetRoomModals();
    return resetRoomModals;
  }, []);

  useEffect(() => showView(`room:${roomId}`), [roomId]);

  useKeepAwake();
  useEffect(() => registerRoomScreen(roomId), [roomId]);

  useEffect(() => {
    if (!isFocused) return;
    const remove = onHardwareBack(() => back());
    const unnote = noteRoomInFront(roomId);
    return () => {
      remove();
      unnote();
    };
  }, [isFocused, roomId]);

  // The room may also become active after the user has moved on to another screen.
  const activeRoomId = useRoomStore((s) => s.activeRoomId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of either must update the store
  useEffect(() => place(roomId, wayOut), [activeRoomId, isFocused, roomId, wayOut]);

  useEffect(() => {
    const unmount = wayOut.mount();
    return () => {
      unmount();
      place(roomId, wayOut);
    };
  }, [roomId, wayOut]);

  return isFocused;
}
