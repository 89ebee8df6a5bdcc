import { useWindowDimensions } from 'react-native';
import { useRoomStore } from '@/store/room.store';

// Windows higher than so many widths have space for everything at its full size.
const ROOMY = 2.1;
const ROOMY_WITH_BATTLE = 2.4;

/** Whether a film leaves so little of the window that whatever else the room shows has to make itself small. */
export function useLowCinema(): boolean {
  const { width, height } = useWindowDimensions();
  const isWatching = useRoomStore((s) => s.watchState !== null);
  const hasBattle = useRoomStore((s) => s.pk.status !== 'idle');
  return isWatching && height < width * (hasBattle ? ROOMY_WITH_BATTLE : ROOMY);
}
