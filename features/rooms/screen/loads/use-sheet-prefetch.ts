// Prefetches the data of the room's sheets, so that they open without loading.
import { type QueryKey, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { getUserBackpackGifts } from '@/features/gifts/api';
import { prefetchGifts } from '@/features/gifts/prefetch-gifts';
import { getEmojiTabs } from '@/features/rooms/api';
import { followingQuery, friendsQuery } from '@/features/social/relations';
import { getWallet } from '@/hooks/use-wallet';
import { prewarmTopGifts } from '@/lib/assets';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { whenIdle } from '@/lib/when-idle';

/**
 * Counted from the moment the app becomes idle, not from mounting.
 */
const AFTER_MS = 2500;
const SECOND = 1000;

interface PrefetchedQuery {
  queryKey: QueryKey;
  queryFn: () => Promise<unknown>;
  staleTime: number;
  gcTime?: number;
}

/**
 * The spread tiers supply the times that an entry does not give itself. For the backpack, 30 *
 * 1000 = 30,000 ms: if its cached data is younger than that, `prefetchQuery` sends no request.
 */
const queries: PrefetchedQuery[] = [
  {
    queryKey: APP_QUERY_KEYS.user.backpack,
    queryFn: getUserBackpackGifts,
    staleTime: 30 * SECOND,
  },
  { queryKey: APP_QUERY_KEYS.user.wallet, queryFn: getWallet, ...QUERY_TIERS.wallet },
  { queryKey: APP_QUERY_KEYS.catalog.emojis, queryFn: getEmojiTabs, ...QUERY_TIERS.staticCatalog },
];

export function useSheetPrefetch(): void {
  const client = useQueryClient();
  useEffect(() => {
    // Stays undefined until the idle callback has run. `clearTimeout` accepts that.
    let timer: ReturnType<typeof setTimeout> | undefined;
    const cancel = whenIdle(() => {
      timer = setTimeout(() => {
        // `prefetchQuery` does not reject when a request fails, so its promises can be dropped.
        for (const query of queries) void client.prefetchQuery(query);
        void client.prefetchQuery(friendsQuery);
        void client.prefetchQuery(followingQuery);
        void prefetchGifts(client);
        prewarmTopGifts();
      }, AFTER_MS);
    });
    // Both steps must be undone: the component may unmount before the app is idle, or while the
    // timer is running.
    return () => {
      cancel();
      clearTimeout(timer);
    };
  }, [client]);
}
