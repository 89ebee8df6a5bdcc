// The sheets of a room open at once when what they list is there already.
import { type QueryKey, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { listFriends } from '@/features/friends/api';
import { getEmojiTabs } from '@/features/rooms/api';
import { getWallet } from '@/hooks/use-wallet';
import { apiFetch } from '@/lib/api-client';
import { prewarmTopGifts } from '@/lib/assets';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { whenIdle } from '@/lib/when-idle';

const AFTER_MS = 2500;
const SECOND = 1000;

interface Warm {
  queryKey: QueryKey;
  queryFn: () => Promise<unknown>;
  staleTime: number;
  gcTime?: number;
}

const caches: Warm[] = [
  {
    queryKey: APP_QUERY_KEYS.catalog.gifts,
    queryFn: () => apiFetch('/gifts'),
    ...QUERY_TIERS.staticCatalog,
  },
  {
    queryKey: APP_QUERY_KEYS.user.backpack,
    queryFn: () => apiFetch('/gifts/backpack'),
    staleTime: 30 * SECOND,
  },
  { queryKey: APP_QUERY_KEYS.user.wallet, queryFn: getWallet, ...QUERY_TIERS.wallet },
  { queryKey: APP_QUERY_KEYS.catalog.emojis, queryFn: getEmojiTabs, ...QUERY_TIERS.staticCatalog },
  { queryKey: ['friends'], queryFn: listFriends, staleTime: 60 * SECOND },
  {
    queryKey: ['following-list', 'flat'],
    queryFn: () => apiFetch('/follows/following'),
    staleTime: 60 * SECOND,
  },
];

export function useSheetPrefetch(): void {
  const client = useQueryClient();
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const cancel = whenIdle(() => {
      timer = setTimeout(() => {
        for (const query of caches) void client.prefetchQuery(query);
        prewarmTopGifts();
      }, AFTER_MS);
    });
    return () => {
      cancel();
      clearTimeout(timer);
    };
  }, [client]);
}
