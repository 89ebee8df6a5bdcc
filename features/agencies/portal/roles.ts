// The user's role in the portal, and the tabs for it.
import type { Agency } from '@/shared/wire/agency';
import type { UserIdentity } from '@/shared/wire/identity';
import type { IconName } from '@/ui/icon';

export type Role = 'unsigned' | 'host' | 'leader';

interface Knowledge {
  userId: string | null;
  /** The user's own record. Undefined until it is loaded. */
  user?: Pick<UserIdentity, 'agencyId' | 'isAgencyLeader' | 'identity'>;
  /** The user's agency, from all responses that may contain it. */
  sources: readonly (Pick<Agency, 'leaderId'> | undefined)[];
}

/** One source is enough to make the user a leader, because the responses arrive in any order. */
export function roleOf({ userId, user, sources }: Knowledge): Role {
  if (!user?.agencyId) return 'unsigned';
  const leads =
    user.isAgencyLeader === true ||
    user.identity?.isAgencyLeader === true ||
    sources.some((agency) => agency && String(agency.leaderId) === userId);
  return leads ? 'leader' : 'host';
}

const TABS = {
  metrics: { label: 'tabMetrics' },
  members: { label: 'tabMembers' },
  salaries: { label: 'tabTargets' },
  sheet: { label: 'tabSheet', icon: 'stats-chart' },
  applications: { label: 'tabApplications', icon: 'document-text' },
  join: { label: 'tabAgency' },
  ranking: { label: 'agencyLeaderboard', icon: 'trophy' },
} as const satisfies Record<string, { label: string; icon?: IconName }>;

export type PortalTab = keyof typeof TABS;

const KEYS: Record<Role, readonly PortalTab[]> = {
  host: ['metrics', 'members', 'salaries', 'join', 'ranking'],
  leader: ['metrics', 'members', 'salaries', 'sheet', 'applications', 'join', 'ranking'],
  unsigned: ['salaries', 'join', 'ranking'],
};

export const tabsOf = (role: Role): { key: PortalTab; label: string; icon?: IconName }[] =>
  KEYS[role].map((key) => ({
    key,
    ...TABS[key],
    ...(role === 'unsigned' && key === 'join' && { label: 'joinAgency', icon: 'people' as const }),
  }));
