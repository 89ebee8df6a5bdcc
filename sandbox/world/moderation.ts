// What the platform's staff does to an account, everywhere at once, and the record that is kept of it.
import type { ModerationWarning } from '@/shared/wire/room-administration';
import { banDevice, liftDeviceBans } from './device-bans';
import { isUsedByAdmin } from './devices';
import { findAccount } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { type World, worldState } from './world';

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

export type StaffDeedKind =
  'warning' | 'ban' | 'device_ban' | 'unban' | 'mute' | 'unmute' | 'kick' | 'role' | 'trial_grant';

export interface StaffDeed {
  id: string;
  kind: StaffDeedKind;
  targetId: string;
  /** Null for what happened before anybody of this world was on duty. */
  byId: string | null;
  reason: string;
  /** How long it lasts; null for what has no length or no end. */
  minutes: number | null;
  at: number;
}

/** Whoever opens a record in the demo world finds something in some of them. */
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

export const recordOf = (world: World, userId: string): StaffDeed[] =>
  deeds(world).filter(({ targetId }) => targetId === userId);

export const deedsBy = (world: World, userId: string): StaffDeed[] =>
  deeds(world).filter(({ byId }) => byId === userId);

export function keepRecord(
  world: World,
  by: Person,
  target: Person,
  deed: { kind: StaffDeedKind; reason: string; minutes?: number | null },
): void {
  const id = stableId(`deed:${world.name}:${deeds(world).length}:${target.id}`);
  deeds(world).unshift({ id, targetId: target.id, byId: by.id, at: world.now(), minutes: null, ...deed });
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
export const titleOf = ({ kind, minutes }: StaffDeed): string =>
  kind === 'mute' || kind === 'ban' || kind === 'device_ban'
    ? `${TITLES[kind]} ${lengthText(minutes)}`
    : TITLES[kind];

/** The record as the moderation console lists it: one line for everything. */
export const warningsOf = (world: World, userId: string): ModerationWarning[] =>
  recordOf(world, userId).map((deed) => ({
    reason: [deed.kind === 'warning' ? '' : titleOf(deed), deed.reason].filter(Boolean).join(' · '),
    createdAt: new Date(deed.at).toISOString(),
  }));

const mutes = worldState(() => new Map<string, number>());

/** Null for who may speak. */
export function mutedUntil(world: World, userId: string): number | null {
  const until = mutes(world).get(userId) ?? 0;
  return until > world.now() ? until : null;
}

export function muteEverywhere(world: World, userId: string, minutes: number): void {
  mutes(world).set(userId, world.now() + minutes * MINUTE_MS);
}

export const unmuteEverywhere = (world: World, userId: string) => mutes(world).delete(userId);

interface Ban {
  /** Null for a ban without an end. */
  until: number | null;
  reason: string;
  /** The phones that are banned with the account. */
  devices: string[];
}

const bans = worldState(() => new Map<string, Ban>());

export const banOf = (world: World, { id, banned }: Person): Ban | null =>
  banned && (bans(world).get(id) ?? { until: null, reason: banned.message, devices: [] });

const IN_INDIA = new Intl.DateTimeFormat('en-IN', {
  dateStyle: 'medium',
  timeStyle: 'short',
  timeZone: 'Asia/Kolkata',
});

export interface BanOrder {
  /** Null bans for good. */
  minutes: number | null;
  reason: string;
  withDevices?: boolean;
}

/** What the banned person reads. */
export function banMessage(world: World, { minutes, reason }: BanOrder): string {
  const end =
    minutes === null ? 'for good' : `until ${IN_INDIA.format(world.now() + minutes * MINUTE_MS)} IST`;
  return `Your account is suspended ${end}${reason && `: ${reason}`}`;
}

/** Where somebody is signed in, but for phones that administrators use too. */
const phonesOf = (world: World, userId: string): string[] =>
  world.sessions
    .save()
    .sessions.filter((one) => one.userId === userId && one.deviceId && !isUsedByAdmin(world, one.deviceId))
    .map(({ deviceId }) => deviceId);

/** Whoever is connected is out at once. */
export function banAccount(world: World, person: Person, order: BanOrder): void {
  const { minutes, reason, withDevices = false } = order;
  const until = minutes === null ? null : world.now() + minutes * MINUTE_MS;
  const known = bans(world).get(person.id)?.devices ?? [];
  const devices = withDevices ? [...new Set([...phonesOf(world, person.id), ...known])] : known;
  const ban = { until, reason, devices };
  if (withDevices)
    for (const deviceId of ban.devices.length > 0 ? ban.devices : [null])
      banDevice(world, { deviceId, userId: person.id, reason });
  bans(world).set(person.id, ban);
  person.banned = { message: banMessage(world, order) };
  if (minutes !== null)
    world.clock.after(minutes * MINUTE_MS, () => {
      if (bans(world).get(person.id) === ban) unbanAccount(world, person);
    });
  world.connections.refuse(({ userId }) => userId === person.id, 'Banned');
}

export function unbanAccount(world: World, person: Person): void {
  person.banned = null;
  liftDeviceBans(world, ({ userId }) => userId === person.id);
  bans(world).delete(person.id);
}
