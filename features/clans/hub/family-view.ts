// Decides what the family screen shows, from the state of its queries.
import { listOf } from '@/lib/api/json';
import type { FamilyDetails, FamilyMember, FamilyRecord, FamilyRole } from '@/shared/wire/family';
import type { UserIdentity } from '@/shared/wire/identity';

interface Question<Answer> {
  data?: Answer;
  isError: boolean;
  isFetching: boolean;
}

export interface Questions {
  isSignedIn: boolean;
  /** The viewer's own user record. */
  own: Question<UserIdentity | undefined>;
  my: Question<FamilyDetails>;
  details: Question<FamilyDetails>;
  list: Question<FamilyRecord[]>;
}

export interface ShownFamily {
  id: string;
  family: FamilyRecord;
  /** Undefined until they are loaded. */
  members?: FamilyMember[];
}

export type FamilyView = { kind: 'loading' | 'failed' | 'browser' } | ({ kind: 'hub' } & ShownFamily);

/** User records have the family's id at the top level or in `identity`. */
export const familyIdIn = (user?: UserIdentity): string | undefined =>
  user?.clanId || user?.identity?.clanId || undefined;

export const ownFamilyId = ({ my, own }: Pick<Questions, 'my' | 'own'>): string | undefined =>
  my.data?.clan?._id ?? familyIdIn(own.data);

export function chooseFamilyView({ isSignedIn, own, my, details, list }: Questions): FamilyView {
  if (!isSignedIn) return { kind: 'browser' };
  // If the user's own record names a family, there is no need to wait for the other response.
  if (!my.data && !my.isError && !familyIdIn(own.data)) return { kind: 'loading' };
  // Without either response, it is unknown whether the user has a family.
  if (!my.data && !own.data) return { kind: own.isError ? 'failed' : 'loading' };
  const id = ownFamilyId({ my, own });
  if (!id) return { kind: 'browser' };
  const known = my.data?.clan ? my.data : details.data;
  // Just after leaving, one response may still contain the family, while the other doesn't.
  if (my.data && !my.data.clan && (own.isFetching || my.isFetching)) return { kind: 'loading' };
  const family = known?.clan ?? list.data?.find(({ _id }) => _id === id);
  if (family) {
    const members = known && listOf(known.members);
    return { kind: 'hub', id, family, members };
  }
  if (!details.data && !details.isError) return { kind: 'loading' };
  return { kind: details.isError || list.isError ? 'failed' : 'browser' };
}

/** If the records differ, the leader's role takes precedence. */
export function roleIn(
  family: FamilyRecord,
  { my, own }: Pick<Questions, 'my' | 'own'>,
  viewerId: string,
): FamilyRole {
  const roles = [my.data?.clanRole, own.data?.clanRole, own.data?.identity?.clanRole];
  if (roles.includes('leader') || String(family.leaderId) === (own.data?.userId ?? viewerId)) return 'leader';
  return roles.includes('officer') ? 'officer' : 'member';
}
