import { useInfiniteQuery, useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { type FeedTab, getSocialFeedPage } from '@/features/social/api';
import { joinPages, loadFilledPage, nextCursorOf } from '@/lib/pages';
import { useEvent } from '@/lib/use-event';
import { getDefaultFeedCountry, getFeedQueryKey } from '../feed-rules';

const FRESH_MS = 60_000;
/** On return to the screen, the feed is loaded again if it is older. */
const FRESH_ON_RETURN_MS = 10_000;
const ALL_COUNTRIES = 'ALL';

/** Each tab has its own feed, and the trending tab one for each country. */
export function useFeed(viewerCountry?: string | null) {
  const queryClient = useQueryClient();
  const [tab, setTab] = useState<FeedTab>('trending');
  const [selected, setSelected] = useState(ALL_COUNTRIES);
  const trendingCountry = selected === ALL_COUNTRIES ? getDefaultFeedCountry(viewerCountry) : selected;
  const country = tab === 'trending' ? trendingCountry : undefined;
  const key = getFeedQueryKey(tab, country);
  const feed = useInfiniteQuery({
    queryKey: key,
    queryFn: ({ pageParam }) =>
      loadFilledPage(
        pageParam,
        (cursor) => getSocialFeedPage(tab, cursor, country),
        ({ items }) => items,
      ),
    initialPageParam: null as string | null,
    getNextPageParam: nextCursorOf,
    staleTime: FRESH_MS,
  });

  const renew = useEvent(() => {
    const updatedAt = queryClient.getQueryState(key)?.dataUpdatedAt ?? 0;
    if (Date.now() - updatedAt > FRESH_ON_RETURN_MS)
      void queryClient.refetchQueries({ queryKey: key, exact: true }, { cancelRefetch: false });
  });
  useFocusEffect(useCallback(() => renew(), []));
  return {
    tab,
    setTab,
    selectedCountry: selected,
    selectCountry: setSelected,
    key,
    feed,
    items: joinPages(feed.data?.pages, ({ _id }) => _id),
  };
}
