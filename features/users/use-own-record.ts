/*
 * Loads the signed-in user's record through a query that stays disabled while there is no user id.
 */
import { useQuery } from '@tanstack/react-query';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { getUsersByIds } from './api';

export const ownRecordQuery = (userId: string | null) => ({
  queryKey: APP_QUERY_KEYS.user.records(userId),
  queryFn: () => getUsersByIds(userId ? [userId] : []),
  enabled: userId !== null,
});

/** The signed-in user's record. */
export function useOwnRecord() {
  const userId = useAuthStore((s) => s.userId);
  const { data, isPending } = useQuery(ownRecordQuery(userId));
  // `user` is undefined both before a response and after an empty one; `hasAnswered` tells them
  // apart.
  return { user: data?.[0], isPending, hasAnswered: data !== undefined };
}
