// Loads all data for a user's profile, and keeps it up to date.
import { useQuery } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { composerBlockState } from '@/features/friends/block-texts';
import { getUserGiftWall } from '@/features/gifts/api';
import {
  getCpProfileStatus,
  getIntimacyWith,
  getUserMoments,
  listIntimacyFriends,
} from '@/features/social/api';
import { followingQuery, friendsQuery } from '@/features/social/relations';
import { getUserProfile, recordProfileVisit } from '@/features/users/api';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { useCached } from '@/hooks/use-cached';
import { onAppForeground } from '@/lib/app-activity';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { whenIdle } from '@/lib/when-idle';
import type { IntimacyEntry } from '@/shared/wire/social';
import { useAuthStore } from '@/store/auth.store';
import { stageQuery } from '../avatar/stage';

/** False until the screen has been drawn and the phone is idle. Less urgent requests wait for that. */
function useSettled(): boolean {
  const [isSettled, setSettled] = useState(false);
  // What `whenIdle` returns serves as the effect's cleanup when the screen goes away.
  useEffect(() => whenIdle(() => setSettled(true)), []);
  return isSettled;
}

/**
 * Finds the bond between the viewer and the profile's owner. On somebody else's profile it asks
 * for that pair, and until the answer comes it uses the entry in the cached list of intimate
 * friends, if there is one. On the viewer's own profile it loads that list instead, and the entry
 * is null.
 */
function useIntimacy(id: string, viewerId: string | null, isOwner: boolean) {
  const isSettled = useSettled();
  const load = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.intimacy(id),
    queryFn: () => getIntimacyWith(id),
    enabled: isSettled && !!viewerId && id !== '' && !isOwner,
  });
  // The result isn't read here. It fills the cache entry that `useCached` reads below, also on
  // later visits to other profiles.
  useQuery({
    queryKey: APP_QUERY_KEYS.bonds.intimateFriends,
    queryFn: listIntimacyFriends,
    enabled: isSettled && !!viewerId && isOwner,
  });
  const known = useCached<IntimacyEntry[]>(APP_QUERY_KEYS.bonds.intimateFriends);
  // Either side of an entry may be the person looked for, so both IDs are compared.
  const entry = load.data ?? known?.find(({ userId, friendId }) => userId === id || friendId === id);
  return { load, entry: isOwner ? null : (entry ?? null) };
}

/**
 * Gathers the queries behind a profile into one model. Hooks can't be skipped, so an empty `id` is
 * allowed and keeps the profile, moments, couple and gift wall queries off.
 */
export function useProfile(id: string) {
  const viewerId = useAuthStore((s) => s.userId);
  const isOwner = id !== '' && id === viewerId;
  const enabled = id !== '';
  const profile = useQuery({
    queryKey: APP_QUERY_KEYS.user.profile(id),
    queryFn: () => getUserProfile(id),
    enabled,
  });
  const moments = useQuery({
    queryKey: APP_QUERY_KEYS.moments.ofUser(id),
    queryFn: () => getUserMoments(id),
    enabled,
  });
  const bond = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.couple(id),
    queryFn: () => getCpProfileStatus(id),
    enabled,
  });
  // These lists belong to the viewer, not to the profile. They serve to find the relation between
  // the two, and to count friends on the viewer's own profile.
  const { data: friends } = useQuery({ ...friendsQuery, enabled: !!viewerId });
  const { data: following } = useQuery({ ...followingQuery, enabled: !!viewerId });
  // Loaded early, so that the cartoon avatar appears with the profile, and the tab with the gifts opens at once.
  useQuery(stageQuery(id));
  useQuery({ queryKey: APP_QUERY_KEYS.user.giftWall(id), queryFn: () => getUserGiftWall(id), enabled });

  const { data, refetch } = profile;
  // Loads the profile again at each focus and, while it has focus, whenever the app returns to the
  // foreground. The callback must be memoized: the hook runs its effect again for each new
  // function, so an inline one would send a request at every render.
  useFocusEffect(
    useCallback(() => {
      if (!id) return;
      void refetch();
      return onAppForeground(() => void refetch());
    }, [id, refetch]),
  );
  useEffect(() => {
    // Owners don't count as visitors of their own profile. The effect depends on the IDs alone, so
    // loading the profile again records no further visit, and a failure is ignored because nothing
    // on screen needs the result.
    if (id && viewerId && id !== viewerId) recordProfileVisit(id).catch(() => {});
  }, [id, viewerId]);
  useEffect(() => {
    // Passes the freshly loaded name, avatar and presence on to the identity cache, so that its
    // readers don't keep older values.
    if (!data?.userId) return;
    const { userId, username, displayName, avatarUrl, avatarFrame, isOnline, lastSeenAt } = data;
    useIdentityCacheStore
      .getState()
      .setUser({ userId, username, displayName, avatarUrl, avatarFrame, isOnline, lastSeenAt });
  }, [data]);

  const bondStatus = bond.data;
  const intimacy = useIntimacy(id, viewerId, isOwner);
  const isIn = (people?: { userId: string }[]) =>
    Array.isArray(people) && people.some(({ userId }) => userId === id);
  // `couple` needs both the flag and a partner, and naming `partner` again after the spread rules
  // out null in its type. Friends are tested before followed people, so somebody on both lists
  // counts as a friend.
  return {
    viewerId,
    isOwner,
    profile: data,
    error: profile.error,
    isLoading: profile.isLoading,
    refetch,
    moments,
    bond,
    couple: bondStatus?.hasCp && bondStatus.partner ? { ...bondStatus, partner: bondStatus.partner } : null,
    showcasedRing: bondStatus?.showcasedRing,
    intimacy: intimacy.entry,
    intimacyLoad: intimacy.load,
    /** Whether the viewer or the profile's owner has blocked the other. */
    isBlockedEitherWay: composerBlockState(data?.relation) !== 'none',
    relation: isIn(friends) ? 'friends' : isIn(following) ? 'following' : 'none',
    ownFriendCount: isOwner ? friends?.length : undefined,
  } as const;
}

export type ProfileModel = ReturnType<typeof useProfile>;
export type Couple = NonNullable<ProfileModel['couple']>;
