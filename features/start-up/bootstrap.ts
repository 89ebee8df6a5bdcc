import { setCachedTopUpPacks } from '@/features/wallet/top-up-packs';
import { apiFetch } from '@/lib/api/client';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { BootstrapRecord } from '@/shared/wire/account';

/** A single response with data that many screens need. */
export const fetchBootstrap = (signal?: AbortSignal) =>
  apiFetch<BootstrapRecord>('/api/v1/bootstrap', { signal });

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
