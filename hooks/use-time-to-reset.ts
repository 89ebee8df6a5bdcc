import { timeToReset } from '@/lib/india-time';
import { serverNow } from '@/lib/server-clock';
import { useEverySecond } from './use-every-second';

/** "5h 12m" to the next midnight in India. */
export const useTimeToReset = (): string => useEverySecond(() => timeToReset(serverNow()));
