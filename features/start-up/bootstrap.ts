import { setCachedTopUpPacks } from '@/features/wallet/top-up-packs';
import { apiFetch } from '@/lib/api/client';
import { repeatUntilAnswered, stopRepeating } from '@/lib/api/deeds';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { session } from '@/lib/session';
import type { BootstrapRecord } from '@/shared/wire/account';

/** A single response with data that many screens need. */
export const fetchBootstrap = (signal?: AbortSignal) =>
  apiFetch<BootstrapRecord>('/api/v1/bootstrap', { signal });

const REFRESH = 'refresh bootstrap';

/**
 * Loads the record again, for example after a first purchase has used up its offer. Never fails, and repeats the request
 * until the server answers: otherwise the shop would sell the offer again.
 */
export function refreshBootstrap(): Promise<void> {
  // A request that is still running may be older than the change.
  stopRepeating(REFRESH);
  const user = session.userId();
  const load = async (signal: AbortSignal) => {
    const record = await fetchBootstrap(signal);
    if (record && session.userId() === user) primeBootstrapCache(record);
  };
  return repeatUntilAnswered(REFRESH, load, { isRead: true });
}

/** Fills the query cache, which saves the screens their first requests. */
export function primeBootstrapCache(record: BootstrapRecord): void {
  // No screen can load this record again, so it must stay in the cache even while none uses it.
  queryClient.setQueryDefaults(APP_QUERY_KEYS.bootstrap, { gcTime: Number.POSITIVE_INFINITY });
  queryClient.setQueryData(APP_QUERY_KEYS.bootstrap, record);
  const { authenticated, user, unread, packs, packsVersion } = record;
  if (packs && packsVersion) setCachedTopUpPacks(packs, packsVersion);
  if (!authenticated || !user) return;
  const profileKey = APP_QUERY_KEYS.user.profile(user._id ?? user.userId);
  // If a link has opened the user's profile, the cached record is more complete.
  if (!queryClient.getQueryData(profileKey)) queryClient.setQueryData(profileKey, user);
  if (!unread) return;
  queryClient.setQueryData(['notifications-unread-count'], unread.notifications);
  queryClient.setQueryData(['unread-messages-count'], unread.messages);
}
