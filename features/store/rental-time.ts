import { useEverySecond } from '@/hooks/use-every-second';
import { serverNow } from '@/lib/time/server-clock';

const MINUTE_MS = 60_000;

/** The minute by which rentals run or have ended, by the clock of the server that ends them. */
export const useRentalTime = (): number =>
  useEverySecond(() => Math.floor(serverNow() / MINUTE_MS) * MINUTE_MS);
