import { useSyncExternalStore } from 'react';
import { sharedTicker } from '@/lib/app-activity';

const subscribe = (check: () => void) => sharedTicker.subscribe(check);

/** Calls `read` every second while the application is in front. Renders only when the result changes. */
export const useEverySecond = <Value extends string | number | boolean | null>(read: () => Value): Value =>
  useSyncExternalStore(subscribe, read);
