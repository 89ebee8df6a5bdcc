// Decides what the family screen shows, from the state of its queries.
import { listOf } from '@/lib/api/json';
import type { FamilyDetails, FamilyMember, FamilyRecord, FamilyRole } from '@/shared/wire/family';
import type { UserIdentity } from '@/shared/wire/identity';

interface QueryState<Data> {
  data?: Data;
  isError: boolean;
  isFetching: boolean;
}

export interface FamilyQueries {
  isSignedIn: boolean;
  userRecord: QueryState<UserIdentity | undefined>;
  myFamily: QueryState<FamilyDetails>;
  details: QueryState<FamilyDetails>;
  list: QueryState<FamilyRecord[]>;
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

export const ownFamilyId = ({
  myFamily,
  userRecord,
}: Pick<FamilyQueries, 'myFamily' | 'userRecord'>): string | undefined =>
  myFamily.data?.clan?._id ?? familyIdIn(userRecord.data);

export function chooseFamilyView({
  isSignedIn,
  userRecord,
  myFamily,
  details,
  list,
}: FamilyQueries): FamilyView {
  if (!isSignedIn) return { kind: 'browser' };
  // If the user's own record names a family, there is no need to wait for the other response.
  if (!myFamily.data && !myFamily.isError && !familyIdIn(userRecord.data)) return { kind: 'loading' };
  // Without either response, it is unknown whether the user has a family.
  if (!myFamily.data && !userRecord.data) return { kind: userRecord.isError ? 'failed' : 'loading' };
  const id = ownFamilyId({ myFamily, userRecord });
  if (!id) return { kind: 'browser' };
  const known = myFamily.data?.clan ? myFamily.data : details.data;
  // Just after leaving, one response may still contain the family, while the other doesn't.
  if (myFamily.data && !myFamily.data.clan && (userRecord.isFetching || myFamily.isFetching))
    return { kind: 'loading' };
  const family = known?.clan ?? list.data?.find(({ _id }) => _id === id);
  if (family) {
    const members = known && listOf(known.members);
    return { kind: 'hub', id, family, members };
  }
  if (!details.data && !details.isError) return { kind: 'loading' };
  // If the server has said that the user has no family, their record names one that is gone.
  return { kind: !myFamily.data && (details.isError || list.isError) ? 'failed' : 'browser' };
}

/** If the records differ, the highest role counts. */
export function roleIn(
  family: FamilyRecord,
  { myFamily, userRecord }: Pick<FamilyQueries, 'myFamily' | 'userRecord'>,
  viewerId: string,
): FamilyRole {
  const roles = [myFamily.data?.clanRole, userRecord.data?.clanRole, userRecord.data?.identity?.clanRole];
  if (roles.includes('leader') || String(family.leaderId) === (userRecord.data?.userId ?? viewerId))
    return 'leader';
  return roles.includes('officer') ? 'officer' : 'member';
}
