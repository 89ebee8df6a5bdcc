// What people have bought or rented.
import { type World, worldState } from './world';

export interface UnlockedAsset {
  assetKey: string;
  /** Absent for what is theirs for good. */
  expiresAt?: string;
}

const unlocked = worldState(() => new Map<string, UnlockedAsset[]>());

export const unlockedAssetsOf = (world: World, userId: string): UnlockedAsset[] =>
  unlocked(world).get(userId) ?? [];

/** A rental that still runs goes on from its end. */
export function rentAsset(world: World, userId: string, assetKey: string, durationMs: number): UnlockedAsset {
  const owned = unlockedAssetsOf(world, userId);
  const held = owned.find((asset) => asset.assetKey === assetKey);
  const from = Math.max(world.now(), Date.parse(held?.expiresAt ?? '') || 0);
  const rental = { assetKey, expiresAt: new Date(from + durationMs).toISOString() };
  unlocked(world).set(userId, [...owned.filter((asset) => asset !== held), rental]);
  return rental;
}
