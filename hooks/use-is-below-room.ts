import { useEffect, useState } from 'react';
import { useRoomStore } from '@/store/room.store';
import { useScreenFocus } from '@/ui/use-active';

/** After this time, the room has opened and covers the screen. */
const OPENED_AFTER_MS = 2000;

/** True for a screen beneath an open room, also while the user visits other screens from the room. */
export function useIsBelowRoom(): boolean {
  const isFocused = useScreenFocus();
  const isInRoom = useRoomStore((state) => state.isInRoomScreen);
  const [isBelow, setBelow] = useState(false);
  if (isFocused && isBelow) setBelow(false);
  useEffect(() => {
    if (isFocused || !isInRoom) return;
    const timer = setTimeout(() => setBelow(true), OPENED_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isFocused, isInRoom]);
  return isBelow;
}
