// Makes sure that a new tier is celebrated only once on each phone.
import { remember, storage } from '@/lib/mmkv';
import { changesAt, PERKS } from '../perks';

export const getTierUpSeenStorageKey = (userId: string, track: string): string =>
  `tier_up_seen_${userId}_${track}`;

export const getTierUpStorageKey = (userId: string, track: string, tier?: number): string =>
  tier ? `tier_up_sheet_shown_${userId}_${track}_${tier}` : getTierUpSeenStorageKey(userId, track);

/**
 * Stores the highest tier seen, and tells whether this one is new. The first tier that a phone sees doesn't
 * count.
 */
export function noteTier(userId: string, track: string, tier: number): boolean {
  const key = getTierUpSeenStorageKey(userId, track);
  const isFirst = !storage.contains(key);
  if (!isFirst && tier <= (storage.getNumber(key) || 0)) return false;
  // A tier that can't be stored isn't celebrated, because that would happen again at each visit.
  return remember(key, tier) && !isFirst;
}

export const newPerksAt = (track: string, tier: number): string[] =>
  PERKS.filter((perk) => changesAt(perk, track, tier)).map(({ label, short }) => label || short);
