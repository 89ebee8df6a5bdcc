import { useInfiniteQuery } from '@tanstack/react-query';
import { searchRooms } from '@/features/rooms/api';
import { queryClient } from '@/lib/query-client';
import { type ExplorePages, exploreRequest, firstPageOnly, roomsOfPages } from '../rules/explore-list';

const exploreKey = (region: string, subFilter: string) => ['rooms', 'explore', region, subFilter] as const;

export function useExploreRooms(region: string, subFilter: string) {
  const { data, isPending, isFetchingNextPage, hasNextPage, fetchNextPage, refetch } = useInfiniteQuery({
    queryKey: exploreKey(region, subFilter),
    queryFn: ({ pageParam }) => searchRooms(exploreRequest(region, subFilter, pageParam)),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor || null,
    select: roomsOfPages,
    // The screen does that itself, and with one page only.
    refetchOnWindowFocus: false,
  });
  return {
    rooms: data,
    isPending,
    isLoadingMore: isFetchingNextPage,
    refetch,
    // Also while the list is being renewed: whoever waits at its end reaches it only once.
    loadMore: async () => {
      if (hasNextPage && !isFetchingNextPage) await fetchNextPage();
    },
  };
}

/** Loads the list anew. Of a long one only the first page: the others follow when somebody scrolls there. */
export function reloadExploreRooms(region: string, subFilter: string): void {
  const queryKey = exploreKey(region, subFilter);
  const isLong = (queryClient.getQueryData<ExplorePages>(queryKey)?.pages.length ?? 0) > 1;
  if (isLong) queryClient.setQueryData<ExplorePages>(queryKey, firstPageOnly);
  // A request that is on its way would still bring every page.
  void queryClient.refetchQueries({ queryKey, exact: true }, { cancelRefetch: isLong });
}
