// The viewer's own applications. One query serves all families.
import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { queryClient } from '@/lib/query-client';
import type { OwnApplication } from '@/shared/wire/family';
import { useAuthStore } from '@/store/auth.store';
import { getMyClanApplications } from '../api';
import { CLAN_KEYS } from '../refresh';

/**
 * For 30 seconds, another component that mounts with this hook gets the cached list without a new
 * request.
 */
const FRESH_MS = 30_000;
/**
 * One shared array, because a new `[]` on each render would make useMemo below start over until
 * data arrives.
 */
const NONE: OwnApplication[] = [];

/**
 * Without a clanId no application matches, so isPending is false, while the lists and isPendingFor
 * still work. The family browser needs only such an answer per row.
 */
export function useMyFamilyApplication(clanId?: string) {
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  const { data, isLoading, refetch } = useQuery({
    queryKey: CLAN_KEYS.myApplications,
    queryFn: getMyClanApplications,
    enabled: isSignedIn,
    staleTime: FRESH_MS,
  });
  const applications = data ?? NONE;
  const derived = useMemo(() => {
    const pendingApplications = applications.filter(({ status }) => status === 'pending');
    const pendingClanIds = new Set(pendingApplications.map((one) => one.clanId));
    return { pendingApplications, pendingClanIds };
  }, [applications]);
  const isForThisFamily = (one: OwnApplication) => one.clanId === clanId;
  const pendingApplication = derived.pendingApplications.find(isForThisFamily);
  return {
    applications,
    ...derived,
    isPending: !!pendingApplication,
    isPendingFor: (id: string) => derived.pendingClanIds.has(id),
    application: applications.find(isForThisFamily),
    pendingApplication,
    isLoading,
    refetch,
    // Makes the list stale at once, whatever is left of the 30 seconds.
    invalidate: () => queryClient.invalidateQueries({ queryKey: CLAN_KEYS.myApplications }),
  };
}
