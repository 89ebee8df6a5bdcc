import { useIdentityCacheStore, useNormalizedUserIdentities } from '@/features/users/identity-cache.store';
import type { UserIdentity } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';

/** Some records nest these fields in `identity`. */
function standingOf(person?: UserIdentity) {
  const nested = person?.identity;
  const isAdmin = !!(person?.isAdmin ?? nested?.isAdmin);
  const isGlobalModerator = !!(person?.isGlobalModerator ?? nested?.isGlobalModerator);
  const officialTier = person?.officialTier ?? nested?.officialTier;
  return {
    isAdmin,
    officialTier: officialTier ?? (isAdmin || isGlobalModerator ? 'manager' : null),
    /** May remove other people's posts. */
    isModerator: isAdmin || isGlobalModerator || officialTier === 'manager' || officialTier === 'supervisor',
  };
}

/** The signed-in user's data for the feed. */
export function useViewer() {
  const userId = useAuthStore((s) => s.userId);
  const { identities } = useNormalizedUserIdentities(userId ? [userId] : []);
  const [person] = identities;
  return { userId, country: person?.country, ...standingOf(person) };
}

/** Reads the same data at the time of a tap, so that the cards of a list need no subscription. */
export function viewerNow() {
  const userId = useAuthStore.getState().userId ?? '';
  return { userId, ...standingOf(useIdentityCacheStore.getState().usersById[userId]) };
}
