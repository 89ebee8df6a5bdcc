import { useInfiniteQuery } from '@tanstack/react-query';
import { joinPages, loadNextPage, nextCursorOf } from '@/lib/pages';
import type { Page } from '@/shared/wire/chat';

/** A list in pages, identified by `id`. It is not cached after the component has unmounted. */
export function usePages<Item>(
  id: string,
  load: (cursor: string | null) => Promise<Page<Item>>,
  idOf: (item: Item) => string,
) {
  const pages = useInfiniteQuery({
    queryKey: ['chat-pages', id],
    queryFn: ({ pageParam }) => load(pageParam),
    initialPageParam: null as string | null,
    getNextPageParam: nextCursorOf,
    gcTime: 0,
  });
  return {
    pages,
    items: joinPages(pages.data?.pages, idOf),
    loadMore: () => loadNextPage(pages),
  };
}
