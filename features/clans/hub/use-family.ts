import { useQuery } from '@tanstack/react-query';
import { ownRecordQuery } from '@/features/users/use-own-record';
import { useAuthStore } from '@/store/auth.store';
import { getClanDetails, getClanLeaderboard, getMyClan } from '../api';
import { chooseFamilyView, ownFamilyId, roleIn } from './family-view';

/** The viewer's family, and everything that the screen decides by. */
export function useFamily() {
  const userId = useAuthStore((s) => s.userId);
  const record = useQuery(ownRecordQuery(userId));
  const own = { data: record.data?.[0], isError: record.isError, isFetching: record.isFetching };
  const my = useQuery({ queryKey: ['my-clan'], queryFn: getMyClan, enabled: userId !== null });
  const id = ownFamilyId({ my, own });
  const details = useQuery({
    queryKey: ['clan-details', id],
    queryFn: ({ signal }) => getClanDetails(id!, { signal }),
    enabled: !!id && !my.data?.clan,
  });
  const list = useQuery({ queryKey: ['clan-leaderboard'], queryFn: getClanLeaderboard });
  const view = chooseFamilyView({ isSignedIn: userId !== null, own, my, details, list });
  const role = view.kind === 'hub' ? roleIn(view.family, { my, own }, userId ?? '') : 'member';
  return { view, role, list, viewerId: userId ?? '' };
}

export type FamilyList = ReturnType<typeof useFamily>['list'];
