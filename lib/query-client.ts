import { type Query, QueryClient, type QueryKey } from '@tanstack/react-query';
import { ApiError } from './api/error';

export { dedupeInflight } from './api/share-inflight';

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

/** First loads that were under way when something changed. The library takes their answer for the new state. */
const overtaken = new WeakSet<Query>();

queryClient.getQueryCache().subscribe((event) => {
  if (event.type !== 'updated') return;
  const { query, action } = event;
  const { data, fetchStatus } = query.state;
  if (action.type === 'invalidate' && data === undefined && fetchStatus === 'fetching') overtaken.add(query);
  if (action.type === 'success' && overtaken.delete(query))
    void queryClient.invalidateQueries({ queryKey: query.queryKey, exact: true });
});

/** Loads whatever on screen has failed: one press on "Try Again" gives back all that a bad moment took. */
export const retryFailedLoads = (): Promise<void> =>
  queryClient.refetchQueries({ type: 'active', predicate: ({ state }) => state.status === 'error' });

/** For an action that changed several things: all of them are loaded again, and whoever waits has them. */
export const refreshAll = (keys: readonly QueryKey[]) =>
  Promise.allSettled(keys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));

const SECOND = 1_000;
const MINUTE = 60 * SECOND;

/** How long fetched data counts as fresh, and how long it is kept when nobody reads it. */
export const QUERY_TIERS = {
  staticCatalog: { staleTime: 15 * MINUTE, gcTime: 60 * MINUTE },
  userProfile: { staleTime: MINUTE, gcTime: 10 * MINUTE },
  wallet: { staleTime: 10 * SECOND, gcTime: 5 * MINUTE },
  liveRoom: { staleTime: 0, gcTime: 5 * MINUTE },
} as const;
