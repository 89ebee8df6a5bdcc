import type { QueryKey } from '@tanstack/react-query';
import { useEffect } from 'react';
import { refreshAll } from '@/lib/query-client';
import { msToIndiaMidnight } from '@/lib/time/india-time';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';

/** Waits until just after midnight: an earlier request would show yesterday's response for the whole day. */
const MARGIN_MS = 1_000;
/** Midnight comes for all clients at once, so each of them waits a random part of this time. */
const SPREAD_MS = 10_000;

/** Reloads these queries at midnight in India, when daily rewards can be claimed again. */
export function useNewDays(...keys: QueryKey[]): void {
  const renew = useEvent(() => void refreshAll(keys));
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      const left = msToIndiaMidnight(serverNow()) + MARGIN_MS + Math.random() * SPREAD_MS;
      timer = setTimeout(() => {
        renew();
        wait();
      }, left);
    };
    wait();
    return () => clearTimeout(timer);
  }, []);
}
