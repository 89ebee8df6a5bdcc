// State of the drawer's tab and selected gift.
import { useQuery } from '@tanstack/react-query';
import { useEffect, useMemo, useState } from 'react';
import { prefetchGift, prefetchVisibleGiftTab } from '@/lib/assets';
import { tick } from '@/lib/platform/haptics';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { Gift } from '@/shared/wire/gift';
import { listGiftCatalog } from '../api';
import { filterDrawerGifts, type GiftTab } from './catalogue';

const FRESH_MS = 300_000;

export function useGiftChoice(isVisible: boolean) {
  const catalogue = useQuery({
    queryKey: APP_QUERY_KEYS.catalog.gifts,
    queryFn: () => listGiftCatalog(),
    staleTime: FRESH_MS,
  });
  const [tab, setTab] = useState<GiftTab>('basic');
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const gifts = useMemo(() => filterDrawerGifts(catalogue.data, tab), [catalogue.data, tab]);
  const gift = gifts.find(({ _id }) => _id === selectedId) ?? gifts[0];
  // Remembers the preselected gift, too. Otherwise, a reloaded catalogue could replace it just before "Send" is pressed.
  if (gift && gift._id !== selectedId) setSelectedId(gift._id);

  useEffect(() => {
    if (isVisible) prefetchVisibleGiftTab(gifts);
  }, [isVisible, gifts]);

  return {
    tab,
    catalogue,
    gifts,
    gift,
    isSuperCoin: gift?.currency === 'super_coin' || tab === 'super_coin',
    openTab(next: GiftTab) {
      setTab(next);
      // Each tab starts with its first gift selected.
      if (next !== tab) setSelectedId(null);
    },
    select(chosen: Gift) {
      tick();
      setSelectedId(chosen._id);
      prefetchGift(chosen.assetKey || chosen.animationAssetUrl);
    },
  };
}

export type GiftChoice = ReturnType<typeof useGiftChoice>;
