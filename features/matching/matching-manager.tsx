import { useEffect } from 'react';
import { useAuthStore } from '@/store/auth.store';
import { onDemand } from '@/ui/on-demand';
import { useGameMatchStore } from './game-match.store';
import { useMatchingStore } from './matching.store';
import { useGameMatchSync } from './sync/use-game-match-sync';
import { useMatchingHeartbeat } from './sync/use-matching-heartbeat';

const MatchingChip = onDemand(() => import('./matching-chip').then((code) => code.MatchingChip));
const GameMatchFoundModal = onDemand(() =>
  import('./game-match-found-modal').then((code) => code.GameMatchFoundModal),
);

/** Keeps the search in sync from sign-in to sign-out, and shows the chip and the offer on every screen. */
export function MatchingManager() {
  useGameMatchSync(useAuthStore((s) => s.userId));
  useMatchingHeartbeat();
  const isSearching = useMatchingStore((s) => s.status === 'searching');
  useEffect(() => {
    // An offer lasts only seconds, so its code is loaded in advance.
    if (isSearching) GameMatchFoundModal.preload();
  }, [isSearching]);
  const isFound = useGameMatchStore((s) => s.status === 'found');
  return (
    <>
      {isSearching && <MatchingChip />}
      {isFound && <GameMatchFoundModal />}
    </>
  );
}
