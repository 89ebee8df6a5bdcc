import { useRoomStore } from '@/store/room.store';
import { onDemand } from '@/ui/on-demand';
import { SafeComponentErrorBoundary } from './modals/safe-component-error-boundary';

// Loaded with the first room, so that the application starts faster.
const RoomMusicPlayer = onDemand(() =>
  import('./music/room-music-player').then((code) => code.RoomMusicPlayer),
);

/**
 * Plays the user's own music on their phone, too. Not a part of the room's screen: the others go on hearing the music while
 * the room is minimised, and so must the user.
 */
export function OwnMusic({ userId }: { userId: string }) {
  const room = useRoomStore((s) => s.room);
  return (
    room && (
      <SafeComponentErrorBoundary name="OwnMusic">
        <RoomMusicPlayer room={room} myUserId={userId} />
      </SafeComponentErrorBoundary>
    )
  );
}
