/*
 * Gathers what the own tab needs from the auth store, the user's record, the cached start record
 * and two queries, and returns it as one object.
 */
import { useQuery } from '@tanstack/react-query';
import { followStatsQuery, friendsQuery } from '@/features/social/relations';
import { useOwnRecord } from '@/features/users/use-own-record';
import { useCached } from '@/hooks/use-cached';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { BootstrapRecord } from '@/shared/wire/account';
import { useAuthStore } from '@/store/auth.store';
import { standingOf } from './standing';

/** Shown while the user's name is unknown. */
export const NAMELESS = 'Tavrio Star';

/** The signed-in user's data for their own tab. */
export function useMe() {
  const userId = useAuthStore((s) => s.userId) ?? '';
  const { user } = useOwnRecord();
  // Fills in while the own record is missing, and also goes to `standingOf` separately, so that
  // staff rights found only here still count afterwards.
  const atStart = useCached<BootstrapRecord>(APP_QUERY_KEYS.bootstrap)?.user;
  const { data: stats } = useQuery(followStatsQuery);
  // Its length counts only if the stats lack `friendsCount`.
  const { data: friends } = useQuery(friendsQuery);
  return {
    userId,
    own: user ?? atStart,
    standing: standingOf(user ?? atStart, atStart),
    /** Each is undefined until it is loaded. */
    counts: {
      following: stats && (stats.followingCount ?? 0),
      followers: stats && (stats.followerCount ?? 0),
      friends: stats?.friendsCount ?? friends?.length ?? (stats && 0),
      visitors: stats && (stats.visitorCount ?? 0),
    },
  };
}
