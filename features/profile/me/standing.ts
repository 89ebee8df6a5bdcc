// The user's roles on Tavrio, such as staff or coin seller. They decide which links the own tab shows.
import { SUPERVISORS, WITHOUT_TOOLS } from '@/shared/staff-rights';
import type { UserIdentity } from '@/shared/wire/identity';

type Person = Pick<
  UserIdentity,
  'isAdmin' | 'isGlobalModerator' | 'isCoinSeller' | 'officialTier' | 'identity'
>;

/**
 * `atStart` is the user's record from the start of the application. Staff rights count if any of the records
 * contains them.
 */
export function standingOf(own?: Person | null, atStart?: Person | null) {
  const records = [own, own?.identity, atStart];
  const isAdmin = records.some((record) => record?.isAdmin === true);
  const isStaff = isAdmin || records.some((record) => record?.isGlobalModerator === true);
  const given = records.find((record) => record?.officialTier)?.officialTier;
  const tier = given ?? (isStaff ? 'manager' : null);
  return {
    tier,
    isAdmin,
    isCoinSeller: own?.isCoinSeller === true || own?.identity?.isCoinSeller === true,
    canModerate: isStaff || (tier !== null && !WITHOUT_TOOLS.includes(tier)),
    canSupervise: isStaff || (tier !== null && SUPERVISORS.includes(tier)),
  };
}

export type Standing = ReturnType<typeof standingOf>;
