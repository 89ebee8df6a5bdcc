/*
 * Merges the signed-in user's record, their own clan answer, the details of one clan and the
 * leaderboard into a single view for the screen. The first two queries yield the family id, and
 * that id drives the details query, which runs by itself only while the clan answer holds no clan.
 * chooseFamilyView then picks the view, from which the role and the member list are derived.
 */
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
  const recordQuery = useQuery(ownRecordQuery(userId));
  const userRecord = {
    data: recordQuery.data?.[0],
    isError: recordQuery.isError,
    isFetching: recordQuery.isFetching,
  };
  const myFamily = useQuery({
    queryKey: APP_QUERY_KEYS.user.family,
    queryFn: getMyClan,
    enabled: userId !== null,
  });
  const id = ownFamilyId({ myFamily, userRecord });
  // After the user has left, joined or disbanded a family on another phone, `userRecord` may know it first.
  const isFamilyOutdated =
    !!userRecord.data &&
    !!myFamily.data &&
    familyIdIn(userRecord.data) !== myFamily.data.clan?._id &&
    recordQuery.dataUpdatedAt > myFamily.dataUpdatedAt;
  const { refetch } = myFamily;
  // A successful refetch makes myFamily newer than the record, which turns isFamilyOutdated false.
  // The time comparison therefore keeps a lasting disagreement between the two from refetching in
  // a loop.
  useEffect(() => {
    if (isFamilyOutdated) void refetch();
  }, [isFamilyOutdated, refetch]);

  const details = useQuery({
    queryKey: CLAN_KEYS.details(id ?? null),
    queryFn: ({ signal }) => getClanDetails(id!, { signal }),
    enabled: !!id && !myFamily.data?.clan,
  });
  const list = useQuery({ queryKey: CLAN_KEYS.leaderboard, queryFn: getClanLeaderboard });
  const view = chooseFamilyView({ isSignedIn: userId !== null, userRecord, myFamily, details, list });
  // Outside the hub view there is no family to look the role up in, so it falls back to 'member'.
  const role = view.kind === 'hub' ? roleIn(view.family, { myFamily, userRecord }, userId ?? '') : 'member';
  const members = {
    data: view.kind === 'hub' ? view.members : undefined,
    isError: details.isError,
    refetch: details.refetch,
  };
  return { view, role, members, list, viewerId: userId ?? '' };
}
