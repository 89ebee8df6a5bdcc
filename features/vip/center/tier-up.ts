// A risen tier is celebrated once on each phone.
import { remember, storage } from '@/lib/mmkv';
import { changesAt, PERKS } from '../perks';

export const getTierUpSeenStorageKey = (userId: string, track: string): string =>
  `tier_up_seen_${userId}_${track}`;

export const getTierUpStorageKey = (userId: string, track: string, tier?: number): string =>
  tier ? `tier_up_sheet_shown_${userId}_${track}_${tier}` : getTierUpSeenStorageKey(userId, track);

/** Keeps the highest tier seen, and says whether this one is new. The first that a phone sees is no rise. */
export function noteTier(userId: string, track: string, tier: number): boolean {
  const key = getTierUpSeenStorageKey(userId, track);
  const isFirst = !storage.contains(key);
  if (!isFirst && tier <= (storage.getNumber(key) || 0)) return false;
  // What is not kept would be new at each visit.
  return remember(key, tier) && !isFirst;
}

export const newPerksAt = (track: string, tier: number): string[] =>
  PERKS.filter((perk) => changesAt(perk, track, tier)).map(({ label, short }) => label || short);
