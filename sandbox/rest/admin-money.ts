// The administrators' console: earnings, withdrawals and reports.
import type { ContentReport, FinancialSummary, WithdrawalRequest } from '@/shared/wire/admin';
import { number, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { keepRecord } from '../world/moderation';
import type { Person } from '../world/records';
import { reports } from '../world/reports';
import { forAdmins } from '../world/staff';
import { staffAddress } from '../world/uploads';
import { walletOf } from '../world/wallets';
import { cashOf, decideWithdrawal, type Withdrawal, withdrawals } from '../world/withdrawals';
import type { World } from '../world/world';
import { shownPerson } from './admin-people';

const DAY_MS = 86_400_000;

/**
 * Adds up the recentActivity of each wallet by type, so the totals cover just what those lists
 * hold. An activity without goldCoinsDelta still raises the count but adds 0 coins.
 */
function summaryOf(world: World, days: number): FinancialSummary {
  // The limit is made an ISO text because createdAt is compared with it as text. Such UTC texts
  // sort in order of time, and an activity exactly at the limit still counts.
  const since = new Date(world.now() - days * DAY_MS).toISOString();
  const sums = new Map<string, { count: number; coinsDelta: number }>();
  for (const userId of world.people.keys())
    for (const { type, createdAt, goldCoinsDelta = 0 } of walletOf(world, userId).recentActivity) {
      if (createdAt < since) continue;
      // A type seen for the first time starts from zero. Two activities of +50 and -20 end as
      // count 2 and coinsDelta 30.
      const { count, coinsDelta } = sums.get(type) ?? { count: 0, coinsDelta: 0 };
      sums.set(type, { count: count + 1, coinsDelta: coinsDelta + goldCoinsDelta });
    }
  const byType = [...sums].map(([_id, sum]) => ({ _id, ...sum }));
  // Sorts by size without the sign, so a type with -900 coins comes before one with +500.
  return { byType: byType.sort((a, b) => Math.abs(b.coinsDelta) - Math.abs(a.coinsDelta)) };
}

function requestOf(
  world: World,
  { id, userId, superDiamonds, upiId, status, at }: Withdrawal,
): WithdrawalRequest {
  // The account may be gone. The request is still shown then, without names and with banned as
  // false.
  const person = world.people.get(userId);
  return {
    _id: id,
    status,
    diamondsAmount: superDiamonds,
    cashAmountInr: cashOf(superDiamonds),
    upiId,
    userId,
    displayName: person?.displayName,
    username: person?.username,
    banned: !!person?.banned,
    createdAt: new Date(at).toISOString(),
  };
}

/**
 * Shared by the three routes that answer a withdrawal. The order matters: the check for one's own
 * request comes before decideWithdrawal changes anything, and the record is kept only if that call
 * did not throw.
 */
function decide(world: World, by: Person, id: string, next: 'approved' | 'paid' | 'rejected', why?: string) {
  // An unknown id passes this test, because no request matches both conditions, and goes on to
  // decideWithdrawal.
  if (withdrawals(world).some((one) => one.id === id && one.userId === by.id))
    throw refuse(403, 'SELF_TARGET', 'Another administrator has to do this for you.');
  decideWithdrawal(world, id, next, why);
  // The non-null assertion relies on decideWithdrawal having refused unknown ids and left the
  // request in the list.
  const { userId, superDiamonds } = withdrawals(world).find((one) => one.id === id)!;
  // Gives "₹1,500 paid", or "₹1,500 rejected: Wrong name" when there is a reason. A missing reason
  // is filtered out, so no colon is left at the end.
  const reason = [`₹${cashOf(superDiamonds).toLocaleString('en-IN')} ${next}`, why]
    .filter(Boolean)
    .join(': ');
  keepRecord(world, by, world.people.get(userId), { kind: 'withdrawal', reason });
}

export const routes = forAdmins([
  get('/admin/financial-summary', ({ world, query }) => {
    return summaryOf(world, number(query.sinceDays) ?? 30);
  }),

  get('/admin/withdrawals', ({ world, query }) => {
    // "approved,paid" asks for both statuses. An empty text leaves an empty list, which the filter
    // below takes as no restriction.
    const wanted = text(query.status).split(',').filter(Boolean);
    return withdrawals(world)
      .filter(({ status }) => wanted.length === 0 || wanted.includes(status))
      .map((one) => requestOf(world, one));
  }),
  post('/admin/withdrawals/:id/approve', ({ world, user, params }) => {
    decide(world, user, params.id, 'approved');
  }),
  post('/admin/withdrawals/:id/complete', ({ world, user, params }) => {
    decide(world, user, params.id, 'paid');
  }),
  post('/admin/withdrawals/:id/reject', ({ world, user, params, body }) => {
    decide(world, user, params.id, 'rejected', requiredText(body.reason, 'A reason'));
  }),

  get('/admin/reports', ({ world, query }): ContentReport[] => {
    // Open reports have no outcome stored, so the filter below gives them 'open' as a default to
    // compare with.
    const status = text(query.status) || 'open';
    // The final reverse turns the new array made by map, so the stored list keeps its order.
    return reports(world)
      .filter(({ outcome = 'open' }) => outcome === status)
      .map(({ id, by, targetType, targetId, authorId, words, pictures, reason, at }) => ({
        _id: id,
        targetType,
        targetId,
        target: shownPerson(world, authorId ?? targetId),
        // If a file was reported, its address is the first word.
        words: words?.replace(/^\S+/, (start) => staffAddress(world, start)),
        pictures: pictures?.map((path) => staffAddress(world, path)),
        reporter: shownPerson(world, by),
        reason,
        createdAt: new Date(at).toISOString(),
      }))
      .reverse();
  }),
  post('/admin/reports/:id/resolve', ({ world, params, body }) => {
    const report = reports(world).find(({ id }) => id === params.id);
    if (!report) throw refuse(404, 'NOT_FOUND', 'There is no such report.');
    // An outcome is set once. A second answer gets a 409 instead of replacing the first.
    if (report.outcome) throw refuse(409, 'INVALID_STATE', `This report is ${report.outcome} already.`);
    if (body.status !== 'resolved' && body.status !== 'dismissed')
      throw refuse(400, 'INVALID_INPUT', 'A report is resolved or dismissed.');
    // Changes the stored report itself, which takes it out of the default list of open reports.
    report.outcome = body.status;
  }),
]);
