import { useIdentityCacheStore, useNormalizedUserIdentities } from '@/features/users/identity-cache.store';
import type { UserIdentity } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';

/** Records carry some fields in a record of their own. */
function standingOf(person?: UserIdentity) {
  const nested = person?.identity;
  const isAdmin = !!(person?.isAdmin ?? nested?.isAdmin);
  const isGlobalModerator = !!(person?.isGlobalModerator ?? nested?.isGlobalModerator);
  const officialTier = person?.officialTier ?? nested?.officialTier;
  return {
    isAdmin,
    officialTier: officialTier ?? (isAdmin || isGlobalModerator ? 'manager' : null),
    /** May take down what others post. */
    isModerator: isAdmin || isGlobalModerator || officialTier === 'manager' || officialTier === 'supervisor',
  };
}

/** The signed-in user as the feed needs to know them. */
export function useViewer() {
  const userId = useAuthStore((s) => s.userId);
  const { identities } = useNormalizedUserIdentities(userId ? [userId] : []);
  const [person] = identities;
  return { userId, country: person?.country, ...standingOf(person) };
}

/** The same at the time of a tap, for the many cards of a list: none of them has to follow it. */
export function viewerNow() {
  const userId = useAuthStore.getState().userId ?? '';
  return { userId, ...standingOf(useIdentityCacheStore.getState().usersById[userId]) };
}
