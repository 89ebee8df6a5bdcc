import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { getExploreRegions } from '@/features/rooms/api';
import { useAuthStore } from '@/store/auth.store';
import { EXPLORE_DEFAULT_TAB_CONFIG } from '../explore-config';
import { suitingRegion } from '../rules/explore-list';

const FRESH_MS = 3_600_000;

/** The region of the explore list: the one that suits the user until they pick one themselves. */
export function useRegion(country?: string | null) {
  const userId = useAuthStore((s) => s.userId);
  const { data, isPending, failureCount } = useQuery({
    queryKey: ['discovery', 'regions', userId],
    queryFn: getExploreRegions,
    staleTime: FRESH_MS,
  });
  const [picked, setPicked] = useState<string | null>(null);
  const suiting = suitingRegion(data?.myRegion, country);
  return {
    regions: data?.regions ?? [],
    region: picked ?? suiting ?? EXPLORE_DEFAULT_TAB_CONFIG,
    pick: setPicked,
    /** The list of another region would only flash up before the suiting one. */
    isChoosing: picked === null && isPending && failureCount === 0,
  };
}
