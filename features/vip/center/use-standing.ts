// The user's ranks according to the server, and new tiers to celebrate.
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useNewDays } from '@/hooks/use-new-days';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, OWN_RECORD_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { getVipStatus } from '../api';
import { standingOf } from '../purchase/offer';
import { newPerksAt, noteTier } from './tier-up';
import type { TierUp } from './tier-up-sheet';

/**
 * Spares a request when the screen opens again within 30 seconds. A return to the window ignores
 * this limit, because refetchOnWindowFocus is "always".
 */
const FRESH_MS = 30_000;

export const refreshOwnRecord = () => void refreshAll(OWN_RECORD_KEYS);

export function useStanding(track: string) {
  const status = useQuery({
    queryKey: APP_QUERY_KEYS.user.vipStatus,
    queryFn: getVipStatus,
    staleTime: FRESH_MS,
    refetchOnWindowFocus: 'always',
  });
  const { currentTier, isTierActive } = standingOf(track, status.data);

  // Selects the user's own tier, even an expired one, until they choose another. Resets the choice when their
  // own tier changes.
  const ownTier = currentTier || 1;
  // Joins all that should reset the choice. When "aristocracy 3 true" becomes "aristocracy 4
  // true", a choice of tier 6 no longer matches and gives way to 4.
  const standing = `${track} ${currentTier} ${isTierActive}`;
  const [choice, setChoice] = useState({ standing, tier: ownTier });
  // Setting state while rendering makes React render again at once, and the condition ends the
  // loop. The result below still checks the standing, so this pass doesn't return an outdated
  // choice either.
  if (choice.standing !== standing) setChoice({ standing, tier: ownTier });

  useNewDays(APP_QUERY_KEYS.user.vipStatus);
  return {
    status,
    currentTier,
    isTierActive,
    selectedTier: choice.standing === standing ? choice.tier : ownTier,
    selectTier: (tier: number) => setChoice({ standing, tier }),
    ...useTierUp(track, currentTier),
  };
}

function useTierUp(track: string, currentTier: number) {
  const userId = useAuthStore((s) => s.userId);
  const [tierUp, setTierUp] = useState<TierUp | null>(null);
  useEffect(() => {
    // noteTier comes last because it writes to storage: it mustn't run without a user or a tier,
    // and a repeated call with the same tier returns false.
    if (userId && currentTier > 0 && noteTier(userId, track, currentTier))
      setTierUp({ tier: currentTier, perks: newPerksAt(track, currentTier) });
  }, [userId, track, currentTier]);
  return { tierUp, closeTierUp: () => setTierUp(null) };
}
