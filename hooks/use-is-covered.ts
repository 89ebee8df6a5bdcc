import { useEffect, useState } from 'react';
import { useRoomStore } from '@/store/room.store';
import { useScreenFocus } from '@/ui/use-active';

/** After this time, the room has opened and covers the screen. */
const COVERED_AFTER_MS = 2000;

/** True for a screen beneath an open room, also while the user visits other screens from the room. */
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
