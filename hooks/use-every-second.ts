import { useSyncExternalStore } from 'react';
import { sharedTicker } from '@/lib/app-activity';

const subscribe = (check: () => void) => sharedTicker.subscribe(check);

/** What `read` makes of the time, read anew every second while the application is looked at. Only another value redraws. */
export const useEverySecond = <Value extends string | number | boolean | null>(read: () => Value): Value =>
  useSyncExternalStore(subscribe, read);
