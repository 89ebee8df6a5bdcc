// The queries for Home's first rooms. They start while the code of the screen is still loading.
import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';
import { getExploreRegions, searchRooms } from '@/features/rooms/discovery';
import { remember, storage } from '@/lib/mmkv';
import { loadFilledPage, nextCursorOf } from '@/lib/pages';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { session } from '@/lib/session';
import { EXPLORE_DEFAULT_TAB_CONFIG } from './explore-config';
import { exploreRequest, suggestedRegion } from './rules/explore-list';

export const regionsQuery = (userId: string | null) =>
  queryOptions({
    queryKey: APP_QUERY_KEYS.catalog.regions(userId),
    queryFn: getExploreRegions,
    staleTime: 3_600_000,
  });

export const exploreQuery = (region: string, subFilter: string) =>
  infiniteQueryOptions({
    queryKey: [...APP_QUERY_KEYS.rooms.all, 'explore', region, subFilter],
    queryFn: ({ pageParam }) =>
      loadFilledPage(
        pageParam,
        (cursor) => searchRooms(exploreRequest(region, subFilter, cursor)),
        ({ rooms }) => rooms,
      ),
    initialPageParam: null as string | null,
    getNextPageParam: nextCursorOf,
    // The list was loaded just before the screen appears, and needs no reload then.
    staleTime: 5_000,
  });

/**
 * Five characters distinguish the phone's users without identifying them: the entry stays after the account
 * is deleted.
 */
const regionKey = () => `tavrio.home.region:${session.userId()?.slice(-5)}`;

/** The region suggested at the last start, so that the rooms need not wait for the list of regions. */
export const lastRegion = () => storage.getString(regionKey());
export const keepRegion = (region: string) => remember(regionKey(), region);

/** Loads the rooms that the screen will show first. Ignores errors, because the screen then loads them itself. */
export async function prefetchFirstRooms(): Promise<void> {
  const userId = session.userId();
  if (!userId) return;
  const regionsRequest = queryClient.fetchQuery(regionsQuery(userId)).catch(() => undefined);
  let region = lastRegion();
  if (!region) {
    const regions = await regionsRequest;
    if (!regions || session.userId() !== userId) return;
    region = suggestedRegion(regions.myRegion) ?? EXPLORE_DEFAULT_TAB_CONFIG;
  }
  await queryClient.prefetchInfiniteQuery(exploreQuery(region, 'all'));
}
