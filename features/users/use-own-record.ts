import { useQuery } from '@tanstack/react-query';
import { useAuthStore } from '@/store/auth.store';
import { getUsersByIds } from './api';

/** Who changes something of the user marks this entry stale. It holds a list of one. */
export const ownRecordKey = (userId: string | null) => ['users-batch', userId] as const;

export const ownRecordQuery = (userId: string | null) => ({
  queryKey: ownRecordKey(userId),
  queryFn: () => getUsersByIds(userId ? [userId] : []),
  enabled: userId !== null,
});

/** The signed-in user, as the server knows them. */
export function useOwnRecord() {
  const userId = useAuthStore((s) => s.userId);
  const { data, isPending } = useQuery(ownRecordQuery(userId));
  return { user: data?.[0], isPending, hasAnswered: data !== undefined };
}
