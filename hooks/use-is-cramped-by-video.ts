import { useWindowDimensions } from 'react-native';
import { useRoomStore } from '@/store/room.store';

// Height of the window divided by its width. Above these, everything fits at its full size.
const ROOMY = 2.1;
const ROOMY_WITH_BATTLE = 2.4;

/** Whether the room plays a video that leaves so little space that everything else has to be shown smaller. */
export function useIsCrampedByVideo(): boolean {
  const { width, height } = useWindowDimensions();
  const isWatching = useRoomStore((s) => s.watchState !== null);
  const hasBattle = useRoomStore((s) => s.pk.status !== 'idle');
  return isWatching && height < width * (hasBattle ? ROOMY_WITH_BATTLE : ROOMY);
}
