import { useNormalizedUserIdentities } from '@/features/users/identity-cache.store';
import { useAuthStore } from '@/store/auth.store';

/** The signed-in user as the feed needs to know them; records carry some fields in a record of their own. */
export function useViewer() {
  const userId = useAuthStore((s) => s.userId);
  const { identities } = useNormalizedUserIdentities(userId ? [userId] : []);
  const [person] = identities;
  const nested = person?.identity;
  const isAdmin = !!(person?.isAdmin ?? nested?.isAdmin);
  const isGlobalModerator = !!(person?.isGlobalModerator ?? nested?.isGlobalModerator);
  const officialTier = person?.officialTier ?? nested?.officialTier;
  return {
    userId,
    country: person?.country,
    isAdmin,
    officialTier: officialTier ?? (isAdmin || isGlobalModerator ? 'manager' : null),
    /** May take down what others post. */
    isModerator: isAdmin || isGlobalModerator || officialTier === 'manager' || officialTier === 'supervisor',
  };
}
