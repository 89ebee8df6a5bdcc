import { queryOptions, skipToken, useQuery } from '@tanstack/react-query';
import { getUsersByIds } from '@/features/users/api';
import { getVipStatus } from '@/features/vip/api';
import { useCached } from '@/hooks/use-cached';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { BootstrapRecord } from '@/shared/wire/account';

const publicRecord = (myUserId: string | null, mayAsk = true) =>
  queryOptions({
    queryKey: APP_QUERY_KEYS.user.me(myUserId),
    queryFn: myUserId && mayAsk ? () => getUsersByIds([myUserId]) : skipToken,
    ...QUERY_TIERS.userProfile,
  });

/** The user's public record. Undefined while it is being reloaded: they may have put on another ride since. */
export function useMyCurrentRecord(myUserId: string | null) {
  const { data: records, isFetching } = useQuery(publicRecord(myUserId));
  return isFetching ? undefined : records?.[0];
}

/** The server's data about the user: the public record, the VIP settings and the account. */
export function useMyRecords(myUserId: string | null, mayAsk = true) {
  const { data: records } = useQuery(publicRecord(myUserId, mayAsk));
  const { data: vip } = useQuery({
    queryKey: APP_QUERY_KEYS.user.vipStatus,
    queryFn: myUserId && mayAsk ? getVipStatus : skipToken,
    ...QUERY_TIERS.userProfile,
  });
  return { me: records?.[0], vip, account: useCached<BootstrapRecord>(APP_QUERY_KEYS.bootstrap)?.user };
}
