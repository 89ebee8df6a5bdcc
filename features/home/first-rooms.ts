// What Home shows first. It is asked for while the code of that screen is still on its way.
import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';
import { getExploreRegions, searchRooms } from '@/features/rooms/discovery';
import { remember, storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { session } from '@/lib/session';
import { EXPLORE_DEFAULT_TAB_CONFIG } from './explore-config';
import { exploreRequest, suitingRegion } from './rules/explore-list';

export const regionsQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ['discovery', 'regions', userId],
    queryFn: getExploreRegions,
    staleTime: 3_600_000,
  });

export const exploreQuery = (region: string, subFilter: string) =>
  infiniteQueryOptions({
    queryKey: ['rooms', 'explore', region, subFilter],
    queryFn: ({ pageParam }) => searchRooms(exploreRequest(region, subFilter, pageParam)),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor || null,
    // Asked for ahead, the list is as new as the screen that comes to show it.
    staleTime: 5_000,
  });

/** Tells one user of this phone from another, and nobody who it is: it outlives the account. */
const regionKey = () => `tavrio.home.region:${session.userId()?.slice(-5)}`;

/** The one that suited the user at the last start: nobody has to wait for the list of regions again. */
export const lastRegion = () => storage.getString(regionKey());
export const keepRegion = (region: string) => remember(regionKey(), region);

/** Fails silently: the screen asks again. */
export async function askForFirstRooms(): Promise<void> {
  const userId = session.userId();
  if (!userId) return;
  const asked = queryClient.fetchQuery(regionsQuery(userId)).catch(() => undefined);
  let region = lastRegion();
  if (!region) {
    const regions = await asked;
    if (!regions || session.userId() !== userId) return;
    region = suitingRegion(regions.myRegion) ?? EXPLORE_DEFAULT_TAB_CONFIG;
  }
  await queryClient.prefetchInfiniteQuery(exploreQuery(region, 'all'));
}
