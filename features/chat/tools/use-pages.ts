import { useInfiniteQuery } from '@tanstack/react-query';
import type { Page } from '@/shared/wire/chat';

/** A list in pages, identified by `id`. It is not cached after the component has unmounted. */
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
