import { useInfiniteQuery } from '@tanstack/react-query';
import { loadNextPage } from '@/lib/pages';
import { queryClient } from '@/lib/query-client';
import { exploreQuery } from '../first-rooms';
import { type ExplorePages, firstPageOnly, roomsOfPages } from '../rules/explore-list';

export function useExploreRooms(region: string, subFilter: string, enabled = true) {
  const { data, isPending, isLoadingError, ...pages } = useInfiniteQuery({
    ...exploreQuery(region, subFilter),
    enabled,
    select: roomsOfPages,
    // The screen reloads the list itself, and only its first page.
    refetchOnWindowFocus: false,
  });
  return {
    rooms: data,
    isPending,
    isFailed: isLoadingError,
    isLoadingMore: pages.isFetchingNextPage,
    refetch: pages.refetch,
    // Don't wait for a running refresh: the list reports only once that its end is reached.
    loadMore: () => loadNextPage(pages),
  };
}

/**
 * Reloads the list unless it was loaded after `since`. Only reloads the first page; the others follow when
 * the user scrolls there. `keepsPages` reloads all of them.
 */
export function reloadExploreRooms(
  region: string,
  subFilter: string,
  since = Number.POSITIVE_INFINITY,
  keepsPages = false,
): void {
  const { queryKey } = exploreQuery(region, subFilter);
  if ((queryClient.getQueryState(queryKey)?.dataUpdatedAt ?? 0) >= since) return;
  const isLong = !keepsPages && (queryClient.getQueryData<ExplorePages>(queryKey)?.pages.length ?? 0) > 1;
  if (isLong) queryClient.setQueryData<ExplorePages>(queryKey, firstPageOnly);
  // Cancel a running request, because it would still load every page.
  void queryClient.refetchQueries({ queryKey, exact: true }, { cancelRefetch: isLong });
}
