// Each user's list of notifications.
import type { NotificationRecord } from '@/shared/wire/notification';
import { stableId } from './random';
import type { Person } from './records';
import { type World, worldState } from './world';

type Notice = Omit<NotificationRecord, '_id' | 'readAt' | 'createdAt'>;

const MAX_ENTRIES = 200;
const HOUR_MS = 3_600_000;

interface Inbox {
  /** Newest first. */
  entries: NotificationRecord[];
  /** How many there ever were. Ids are made from it. */
  received: number;
}

/** By notification: the user who caused it. When that user's account is deleted, it is no longer shown. */
const doers = new WeakMap<NotificationRecord, string>();

const inboxes = worldState(() => new Map<string, Inbox>());

function add(world: World, inbox: Inbox, userId: string, notice: Notice, at: number, readAt: string | null) {
  const entry: NotificationRecord = {
    _id: stableId(`${world.name}:notification:${userId}:${inbox.received}`),
    readAt,
    createdAt: new Date(at).toISOString(),
    ...notice,
  };
  const doerId = notice.payload?.followerId ?? notice.payload?.senderId;
  if (doerId) doers.set(entry, doerId);
  inbox.received += 1;
  inbox.entries.unshift(entry);
  inbox.entries.length = Math.min(inbox.entries.length, MAX_ENTRIES);
  return entry;
}

const WELCOME: Notice = {
  category: 'reward',
  title: 'Welcome to Tavrio',
  body: 'Your first coins are in your wallet. Say hello in a room!',
  deepLink: 'tavrio://wallet',
};

export const newFollower = (follower: Person): Notice => ({
  category: 'follow',
  payload: {
    followerId: follower.id,
    followerName: follower.displayName,
    followerAvatar: follower.avatarUrl,
  },
  deepLink: `tavrio://user/${follower.id}`,
});

/** The notification that `by` has ended a bond. Leave `by` out if their account was deleted. */
export const bondEnded = (bond: string, by?: Person): Notice => ({
  category: 'bond',
  title: `${bond} has ended`,
  body: by ? `${by.displayName} and you have parted.` : 'The other one has deleted their account.',
  deepLink: 'tavrio://profile/cp',
});

/** A new list begins with a welcome and some of the user's followers. */
function inboxOf(world: World, userId: string): Inbox {
  const known = inboxes(world).get(userId);
  if (known) return known;
  const inbox: Inbox = { entries: [], received: 0 };
  inboxes(world).set(userId, inbox);
  if (!world.people.get(userId)?.onboardedAt) return inbox;

  const followers = [...world.people.values()].filter((person) => person.follows.has(userId)).slice(0, 4);
  const first: Notice[] = [WELCOME, ...followers.map(newFollower)];
  for (const [index, notice] of first.entries()) {
    const at = world.now() - (first.length - index) * 5 * HOUR_MS;
    const isNew = index >= first.length - 2;
    add(world, inbox, userId, notice, at, isNew ? null : new Date(at + HOUR_MS).toISOString());
  }
  return inbox;
}

export const notificationsOf = (world: World, userId: string): NotificationRecord[] =>
  inboxOf(world, userId).entries.filter((entry) => world.people.has(doers.get(entry) ?? userId));

export const unreadNotifications = (world: World, userId: string): number =>
  notificationsOf(world, userId).filter(({ readAt }) => readAt === null).length;

const lastNotifiedAt = worldState(() => new Map<string, number>());

/**
 * For deeds that can be repeated quickly, such as following: repeats within `quietMs` cause no notification.
 */
export function notifySeldom(world: World, userId: string, notice: Notice, doer: Person, quietMs: number) {
  const key = `${userId} ${doer.id} ${notice.category} ${notice.deepLink}`;
  if ((lastNotifiedAt(world).get(key) ?? Number.NEGATIVE_INFINITY) + quietMs > world.now()) return;
  lastNotifiedAt(world).set(key, world.now());
  notify(world, userId, notice, doer);
}

/** Adds a notification and sends it at once. */
export function notify(world: World, userId: string, notice: Notice, doer?: Person): void {
  const entry = add(world, inboxOf(world, userId), userId, notice, world.now(), null);
  if (doer) doers.set(entry, doer.id);
  world.pushToUser(userId, { type: 'NOTIFICATION_CREATED', payload: { ...entry } });
}
