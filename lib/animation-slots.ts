// Limits how many players run at once. A player is a component with an animation, such as an avatar frame: a cheap
// phone can't play dozens of them.
import { useEffect, useId, useSyncExternalStore } from 'react';
import { Platform } from 'react-native';
import { useAppActiveStore } from './app-activity';

type Priority = number | boolean;

interface Claim {
  id: string;
  priority: number;
  /** When the slot was granted, or first asked for. */
  since: number;
}

/** Phones with a version before Android 9 count as low-end devices. */
export const isLowEndDevice = Platform.OS === 'android' && Number(Platform.Version) < 28;

function readOverride(): number | undefined {
  const value = (globalThis as { __TRV_MAX_ANIMATED_PLAYERS?: unknown }).__TRV_MAX_ANIMATED_PLAYERS;
  const cap = value ? Number.parseInt(String(value), 10) : 0;
  return Number.isSafeInteger(cap) && cap > 0 ? cap : undefined;
}

/** For developers: set the global `__TRV_MAX_ANIMATED_PLAYERS` before the application starts. */
export const OVERRIDE_CAP = readOverride();
export const MAX_CONCURRENT_ANIMATED_PLAYERS = OVERRIDE_CAP ?? 4;

const granted = new Map<string, Claim>();
const pending = new Map<string, Claim>();
const listeners = new Set<() => void>();
let clearCount = 0;

export const getMaxAllowedPlayers = (): number => OVERRIDE_CAP ?? (isLowEndDevice ? 2 : 4);
export const getActivePlayerCount = (): number => granted.size;
export const getPendingPlayerCount = (): number => pending.size;
export const canAdmitAnimation = (): boolean => granted.size < getMaxAllowedPlayers();
export const isSlotGranted = (key: string): boolean => granted.has(key);

export const normalizePriority = (priority: Priority): number =>
  typeof priority === 'number' ? priority : priority ? 2 : 0;

/** The first claim in the order given by `before`; among equals the one that came first. */
function first(claims: Map<string, Claim>, before: (a: Claim, b: Claim) => number): Claim | undefined {
  return [...claims.values()].sort(before)[0];
}

function grant(id: string, priority: number): void {
  pending.delete(id);
  granted.set(id, { id, priority, since: Date.now() });
}

/** Requests a slot; true if `key` has one now. A key without one waits for the next free slot. */
export function acquireAnimationSlot(key: string, priority: Priority = false): boolean {
  if (!key) return false;
  const rank = normalizePriority(priority);

  const own = granted.get(key);
  if (own) {
    if (rank > own.priority) {
      own.priority = rank;
      notifyListeners();
    }
    return true;
  }

  if (!canAdmitAnimation()) {
    const weakest = first(granted, (a, b) => a.priority - b.priority || a.since - b.since);
    if (!weakest || rank <= weakest.priority) {
      pending.set(key, { id: key, priority: rank, since: pending.get(key)?.since ?? Date.now() });
      return false;
    }
    granted.delete(weakest.id);
    // The displaced key keeps its time, so that it comes before keys that asked later.
    pending.set(weakest.id, weakest);
  }
  grant(key, rank);
  notifyListeners();
  return true;
}

export function releaseAnimationSlot(key: string): void {
  pending.delete(key);
  if (!granted.delete(key)) return;
  promoteNextPending();
  notifyListeners();
}

function promoteNextPending(): void {
  const next = first(pending, (a, b) => b.priority - a.priority || a.since - b.since);
  if (next && canAdmitAnimation()) grant(next.id, next.priority);
}

/** Takes all slots back. Players that are still on screen then ask again. */
export function clearAnimationSlots(): void {
  if (granted.size + pending.size === 0) return;
  granted.clear();
  pending.clear();
  clearCount += 1;
  notifyListeners();
}

function notifyListeners(): void {
  for (const listener of [...listeners]) {
    try {
      listener();
    } catch {
      // A failing listener must not keep the others from being called.
    }
  }
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/**
 * Whether the caller may animate now. Holds a slot while `enabled` and in the foreground. Players with the
 * same key share one slot.
 */
export function useAnimationSlot(key?: string, enabled = true, priority: Priority = false): boolean {
  const ownKey = useId();
  const slot = key || ownKey;
  const wanted = useAppActiveStore((s) => s.active) && enabled;
  const rank = normalizePriority(priority);
  const clears = useSyncExternalStore(subscribe, () => (wanted ? clearCount : 0));

  // biome-ignore lint/correctness/useExhaustiveDependencies: after a clear, the slot must be requested again
  useEffect(() => {
    if (!wanted) return;
    acquireAnimationSlot(slot, rank);
    return () => releaseAnimationSlot(slot);
  }, [slot, wanted, rank, clears]);

  return useSyncExternalStore(subscribe, () => wanted && isSlotGranted(slot));
}
