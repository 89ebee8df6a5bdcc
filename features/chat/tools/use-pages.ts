import { useEffect, useState } from 'react';
import { useEvent } from '@/lib/use-event';
import type { Page } from '@/shared/wire/chat';

interface Loaded<Item> {
  id: string;
  items: Item[];
  cursor: string | null;
}

/**
 * A list that is loaded page by page for as long as it is looked at. `id` names it: another one starts afresh, and late
 * answers of the one before are dropped. A first page that fails is an empty list; a later one is asked for again.
 */
export function usePages<Item>(id: string, load: (cursor: string | null) => Promise<Page<Item>>) {
  const [loaded, setLoaded] = useState<Loaded<Item> | null>(null);
  const [loadingMoreOf, setLoadingMoreOf] = useState<string | null>(null);
  const loadPage = useEvent(load);
  const list = loaded?.id === id ? loaded : null;

  useEffect(() => {
    let isWanted = true;
    const show = (items: Item[], cursor: string | null = null) => {
      if (isWanted) setLoaded({ id, items, cursor });
    };
    loadPage(null).then(
      (page) => show(page?.items ?? [], page?.nextCursor),
      () => show([]),
    );
    return () => {
      isWanted = false;
    };
  }, [id]);

  const loadMore = async () => {
    if (!list?.cursor || loadingMoreOf === list.cursor) return;
    const { cursor } = list;
    setLoadingMoreOf(cursor);
    try {
      const page = await loadPage(cursor);
      setLoaded((now) =>
        now?.id === id && now.cursor === cursor
          ? { id, items: [...now.items, ...(page.items ?? [])], cursor: page.nextCursor ?? null }
          : now,
      );
    } catch {
      // The next look at the end asks again.
    }
    setLoadingMoreOf(null);
  };
  return {
    items: list?.items ?? [],
    isLoading: !list,
    isLoadingMore: loadingMoreOf !== null,
    loadMore: () => void loadMore(),
  };
}
