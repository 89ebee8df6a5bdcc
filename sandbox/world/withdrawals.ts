// Withdrawals of super diamonds as rupees. The diamonds are taken at once, and returned
// if the request is refused.
import { refuse } from '../http/refusal';
import { agencyOf } from './agencies';
import { notify } from './notifications';
import { STAYS, whenParting } from './partings';
import { findAccount } from './people';
import { stableId } from './random';
import { answerForStaff } from './real-people';
import type { Person } from './records';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const HOUR_MS = 3_600_000;
const PAID_AFTER_MS = 3 * HOUR_MS;
/** Super diamonds for one rupee. */
const SD_PER_RUPEE = 20_000;

export interface Withdrawal {
  id: string;
  userId: string;
  superDiamonds: number;
  /** Where to pay the rupees: an address of India's payment system UPI. Null in old requests. */
  upiId: string | null;
  status: 'pending' | 'approved' | 'paid' | 'rejected';
  at: number;
}

/** Requests that the demo world begins with. */
const EARLIER: [
  username: string,
  superDiamonds: number,
  upiId: string | null,
  Withdrawal['status'],
  hoursAgo: number,
][] = [
  ['kavya', 50_000_000, 'kavya@okaxis', 'pending', 3],
  ['rohan.d', 10_000_000, 'rohan.d@ybl', 'pending', 9],
  ['ravi', 100_000_000, 'ravi.kumar@oksbi', 'approved', 27],
  ['gurleen', 10_000_000, null, 'approved', 75],
];

/** Newest first. */
export const withdrawals = worldState((world) =>
  EARLIER.flatMap(([username, superDiamonds, upiId, status, hoursAgo]): Withdrawal[] => {
    const userId = findAccount(world, username)?.id;
    const id = stableId(`withdrawal:${username}`);
    return userId ? [{ id, userId, superDiamonds, upiId, status, at: world.now() - hoursAgo * HOUR_MS }] : [];
  }),
);

const WEEK_MS = 7 * 24 * HOUR_MS;
/** By host: until when they may still withdraw after leaving their agency. */
const farewells = worldState(() => new Map<string, number>());

export const mayWithdraw = (world: World, userId: string): boolean =>
  agencyOf(world, userId) !== undefined || (farewells(world).get(userId) ?? 0) > world.now();

// What happens when people part: see partings.ts. Past requests stay as they are.
whenParting('orders, withdrawals and reports', {
  blocked: STAYS,
  putOut: STAYS,
  banned: STAYS,
  deleted: STAYS,
  ended(world, circle) {
    if (!('agency' in circle)) return;
    const hosts = circle.userId ? [circle.userId] : circle.agency.members;
    for (const id of hosts) farewells(world).set(id, world.now() + WEEK_MS);
  },
});

export const cashOf = (superDiamonds: number): number => Math.floor(superDiamonds / SD_PER_RUPEE);

export function requestWithdrawal(world: World, user: Person, superDiamonds: number, upiId: string): void {
  pay(world, user.id, 'superDiamonds', -superDiamonds, 'super_diamonds_withdrawal');
  const id = stableId(`withdrawal:${user.id}:${withdrawals(world).length}`);
  const request: Withdrawal = {
    id,
    userId: user.id,
    superDiamonds,
    upiId,
    status: 'pending',
    at: world.now(),
  };
  withdrawals(world).unshift(request);
  // The terms promise an answer within a day.
  const answer = () => {
    if (request.status === 'pending') decideWithdrawal(world, id, 'approved');
    world.clock.after(PAID_AFTER_MS, () => {
      if (request.status === 'approved') decideWithdrawal(world, id, 'paid');
    });
  };
  answerForStaff(world, answer, user.id);
}

const NEWS = {
  approved: ['Withdrawal approved', 'The money is on its way to you.'],
  paid: ['Withdrawal paid', 'The money was sent to you.'],
  rejected: ['Withdrawal refused', 'Your super diamonds are back in your wallet.'],
} as const;

/** Decides a request, or throws if its state no longer allows this decision. */
export function decideWithdrawal(
  world: World,
  id: string,
  next: 'approved' | 'paid' | 'rejected',
  reason?: string,
): void {
  const request = withdrawals(world).find((one) => one.id === id);
  if (!request) throw refuse(404, 'NOT_FOUND', 'There is no such request.');
  const { status, userId, superDiamonds } = request;
  const isPossible =
    next === 'approved' ? status === 'pending' : next === 'paid' ? status === 'approved' : true;
  if (!isPossible || status === 'paid' || status === 'rejected')
    throw refuse(409, 'INVALID_STATE', `This request is ${status} already.`);
  request.status = next;
  if (next === 'rejected') {
    pay(
      world,
      userId,
      'superDiamonds',
      superDiamonds,
      'withdrawal_refund',
      ['Withdrawal refused', reason].filter(Boolean).join(': '),
    );
    tellBalance(world, userId);
  }
  const [title, body] = NEWS[next];
  notify(world, userId, {
    category: 'withdrawal',
    title: `${title}: ₹${cashOf(superDiamonds)}`,
    body: [body, reason].filter(Boolean).join(' '),
    deepLink: 'tavrio://wallet',
  });
}
