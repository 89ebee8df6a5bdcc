// What the server knows of the user's ranks, and the rises to celebrate.
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { refresh } from '@/features/store/refresh';
import { msToIndiaMidnight } from '@/lib/india-time';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { serverNow } from '@/lib/server-clock';
import { useAuthStore } from '@/store/auth.store';
import { getVipStatus } from '../api';
import { standingOf } from '../purchase/offer';
import { newPerksAt, noteTier } from './tier-up';
import type { TierUp } from './tier-up-sheet';

const FRESH_MS = 30_000;
const MARGIN_MS = 1_000;

export const refreshOwnRecord = (): void => refresh('user-profile', 'user-me', 'users-batch');

export function useStanding(track: string) {
  const status = useQuery({
    queryKey: APP_QUERY_KEYS.user.vipStatus,
    queryFn: getVipStatus,
    staleTime: FRESH_MS,
  });
  const { currentTier, isTierActive } = standingOf(track, status.data);

  // The ladder shows the user's own tier, also one that has run out, until another is chosen, and again whenever the own one changes.
  const own = currentTier || 1;
  const standing = `${track} ${currentTier} ${isTierActive}`;
  const [choice, setChoice] = useState({ standing, tier: own });
  if (choice.standing !== standing) setChoice({ standing, tier: own });

  useNewDays();
  return {
    status,
    currentTier,
    isTierActive,
    selectedTier: choice.standing === standing ? choice.tier : own,
    selectTier: (tier: number) => setChoice({ standing, tier }),
    ...useTierUp(track, currentTier),
  };
}

function useTierUp(track: string, currentTier: number) {
  const userId = useAuthStore((s) => s.userId);
  const [tierUp, setTierUp] = useState<TierUp | null>(null);
  useEffect(() => {
    if (userId && currentTier > 0 && noteTier(userId, track, currentTier))
      setTierUp({ tier: currentTier, perks: newPerksAt(track, currentTier) });
  }, [userId, track, currentTier]);
  return { tierUp, closeTierUp: () => setTierUp(null) };
}

/** A new day in India brings new gold: the status of yesterday would call it claimed. */
function useNewDays(): void {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      const left = msToIndiaMidnight(serverNow()) + MARGIN_MS;
      timer = setTimeout(() => {
        refresh('vip-status');
        wait();
      }, left);
    };
    wait();
    return () => clearTimeout(timer);
  }, []);
}
