import { useEffect } from 'react';
import { useLocalMusicStore } from '@/features/room-music/local-music.store';
import { advanceRoomMusic, handleMusicPlaybackFailure, takeQueue } from '@/features/room-music/room-music';
import { cancelInFlightPreload } from '@/features/room-music/upload';
import { musicFiles } from '@/lib/platform/media-library';
import { whenIdle } from '@/lib/when-idle';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { prefetchStarterPads, releaseAllSoundboardPlayers } from '../soundboard-player';
import { RoomBackgroundMusic } from './room-background-music';

interface RoomMusicPlayerProps {
  room: RoomSnapshot;
  myUserId: string | null;
}

/** Plays the song that this user plays to the room, and prefetches the soundboard. Renders nothing. */
export function RoomMusicPlayer({ room, myUserId }: RoomMusicPlayerProps) {
  const isWanted = useLocalMusicStore((s) => s.isPlaying);
  const volume = useLocalMusicStore((s) => s.volume);
  const uri = useLocalMusicStore((s) => s.tracks[s.currentIndex]?.uri);
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  const { isPlaying = false, url, playedByUserId } = room.syncedMusic ?? {};
  const roomId = room._id;

  useEffect(() => whenIdle(prefetchStarterPads), []);
  useEffect(
    () => () => {
      releaseAllSoundboardPlayers();
      cancelInFlightPreload();
    },
    [],
  );

  // Moderators and officials may play music, too. Without this player, they would not hear their own song.
  const isPlayer =
    myUserId !== null &&
    (String(playedByUserId) === myUserId ||
      room.ownerId === myUserId ||
      (room.admins ?? []).map(String).includes(myUserId));
  const isPlayedHere = isPlaying && isWanted && isPlayer && !url && Boolean(uri);
  // While the speaker is muted, this player is paused and can't start the next song. So the mixer has to do it.
  const canStartNextSong = isPlayedHere && !isSpeakerMuted;
  useEffect(() => (canStartNextSong ? takeQueue() : undefined), [canStartNextSong]);

  if (!isPlayedHere || !uri) return null;
  return (
    <RoomBackgroundMusic
      trackUrl={musicFiles.playable(uri)}
      isPlaying
      volume={isSpeakerMuted ? 0 : volume}
      isController
      onPlaybackEnded={() => void advanceRoomMusic(roomId, myUserId).catch(() => {})}
      onPlaybackError={(error) =>
        void handleMusicPlaybackFailure(roomId, myUserId, (error as Error)?.message ?? String(error ?? ''))
      }
    />
  );
}
