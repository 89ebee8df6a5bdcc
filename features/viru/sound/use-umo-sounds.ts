import { useEffect, useRef } from 'react';
import { playGameSfx, prepareSfx } from '@/lib/assets/sounds';
import type { ViruState } from '@/shared/wire/party-games';
import type { TableResult } from '@/shared/wire/table-games';
import { soundsBetween, UMO_SOUND_ASSETS, type UmoSound } from './umo-sounds';

const VOLUME = 0.7;

/** Silent while the room's speaker is muted. */
const play = (sound: UmoSound): void => playGameSfx(UMO_SOUND_ASSETS[sound], VOLUME);

const sounds = { play };

/** The sounds of the table. They are prepared when the table is first shown. */
export function useUmoSounds(): typeof sounds {
  useEffect(() => {
    for (const key of Object.values(UMO_SOUND_ASSETS)) prepareSfx(key).catch(() => {});
  }, []);
  return sounds;
}

/** Plays the sounds for every change of the table. */
export function useUmoStateSounds(
  state: ViruState | null,
  userId: string,
  result: TableResult | null,
  playSound: typeof play,
): void {
  const last = useRef<ViruState | null>(null);
  useEffect(() => {
    const before = last.current;
    last.current = state;
    if (!before || !state) return;
    for (const [sound, delay] of soundsBetween(before, state, userId))
      if (delay) setTimeout(playSound, delay, sound);
      else playSound(sound);
  }, [state, userId, playSound]);

  const isOver = result !== null;
  const hasWon = result?.winnerUserIds[0] === userId;
  const isCancelled = result?.status === 'cancelled';
  useEffect(() => {
    if (isOver && !isCancelled) playSound(hasWon ? 'win' : 'lose');
  }, [isOver, isCancelled, hasWon, playSound]);
}
