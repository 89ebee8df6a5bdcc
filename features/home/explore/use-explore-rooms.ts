import { useInfiniteQuery } from '@tanstack/react-query';
import { queryClient } from '@/lib/query-client';
import { exploreQuery } from '../first-rooms';
import { type ExplorePages, firstPageOnly, roomsOfPages } from '../rules/explore-list';

export function useExploreRooms(region: string, subFilter: string, enabled = true) {
  const { data, isPending, isLoadingError, ...pages } = useInfiniteQuery({
    ...exploreQuery(region, subFilter),
    enabled,
    select: roomsOfPages,
    // The screen does that itself, and with one page only.
    refetchOnWindowFocus: false,
  });
  return {
    rooms: data,
    isPending,
    isFailed: isLoadingError,
    isLoadingMore: pages.isFetchingNextPage,
    refetch: pages.refetch,
    // Also while the list is being renewed: whoever waits at its end reaches it only once.
    loadMore: async () => {
      if (pages.hasNextPage && !pages.isFetchingNextPage) await pages.fetchNextPage();
    },
  };
}

/**
 * Loads the list anew unless that has happened since `since`. Of a long one only the first page: the others follow
 * when somebody scrolls there.
 */
export function reloadExploreRooms(
  region: string,
  subFilter: string,
  since = Number.POSITIVE_INFINITY,
): void {
  const { queryKey } = exploreQuery(region, subFilter);
  if ((queryClient.getQueryState(queryKey)?.dataUpdatedAt ?? 0) >= since) return;
  const isLong = (queryClient.getQueryData<ExplorePages>(queryKey)?.pages.length ?? 0) > 1;
  if (isLong) queryClient.setQueryData<ExplorePages>(queryKey, firstPageOnly);
  // A request that is on its way would still bring every page.
  void queryClient.refetchQueries({ queryKey, exact: true }, { cancelRefetch: isLong });
}
