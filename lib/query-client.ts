import { QueryClient } from '@tanstack/react-query';
import { ApiError } from './api-error';
import { session } from './session';

/** Tries again what may pass by itself: a lost connection, a time-out, a busy or broken server. */
export function shouldRetryQuery(failureCount: number, error: unknown): boolean {
  if (failureCount >= 3) return false;
  if (!(error instanceof ApiError)) return true;
  return error.status === 408 || error.status === 429 || error.status >= 500;
}

export const queryClient = new QueryClient({
  defaultOptions: {
    // Without a network a load fails like any other, so that it is told; it begins again when the network is back.
    queries: { retry: shouldRetryQuery, networkMode: 'always', refetchOnReconnect: true },
    mutations: { networkMode: 'always' },
  },
});

const SECOND = 1_000;
const MINUTE = 60 * SECOND;

/** How long fetched data counts as fresh, and how long it is kept when nobody reads it. */
export const QUERY_TIERS = {
  staticCatalog: { staleTime: 15 * MINUTE, gcTime: 60 * MINUTE },
  userProfile: { staleTime: MINUTE, gcTime: 10 * MINUTE },
  wallet: { staleTime: 10 * SECOND, gcTime: 5 * MINUTE },
  liveRoom: { staleTime: 0, gcTime: 5 * MINUTE },
} as const;

const inflight = new Map<string, Promise<unknown>>();

/** Runs `start` once for all who ask for `key` while it is under way. Users of the same phone share nothing. */
export function dedupeInflight<T>(key: string, start: () => Promise<T>): Promise<T> {
  const ownKey = `${session.userId()} ${key}`;
  const running = inflight.get(ownKey);
  if (running) return running as Promise<T>;
  const work = start();
  inflight.set(ownKey, work);
  const settled = () => {
    if (inflight.get(ownKey) === work) inflight.delete(ownKey);
  };
  work.then(settled, settled);
  return work;
}
