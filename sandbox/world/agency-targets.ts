// Hosts get a bonus for reaching monthly targets: gifts worth enough super coins, enough "valid" days on which they
// open the application, and enough hours on a seat. In names, "sc" stands for super coins and "sd" for super diamonds.
import type {
  HostTargetStatus,
  TargetProgress,
  TargetSheet,
  TargetSheetHost,
  TargetTier,
} from '@/shared/wire/agency';
import { type Agency, agencies, agencyOf } from './agencies';
import { dateKey, dayStart, monthEnd, monthKey, monthStart } from './calendar';
import { giveCosmetic } from './cosmetics';
import { holds } from './inventory';
import { notify } from './notifications';
import { STAYS, whenParting } from './partings';
import { whenOver } from './periods';
import { realPeople } from './real-people';
import type { Person, Room } from './records';
import { onRoom } from './room-happenings';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
const HOUR_MS = 3_600_000;
const MILLION = 1_000_000;
/** The share of received super coins that a host gets at once, as super diamonds. */
export const BASE_SHARE = 0.2;
/** The shares of a reached tier's super coins that the host and the agency's leader get as a bonus. */
const HOST_BONUS = 0.45;
const OWNER_SHARE = 0.05;
const TOP_HOST_FRAME = 'top_host_frame';
/** The tiers up to this amount also need days and hours. */
const SMALL_TIERS = { upTo: 250 * MILLION, minValidDays: 8, minTotalHours: 15 };

const TIERS: TargetTier[] = [10, 25, 50, 80, 120, 180, 250, 400, 600, 1_000].map((millions, index) => {
  const scAmount = millions * MILLION;
  const { upTo, ...time } = SMALL_TIERS;
  return {
    tier: index + 1,
    scAmount,
    ...(scAmount <= upTo && time),
    hostBonusSd: Math.round(scAmount * HOST_BONUS),
  };
});

interface HostMonth {
  sc: number;
  /** The part of `sc` from the day in `today`. */
  todaySc: number;
  today: string;
  validDays: number;
  hours: number;
  /** The last day for which a simulated host's work was added. */
  workedTo: number;
  settlement?: Settlement;
}

/** The bonus at the end of a month. */
interface Settlement {
  at: number;
  paid: boolean;
  /** "paid", or why there was no bonus. */
  reason: string;
  tier: number;
  hostSd: number;
  ownerSd: number;
}

const DAYS_A_MONTH = 30;

/** How much a simulated host works and earns. A few earn as much as all others together. */
function characterOf(world: World, userId: string) {
  const isLeader = agencyOf(world, userId)?.leaderId === userId;
  const { next } = world.random(`host ${userId}`);
  const talent = isLeader ? 0.72 : next();
  const diligence = isLeader ? 0.8 : 0.15 + 0.85 * next() ** 0.6;
  return {
    diligence,
    hoursADay: 0.9 + 2.4 * talent * diligence,
    monthlySc: (230 * talent ** 8 + 17 * talent) * MILLION,
  };
}

/** By month and host. Hosts of the demo world begin with the results of this month's days so far. */
const months = worldState((world) => {
  const now = world.now();
  const start = monthStart(now);
  const days = Math.ceil((now - start) / DAY_MS);
  const known = new Map<string, HostMonth>();
  for (const { members } of agencies(world).values())
    for (const userId of members) {
      const { diligence, hoursADay, monthlySc } = characterOf(world, userId);
      const after = (days: number) => ({
        sc: Math.round((monthlySc * days) / DAYS_A_MONTH),
        validDays: Math.max(1, Math.round(days * diligence)),
        hours: Math.round(days * diligence * hoursADay * 10) / 10,
        workedTo: dayStart(now),
      });
      const todaySc = Math.round((monthlySc / DAYS_A_MONTH) * (0.3 + diligence));
      known.set(`${monthKey(now)}:${userId}`, { ...after(days), todaySc, today: dateKey(now) });
      // The previous month was never settled, so that administrators of the demo world have bonuses to pay.
      known.set(`${monthKey(start - DAY_MS)}:${userId}`, { ...after(DAYS_A_MONTH), todaySc: 0, today: '' });
    }
  return known;
});

/** Adds a simulated host's work for the days since it was last added. */
function addSimulatedWork(world: World, userId: string, month: HostMonth, at: number): void {
  const today = dayStart(at);
  if (month.workedTo >= today) return;
  const isSimulated = agencyOf(world, userId) && !realPeople(world).has(userId);
  const { diligence, hoursADay, monthlySc } = characterOf(world, userId);
  for (let day = month.workedTo + DAY_MS; isSimulated && day <= today; day += DAY_MS) {
    const { next } = world.random(`host ${userId} ${dateKey(day)}`);
    const isThere = next() < diligence;
    month.todaySc = isThere ? Math.round((monthlySc / DAYS_A_MONTH / diligence) * (0.5 + next())) : 0;
    month.sc += month.todaySc;
    month.validDays += isThere ? 1 : 0;
    month.hours += isThere ? hoursADay : 0;
  }
  month.workedTo = today;
}

/** The record of a host for the month that contains `at`. */
function monthAt(world: World, userId: string, at: number): HostMonth {
  const key = `${monthKey(at)}:${userId}`;
  const today = dateKey(at);
  let month = months(world).get(key);
  if (!month) {
    month = { sc: 0, todaySc: 0, today, validDays: 0, hours: 0, workedTo: monthStart(at) - DAY_MS };
    months(world).set(key, month);
  }
  if (month.today !== today) Object.assign(month, { today, todaySc: 0 });
  addSimulatedWork(world, userId, month, at);
  return month;
}

/** A host's current month, up to date. */
export const monthOf = (world: World, userId: string): HostMonth => monthAt(world, userId, world.now());

/** By host: the last day that was counted as valid. */
const lastCountedDay = worldState(() => new Map<string, string>());

/**
 * Counts today as a valid day for a real host who opens the application. Simulated
 * hosts are handled by `addSimulatedWork`.
 */
export function countDay(world: World, userId: string): void {
  if (!agencyOf(world, userId) || !realPeople(world).has(userId)) return;
  const month = monthOf(world, userId);
  const daysSoFar = Math.round((dayStart(world.now()) - monthStart(world.now())) / DAY_MS) + 1;
  if (lastCountedDay(world).get(userId) === month.today) return;
  lastCountedDay(world).set(userId, month.today);
  month.validDays = Math.min(daysSoFar, month.validDays + 1);
}

onRoom('entered', (world, _room, { id }) => countDay(world, id));
onRoom('gifted', (world, _room, { receivers, superCoins = 0 }) => {
  for (const { id } of receivers) {
    if (superCoins === 0 || !agencyOf(world, id)) continue;
    const month = monthOf(world, id);
    month.sc += superCoins / receivers.length;
    month.todaySc += superCoins / receivers.length;
  }
});

/** Since when each host has been on a seat together with others. Sitting alone is not hosting. */
const sittings = worldState((world) => {
  const since = new Map<string, number>();
  for (const room of world.rooms.values()) for (const id of seatedTogether(room)) since.set(id, world.now());
  return since;
});

/** Everybody on a seat, unless it is only one person. */
function seatedTogether({ seats }: Room): string[] {
  const seated = seats.flatMap(({ userId }) => userId ?? []);
  return seated.length > 1 ? seated : [];
}

function countSitting(world: World, userId: string): void {
  const since = sittings(world).get(userId);
  if (since === undefined) return;
  sittings(world).set(userId, world.now());
  if (agencyOf(world, userId)) monthOf(world, userId).hours += (world.now() - since) / HOUR_MS;
}

function followSeats(world: World, room: Room): void {
  const seated = seatedTogether(room);
  for (const userId of [...sittings(world).keys()]) {
    if (!room.occupants.has(userId) || seated.includes(userId)) continue;
    countSitting(world, userId);
    sittings(world).delete(userId);
  }
  for (const userId of seated) if (!sittings(world).has(userId)) sittings(world).set(userId, world.now());
}

onRoom('seated', followSeats);
onRoom('left', (world, room, userId) => {
  countSitting(world, userId);
  sittings(world).delete(userId);
  followSeats(world, room);
});

const isMet = ({ minValidDays, minTotalHours }: TargetTier, { validDays, hours }: HostMonth) =>
  validDays >= (minValidDays ?? 0) && hours >= (minTotalHours ?? 0);

/** Null if the rest of the month is long enough to reach the missing days and hours. */
function timeMet(world: World, userId: string, tier: TargetTier, month: HostMonth): boolean | null {
  if (isMet(tier, month)) return true;
  const msLeft = monthEnd(world.now()) - world.now();
  const isTodayCounted = !realPeople(world).has(userId) || lastCountedDay(world).get(userId) === month.today;
  const daysToCome = Math.ceil(msLeft / DAY_MS) - (isTodayCounted ? 1 : 0);
  const missingMs = ((tier.minTotalHours ?? 0) - month.hours) * HOUR_MS;
  return (tier.minValidDays ?? 0) - month.validDays > daysToCome || missingMs > msLeft ? false : null;
}

export function progressOf(world: World, userId: string): TargetProgress {
  countSitting(world, userId);
  const month = monthOf(world, userId);
  const currentTier = TIERS.findLast(({ scAmount }) => month.sc >= scAmount) ?? null;
  const nextTier = TIERS.find(({ scAmount }) => month.sc < scAmount) ?? null;
  const met = timeMet(world, userId, currentTier ?? TIERS[0]!, month);
  const paid = Math.floor(month.sc * BASE_SHARE);
  return {
    giftValueSc: month.sc,
    currentTier,
    nextTier,
    validDays: month.validDays,
    totalHours: Math.floor(month.hours * 10) / 10,
    baseSdPaid: paid,
    todayEarningsSd: Math.floor(month.todaySc * BASE_SHARE),
    cycleEarningsSd: paid,
    sdTargetMet: currentTier !== null,
    timeMet: met,
    projectedHostBonusSd: met === false ? 0 : (currentTier?.hostBonusSd ?? 0),
  };
}

/** A cycle is a calendar month in India. */
const cycleOf = (world: World) => {
  const start = monthStart(world.now());
  return {
    monthKey: monthKey(start),
    cycleKey: new Date(start + DAY_MS).toLocaleDateString('en-US', { month: 'short', year: 'numeric' }),
  };
};

/** Lends the frame for a reached target until the end of the following month. */
function lendTopHostFrame(world: World, userId: string, reachedAt: number): void {
  const heldUntil = holds(world, userId, TOP_HOST_FRAME)?.until ?? world.now();
  const days = Math.ceil((monthEnd(monthEnd(reachedAt)) - heldUntil) / DAY_MS);
  if (days > 0) giveCosmetic(world, userId, TOP_HOST_FRAME, 'reward', days);
}

export function targetStatusOf(world: World, user: Person): HostTargetStatus {
  const endIso = new Date(monthEnd(world.now())).toISOString();
  const common = { tiers: TIERS, ...cycleOf(world), monthEndIso: endIso, cycleEndIso: endIso };
  if (!agencyOf(world, user.id)) return common;
  countDay(world, user.id);
  const progress = progressOf(world, user.id);
  if (progress.sdTargetMet && progress.timeMet) lendTopHostFrame(world, user.id, world.now());
  return { ...common, topHostActive: holds(world, user.id, TOP_HOST_FRAME) !== undefined, progress };
}

/** Brings the months of all hosts up to date: `monthAt` adds the work of simulated ones. */
function updateMonths(world: World, at: number): void {
  for (const { members } of agencies(world).values())
    for (const userId of members) monthAt(world, userId, at);
}

/** All hosts of a month, the best first. */
export function hostMonths(world: World, key = monthKey(world.now())) {
  if (key === monthKey(world.now())) updateMonths(world, world.now());
  return [...months(world)]
    .filter(([name]) => name.startsWith(`${key}:`))
    .map(([name, month]) => ({ id: name, hostId: name.slice(key.length + 1), ...month }))
    .sort((a, b) => b.sc - a.sc);
}

/** Why a host gets no bonus; null if they get one. */
function obstacleTo(world: World, hostId: string, month: HostMonth, tier?: TargetTier): string | null {
  if (!agencyOf(world, hostId)) return 'left_agency';
  if (!tier) return 'below_target';
  return isMet(tier, month) ? null : 'time_not_met';
}

function settlementOf(world: World, hostId: string, month: HostMonth): Settlement {
  const reached = TIERS.findLast(({ scAmount }) => month.sc >= scAmount);
  const obstacle = obstacleTo(world, hostId, month, reached);
  const earned = obstacle ? undefined : reached;
  return {
    at: world.now(),
    paid: !obstacle,
    reason: obstacle ?? 'paid',
    tier: reached?.tier ?? 0,
    hostSd: earned?.hostBonusSd ?? 0,
    ownerSd: Math.floor((earned?.scAmount ?? 0) * OWNER_SHARE),
  };
}

const monthName = (key: string) =>
  new Date(`${key}-15`).toLocaleDateString('en-US', { month: 'long', year: 'numeric' });

function payBonus(world: World, userId: string, sd: number, type: string, key: string): void {
  const isOwn = type === 'agency_bonus';
  pay(
    world,
    userId,
    'superDiamonds',
    sd,
    type,
    `${isOwn ? 'Target bonus' : 'Hosts’ targets'}, ${monthName(key)}`,
  );
  tellBalance(world, userId);
  notify(world, userId, {
    category: 'agency_target_settled',
    title: isOwn ? 'You reached your monthly target!' : 'Your hosts reached their targets!',
    body: `Your bonus for ${monthName(key)} is ${sd.toLocaleString('en-IN')} Super Diamonds.`,
    deepLink: 'tavrio://agency',
  });
}

/** Pays the bonuses of the months that `isDue` picks and that are not settled yet. */
function settle(
  world: World,
  isDue: (key: string, hostId: string) => boolean,
): { settled: number; paid: number } {
  const shares = new Map<string, number>();
  let [settled, paid] = [0, 0];
  for (const [name, month] of months(world)) {
    const [key = '', hostId = ''] = name.split(':');
    if (month.settlement || !isDue(key, hostId)) continue;
    const { hostSd, ownerSd, ...outcome } = settlementOf(world, hostId, month);
    month.settlement = { hostSd, ownerSd, ...outcome };
    settled += 1;
    if (!outcome.paid) continue;
    paid += 1;
    payBonus(world, hostId, hostSd, 'agency_bonus', key);
    lendTopHostFrame(world, hostId, Date.parse(`${key}-15`));
    const share = `${key}:${agencyOf(world, hostId)!.leaderId}`;
    shares.set(share, (shares.get(share) ?? 0) + ownerSd);
  }
  for (const [name, sd] of shares) {
    const [key = '', leaderId = ''] = name.split(':');
    payBonus(world, leaderId, sd, 'agency_owner_bonus', key);
  }
  return { settled, paid };
}

/** Pays the bonuses of all past months. */
export function settleMonths(world: World): { settled: number; paid: number } {
  const running = monthKey(world.now());
  return settle(world, (key) => key < running);
}

whenParting('the month of a host', {
  blocked: STAYS,
  putOut: STAYS,
  banned: STAYS,
  deleted: STAYS,
  /**
   * When an agency ends, its hosts are paid for this month, too. A host whom the leader removes
   * loses this month's bonus.
   */
  ended(world, circle) {
    if (!('agency' in circle)) return;
    const { members } = circle.agency;
    const running = monthKey(world.now());
    if (circle.userId) {
      settle(world, (key, hostId) => key < running && hostId === circle.userId);
      return;
    }
    for (const id of members) countSitting(world, id);
    updateMonths(world, world.now());
    settle(world, (_, hostId) => members.has(hostId));
  },
});

export function beginAgencyMonths(world: World): void {
  months(world);
  whenOver(world, monthStart, monthEnd, (_, end) => {
    // Hours before midnight count for the old month, even if the host stays on the seat.
    for (const [userId, since] of sittings(world)) {
      if (since >= end) continue;
      if (agencyOf(world, userId)) monthAt(world, userId, end - 1).hours += (end - since) / HOUR_MS;
      sittings(world).set(userId, end);
    }
    updateMonths(world, end - 1);
    settleMonths(world);
  });
}

/** A host without a tier is on track with at least 80 % of the pace that the first tier needs. */
function statusOf(world: World, progress: TargetProgress): string {
  const { sdTargetMet, timeMet: met, giftValueSc } = progress;
  if (met === false) return 'failed';
  if (sdTargetMet) return met ? 'achieved' : 'at_risk';
  const now = world.now();
  const passed = (now - monthStart(now)) / (monthEnd(now) - monthStart(now));
  const pace = giftValueSc / (TIERS[0]!.scAmount * passed);
  if (pace >= 0.8) return 'on_track';
  return passed > 0.6 && pace < 0.2 ? 'failed' : 'at_risk';
}

export function targetSheetOf(world: World, agency: Agency): TargetSheet {
  const hosts = [...agency.members]
    .flatMap((id) => world.people.get(id) ?? [])
    .map(({ id, username, displayName, avatarUrl }): TargetSheetHost => {
      const progress = progressOf(world, id);
      const { sdTargetMet: _, projectedHostBonusSd: __, ...standing } = progress;
      return {
        userId: id,
        username,
        displayName,
        avatarUrl,
        status: statusOf(world, progress),
        projectedOwnerShareSd:
          standing.timeMet === false ? 0 : Math.floor((standing.currentTier?.scAmount ?? 0) * OWNER_SHARE),
        ...standing,
      };
    });
  const count = (wanted: string) => hosts.filter(({ status }) => status === wanted).length;
  const sum = (key: 'giftValueSc' | 'projectedOwnerShareSd' | 'baseSdPaid') =>
    hosts.reduce((total, host) => total + host[key], 0);
  return {
    tiers: TIERS,
    ...cycleOf(world),
    hosts,
    totals: {
      memberCount: hosts.length,
      achievedCount: count('achieved'),
      onTrackCount: count('on_track'),
      atRiskCount: count('at_risk'),
      failedCount: count('failed'),
      totalSc: sum('giftValueSc'),
    },
    projectedOwnerShareSd: sum('projectedOwnerShareSd'),
    baseSdTotal: sum('baseSdPaid'),
  };
}
