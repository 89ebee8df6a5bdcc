import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { listOf } from '@/lib/json';
import { useAuthStore } from '@/store/auth.store';
import { EXPLORE_DEFAULT_TAB_CONFIG } from '../explore-config';
import { regionsQuery } from '../first-rooms';
import { suitingRegion } from '../rules/explore-list';

/** Rooms don't wait longer for the list of regions. */
const PATIENCE_MS = 1_500;

/** The region of the explore list: the one that suits the user until they pick one themselves. */
export function useRegion(country?: string | null) {
  const userId = useAuthStore((s) => s.userId);
  const { data, isPending, failureCount } = useQuery(regionsQuery(userId));
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  const [picked, setPicked] = useState<string | null>(null);
  const suiting = suitingRegion(data?.myRegion, country);
  return {
    regions: listOf(data?.regions),
    region: picked ?? suiting ?? EXPLORE_DEFAULT_TAB_CONFIG,
    pick: setPicked,
    /** The list of another region would only flash up before the suiting one. */
    isChoosing: picked === null && isPending && failureCount === 0 && !isLate,
  };
}
