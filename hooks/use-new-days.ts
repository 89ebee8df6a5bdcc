import type { QueryKey } from '@tanstack/react-query';
import { useEffect } from 'react';
import { refreshAll } from '@/lib/query-client';
import { msToIndiaMidnight } from '@/lib/time/india-time';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';

/** Whoever asks a moment too early reads yesterday's answer for the whole day. */
const MARGIN_MS = 1_000;

/** A new day in India brings new gold: these are loaded again, as yesterday's answer would call it claimed. */
export function useNewDays(...keys: QueryKey[]): void {
  const renew = useEvent(() => void refreshAll(keys));
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      const left = msToIndiaMidnight(serverNow()) + MARGIN_MS;
      timer = setTimeout(() => {
        renew();
        wait();
      }, left);
    };
    wait();
    return () => clearTimeout(timer);
  }, []);
}
