// The free gift can be sent every two minutes. The remaining time is cached and survives closing the drawer.
import { type QueryClient, useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useCountdown } from '@/hooks/use-countdown';
import { apiFetch } from '@/lib/api/client';
import { sharedTicker } from '@/lib/app-activity';

const KEY = ['free-gift-cooldown'];
const PAUSE_SECONDS = 120;
const POLL_MS = 2_000;

interface Pause {
  remainingSeconds: number;
}

const setPause = (cache: QueryClient, remainingSeconds: number) =>
  cache.setQueryData<Pause>(KEY, { remainingSeconds });

export const beginPause = (cache: QueryClient): void => void setPause(cache, PAUSE_SECONDS);
export const endPause = (cache: QueryClient): void => void setPause(cache, 0);
export const reloadPause = (cache: QueryClient): void => void cache.invalidateQueries({ queryKey: KEY });

const ticker = (tick: () => void) => sharedTicker.subscribe(tick);

/** Seconds until the free gift can be sent again. */
export function useFreeGiftPause(isVisible: boolean): number {
  const { data, dataUpdatedAt } = useQuery({
    queryKey: KEY,
    queryFn: () => apiFetch<Pause>('/gifts/free-cooldown'),
    enabled: isVisible,
    refetchInterval: ({ state }) => (state.data && state.data.remainingSeconds > 0 ? POLL_MS : false),
  });
  const { seconds, start } = useCountdown(ticker);
  const remaining = data?.remainingSeconds ?? 0;
  useEffect(() => {
    const age = Math.floor((Date.now() - dataUpdatedAt) / 1000);
    start(Math.max(0, remaining - age));
  }, [remaining, dataUpdatedAt, start]);
  return seconds;
}
