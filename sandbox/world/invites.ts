// Invitations of new users by code. Inviters earn gold for what their friends do on Tavrio.
import { RECRUITER_REWARDS } from '@/shared/recruiter-rewards';
import type { InviteSummary } from '@/shared/wire/invites';
import { Refusal, refuse } from '../http/refusal';
import { monthStart } from './calendar';
import { giveCosmetic } from './cosmetics';
import { give } from './inventory';
import { notify } from './notifications';
import { findAccount, findPerson } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { onRoom } from './room-happenings';
import { onMoneyMoved, pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
/**
 * Rewarded invites for each inviter in a calendar month. Further friends can still join, and still
 * get their own welcome pack.
 */
const MONTHLY_CAP = 10;
const WELCOME_GOLD = 50_000;
const WELCOME_FRAME = 'welcome_frame';

/** The inviter's gold for what a friend does. "bind" is entering the invite code. */
const EARNS = {
  bind: 750_000,
  room: 750_000,
  recharge: 100_000,
  level30: 300_000,
  level40: 400_000,
  level50: 500_000,
};
type InviteStep = keyof typeof EARNS;

export interface Invite {
  id: string;
  inviterId: string;
  inviteeId: string;
  deviceId: string;
  at: number;
  /** False beyond the monthly limit. Such a friend counts, but brings the inviter no gold. */
  isRewarded: boolean;
  /**
   * Holds the steps already reached, which is what stops a second payment. Steps are recorded for
   * unrewarded invites too.
   */
  steps: Set<InviteStep>;
}

/** The steps that the friend has reached by level. */
const levelSteps = ({ blueLevel, pinkLevel }: Person): InviteStep[] =>
  ([30, 40, 50] as const)
    .filter((level) => Math.max(blueLevel, pinkLevel) >= level)
    .map((level) => `level${level}` as const);

/** Friends whom people of the demo world have already invited. */
const EARLIER: [inviter: string, invitee: string, daysAgo: number, steps: InviteStep[]][] = [
  ['asha', 'simran', 2, ['bind']],
  ['asha', 'tanvi', 6, ['bind', 'room']],
  ['asha', 'pooja_v', 19, ['bind', 'room', 'recharge']],
  ['asha', 'shreya', 47, ['bind', 'room', 'recharge']],
  ['ravi', 'om_prakash', 11, ['bind', 'room']],
  ['gurleen', 'harpreet', 33, ['bind', 'room', 'recharge']],
];

interface Book {
  invites: Invite[];
  /** By user: the claimed milestones, each as its number of friends. */
  claimed: Map<string, Set<number>>;
}

const books = worldState((world): Book => {
  const book: Book = { invites: [], claimed: new Map() };
  for (const [inviterName, inviteeName, daysAgo, steps] of EARLIER) {
    const [inviter, invitee] = [findAccount(world, inviterName), findAccount(world, inviteeName)];
    if (!inviter || !invitee) continue;
    invitee.invitedBy = inviter.id;
    // The first milestone counts as claimed already, so claimRecruits refuses it for these
    // inviters.
    book.claimed.set(inviter.id, new Set([1]));
    // These steps are entered directly and not through reach, so no gold moves for them. Including
    // the friend's present levels keeps the inviter from being paid later for levels that the
    // friend already had.
    book.invites.push({
      id: stableId(`invite:${inviteeName}`),
      inviterId: inviter.id,
      inviteeId: invitee.id,
      deviceId: `android_${stableId(inviteeName).slice(0, 16)}`,
      at: world.now() - daysAgo * DAY_MS,
      isRewarded: true,
      steps: new Set([...steps, ...levelSteps(invitee)]),
    });
  }
  return book;
});

/** Newest first. */
export const invitesOf = (world: World, userId: string): Invite[] =>
  books(world)
    .invites.filter(({ inviterId }) => inviterId === userId)
    .sort((a, b) => b.at - a.at);

/**
 * Worked out from the steps each time, not stored, so a change to EARNS also changes what past
 * invites show. Bind, room and recharge together give 750,000 + 750,000 + 100,000 = 1,600,000.
 */
export const goldOf = ({ isRewarded, steps }: Invite): number =>
  isRewarded ? [...steps].reduce((sum, step) => sum + EARNS[step], 0) : 0;

const rewardedThisMonth = (world: World, userId: string) =>
  invitesOf(world, userId).filter(({ at, isRewarded }) => isRewarded && at >= monthStart(world.now())).length;

/** Pays the inviter for a friend's step, once. */
function reach(world: World, inviteeId: string, step: InviteStep): void {
  // There is at most one invite for each invitee to find, because bindCode refuses users who
  // already have an inviter. Users who came without a code end here.
  const invite = books(world).invites.find((one) => one.inviteeId === inviteeId);
  if (!invite || invite.steps.has(step)) return;
  // Recorded before the payment, so that another call for the same step, even one set off by
  // paying, stops at the check above.
  invite.steps.add(step);
  if (!invite.isRewarded) return;
  pay(world, invite.inviterId, 'goldCoins', EARNS[step], 'referral_reward');
  tellBalance(world, invite.inviterId);
}

/** Connects a user with the friend whose code they enter. Both are paid, once. */
export function bindCode(world: World, user: Person, code: string, deviceId: string): void {
  const { invites } = books(world);
  // Only the typed code is trimmed and put in capitals, so the stored codes have to be in capitals
  // to match.
  const inviter = findPerson(world, ({ inviteCode }) => inviteCode === code.trim().toUpperCase());
  if (!inviter) throw refuse(404, 'UNKNOWN_CODE', 'Nobody has this invite code.');
  if (inviter === user) throw refuse(400, 'OWN_CODE', 'You cannot bind your own invite code.');
  if (user.invitedBy) throw refuse(409, 'ALREADY_BOUND', 'You have already used an invite code.');
  // Checks the whole chain of inviters: in a circle, everybody would be paid for their own inviter.
  for (let one: Person | undefined = inviter; one; one = world.people.get(one.invitedBy ?? ''))
    if (one.invitedBy === user.id)
      throw refuse(409, 'INVITED_EACH_OTHER', 'This friend came with your own code.');
  // One phone can bring one new user, whoever the inviter is. An empty device id skips this check.
  if (deviceId && invites.some((invite) => invite.deviceId === deviceId))
    throw refuse(409, 'DEVICE_USED', 'An invite code was already used on this phone.');

  // Set only after all checks, so a refused code changes nothing. The walk along the inviters
  // above relies on this field, and so does the listener for moved money.
  user.invitedBy = inviter.id;
  // Counted before the new invite is added: with 9 rewarded ones this month the new friend is the
  // tenth and still brings gold, the next one doesn't.
  const isRewarded = rewardedThisMonth(world, inviter.id) < MONTHLY_CAP;
  // The invite has to be in the list before reach is called below, which looks it up there. Its
  // steps start empty, because reach would not pay for a "bind" that is already present.
  invites.push({
    id: stableId(`invite:${user.id}`),
    inviterId: inviter.id,
    inviteeId: user.id,
    deviceId,
    at: world.now(),
    isRewarded,
    steps: new Set(),
  });
  pay(world, user.id, 'goldCoins', WELCOME_GOLD, 'referral_reward', 'Welcome Pack');
  // The 7 days are repeated in the text of the notice below, so change both together.
  giveCosmetic(world, user.id, WELCOME_FRAME, 'reward', 7);
  reach(world, user.id, 'bind');
  notify(world, user.id, {
    category: 'reward',
    title: 'Your welcome pack is here',
    body: `+${WELCOME_GOLD.toLocaleString('en-IN')} Gold, and a frame for 7 days, for a friend’s invite code.`,
    deepLink: 'tavrio://wallet',
  });
  // Beyond the monthly limit the notice has no body, because reach then pays the inviter nothing.
  const notice = {
    category: 'reward',
    title: `${user.displayName} joined with your code`,
    body: isRewarded ? `+${EARNS.bind.toLocaleString('en-IN')} Gold` : undefined,
    deepLink: 'tavrio://invite',
  };
  notify(world, inviter.id, notice, user);
}

/** For codes that are sent along with another request. A wrong code must not make that request fail. */
export function tryCode(world: World, user: Person, code: string, deviceId: string): Refusal | null {
  try {
    bindCode(world, user, code, deviceId);
    return null;
  } catch (error) {
    // Only refusals are returned, for the caller to report or ignore. Other errors are thrown on,
    // so that real failures don't pass for a wrong code.
    if (error instanceof Refusal) return error;
    throw error;
  }
}

// Runs at each entry into a room; reach ignores all but the first.
onRoom('entered', (world, _room, user) => reach(world, user.id, 'room'));
// Here userId is the friend whose money moved, not the inviter. Passing all reached levels is
// harmless, since reach skips the known ones. A friend who went from level 29 to 41 since the last
// move brings 300,000 + 400,000 = 700,000 gold at once.
onMoneyMoved((world, userId, _changes, type) => {
  const person = world.people.get(userId);
  if (!person?.invitedBy) return;
  if (type === 'gold_purchase') reach(world, userId, 'recharge');
  // Levels rise with gifts. A new one is noticed here, when the friend's money next moves.
  for (const step of levelSteps(person)) reach(world, userId, step);
});

export function summaryOf(world: World, user: Person): InviteSummary {
  // The total includes friends beyond the monthly limit, while the monthly count leaves them out.
  // The total can also exceed the list below, which drops friends whose record is not found.
  const invites = invitesOf(world, user.id);
  return {
    inviteCode: user.inviteCode,
    totalInvited: invites.length,
    monthlyCount: rewardedThisMonth(world, user.id),
    monthlyCap: MONTHLY_CAP,
    claimedMilestones: [...(books(world).claimed.get(user.id) ?? [])],
    recruiterMilestones: RECRUITER_REWARDS.map(({ count, gold }) => ({ count, gold })),
    invites: invites.flatMap((invite) => {
      const friend = world.people.get(invite.inviteeId);
      if (!friend) return [];
      const { displayName, avatarUrl, avatarFrame, blueLevel, pinkLevel } = friend;
      return [
        {
          id: invite.id,
          inviteeId: friend.id,
          displayName,
          avatarUrl,
          avatarFrame,
          blueLevel,
          pinkLevel,
          accountLevel: Math.max(blueLevel, pinkLevel),
          createdAt: new Date(invite.at).toISOString(),
          totalEarnedGold: goldOf(invite),
          roomJoinRewarded: invite.steps.has('room'),
          rechargeRewarded: invite.steps.has('recharge'),
          level30Rewarded: invite.steps.has('level30'),
          level40Rewarded: invite.steps.has('level40'),
          level50Rewarded: invite.steps.has('level50'),
        },
      ];
    }),
  };
}

export function claimRecruits(world: World, user: Person, count: number) {
  const milestone = RECRUITER_REWARDS.find((one) => one.count === count);
  if (!milestone) throw refuse(404, 'NOT_FOUND', 'There is no such milestone.');
  const { claimed } = books(world);
  const own = claimed.get(user.id) ?? new Set();
  if (own.has(count)) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
  // Counts all invites, also those that brought no gold because of the monthly limit.
  if (invitesOf(world, user.id).length < count)
    throw refuse(409, 'NOT_COMPLETED', `Bring ${count} friends to claim this reward.`);
  // Marked before anything is handed out, so a repeated claim is refused above. The set is new for
  // a first claim, and is stored only here, once all checks have passed.
  claimed.set(user.id, own.add(count));
  const { gold, reward, gives } = milestone;
  pay(world, user.id, 'goldCoins', gold, 'referral_reward', reward);
  // The source comes after the spread, so it replaces any source that the milestone's own grant
  // names.
  give(world, user.id, { ...gives, source: 'reward' });
  return { grantedGold: gold, grantedReward: reward };
}
