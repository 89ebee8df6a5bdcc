import { useSyncExternalStore } from 'react';
import { serverNow } from '@/lib/time/server-clock';

/** Instants further away get no timer: the screen will have rendered again by then. */
const LONGEST_WAIT_MS = 24 * 3_600_000;

/** Whether an instant is still in the future. Renders again when it passes. */
export function useIsInFuture(instant?: string | number | null): boolean {
  const time = new Date(instant ?? Number.NaN).getTime();
  const subscribe = (onPassed: () => void) => {
    const left = time - serverNow();
    const timer = left > 0 && left < LONGEST_WAIT_MS ? setTimeout(onPassed, left + 1) : undefined;
    return () => clearTimeout(timer);
  };
  return useSyncExternalStore(subscribe, () => time > serverNow());
}
