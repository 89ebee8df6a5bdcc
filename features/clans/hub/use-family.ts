import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { ownRecordQuery } from '@/features/users/use-own-record';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { getClanDetails, getClanLeaderboard, getMyClan } from '../api';
import { CLAN_KEYS } from '../refresh';
import { chooseFamilyView, familyIdIn, ownFamilyId, roleIn } from './family-view';

/** The viewer's family, and the queries on which the screen depends. */
export function useFamily() {
  const userId = useAuthStore((s) => s.userId);
  const record = useQuery(ownRecordQuery(userId));
  const own = { data: record.data?.[0], isError: record.isError, isFetching: record.isFetching };
  const my = useQuery({ queryKey: APP_QUERY_KEYS.user.family, queryFn: getMyClan, enabled: userId !== null });
  const id = ownFamilyId({ my, own });
  // If the user has left, joined or disbanded a family on another phone, their own record is the newer one.
  const isOutdated =
    !!own.data &&
    !!my.data &&
    familyIdIn(own.data) !== my.data.clan?._id &&
    record.dataUpdatedAt > my.dataUpdatedAt;
  const { refetch } = my;
  useEffect(() => {
    if (isOutdated) void refetch();
  }, [isOutdated, refetch]);

  const details = useQuery({
    queryKey: CLAN_KEYS.details(id ?? null),
    queryFn: ({ signal }) => getClanDetails(id!, { signal }),
    enabled: !!id && !my.data?.clan,
  });
  const list = useQuery({ queryKey: CLAN_KEYS.leaderboard, queryFn: getClanLeaderboard });
  const view = chooseFamilyView({ isSignedIn: userId !== null, own, my, details, list });
  const role = view.kind === 'hub' ? roleIn(view.family, { my, own }, userId ?? '') : 'member';
  const members = {
    data: view.kind === 'hub' ? view.members : undefined,
    isError: details.isError,
    refetch: details.refetch,
  };
  return { view, role, members, list, viewerId: userId ?? '' };
}
