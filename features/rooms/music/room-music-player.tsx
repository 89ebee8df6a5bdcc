import { useEffect, useRef } from 'react';
import { useLocalMusicStore } from '@/features/room-music/local-music.store';
import {
  advanceRoomMusic,
  announceSong,
  handleMusicPlaybackFailure,
  takeQueue,
} from '@/features/room-music/room-music';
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

const stopHere = () => {
  if (useLocalMusicStore.getState().isPlaying) useLocalMusicStore.getState().setIsPlaying(false);
};

/** Keeps this phone's music in step with the room, lets its user hear the song, and has the pads ready. Draws nothing. */
export function RoomMusicPlayer({ room, myUserId }: RoomMusicPlayerProps) {
  const isWanted = useLocalMusicStore((s) => s.isPlaying);
  const volume = useLocalMusicStore((s) => s.volume);
  const uri = useLocalMusicStore((s) => s.tracks[s.currentIndex]?.uri);
  const isSpeakerMuted = useRoomStore((s) => s.isSpeakerMuted);
  const isSeated = useRoomStore((s) => s.isSeated);
  const { isPlaying = false, playedByUserId, url } = room.syncedMusic ?? {};
  const roomId = room._id;
  const isMine = myUserId !== null && String(playedByUserId) === myUserId;
  const isAnothers = isPlaying && Boolean(playedByUserId) && !isMine;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the room's music is looked at
  useEffect(() => {
    if (isAnothers) stopHere();
  }, [isPlaying, playedByUserId, url]);

  // Music may have been left playing in another room, or on an earlier visit.
  const was = useRef({ isSeated, isPlayer: true });
  useEffect(() => {
    const { isSeated: wasSeated, isPlayer: wasPlayer } = was.current;
    was.current = { isSeated, isPlayer: isPlaying && isMine };
    if (wasPlayer && !isPlaying) stopHere();
    if (!wasSeated || isSeated) return;
    stopHere();
    if (isPlaying && isMine) announceSong(roomId, undefined, false).catch(() => {});
  }, [isSeated, isPlaying, isMine, roomId]);

  useEffect(() => whenIdle(prefetchStarterPads), []);
  useEffect(
    () => () => {
      releaseAllSoundboardPlayers();
      cancelInFlightPreload();
    },
    [],
  );

  const mayPlay =
    myUserId !== null && (room.ownerId === myUserId || (room.admins ?? []).map(String).includes(myUserId));
  const isHeardHere = isPlaying && isWanted && mayPlay && !url && Boolean(uri);
  // A silent player stands still, so its song never ends.
  const isCounting = isHeardHere && !isSpeakerMuted;
  useEffect(() => (isCounting ? takeQueue() : undefined), [isCounting]);

  if (!isHeardHere || !uri) return null;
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
