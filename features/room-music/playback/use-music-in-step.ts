import { useEffect, useRef } from 'react';
import { stopTelling, tellUntilHeard } from '@/lib/api/deeds';
import { useRoomStore } from '@/store/room.store';
import { useLocalMusicStore } from '../local-music.store';
import { announceSong } from './announce';

/** Between a press on this phone and the room's word for it. */
const SETTLED_MS = 2_000;

const stopHere = () => {
  if (useLocalMusicStore.getState().isPlaying) useLocalMusicStore.getState().setIsPlaying(false);
};

/** The room is told what this phone plays, and the phone plays what the room was told, also while no screen shows it. */
export function useMusicInStep(userId: string): void {
  const roomId = useRoomStore((s) => s.room?._id);
  const music = useRoomStore((s) => s.room?.syncedMusic);
  const isSeated = useRoomStore((s) => s.isSeated);
  const isPlaying = useLocalMusicStore((s) => s.isPlaying && Boolean(s.tracks[s.currentIndex]?.uri));
  const player = music?.isPlaying ? String(music.playedByUserId ?? '') : null;

  // Music may have been left playing in another room, or on an earlier visit.
  const was = useRef({ isSeated, isPlayer: true });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the room's music is looked at
  useEffect(() => {
    if (!roomId) return;
    const { isSeated: wasSeated, isPlayer: wasPlayer } = was.current;
    was.current = { isSeated, isPlayer: player === userId };
    const isAnothers = Boolean(player) && player !== userId;
    if (isAnothers || (wasPlayer && player === null) || (wasSeated && !isSeated)) stopHere();
  }, [roomId, music, isSeated]);

  // Who has reloaded the page, stood up or made room for another song still stands as its player.
  const isNamed = userId !== '' && (player === userId || music?.tracks?.[userId]?.isPlaying === true);
  const isGhost = isNamed && !isPlaying;
  useEffect(() => {
    if (!isGhost || !roomId) return;
    const name = `music of ${roomId}`;
    const timer = setTimeout(
      () => void tellUntilHeard(name, () => announceSong(roomId, undefined, false)),
      SETTLED_MS,
    );
    return () => {
      clearTimeout(timer);
      stopTelling(name);
    };
  }, [isGhost, roomId]);
}
