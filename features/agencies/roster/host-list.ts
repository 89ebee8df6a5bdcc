// Searches, filters, sorts and counts the hosts for their leader.
import { contains } from '@/lib/search-text';
import type { TargetSheetHost, TargetSheetTotals } from '@/shared/wire/agency';

export const STATUSES = ['achieved', 'on_track', 'at_risk', 'failed'] as const;
export type HostStatus = (typeof STATUSES)[number];

export const SORTS = ['sc', 'name', 'tier', 'status'] as const;
export type HostSort = (typeof SORTS)[number];

export interface HostChoice {
  filter: HostStatus | 'all';
  sort: HostSort;
  search: string;
}

export const nameOf = ({ displayName, username }: Pick<TargetSheetHost, 'displayName' | 'username'>) =>
  displayName || username;

const isStatus = (status: unknown): status is HostStatus => STATUSES.includes(status as HostStatus);

/** The status on a host's badge. It is "on track" if the server's status is missing or unknown. */
export const shownStatus = ({ status }: TargetSheetHost): HostStatus =>
  isStatus(status) ? status : 'on_track';

/** Position in the order by status. A missing status counts as "on track", an unknown one comes last. */
const rankOf = ({ status }: TargetSheetHost) => {
  const known = status ?? 'on_track';
  return isStatus(known) ? STATUSES.indexOf(known) : 99;
};

const orders = (language: string): Record<HostSort, (a: TargetSheetHost, b: TargetSheetHost) => number> => ({
  sc: (a, b) => b.giftValueSc - a.giftValueSc,
  tier: (a, b) => (b.currentTier?.tier ?? 0) - (a.currentTier?.tier ?? 0),
  name: (a, b) => nameOf(a).localeCompare(nameOf(b), language),
  status: (a, b) => rankOf(a) - rankOf(b),
});

/**
 * Hosts that compare equal keep the server's order. Hosts without a status are only found by the filter "all",
 * although their badge says "on track".
 */
export function chooseHosts(
  hosts: readonly TargetSheetHost[],
  { filter, sort, search }: HostChoice,
  language: string,
): TargetSheetHost[] {
  const wanted = search.trim();
  return hosts
    .filter(
      ({ displayName, username, status }) =>
        (filter === 'all' || status === filter) &&
        (contains(displayName, wanted) || contains(username, wanted)),
    )
    .sort(orders(language)[sort]);
}

export function totalsOf(hosts: readonly TargetSheetHost[]): TargetSheetTotals {
  const count = (wanted: HostStatus) => hosts.filter(({ status }) => status === wanted).length;
  return {
    memberCount: hosts.length,
    achievedCount: count('achieved'),
    onTrackCount: count('on_track'),
    atRiskCount: count('at_risk'),
    failedCount: count('failed'),
    totalSc: hosts.reduce((sum, { giftValueSc }) => sum + giftValueSc, 0),
  };
}
