import { useQuery } from '@tanstack/react-query';
import { getOfficialBanQuota } from '@/features/rooms/api';
import { useOwnRecord } from '@/features/users/use-own-record';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { staffRightsOf } from '@/shared/staff-rights';

/**
 * What the user may do in the staff's consoles. It follows their record and their ban quota, so that somebody
 * who loses their rank also loses access to an open console.
 */
export function useStaffRights() {
  const { user, hasAnswered } = useOwnRecord();
  const { data: quota } = useQuery({ queryKey: APP_QUERY_KEYS.staff.banQuota, queryFn: getOfficialBanQuota });
  const own = user && {
    isAdmin: user.isAdmin ?? user.identity?.isAdmin,
    isGlobalModerator: user.isGlobalModerator ?? user.identity?.isGlobalModerator,
    officialTier: user.officialTier ?? user.identity?.officialTier,
  };
  return { rights: staffRightsOf(own, quota), quota, hasAnswered };
}
