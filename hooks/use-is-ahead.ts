import { useSyncExternalStore } from 'react';
import { serverNow } from '@/lib/time/server-clock';

/** What lies farther ahead is looked at again before, whenever its screen is drawn. */
const LONGEST_WAIT_MS = 24 * 3_600_000;

/** Whether an instant still lies ahead. Redraws when it passes. */
export function useIsAhead(instant?: string | number | null): boolean {
  const time = new Date(instant ?? Number.NaN).getTime();
  const subscribe = (onPassed: () => void) => {
    const left = time - serverNow();
    const timer = left > 0 && left < LONGEST_WAIT_MS ? setTimeout(onPassed, left + 1) : undefined;
    return () => clearTimeout(timer);
  };
  return useSyncExternalStore(subscribe, () => time > serverNow());
}
