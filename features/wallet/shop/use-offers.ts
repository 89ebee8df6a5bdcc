import { useCached } from '@/hooks/use-cached';
import { listOf } from '@/lib/api/json';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { BootstrapRecord } from '@/shared/wire/account';
import { getCachedTopUpPacks } from '../top-up-packs';

/** The packs on sale, and the first-recharge offers that the user has claimed. */
export function useOffers() {
  const record = useCached<BootstrapRecord>(APP_QUERY_KEYS.bootstrap);
  const { packs, packsVersion, user, firstRecharge } = record ?? {};
  const hasPacks = !!packs?.length && !!packsVersion;
  return {
    /** False until the user's record has loaded: the remaining offers are unknown before that. */
    isKnown: !!user,
    packs: hasPacks ? packs : getCachedTopUpPacks().packs,
    user,
    claimed: listOf(firstRecharge?.claimed),
    tierValues: firstRecharge?.tiers,
  };
}
