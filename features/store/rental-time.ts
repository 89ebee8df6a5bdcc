import { useEverySecond } from '@/hooks/use-every-second';
import { serverNow } from '@/lib/time/server-clock';

const MINUTE_MS = 60_000;

/** The server's time in whole minutes. It decides which rentals have ended. */
export const useRentalTime = (): number =>
  useEverySecond(() => Math.floor(serverNow() / MINUTE_MS) * MINUTE_MS);
