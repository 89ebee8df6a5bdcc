import { stopRoomWatchApi } from '@/features/rooms/watch-api';
import { showServerError } from '@/lib/api/server-error';
import { useRoomStore } from '@/store/room.store';
import { sendToRoom } from '../../handlers/send-to-room';
import { roomChildren } from '../children';

interface WatchLayerProps {
  roomId: string;
  myUserId: string | null;
  isOwner: boolean;
  isModerator: boolean;
}

const report = (type: string) => (positionSec: number) => void sendToRoom({ type, positionSec });

async function stopWatching(roomId: string): Promise<void> {
  try {
    await stopRoomWatchApi(roomId);
    const { activeRoomId, setWatchState } = useRoomStore.getState();
    if (activeRoomId === roomId) setWatchState(null);
  } catch (error) {
    showServerError(error, 'YouTube');
  }
}

/** The video that the room watches together. */
export function WatchLayer({ roomId, myUserId, isOwner, isModerator }: WatchLayerProps) {
  const watchState = useRoomStore((s) => s.watchState);
  const isSpeaking = useRoomStore((s) => Boolean(myUserId && s.speakingUsers[myUserId]));
  if (!watchState) return null;
  return (
    <roomChildren.YouTubeWatchPlayer
      watchState={watchState}
      serverClockOffsetMs={0}
      isOwnerOrAdmin={isOwner}
      canStop={isModerator}
      localSpeaking={isSpeaking}
      onSendHeartbeat={report('YT_HEARTBEAT')}
      onSendPlay={report('YT_PLAY')}
      onSendPause={report('YT_PAUSE')}
      onSendSeek={report('YT_SEEK')}
      onSendStop={() => void stopWatching(roomId)}
    />
  );
}
