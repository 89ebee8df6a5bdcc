// Who has earned most this month, and the order of an agency's members.
import { listOf } from '@/lib/api/json';
import type { AgencyDashboard, AgencyMember, MemberProgress } from '@/shared/wire/agency';

const SHOWN = 5;

/** The five top earners of the month, with the lengths of their bars. The first bar is full. */
export function topEarners(progress?: readonly MemberProgress[] | null) {
  const best = listOf(progress)
    .filter(({ sdThisMonth }) => sdThisMonth > 0)
    .sort((a, b) => b.sdThisMonth - a.sdThisMonth)
    .slice(0, SHOWN);
  const most = best[0]?.sdThisMonth ?? 1;
  return best.map((one) => ({ ...one, percent: Math.max(4, (100 * one.sdThisMonth) / most) }));
}

/** The leader first, then by the value of their gifts. */
export function sortedMembers({ agency, members }: AgencyDashboard): AgencyMember[] {
  const leads = ({ _id }: AgencyMember) => Number(String(_id) === String(agency.leaderId));
  return [...members].sort((a, b) => leads(b) - leads(a) || b.totalGiftedValue - a.totalGiftedValue);
}

export const earnedByMember = ({ monthlyPerformance }: AgencyDashboard): Map<string, number> =>
  new Map(
    listOf(monthlyPerformance?.memberProgress).map(({ userId, sdThisMonth }) => [
      String(userId),
      sdThisMonth,
    ]),
  );
