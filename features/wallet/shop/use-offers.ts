import { BOOTSTRAP_KEY } from '@/features/start-up/bootstrap';
import { useCached } from '@/hooks/use-cached';
import { listOf } from '@/lib/api/json';
import type { BootstrapRecord } from '@/shared/wire/account';
import { getCachedTopUpPacks } from '../top-up-packs';

/** What is on sale, and what the user has already had of the first-time offers. */
export function useOffers() {
  const record = useCached<BootstrapRecord>(BOOTSTRAP_KEY);
  const { packs, packsVersion, user, firstRecharge } = record ?? {};
  const isNewer = !!packs?.length && !!packsVersion;
  return {
    /** Before that nobody can say which first-time offers are left. */
    isKnown: !!user,
    packs: isNewer ? packs : getCachedTopUpPacks().packs,
    user,
    claimed: listOf(firstRecharge?.claimed),
    tierValues: firstRecharge?.tiers,
  };
}
