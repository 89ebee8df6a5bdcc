import { changesAt, PERKS, type PerkDefinition, resolvePerkForTier } from '../perks';

/**
 * Sorts the perks of a track: those that start or improve at this tier, its other ones, and those of higher
 * tiers.
 */
export function cardsAt(track: string, tier: number): PerkDefinition[] {
  // The user's own tier doesn't matter for the order.
  const stateOf = (perk: PerkDefinition) => resolvePerkForTier(perk, track, tier, 0, false);
  const groupOf = (perk: PerkDefinition): number => {
    if (changesAt(perk, track, tier)) return 0;
    return stateOf(perk)?.isUnlockedAtSelected ? 1 : 2;
  };
  // Cosmetics have their own cards.
  return PERKS.filter((perk) => perk.key !== 'cosmetics' && stateOf(perk))
    .map((perk) => ({ perk, group: groupOf(perk) }))
    .sort((a, b) => a.group - b.group)
    .map(({ perk }) => perk);
}
