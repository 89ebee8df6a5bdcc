import { useDeed } from '@/hooks/use-deed';
import { AGENCY_KEYS, removeAgencyMember } from '../api';

/** Lets the leader remove members. */
export const useRemoval = (agencyId: string, onDone?: () => void) =>
  useDeed((userId: string) => removeAgencyMember(agencyId, userId), {
    changes: [AGENCY_KEYS.dashboard(agencyId), AGENCY_KEYS.targetSheet(agencyId)],
    failure: ['Could not remove member', 'Please try again.'],
    onDone,
  });
