import { focusManager, type Query, QueryClient, type QueryKey } from '@tanstack/react-query';
import { ApiError } from './api/error';
import { serverNow } from './time/server-clock';

export { dedupeInflight } from './api/share-inflight';

/** Retries errors that may be temporary: a lost connection, a timeout, a busy or broken server. */
export function shouldRetryQuery(failureCount: number, error: unknown): boolean {
  if (failureCount >= 3) return false;
  if (!(error instanceof ApiError)) return true;
  return error.status === 408 || error.status === 429 || error.status >= 500;
}

/** The pause that a busy server asks for, in milliseconds. `Retry-After` holds seconds or a date. */
function requestedPauseMs(error: unknown): number {
  const retryAfter = (error instanceof ApiError && error.headers?.get('retry-after')) || '0';
  return Math.max(0, Number(retryAfter) * 1_000 || Date.parse(retryAfter) - serverNow() || 0);
}

/** If the server asks for a longer pause, the query fails at once, and the user can try again. */
const MAX_REQUESTED_PAUSE_MS = 10_000;

export const queryRetries = {
  retry: (failureCount: number, error: unknown): boolean =>
    shouldRetryQuery(failureCount, error) && requestedPauseMs(error) <= MAX_REQUESTED_PAUSE_MS,
  /** 1, 2, 4 seconds, each shortened by up to half at random, so that clients don't all retry at once. */
  retryDelay: (failureCount: number, error: unknown): number =>
    requestedPauseMs(error) + 1_000 * 2 ** failureCount * (1 - Math.random() / 2),
};

export const queryClient = new QueryClient({
  defaultOptions: {
    // Offline, queries fail instead of pausing, so that screens say so. They restart with the network.
    queries: { ...queryRetries, networkMode: 'always', refetchOnReconnect: true },
    mutations: { networkMode: 'always' },
  },
});

// If the phone's clock was set back, data loaded before would count as fresh until the clock has caught up.
focusManager.subscribe((isFocused) => {
  const now = Date.now();
  if (isFocused) void queryClient.invalidateQueries({ predicate: ({ state }) => state.dataUpdatedAt > now });
});

/** First loads that were invalidated while running. The library would take their old data for fresh. */
const overtaken = new WeakSet<Query>();

queryClient.getQueryCache().subscribe((event) => {
  if (event.type !== 'updated') return;
  const { query, action } = event;
  const { data, fetchStatus } = query.state;
  if (action.type === 'invalidate' && data === undefined && fetchStatus === 'fetching') overtaken.add(query);
  if (action.type === 'success' && overtaken.delete(query))
    void queryClient.invalidateQueries({ queryKey: query.queryKey, exact: true });
});

/** Reloads all failed queries on screen, so that one press on "Try Again" is enough. */
export const retryFailedLoads = (): Promise<void> =>
  queryClient.refetchQueries({ type: 'active', predicate: ({ state }) => state.status === 'error' });

/**
 * Reloads what failed on screen while the server or the network was down. Refusals stay: loading again would close a
 * room's PIN card while the user types.
 */
export const retryInterruptedLoads = (): Promise<void> =>
  queryClient.refetchQueries({
    type: 'active',
    predicate: ({ state }) => state.status === 'error' && shouldRetryQuery(0, state.error),
  });

/** Invalidates several queries. Resolves when those on screen are loaded again; never rejects. */
export const refreshAll = (keys: readonly QueryKey[]) =>
  Promise.allSettled(keys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));

/**
 * Calls `correct` when the running requests of these queries have ended: their responses may be older than a change that
 * was made in the cache meanwhile. Does nothing if none are running.
 */
export function whenLoaded(cache: QueryClient, queryKey: QueryKey, correct: () => void): void {
  const isLoading = () => cache.isFetching({ queryKey }) > 0;
  if (!isLoading()) return;
  const stop = cache.getQueryCache().subscribe(() => {
    if (isLoading()) return;
    stop();
    correct();
  });
}

const SECOND = 1_000;
const MINUTE = 60 * SECOND;

/** How long fetched data counts as fresh, and how long it is kept when nobody reads it. */
export const QUERY_TIERS = {
  staticCatalog: { staleTime: 15 * MINUTE, gcTime: 60 * MINUTE },
  userProfile: { staleTime: MINUTE, gcTime: 10 * MINUTE },
  wallet: { staleTime: 10 * SECOND, gcTime: 5 * MINUTE },
  liveRoom: { staleTime: 0, gcTime: 5 * MINUTE },
} as const;
