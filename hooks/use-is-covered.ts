import { useEffect, useState } from 'react';
import { useRoomStore } from '@/store/room.store';
import { useScreenFocus } from '@/ui/use-active';

/** The room has opened by then, and covers the screen. */
const COVERED_AFTER_MS = 2000;

/** True under an open room, where people stay, also while they look at other screens from there. */
export function useIsCovered(): boolean {
  const isFocused = useScreenFocus();
  const isInRoom = useRoomStore((state) => state.isInRoomScreen);
  const [isCovered, setCovered] = useState(false);
  if (isFocused && isCovered) setCovered(false);
  useEffect(() => {
    if (isFocused || !isInRoom) return;
    const timer = setTimeout(() => setCovered(true), COVERED_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isFocused, isInRoom]);
  return isCovered;
}
