import { useEffect } from 'react';
import { playSfx } from '@/lib/assets/sounds';
import type { SpyState } from '@/shared/wire/party-games';

/** Quieter than other games, because the players talk. */
const USUAL = 0.6;

/** Plays a sound for each vote, for an eliminated player, and at the end. */
export function useSpySounds(state: SpyState | null): void {
  const votes = state?.status === 'vote' ? (state.votedUserIds?.length ?? 0) : 0;
  const out = state?.lastEliminatedUserId;
  const isOver = state?.status === 'finished';
  useEffect(() => {
    if (votes > 0) playSfx('sounds/party/vote', USUAL);
  }, [votes]);
  useEffect(() => {
    if (out) playSfx('sounds/party/caught', USUAL);
  }, [out]);
  useEffect(() => {
    if (isOver) playSfx('sounds/party/win', USUAL);
  }, [isOver]);
}
