import { useEffect } from 'react';
import { playSfx } from '@/lib/assets/sounds';
import type { SpyState } from '@/shared/wire/party-games';

/** People talk over the game. */
const USUAL = 0.6;

/** What is heard of a round: votes that are stamped, somebody found out, the end. */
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
