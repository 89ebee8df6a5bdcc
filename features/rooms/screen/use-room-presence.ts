// The user is here: what follows from a room being on screen, and from its going away.
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useIsFocused } from 'expo-router';
import { useEffect, useLayoutEffect } from 'react';
import { registerRoomScreen } from '@/features/room-session/open-room';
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

const isActiveRoom = (roomId: string) => useRoomStore.getState().activeRoomId === roomId;

function show(isInRoomScreen: boolean, isMinimized: boolean): void {
  const { setIsInRoomScreen, setMinimized } = useRoomStore.getState();
  setIsInRoomScreen(isInRoomScreen);
  setMinimized(isMinimized);
}

/** Gives whether the screen has the focus. `onBack` answers every press of the back button meanwhile. */
export function useRoomPresence(roomId: string, wayOut: WayOut, onBack: () => boolean): boolean {
  const isFocused = useIsFocused();
  const back = useEvent(onBack);

  // Before anything opens a sheet of its own.
  useLayoutEffect(() => {
    resetRoomModals();
    return resetRoomModals;
  }, []);

  useEffect(() => showView(`room:${roomId}`), [roomId]);

  useKeepAwake();
  useEffect(() => registerRoomScreen(roomId), [roomId]);

  useEffect(() => {
    if (!isFocused) return;
    show(true, false);
    const remove = onHardwareBack(() => back());
    return () => {
      remove();
      if (!wayOut.isExiting && isActiveRoom(roomId)) show(false, true);
    };
  }, [isFocused, roomId, wayOut]);

  useEffect(() => {
    const unmount = wayOut.mount();
    return () => {
      unmount();
      const { activeRoomId } = useRoomStore.getState();
      if (!activeRoomId || activeRoomId === roomId) show(false, !wayOut.isExiting && activeRoomId === roomId);
    };
  }, [roomId, wayOut]);

  return isFocused;
}
