import { timeToReset } from '@/lib/time/india-time';
import { serverNow } from '@/lib/time/server-clock';
import { useEverySecond } from './use-every-second';

/** "5h 12m" to the next midnight in India. */
export const useTimeToReset = (): string => useEverySecond(() => timeToReset(serverNow()));
