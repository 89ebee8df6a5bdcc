// What the platform's staff does to an account (warnings, mutes, bans), and the record of it.
import type { ModerationWarning } from '@/shared/wire/room-administration';
import { banDevice, deviceBans, liftDeviceBans } from './device-bans';
import { isUsedByAdmin } from './devices';
import { findAccount } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { type World, worldState } from './world';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

export type StaffDeedKind =
  'warning' | 'ban' | 'device_ban' | 'unban' | 'mute' | 'unmute' | 'kick' | 'role' | 'trial_grant';

/** Other deeds of administrators. They appear in the log, but not on the user's record. */
type OfficeDeedKind =
  | 'wallet'
  | 'withdrawal'
  | 'merchant'
  | 'switch'
  | 'country'
  | 'chat_ban'
  | 'chat_unban'
  | 'room'
  | 'room_closed'
  | 'agency_ended'
  | 'family_ended'
  | 'appeal_refused'
  | 'request_refused';

export interface StaffDeed {
  id: string;
  kind: StaffDeedKind | OfficeDeedKind;
  /** Null for a phone without an account, and for deleted accounts. */
  targetId: string | null;
  /** Null for past deeds in a world without staff. */
  byId: string | null;
  reason: string;
  /** Null for deeds without a duration, and for those that last for good. */
  minutes: number | null;
  at: number;
}

/** Past deeds, so that some records of the demo world are not empty. */
const EARLIER: [username: string, kind: StaffDeedKind, reason: string, daysAgo: number, minutes?: number][] =
  [
    ['imran_k', 'warning', 'Loud music on the mic', 41],
    ['imran_k', 'mute', 'Playing loud audio again', 12, 60],
    ['farhan', 'warning', 'Vulgar language in chat', 20],
    ['akash_g', 'ban', 'Selling coins outside of Tavrio', 60, 3 * 1_440],
    ['akash_g', 'warning', 'Advertising in room chats', 61],
    ['ravi', 'warning', 'Spamming room chat', 90],
  ];

/** Newest first. */
export const deeds = worldState((world) =>
  EARLIER.flatMap(([username, kind, reason, daysAgo, minutes = null]): StaffDeed[] => {
    const targetId = findAccount(world, username)?.id;
    const byId = findAccount(world, 'deepak.c')?.id ?? null;
    const id = stableId(`deed:${username}:${daysAgo}`);
    return targetId
      ? [{ id, kind, targetId, byId, reason, minutes, at: world.now() - daysAgo * DAY_MS }]
      : [];
  }).sort((a, b) => b.at - a.at),
);

type RecordedDeed = StaffDeed & { kind: StaffDeedKind };

const isRecorded = (deed: StaffDeed): deed is RecordedDeed => deed.kind in TITLES;

export const recordOf = (world: World, userId: string): RecordedDeed[] =>
  deeds(world)
    .filter(isRecorded)
    .filter(({ targetId }) => targetId === userId);

export const deedsBy = (world: World, userId: string): StaffDeed[] =>
  deeds(world).filter(({ byId }) => byId === userId);

export function keepRecord(
  world: World,
  by: Person,
  target: Person | undefined,
  deed: Pick<StaffDeed, 'kind' | 'reason'> & { minutes?: number | null },
): void {
  const targetId = target?.id ?? null;
  const id = stableId(`deed:${world.name}:${deeds(world).length}:${targetId}`);
  deeds(world).unshift({ id, targetId, byId: by.id, at: world.now(), minutes: null, ...deed });
}

const UNITS = [
  [1_440, 'day'],
  [60, 'hour'],
  [1, 'minute'],
] as const;

export function lengthText(minutes: number | null): string {
  if (minutes === null) return 'for good';
  const [length, unit] = UNITS.find(([least]) => minutes >= least) ?? UNITS[2];
  const count = Math.round(minutes / length);
  return `for ${count} ${unit}${count === 1 ? '' : 's'}`;
}

const TITLES: Record<StaffDeedKind, string> = {
  warning: 'Warning',
  ban: 'Banned',
  device_ban: 'Device banned',
  unban: 'Ban lifted',
  mute: 'Muted',
  unmute: 'Mute lifted',
  kick: 'Removed from a room',
  role: 'Role changed',
  trial_grant: 'Trial granted',
};

/** "Banned for 1 day". */
export const titleOf = ({ kind, minutes }: RecordedDeed): string =>
  kind === 'mute' || kind === 'ban' || kind === 'device_ban'
    ? `${TITLES[kind]} ${lengthText(minutes)}`
    : TITLES[kind];

/** The record as the moderation console lists it, one line a deed. */
export const warningsOf = (world: World, userId: string): ModerationWarning[] =>
  recordOf(world, userId).map((deed) => ({
    reason: [deed.kind === 'warning' ? '' : titleOf(deed), deed.reason].filter(Boolean).join(' · '),
    createdAt: new Date(deed.at).toISOString(),
  }));

const mutes = worldState(() => new Map<string, number>());

/** Null if the user may speak. */
export function mutedUntil(world: World, userId: string): number | null {
  const until = mutes(world).get(userId) ?? 0;
  return until > world.now() ? until : null;
}

export function muteEverywhere(world: World, userId: string, minutes: number): void {
  mutes(world).set(userId, world.now() + minutes * MINUTE_MS);
}

export const unmuteEverywhere = (world: World, userId: string) => mutes(world).delete(userId);

interface Ban {
  /** Null for a ban for good. */
  until: number | null;
  reason: string;
  /** True if the user's phones were banned with the account. Both bans are lifted together. */
  withDevices: boolean;
  /** The staff member who ordered the ban, if it was a person. */
  byId?: string;
}

/** An account can have several bans at the same time. It stays banned until the last one ends. */
const bans = worldState(() => new Map<string, Ban[]>());

const endOf = ({ until }: Pick<Ban, 'until'>) => until ?? Number.POSITIVE_INFINITY;

const longest = (all: Ban[]): Ban | undefined =>
  all.reduce<Ban | undefined>((last, ban) => (last && endOf(last) > endOf(ban) ? last : ban), undefined);

/** The staff members whose bans of this user are running. */
export const whoBanned = (world: World, userId: string): Person[] =>
  (bans(world).get(userId) ?? []).flatMap(({ byId = '' }) => world.people.get(byId) ?? []);

export const banOf = (world: World, { id, banned }: Person): Pick<Ban, 'until' | 'reason'> | null =>
  banned && (longest(bans(world).get(id) ?? []) ?? { until: null, reason: banned.message });

const IN_INDIA = new Intl.DateTimeFormat('en-IN', {
  dateStyle: 'medium',
  timeStyle: 'short',
  timeZone: 'Asia/Kolkata',
});

export interface BanOrder {
  /** Null for a ban for good. */
  minutes: number | null;
  reason: string;
  withDevices?: boolean;
  byId?: string;
}

const endText = (until: number | null) =>
  until === null ? 'for good' : `until ${IN_INDIA.format(until)} IST`;

const untilOf = (world: World, { minutes }: BanOrder) =>
  minutes === null ? null : world.now() + minutes * MINUTE_MS;

function messageOf({ until, reason }: Pick<Ban, 'until' | 'reason'>): string {
  return `Your account is suspended ${endText(until)}${reason && `: ${reason}`}`;
}

/** The message that the banned user gets. */
export const banMessage = (world: World, order: BanOrder): string =>
  messageOf({ until: untilOf(world, order), reason: order.reason });

/**
 * If the person is already banned for longer than this order: the end of that ban in
 * words, for the staff member.
 */
export function longerBan(world: World, person: Person, order: BanOrder): string | null {
  const running = banOf(world, person);
  if (!running || endOf(running) <= endOf({ until: untilOf(world, order) })) return null;
  return endText(running.until);
}

/** The phones on which the account is or was signed in, except those that administrators use, too. */
function phonesOf(world: World, userId: string): (string | null)[] {
  const sessions = world.sessions.save().sessions.filter((one) => one.userId === userId && one.deviceId);
  const known = deviceBans(world).filter((ban) => ban.userId === userId);
  const phones = [...sessions, ...known].map(({ deviceId }) => deviceId);
  return [...new Set(phones)].filter((id) => id === null || !isUsedByAdmin(world, id));
}

/** Bans the account, and closes its connections at once. */
export function banAccount(world: World, person: Person, order: BanOrder): void {
  const { minutes, reason, withDevices = false, byId } = order;
  const until = untilOf(world, order);
  const ban = { until, reason, withDevices, byId };
  if (withDevices) {
    const phones = phonesOf(world, person.id);
    // Null puts the ban on the list even if no phone of the account is known.
    for (const deviceId of phones.length > 0 ? phones : [null])
      banDevice(world, { deviceId, userId: person.id, reason, until });
  }
  const all = [...(bans(world).get(person.id) ?? []), ban];
  bans(world).set(person.id, all);
  person.banned = { message: messageOf(longest(all)!) };
  if (minutes !== null)
    world.clock.after(minutes * MINUTE_MS, () => endBans(world, person, (one) => one === ban));
  world.connections.refuse(({ userId }) => userId === person.id, 'Banned');
}

/** Ends the bans that `isOver` picks. Others go on. */
export function endBans(world: World, person: Person, isOver: (ban: Ban) => boolean): void {
  const all = bans(world).get(person.id) ?? [];
  const left = all.filter((ban) => !isOver(ban));
  if (left.length === all.length) return;
  bans(world).set(person.id, left);
  const last = longest(left);
  person.banned = last ? { message: messageOf(last) } : null;
}

/** Lifts every ban of an account, and of its phones. */
export function unbanAccount(world: World, person: Person): void {
  person.banned = null;
  liftDeviceBans(world, ({ userId }) => userId === person.id);
  bans(world).delete(person.id);
}
