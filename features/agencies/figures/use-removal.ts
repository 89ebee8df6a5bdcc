import { type DeedOptions, useDeed } from '@/hooks/use-deed';
import { AGENCY_KEYS, removeAgencyMember } from '../api';

/** Lets the leader remove members. */
export const useRemoval = (
  agencyId: string,
  options: Pick<DeedOptions<[userId: string], unknown>, 'failure' | 'onDone'>,
) =>
  useDeed((userId: string) => removeAgencyMember(agencyId, userId), {
    changes: [AGENCY_KEYS.dashboard(agencyId), AGENCY_KEYS.targetSheet(agencyId)],
    ...options,
  });
