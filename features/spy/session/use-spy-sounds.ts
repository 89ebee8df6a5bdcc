import { useEffect } from 'react';
import { playGameSfx } from '@/lib/assets/sounds';
import type { SpyState } from '@/shared/wire/party-games';

/** Quieter than other games, because the players talk. */
const VOLUME = 0.6;

/** Plays a sound for each vote, for an eliminated player, and at the end. */
export function useSpySounds(state: SpyState | null): void {
  const votes = state?.status === 'vote' ? (state.votedUserIds?.length ?? 0) : 0;
  const eliminatedUserId = state?.lastEliminatedUserId;
  const isOver = state?.status === 'finished';
  useEffect(() => {
    if (votes > 0) playGameSfx('sounds/party/vote', VOLUME);
  }, [votes]);
  useEffect(() => {
    if (eliminatedUserId) playGameSfx('sounds/party/caught', VOLUME);
  }, [eliminatedUserId]);
  useEffect(() => {
    if (isOver) playGameSfx('sounds/party/win', VOLUME);
  }, [isOver]);
}
