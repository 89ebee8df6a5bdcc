import { changesAt, PERKS, type PerkDefinition, resolvePerkForTier } from '../perks';

/** The perks of a track: what begins or grows at this tier, what it has besides, and what is still to come. */
export function cardsAt(track: string, tier: number): PerkDefinition[] {
  const placeOf = (perk: PerkDefinition): number => {
    if (changesAt(perk, track, tier)) return 0;
    return resolvePerkForTier(perk, track, tier, 0, false)?.isUnlockedAtSelected ? 1 : 2;
  };
  // What the tier wears has cards of its own.
  return PERKS.filter((perk) => perk.key !== 'cosmetics' && resolvePerkForTier(perk, track, tier, 0, false))
    .map((perk) => ({ perk, place: placeOf(perk) }))
    .sort((a, b) => a.place - b.place)
    .map(({ perk }) => perk);
}
