// The administrators' console: accounts, their balances and their rights.
import { GIVEN_IN_COUNTRY, SUPERVISORS } from '@/shared/staff-rights';
import { vipTierFor } from '@/shared/vip-spend';
import type { AdminUser, AdminUserActivity, WalletAdjusted } from '@/shared/wire/admin';
import { flag, number, numberedPage, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { type Call, get, post } from '../http/route';
import { versionOf } from '../world/app-versions';
import { iso } from '../world/calendar';
import { keepRecord, unbanAccount } from '../world/moderation';
import { notify } from '../world/notifications';
import { setOfficial } from '../world/officials';
import { isOnline } from '../world/people';
import { daysOf } from '../world/presence';
import { grantRank } from '../world/ranks';
import { addRecharge, rechargedInr } from '../world/recharges';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import { forAdmins, requireReach } from '../world/staff';
import { exchange, tellBalance, walletOf } from '../world/wallets';
import { changeLooks } from '../world/wardrobe';
import { type World, worldState } from '../world/world';
import { appoint, banNow } from './moderation';
import { recruitsOf } from './power-console';

const MONTH_MS = 30 * 86_400_000;
const MAX_RECHARGE = 100_000;
const TIERS = [...GIVEN_IN_COUNTRY, ...SUPERVISORS];

/**
 * The version fields are spread last, so they would replace a field of the same name above them.
 */
function recordOf(world: World, person: Person): AdminUser {
  const { goldCoins, superCoins, diamonds } = walletOf(world, person.id);
  return {
    _id: person.id,
    userId: person.id,
    displayName: person.displayName,
    username: person.username,
    displayId: person.displayId,
    email: person.email,
    avatarUrl: person.avatarUrl,
    avatarFrame: person.avatarFrame,
    country: person.country,
    isAdmin: person.isAdmin,
    officialTier: person.officialTier,
    isGlobalModerator: person.isGlobalModerator,
    isCoinSeller: person.isCoinSeller,
    banStatus: { isBanned: person.banned !== null },
    blueLevel: person.blueLevel,
    pinkLevel: person.pinkLevel,
    wallet: { goldCoins, superCoins, diamonds },
    monthlyRechargeInr: rechargedInr(world, person.id),
    vipTier: person.vipTier,
    ...versionOf(world, person),
  };
}

/** Newest accounts first, because new users write to support most often. */
function search(world: World, wanted: string): Person[] {
  // An empty search matches every account, because each text contains the empty one. The whole id
  // must be equal, and only its last six characters are searched for a part, so a piece from the
  // middle of an id finds nobody.
  const words = wanted.toLowerCase();
  return [...world.people.values()]
    .filter(
      ({ id, displayId, customId, displayName, username, email }) =>
        id === words ||
        [displayName, username, displayId, customId, email, id.slice(-6)].some((field) =>
          field?.toLowerCase().includes(words),
        ),
    )
    .sort((a, b) => b.createdAt - a.createdAt);
}

/** The user in the path. */
const target = ({ world, params }: Call<':id', Person>): Person => personById(world, params.id);

/** The user in the path. Throws if the caller may not ban them. */
function bannableTarget(call: Call<':id', Person>): Person {
  // The target is looked up first, so an unknown user is reported before the question whether the
  // caller may reach them.
  const person = target(call);
  requireReach(call.user, person);
  return person;
}

/** Answers by idempotency key, so that each adjustment is made once. */
const booked = worldState(() => new Map<string, WalletAdjusted>());

/**
 * A missing or null amount counts as 0, so the console can send just the fields that change.
 * Fractions such as 12.5, unreadable values and numbers too large to be exact are refused.
 */
function amountIn(value: unknown): number {
  const amount = number(value ?? 0);
  if (!Number.isSafeInteger(amount)) throw refuse(400, 'INVALID_AMOUNT', 'Amounts are whole numbers.');
  return amount!;
}

/**
 * All checks come before the first change, so a refused adjustment leaves balance, recharges and
 * rank as they were. The caller keeps the answer and the record, so it has to go through the route
 * to be made once.
 */
function adjustWallet(world: World, person: Person, body: Record<string, unknown>): WalletAdjusted {
  // The order has to match the names on the left: the field `coins` of the request is the
  // goldCoins of the wallet.
  const [goldCoins, superCoins, diamonds, rupees] = [
    body.coins,
    body.superCoins,
    body.diamonds,
    body.rechargeInr,
  ].map(amountIn) as [number, number, number, number];
  // Coins and diamonds may be taken away with a negative amount, but a recharge cannot be undone
  // this way.
  if (rupees < 0 || rupees > MAX_RECHARGE)
    throw refuse(400, 'INVALID_AMOUNT', `A recharge is at most ₹${MAX_RECHARGE}.`);
  const reason = requiredText(body.reason, 'A reason');
  const changes = { goldCoins, superCoins, diamonds };
  const wallet = walletOf(world, person.id);
  // Each currency is checked by itself. With 100 diamonds, a change of -150 would leave -50 and
  // refuses the whole adjustment, while -100 leaves 0 and passes.
  const isShort = (['goldCoins', 'superCoins', 'diamonds'] as const).some(
    (currency) => wallet[currency] + changes[currency] < 0,
  );
  if (isShort) throw refuse(409, 'INSUFFICIENT_BALANCE', `${person.displayName} does not have so much.`);
  // A recharge alone moves no balance, so it causes no exchange and no notice about a correction.
  if (goldCoins || superCoins || diamonds) {
    exchange(world, person.id, changes, 'admin_adjustment', reason);
    const title = 'Your balance was corrected';
    const notice = { category: 'wallet', title, body: adjustmentText(body), deepLink: 'tavrio://wallet' };
    notify(world, person.id, notice);
  }
  if (rupees > 0) {
    addRecharge(world, person.id, rupees);
    // Read after addRecharge, so the new rupees already count towards the tier.
    const tier = vipTierFor(rechargedInr(world, person.id));
    // Only a higher tier is granted, for MONTH_MS. Reaching the tier that the person already has
    // grants nothing here.
    if (tier > person.vipTier) grantRank(world, person, 'vip', tier, MONTH_MS);
  }
  // Both values are read again after the changes, so the console sees the new sum and tier.
  return { monthlyRechargeInr: rechargedInr(world, person.id), vipTier: person.vipTier };
}

/**
 * The keys are the field names of the request, and their order is the order in the text.
 */
const UNITS = {
  coins: 'gold',
  superCoins: 'Super Coins',
  diamonds: 'diamonds',
  rechargeInr: 'rupees recharged',
};

/** "+1,00,00,000 gold: Prize of the month". */
function adjustmentText(body: Record<string, unknown>): string {
  // Amounts of 0 are left out. Negative numbers bring their own sign and only positive ones need a
  // plus: coins 5000 and diamonds -20 give "+5,000 gold, -20 diamonds".
  const amounts = Object.entries(UNITS).flatMap(([field, unit]) => {
    const amount = amountIn(body[field]);
    return amount ? `${amount > 0 ? '+' : ''}${amount.toLocaleString('en-IN')} ${unit}` : [];
  });
  return `${amounts.join(', ')}: ${text(body.reason)}`;
}

function tellOffice(world: World, { id }: Person, isGiven: boolean, office: string): void {
  const title = `You are ${isGiven ? 'now' : 'no longer'} ${office}`;
  notify(world, id, { category: 'staff', title, deepLink: 'tavrio://profile' });
}

export const routes = forAdmins([
  get('/admin/users', ({ world, query }) => {
    const found = search(world, text(query.q));
    // The answer has two forms. Without a page number it is a plain list of at most 50 accounts,
    // with one it is an object that also has the total and the page.
    if (number(query.page) === null) return found.slice(0, 50).map((person) => recordOf(world, person));
    const { items, page, pageSize } = numberedPage(found, query);
    return { users: items.map((person) => recordOf(world, person)), total: found.length, page, pageSize };
  }),

  get('/admin/users/:id/activity', (call): AdminUserActivity => {
    const { world, query } = call;
    const person = target(call);
    // Held between 1 and 60 days: 0 becomes 1, 90 becomes 60, and a missing value is 14.
    const periodDays = Math.min(60, Math.max(1, number(query.days) ?? 14));
    // The first of these days is answered as `today`, so the route relies on daysOf putting the
    // newest day first. `daily` leaves out days without minutes in a room, but the totals are
    // taken over the whole period.
    const days = daysOf(world, person, periodDays);
    // A day without a value for the field adds 0, since undefined would turn the total into NaN.
    const sum = (field: 'roomMinutes' | 'micMinutes') =>
      days.reduce((total, day) => total + (day[field] ?? 0), 0);
    // Someone who is online counts as seen at this moment, because lastSeenAt may be older.
    const seen = isOnline(world, person) ? world.now() : person.lastSeenAt;
    return {
      online: isOnline(world, person),
      user: {
        lastLoginAt: iso(seen),
        updatedAt: iso(seen),
        createdAt: iso(person.createdAt),
        blueLevel: person.blueLevel,
        pinkLevel: person.pinkLevel,
        vipTier: person.vipTier,
        svipTier: person.svipTier,
        email: person.email,
        ...versionOf(world, person),
      },
      followers: [...world.people.values()].filter(({ follows }) => follows.has(person.id)).length,
      following: person.follows.size,
      today: days[0],
      periodDays,
      periodTotals: { roomMinutes: sum('roomMinutes'), micMinutes: sum('micMinutes') },
      daily: days
        .filter(({ roomMinutes }) => roomMinutes)
        .map(({ date, roomMinutes, micMinutes, hostMinutes }) => ({
          date,
          roomMinutes,
          micMinutes,
          hostMinutes,
        })),
    };
  }),

  get('/admin/users/:id/recruited-members', (call) => recruitsOf(call.world, target(call))),

  post('/admin/users/:id/wallet-adjustment', (call) => {
    const { world, body } = call;
    const person = target(call);
    // Compares the objects and not their ids, so it relies on the world having one object for each
    // person.
    if (person === call.user)
      throw refuse(403, 'SELF_TARGET', 'Another administrator has to do this for you.');
    // The person is part of the key, so the same idempotency key used for two people makes two
    // adjustments.
    const key = `${person.id} ${requiredText(body.idempotencyKey, 'idempotencyKey')}`;
    const known = booked(world).get(key);
    // A repeated request gets the stored answer and changes nothing, even if its amounts differ
    // from the first.
    if (known) return known;
    const answer = adjustWallet(world, person, body);
    // Stored only after adjustWallet has succeeded. A refused adjustment leaves no answer behind
    // and can be sent again with the same key.
    booked(world).set(key, answer);
    keepRecord(world, call.user, person, { kind: 'wallet', reason: adjustmentText(body) });
    tellBalance(world, person.id);
    return answer;
  }),

  post('/admin/users/:id/ban', (call) => {
    const { world, user, body } = call;
    const reason = requiredText(body.reason, 'A reason');
    // The target is looked up and checked while the arguments are evaluated, so banNow does not
    // start for someone out of reach. Null minutes make it a ban for good.
    banNow(world, user, bannableTarget(call), { minutes: null, reason, withDevices: flag(body.deviceBan) });
  }),

  post('/admin/users/:id/device-ban', (call) => {
    const { world, user, body } = call;
    const reason = requiredText(body.reason, 'A reason');
    banNow(world, user, bannableTarget(call), { minutes: null, reason, withDevices: true });
  }),

  post('/admin/users/:id/unban', (call) => {
    const person = target(call);
    // Lifting a ban that is not there succeeds quietly and leaves no record.
    if (!person.banned) return;
    unbanAccount(call.world, person);
    keepRecord(call.world, call.user, person, { kind: 'unban', reason: '' });
  }),

  post('/admin/users/:id/coin-seller-approval', (call) => {
    const person = target(call);
    const isCoinSeller = flag(call.body.isCoinSeller);
    // Without a change there is no record and no notification, so sending the same choice twice
    // does no harm.
    if (isCoinSeller === person.isCoinSeller) return;
    changeLooks(call.world, person, { isCoinSeller });
    keepRecord(call.world, call.user, person, {
      kind: 'merchant',
      reason: isCoinSeller ? 'Approved as a merchant' : 'No merchant any more',
    });
    tellOffice(call.world, person, isCoinSeller, 'a coin seller');
  }),

  // Removing this role also removes the official tier.
  post('/admin/users/:id/global-moderator', (call) => {
    const person = target(call);
    const isGlobalModerator = flag(call.body.isGlobalModerator);
    // Giving the role keeps the tier that the person has.
    const officialTier = isGlobalModerator ? person.officialTier : null;
    setOfficial(call.world, person, { isGlobalModerator, officialTier });
    keepRecord(call.world, call.user, person, {
      kind: 'role',
      reason: isGlobalModerator ? 'Moderator' : 'None',
    });
    tellOffice(call.world, person, isGlobalModerator, 'a global moderator');
  }),

  post('/admin/users/:id/official-tier', (call) => {
    const person = target(call);
    // An empty tier becomes null and passes through the same check against TIERS as a name does.
    const tier = text(call.body.tier) || null;
    if (!TIERS.includes(tier)) throw refuse(400, 'INVALID_TIER', 'There is no such tier.');
    appoint(call.world, call.user, person, tier);
  }),

  post('/admin/users/:id/country', (call) => {
    const { world, body } = call;
    const person = target(call);
    // Put in upper case before the pattern is tested, so "in" is accepted and stored as "IN".
    const country = requiredText(body.country, 'A country').toUpperCase();
    const reason = requiredText(body.reason, 'A reason');
    // Tests only the form: 2 to 20 letters, digits or underscores. No list of countries is
    // consulted.
    if (!/^[A-Z0-9_]{2,20}$/.test(country)) throw refuse(400, 'INVALID_INPUT', 'There is no such country.');
    // Has to come before changeLooks, because the text quotes the old country from the account.
    keepRecord(world, call.user, person, {
      kind: 'country',
      reason: `${person.country} to ${country}: ${reason}`,
    });
    changeLooks(world, person, { country });
    // The rooms that the person owns move to the new country with them, and the answer says how
    // many there were.
    const rooms = [...world.rooms.values()].filter(({ ownerId }) => ownerId === person.id);
    for (const room of rooms) room.country = country;
    const title = 'Your country was changed';
    notify(world, person.id, { category: 'staff', title, body: reason, deepLink: 'tavrio://profile' });
    return { country, roomsUpdated: rooms.length };
  }),
]);
