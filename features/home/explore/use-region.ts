import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { listOf } from '@/lib/api/json';
import { useAuthStore } from '@/store/auth.store';
import { EXPLORE_DEFAULT_TAB_CONFIG } from '../explore-config';
import { keepRegion, lastRegion, regionsQuery } from '../first-rooms';
import { suggestedRegion } from '../rules/explore-list';

/** How long the rooms wait for the list of regions. */
const PATIENCE_MS = 1_500;

/**
 * The region of the explore list: the suggested one until the user picks another. It doesn't change by itself
 * once rooms are shown, because the user may be about to tap one.
 */
export function useRegion(country?: string | null) {
  const userId = useAuthStore((s) => s.userId);
  const { data } = useQuery(regionsQuery(userId));
  const [last] = useState(lastRegion);
  const [picked, setPicked] = useState<string | null>(null);
  const suggested = suggestedRegion(data?.myRegion, country);
  useEffect(() => {
    if (suggested) keepRegion(suggested);
  }, [suggested]);

  const isUndecided = picked === null && !last && !data;
  useEffect(() => {
    if (!isUndecided) return;
    const timer = setTimeout(() => setPicked(EXPLORE_DEFAULT_TAB_CONFIG), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [isUndecided]);
  return {
    regions: listOf(data?.regions),
    region: picked ?? last ?? suggested ?? EXPLORE_DEFAULT_TAB_CONFIG,
    pick: setPicked,
    /** True while the suggested region is unknown. Load no rooms yet: those of another region would only flash up. */
    isUndecided,
  };
}
