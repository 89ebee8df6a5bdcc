import { useEffect, useRef } from 'react';
import { repeatUntilAnswered, stopRepeating } from '@/lib/api/deeds';
import { useRoomStore } from '@/store/room.store';
import { useLocalMusicStore } from '../local-music.store';
import { announceSong } from './announce';

/** Time for the room to confirm a change that was made on this phone. */
const SETTLED_MS = 2_000;

const stopHere = () => {
  if (useLocalMusicStore.getState().isPlaying) useLocalMusicStore.getState().setIsPlaying(false);
};

/**
 * Keeps this phone and the room in step, even while no screen shows the music: the phone stops when the room
 * plays something else, and the room is told when the phone has stopped.
 */
export function useMusicInStep(userId: string): void {
  const roomId = useRoomStore((s) => s.room?._id);
  const music = useRoomStore((s) => s.room?.syncedMusic);
  const isSeated = useRoomStore((s) => s.isSeated);
  const isPlaying = useLocalMusicStore((s) => s.isPlaying && Boolean(s.tracks[s.currentIndex]?.uri));
  const playingUserId = music?.isPlaying ? String(music.playedByUserId ?? '') : null;

  // `isPlayer` is true at first, because the phone may still be playing from another room or an earlier visit.
  const was = useRef({ isSeated, isPlayer: true });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for every change of the room's music
  useEffect(() => {
    if (!roomId) return;
    const { isSeated: wasSeated, isPlayer: wasPlayer } = was.current;
    was.current = { isSeated, isPlayer: playingUserId === userId };
    const isAnothers = Boolean(playingUserId) && playingUserId !== userId;
    if (isAnothers || (wasPlayer && playingUserId === null) || (wasSeated && !isSeated)) stopHere();
  }, [roomId, music, isSeated]);

  // The room may still name this user as playing after the phone has stopped: after a reload, after leaving the seat,
  // or when somebody else has started a song.
  const isNamed = userId !== '' && (playingUserId === userId || music?.tracks?.[userId]?.isPlaying === true);
  const isWronglyNamed = isNamed && !isPlaying;
  useEffect(() => {
    if (!isWronglyNamed || !roomId) return;
    const name = `music of ${roomId}`;
    const timer = setTimeout(
      () => void repeatUntilAnswered(name, () => announceSong(roomId, undefined, false)),
      SETTLED_MS,
    );
    return () => {
      clearTimeout(timer);
      stopRepeating(name);
    };
  }, [isWronglyNamed, roomId]);
}
