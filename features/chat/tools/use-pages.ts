import { useInfiniteQuery } from '@tanstack/react-query';
import type { Page } from '@/shared/wire/chat';

/** A list that is loaded page by page for as long as it is looked at. `id` names it: another one starts afresh. */
export function usePages<Item>(id: string, load: (cursor: string | null) => Promise<Page<Item>>) {
  const pages = useInfiniteQuery({
    queryKey: ['chat-pages', id],
    queryFn: ({ pageParam }) => load(pageParam),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
    gcTime: 0,
  });
  return {
    pages,
    items: pages.data?.pages.flatMap(({ items }) => items ?? []),
    loadMore: () => {
      if (pages.hasNextPage && !pages.isFetchingNextPage) void pages.fetchNextPage();
    },
  };
}
