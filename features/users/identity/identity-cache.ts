// Caches one record per user, from all responses and events, and loads missing users in batches.
import { create } from 'zustand';
import { logger } from '@/lib/logger';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { getUsersByIds } from '../api';
import { mergeUserIdentity } from './merge-user-identity';

export const INITIAL_BACKOFF_STEPS_MS = [5_000, 15_000, 60_000];
export const SLOW_RETRY_INTERVAL_MS = 120_000;
/** How long ids are collected for one request. The seats and the chat of a room need many users at once. */
const FLUSH_DELAY_MS = 50;

interface IdentityCache {
  usersById: Record<string, UserIdentity>;
  setUser(record: Partial<UserIdentity>): void;
  /** Stores a record from an event. If its id couldn't be loaded before, it may be requested again. */
  replaceUser(record: Partial<UserIdentity>): void;
  setUsers(records: Partial<UserIdentity>[]): void;
}

interface NegativeEntry {
  attempts: number;
  nextAllowedAt: number;
}

/** Ids that couldn't be loaded, each with the time from which it may be requested again. */
const negativeCache = new Map<string, NegativeEntry>();
const inFlight = new Set<string>();
const queue = new Set<string>();
/** One list per running request, with the records that events have brought since it started. */
const updatesOfRunningLoads = new Set<Partial<UserIdentity>[]>();
let flushTimer: ReturnType<typeof setTimeout> | null = null;

const hasId = (record: Partial<UserIdentity>): record is UserIdentity => Boolean(record.userId);

/** Compares nested objects, too. Seat events often repeat what is known, which must not cause renders. */
function isSame(a: unknown, b: unknown, depth = 3): boolean {
  if (Object.is(a, b)) return true;
  if (depth === 0 || typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  const [one, other] = [a as Record<string, unknown>, b as Record<string, unknown>];
  for (const name in other) if (!(name in one)) return false;
  for (const name in one) if (!isSame(one[name], other[name], depth - 1)) return false;
  return true;
}

function withUsers(usersById: Record<string, UserIdentity>, records: Partial<UserIdentity>[]) {
  let next = usersById;
  for (const record of records) {
    if (!hasId(record)) continue;
    const held = next[record.userId];
    const merged = mergeUserIdentity(held, record);
    if (isSame(held, merged)) continue;
    if (next === usersById) next = { ...usersById };
    next[record.userId] = merged;
  }
  return next;
}

export const useIdentityCacheStore = create<IdentityCache>()((set, get) => {
  const take = (records: Partial<UserIdentity>[]) => {
    const usersById = withUsers(get().usersById, records);
    if (usersById !== get().usersById) set({ usersById });
  };
  return {
    usersById: {},
    setUser: (record) => take([record]),
    replaceUser(record) {
      if (record.userId) negativeCache.delete(record.userId);
      for (const updates of updatesOfRunningLoads) updates.push(record);
      take([record]);
    },
    setUsers: take,
  };
});

/**
 * Stores the users of a response, without overwriting what events have reported since the request started.
 */
export async function loadUsers<Known extends Partial<UserIdentity>>(answer: Promise<Known[]>) {
  const updates: Partial<UserIdentity>[] = [];
  updatesOfRunningLoads.add(updates);
  try {
    const users = await answer;
    useIdentityCacheStore.getState().setUsers([...users, ...updates]);
    return users;
  } finally {
    updatesOfRunningLoads.delete(updates);
  }
}

const isCached = (userId: string) => useIdentityCacheStore.getState().usersById[userId] !== undefined;

export const mayBeFetched = (userId: string) => userId !== '' && !isAnonymousId(userId);

export const getNegativeCacheEntry = (userId: string) => negativeCache.get(userId);

export function enqueueMissingUser(userId: string): void {
  if (!mayBeFetched(userId)) return;
  if (isCached(userId) || inFlight.has(userId) || queue.has(userId)) return;
  if (Date.now() < (negativeCache.get(userId)?.nextAllowedAt ?? 0)) return;
  queue.add(userId);
  flushTimer ??= setTimeout(() => {
    flushTimer = null;
    flushMissingUserQueue();
  }, FLUSH_DELAY_MS);
}

function backOff(userIds: string[]) {
  const now = Date.now();
  for (const userId of userIds) {
    const attempts = (negativeCache.get(userId)?.attempts ?? 0) + 1;
    const delay = INITIAL_BACKOFF_STEPS_MS[attempts - 1] ?? SLOW_RETRY_INTERVAL_MS;
    negativeCache.set(userId, { attempts, nextAllowedAt: now + delay });
  }
}

export async function flushMissingUserQueue(): Promise<void> {
  const userIds = [...queue].filter((userId) => !isCached(userId) && !inFlight.has(userId));
  queue.clear();
  if (userIds.length === 0) return;
  for (const userId of userIds) inFlight.add(userId);
  try {
    const found = (await loadUsers(getUsersByIds(userIds))).filter(hasId);
    for (const { userId } of found) negativeCache.delete(userId);
    const foundIds = new Set(found.map(({ userId }) => userId));
    backOff(userIds.filter((userId) => !foundIds.has(userId)));
  } catch (error) {
    logger.warn('[identity-cache] Failed to batch-fetch missing users:', error);
    backOff(userIds);
  } finally {
    for (const userId of userIds) inFlight.delete(userId);
  }
}

export async function fetchMissingUser(userId: string): Promise<UserIdentity | null> {
  enqueueMissingUser(userId);
  await flushMissingUserQueue();
  return useIdentityCacheStore.getState().usersById[userId] ?? null;
}

/** Call it after a reconnect. Ids that couldn't be loaded may then be requested again at once. */
export function resetRoomNegativeCache(): void {
  negativeCache.clear();
  queue.clear();
  if (flushTimer) clearTimeout(flushTimer);
  flushTimer = null;
}
