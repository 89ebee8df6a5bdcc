import { changesAt, PERKS, type PerkDefinition, resolvePerkForTier } from '../perks';

/**
 * Sorts the perks of a track: those that start or improve at this tier, its other ones, and those of higher
 * tiers.
 */
export function cardsAt(track: string, tier: number): PerkDefinition[] {
  const placeOf = (perk: PerkDefinition): number => {
    if (changesAt(perk, track, tier)) return 0;
    return resolvePerkForTier(perk, track, tier, 0, false)?.isUnlockedAtSelected ? 1 : 2;
  };
  // Cosmetics have their own cards.
  return PERKS.filter((perk) => perk.key !== 'cosmetics' && resolvePerkForTier(perk, track, tier, 0, false))
    .map((perk) => ({ perk, place: placeOf(perk) }))
    .sort((a, b) => a.place - b.place)
    .map(({ perk }) => perk);
}
