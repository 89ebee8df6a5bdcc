// The console for a country's staff. They see their own country; staff for all countries can choose one.
import { GIVEN_IN_COUNTRY, type StaffRights, staffRightsOf } from '@/shared/staff-rights';
import type {
  ActionReply,
  Citizen,
  CitizenDossier,
  CitizensPage,
  RecruitedMembers,
  RegionalOfficial,
  RegionalRoom,
  RegionMeta,
  RegionStats,
  TrialCosmetic,
} from '@/shared/wire/power-console';
import type { WalletActivity } from '@/shared/wire/wallet';
import { flag, number, numberedPage, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { answerFounding, foundingRequests } from '../world/agency-life';
import { banRequests, requestBan } from '../world/ban-requests';
import { dayStart, iso } from '../world/calendar';
import { cosmeticsForRent, giveCosmetic, looksOf } from '../world/cosmetics';
import { seenIn } from '../world/ghosts';
import { goldOf, invitesOf } from '../world/invites';
import { banOf, deedsBy, keepRecord, recordOf, titleOf } from '../world/moderation';
import { notify } from '../world/notifications';
import { isOnline } from '../world/people';
import { monthlyExpOf, ordersOf } from '../world/recharges';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import { bansLeft, requireCountry, requireReach, requireStaff } from '../world/staff';
import { walletOf } from '../world/wallets';
import type { World } from '../world/world';
import { flagOf } from './discovery';
import { appoint, banNow, minutesIn } from './moderation';

/**
 * The trial route accepts these lengths and no others, and its refusal text names them too, so
 * change both together.
 */
const TRIAL_DAYS = [7, 30];

/**
 * For a well-formed code that it does not know, `of` gives back the code. For a malformed one it
 * throws a RangeError, so countries must have the shape of a region code, such as IN.
 */
const COUNTRY_NAMES = new Intl.DisplayNames(['en'], { type: 'region' });
const countryOf = (code: string) => ({
  code,
  name: COUNTRY_NAMES.of(code) ?? code,
  flagEmoji: flagOf(code),
});

/**
 * The result of regionOf. Holding one means that the caller's right to supervise and their access
 * to this country were both checked.
 */
interface Region {
  country: string;
  rights: StaffRights;
  people: Person[];
}

/** The requested country with its people, without administrators. Throws if the caller may not see it. */
function regionOf(world: World, user: Person, wanted?: string): Region {
  const rights = requireStaff(world, user, 'supervises');
  // An empty country falls back to the caller's own, just like a missing one, hence `||` and not
  // `??`.
  const country = wanted || user.country;
  requireCountry(user, country);
  // Leaving administrators out here keeps them out of the citizen list, the staff list and the
  // figures that build on `people`.
  const people = [...world.people.values()].filter((one) => one.country === country && !one.isAdmin);
  return { country, rights, people };
}

/** A person whom the caller may see. */
function citizen(world: World, user: Person, id: string): Person {
  // The right to supervise comes first, so that a caller without it is refused before the id is
  // looked up. The country check has to come last, because it needs the person's country.
  requireStaff(world, user, 'supervises');
  const person = personById(world, id);
  requireCountry(user, person.country);
  return person;
}

/** A person whom the caller may act on. */
function reachable(world: World, user: Person, id: string): Person {
  // Acting needs everything that seeing needs, plus requireReach. Routes that change a person's
  // role or ban them start here; those that just read use citizen.
  const person = citizen(world, user, id);
  requireReach(user, person);
  return person;
}

/**
 * Picks the four balances by name, so that the wallet's other fields, such as recentActivity, do
 * not travel with them.
 */
function balancesOf(world: World, userId: string) {
  const { goldCoins, superCoins, diamonds, superDiamonds } = walletOf(world, userId);
  return { goldCoins, superCoins, diamonds, superDiamonds };
}

const faceOf = ({ id, username, displayName, displayId, avatarUrl }: Person) => ({
  _id: id,
  username,
  displayName,
  displayId,
  avatarUrl,
});

/**
 * The row of the citizen list and also the base of the dossier's profile, so a field added here
 * shows up in both.
 */
const citizenOf = (world: World, person: Person): Citizen => ({
  ...faceOf(person),
  country: person.country,
  officialTier: person.officialTier,
  vipTier: person.vipTier,
  svipTier: person.svipTier,
  isBanned: person.banned !== null,
  wallet: balancesOf(world, person.id),
  monthlyRechargeExp: Math.round(monthlyExpOf(world, person.id)),
  createdAt: iso(person.createdAt),
});

/** What the list of people can be sorted by, highest first. */
const SORT_VALUES: Record<string, (world: World, person: Person) => number> = {
  // Sorts by the exact figure, while citizenOf rounds it. Two people who show the same number can
  // therefore still have a definite order.
  recharge: (world, { id }) => monthlyExpOf(world, id),
  coins: (world, { id }) => walletOf(world, id).goldCoins,
  // Creation times are compared as numbers, so the newest account comes first.
  recent: (_world, { createdAt }) => createdAt,
};

/** One line for each currency that an entry of the wallet's history moved. */
function linesOf({ _id, type, createdAt, ...entry }: WalletActivity) {
  const currencies = [
    ['Gold', entry.goldCoinsDelta],
    ['Super Coins', entry.superCoinsDelta],
    ['Diamonds', entry.diamondsDelta],
    ['Super Diamonds', entry.superDiamondsDelta],
  ] as const;
  // An entry with a gold delta of -500 and a diamond delta of 20 gives two lines: 500 with '-' and
  // 20 with '+'. Deltas that are zero or missing give none. The currency is part of the id because
  // lines from one entry would otherwise share it.
  return currencies.flatMap(([currency, delta]) =>
    delta
      ? [
          {
            id: `${_id}:${currency}`,
            type,
            createdAt,
            currency,
            amount: Math.abs(delta),
            deltaSign: delta < 0 ? '-' : '+',
          },
        ]
      : [],
  );
}

/**
 * Gathers what the world knows about one person. It makes no check of its own, so callers must
 * first get the person through citizen.
 */
function dossierOf(world: World, person: Person): CitizenDossier {
  const wallet = balancesOf(world, person.id);
  // A ban with no `until` is reported as permanent. Without a ban, both the type and the reason
  // are null.
  const ban = banOf(world, person);
  // The record is split in two: warnings go into the profile, and all other deeds go into the
  // moderation history, so no deed appears twice.
  const deeds = recordOf(world, person.id);
  // Entries become lines before the cut to 30, so the limit counts lines. An entry that moved two
  // currencies takes two of the 30.
  const { recentActivity } = walletOf(world, person.id);
  // The totals cover all orders, but the list shows the first five. Nothing sorts them here, so
  // "recent" rests on the order in which ordersOf returns them.
  const orders = ordersOf(world, person.id);
  return {
    profile: {
      ...citizenOf(world, person),
      banStatus: {
        isBanned: ban !== null,
        banType: ban && (ban.until ? 'temporary' : 'permanent'),
        reason: ban?.reason ?? null,
      },
      warnings: deeds
        .filter(({ kind }) => kind === 'warning')
        .map(({ reason, at }) => ({ reason, issuedAt: iso(at) })),
    },
    wallet,
    finances: {
      wallet,
      lifetimeRechargedInr: orders.reduce((sum, { price }) => sum + price, 0),
      monthlyRechargeExp: Math.round(monthlyExpOf(world, person.id)),
      rechargeCount: orders.length,
      recentRecharges: orders
        .slice(0, 5)
        .map(({ price, superCoins, at }) => ({ amountInr: price, superCoins, createdAt: iso(at) })),
    },
    recentActivity: recentActivity.flatMap(linesOf).slice(0, 30),
    moderationHistory: deeds
      .filter(({ kind }) => kind !== 'warning')
      .map((deed) => ({ id: deed.id, action: titleOf(deed), reason: deed.reason, createdAt: iso(deed.at) })),
  };
}

/**
 * Serves both as the list that staff see and as the check when they grant a trial, so an item that
 * is not shown cannot be granted either.
 */
const trialCosmetics = (): TrialCosmetic[] =>
  cosmeticsForRent()
    .filter(({ category }) => category === 'frame' || category === 'entrance_animation')
    .map(({ key, name, category }) => {
      // The console knows entrance animations as rides. The filter above lets just two categories
      // through, so whatever is not a frame is one of those.
      const kind = category === 'frame' ? 'frame' : 'ride';
      return { assetKey: key, name, category: kind, slot: kind, previewUrl: looksOf(key).previewUrl };
    });

/** The friends whom a person has invited. Both consoles show them. */
export function recruitsOf(world: World, person: Person): RecruitedMembers {
  // Makes no check of the caller. Each route that uses it must first decide whether they may see
  // this person.
  const invites = invitesOf(world, person.id);
  return {
    inviter: { displayName: person.displayName, displayId: person.displayId },
    totalRecruits: invites.length,
    totalGoldEarned: invites.reduce((sum, invite) => sum + goldOf(invite), 0),
    recruits: invites.flatMap((invite) => {
      const { steps, deviceId, at, id: inviteId } = invite;
      const friend = world.people.get(invite.inviteeId);
      // An invite whose friend is no longer in the world drops out of the list but still counts in
      // both totals, so the list can be shorter than totalRecruits.
      if (!friend) return [];
      const { blueLevel, pinkLevel, avatarFrame } = friend;
      // The higher of the two tracks decides. Blue 4 with pink 12 sets the flags for levels 5 and
      // 10, but not the one for 20. Unlike the flags for binding, rooms and recharging, these come
      // from the friend's present level and not from the invite's steps.
      const level = Math.max(blueLevel, pinkLevel);
      return {
        inviteId,
        deviceId,
        blueLevel,
        pinkLevel,
        avatarFrame,
        avatarUrl: friend.avatarUrl,
        displayName: friend.displayName,
        displayId: friend.displayId,
        username: friend.username,
        joinedAt: iso(at),
        totalGoldEarned: goldOf(invite),
        hasRecharged: steps.has('recharge'),
        bindRewarded: steps.has('bind'),
        roomJoinRewarded: steps.has('room'),
        rechargeRewarded: steps.has('recharge'),
        level5Rewarded: level >= 5,
        level10Rewarded: level >= 10,
        level20Rewarded: level >= 20,
      };
    }),
  };
}

/**
 * Each route makes its own check: regionOf for a whole country, citizen or reachable for one
 * person, and requireStaff alone where neither is involved. A new route has to do the same.
 */
export const routes = [
  get('/power-console/meta', ({ world, user, query }): RegionMeta => {
    const { country, rights } = regionOf(world, user, query.country);
    const { name, flagEmoji } = countryOf(country);
    // Reads everyone in the world, administrators included, so a country is on offer once a single
    // person has it. The Set removes the repeats.
    const countries = new Set([...world.people.values()].map((person) => person.country));
    return {
      country,
      countryName: name,
      flagEmoji,
      isAdmin: rights.bansWithoutLimit,
      dailyBans: { remaining: bansLeft(world, user) },
      canSelectCountry: rights.hasEveryCountry,
      allowedCountries: rights.hasEveryCountry ? [...countries].map(countryOf) : [],
    };
  }),

  get('/power-console/stats', ({ world, user, query }): RegionStats => {
    const { people } = regionOf(world, user, query.country);
    const today = dayStart(world.now());
    // Figures are rounded before the filter, so somebody with 0.4 counts as 0 and drops out. Ranks
    // below follow the position after sorting, which gives people with equal figures different
    // ranks.
    const spenders = people
      .map((person) => ({ person, exp: Math.round(monthlyExpOf(world, person.id)) }))
      .filter(({ exp }) => exp > 0)
      .sort((a, b) => b.exp - a.exp);
    return {
      totalCitizens: people.length,
      activeToday: people.filter((person) => isOnline(world, person) || person.lastSeenAt >= today).length,
      staffCount: people.filter(({ officialTier }) => officialTier !== null).length,
      circulationSample: {
        superCoins: people.reduce((sum, { id }) => sum + walletOf(world, id).superCoins, 0),
      },
      whales: spenders.slice(0, 20).map(({ person, exp }, index) => ({
        ...faceOf(person),
        rank: index + 1,
        monthlyRechargeExp: exp,
      })),
    };
  }),

  get('/power-console/users', ({ world, user, query }): CitizensPage => {
    const { people } = regionOf(world, user, query.country);
    // Every string includes the empty one, so a blank search keeps everybody. Ids must match in
    // full, while names match on any part.
    const wanted = text(query.q).toLowerCase();
    // An unknown or missing sort key falls back to recharge.
    const sortValueOf = SORT_VALUES[text(query.sortBy)] ?? SORT_VALUES.recharge!;
    // The sort value is worked out once for each person, before sorting, and not again in every
    // comparison. `total` later counts all matches, not just those on the page.
    const found = people
      .filter(
        ({ id, username, displayName, displayId }) =>
          id === wanted ||
          displayId === wanted ||
          `${username} ${displayName}`.toLowerCase().includes(wanted),
      )
      .filter(({ officialTier }) => !query.roleFilter || officialTier === query.roleFilter)
      .map((person) => ({ person, sortValue: sortValueOf(world, person) }))
      .sort((a, b) => b.sortValue - a.sortValue);
    const { items, page, totalPages } = numberedPage(found, query);
    return {
      items: items.map(({ person }) => citizenOf(world, person)),
      page,
      totalPages,
      total: found.length,
    };
  }),

  get('/power-console/users/:id', ({ world, user, params }) =>
    dossierOf(world, citizen(world, user, params.id)),
  ),

  get('/power-console/users/:id/recruited-members', ({ world, user, params }) =>
    recruitsOf(world, citizen(world, user, params.id)),
  ),

  post('/power-console/users/:id/role', ({ world, user, params, body }): ActionReply => {
    const person = reachable(world, user, params.id);
    // An empty tier becomes null, which has to pass the same list as a named tier.
    const tier = text(body.tier) || null;
    if (!GIVEN_IN_COUNTRY.includes(tier))
      throw refuse(403, 'TIER_TOO_HIGH', 'Only the platform owner appoints this tier.');
    return { message: `${person.displayName} is now ${appoint(world, user, person, tier)}.` };
  }),

  post('/power-console/users/:id/ban', ({ world, user, params, body }): ActionReply => {
    const person = reachable(world, user, params.id);
    // reachable asks just for the right to supervise; banning needs this further right.
    requireStaff(world, user, 'bans');
    const reason = requiredText(body.reason, 'A reason');
    const minutes = minutesIn(body);
    const isForGood = body.banType === 'permanent';
    // The length matters for temporary bans alone. A permanent one passes null to banNow, even if
    // the body also carries a number of minutes.
    if (!isForGood && minutes <= 0) throw refuse(400, 'INVALID_INPUT', 'Choose how long the ban lasts.');
    banNow(world, user, person, { minutes: isForGood ? null : minutes, reason });
    return { message: `${person.displayName} is banned`, remainingToday: bansLeft(world, user) };
  }),

  post('/power-console/users/:id/device-ban', ({ world, user, params, body }): ActionReply => {
    const person = reachable(world, user, params.id);
    requireStaff(world, user, 'bans');
    // No length is read from the body: a ban on devices has no end. The reason is checked while
    // the argument is built, so a missing one stops the request before banNow runs.
    banNow(world, user, person, {
      minutes: null,
      reason: requiredText(body.reason, 'A reason'),
      withDevices: true,
    });
    return { message: `The phone of ${person.displayName} is banned`, remainingToday: bansLeft(world, user) };
  }),

  post('/power-console/users/:id/request-ban', ({ world, user, params, body }): ActionReply => {
    const person = reachable(world, user, params.id);
    // This asks for no right to ban, so staff who merely supervise can use it. A duration that is
    // missing, unreadable or 0 becomes one day.
    requestBan(world, user, person, {
      from: 'power-console',
      reason: requiredText(body.reason, 'A reason'),
      durationDays: number(body.durationDays) || 1,
      withDevices: flag(body.deviceBan),
    });
    return { message: `Your request about ${person.displayName} was sent to the platform owner.` };
  }),

  post('/power-console/users/:id/grant-trial', ({ world, user, params, body }): ActionReply => {
    // Goes through citizen and not reachable, so requireReach is not applied to trials.
    const person = citizen(world, user, params.id);
    // Compares objects, not ids, so the caller and the person looked up must be the same object in
    // the world.
    if (person === user) throw refuse(403, 'SELF_TARGET', 'Somebody else grants you a trial.');
    const item = trialCosmetics().find(({ assetKey }) => assetKey === body.assetKey);
    // A missing duration becomes 0, which is not in TRIAL_DAYS and is refused together with an
    // unknown item.
    const days = number(body.durationDays) ?? 0;
    if (!item || !TRIAL_DAYS.includes(days))
      throw refuse(400, 'INVALID_INPUT', 'Choose something from the list, for 7 or 30 days.');
    // All refusals lie above this line, so a refused request leaves no cosmetic, record or
    // notification behind.
    giveCosmetic(world, person.id, item.assetKey, 'reward', days);
    keepRecord(world, user, person, { kind: 'trial_grant', reason: `${item.name}, ${days} days` });
    notify(world, person.id, {
      category: 'cosmetic',
      title: `${item.name} is yours for ${days} days`,
      body: 'It waits in your backpack.',
      deepLink: 'tavrio://profile',
    });
    return { message: `${person.displayName} can wear ${item.name} for ${days} days.` };
  }),

  get('/power-console/trial-cosmetics', ({ world, user }) => {
    requireStaff(world, user, 'supervises');
    return { items: trialCosmetics() };
  }),

  get('/power-console/staff', ({ world, user, query }): { staff: RegionalOfficial[] } => {
    const { people } = regionOf(world, user, query.country);
    const rights = staffRightsOf(user);
    // The caller is left out of their own list. Staff without access to every country see just the
    // tiers that can be given within a country.
    const officials = people.filter(
      (person) =>
        person !== user &&
        person.officialTier !== null &&
        (rights.hasEveryCountry || GIVEN_IN_COUNTRY.includes(person.officialTier)),
    );
    return {
      staff: officials.map((person) => {
        // Takes the first role entry in the order of recordOf. Someone with no such entry is shown
        // as having joined when their account was created.
        const appointment = recordOf(world, person.id).find(({ kind }) => kind === 'role');
        return {
          ...faceOf(person),
          officialTier: person.officialTier,
          vipTier: person.vipTier,
          svipTier: person.svipTier,
          moderationActionsCount: deedsBy(world, person.id).length,
          warningsCount: recordOf(world, person.id).filter(({ kind }) => kind === 'warning').length,
          joinedAt: iso(appointment?.at ?? person.createdAt),
          createdAt: iso(person.createdAt),
        };
      }),
    };
  }),

  get('/power-console/rooms', ({ world, user, query }): { rooms: RegionalRoom[] } => {
    // Just the country is used, but the call is still needed for its checks.
    const { country } = regionOf(world, user, query.country);
    // Heads are counted once, through seenIn, and that number then drives the filter, the order
    // and the listener count. A room where it is 0 is not listed, even if it is open.
    const live = [...world.rooms.values()]
      .filter((room) => room.country === country && !room.isClosed)
      .map((room) => ({ room, inside: seenIn(world, room.occupants).length }))
      .filter(({ inside }) => inside > 0)
      .sort((a, b) => b.inside - a.inside);
    return {
      rooms: live.map(({ room, inside }) => {
        const owner = world.people.get(room.ownerId);
        // Speakers are counted from the seats and heads from seenIn, so the two can disagree. With
        // 3 seats taken and 2 people seen, the listener count is held at 0 instead of -1.
        const speakers = room.seats.filter(({ userId }) => userId !== null).length;
        return {
          _id: room.id,
          title: room.name,
          topic: room.tags[0],
          activeSpeakers: speakers,
          listenerCount: Math.max(0, inside - speakers),
          ownerAvatarUrl: owner?.avatarUrl,
          ownerDisplayName: owner?.displayName,
          ownerUsername: owner?.username,
        };
      }),
    };
  }),

  get('/power-console/requests', ({ world, user }) => {
    requireStaff(world, user, 'supervises');
    // Callers see the requests that they made themselves from this console; the same person's
    // requests from elsewhere have another `from` and are left out.
    return {
      requests: banRequests(world)
        .filter(({ byUserId, from }) => byUserId === user.id && from === 'power-console')
        .map(({ id, targetUserId, status, reason, durationDays, withDevices, reviewNotes, createdAt }) => ({
          id,
          targetUserId,
          targetUser: { displayName: world.people.get(targetUserId)?.displayName },
          status,
          reason,
          durationDays,
          deviceBan: withDevices,
          reviewNotes,
          createdAt: iso(createdAt),
        })),
    };
  }),

  get('/power-console/agency-requests', ({ world, user, query }) => {
    const { country } = regionOf(world, user, query.country);
    return {
      requests: foundingRequests(world).flatMap((request) => {
        const founder = world.people.get(request.userId);
        // A founder who is missing from the world has no country, so the request is dropped by the
        // same comparison.
        if (founder?.country !== country || (query.status && request.status !== query.status)) return [];
        const { displayName, username } = founder;
        return [{ ...request, displayName, username, createdAt: iso(request.createdAt) }];
      }),
    };
  }),

  post('/power-console/agency-requests/:id/review', ({ world, user, params, body }) => {
    const request = foundingRequests(world).find(({ id }) => id === params.id);
    if (!request) throw refuse(404, 'NOT_FOUND', 'There is no such request.');
    // The request must be found first, because it names the founder whose country decides whether
    // the caller may answer it.
    const founder = citizen(world, user, request.userId);
    if (founder === user) throw refuse(403, 'SELF_TARGET', 'Somebody else decides over your own agency.');
    answerFounding(world, request, flag(body.approve), text(body.note) || undefined);
    return {};
  }),
];
