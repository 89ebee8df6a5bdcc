// The user is here: what follows from a room being on screen, and from its going away.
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
 * Says where the active room is, so that whoever can be heard there sees it: on its screen, or in its bubble. A screen
 * that shows another one, or only asks for its PIN, leaves the active room where it is.
 */
function place(roomId: string, { isExiting }: WayOut): void {
  const { activeRoomId, setIsInRoomScreen, setMinimized } = useRoomStore.getState();
  if (isExiting || (activeRoomId !== null && activeRoomId !== roomId)) return;
  const isShown = isRoomInFront(roomId);
  setIsInRoomScreen(isShown);
  setMinimized(!isShown && activeRoomId !== null);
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
    const remove = onHardwareBack(() => back());
    const unnote = noteRoomInFront(roomId);
    return () => {
      remove();
      unnote();
    };
  }, [isFocused, roomId]);

  // A room may also be entered after the user has gone on to another screen.
  const activeRoomId = useRoomStore((s) => s.activeRoomId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: both are reasons to look again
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
