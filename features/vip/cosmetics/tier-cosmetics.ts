// What each tier wears, and where the effects on a name and a picture begin.
import { useMemo } from 'react';
import { HIGHEST_TIER, perkTrackOf, rankNameOf } from '../perks';

export interface TierCosmetics {
  track: 'svip' | 'vip' | 'aristocracy';
  tier: number;
  frame: string;
  ride: string;
  bubble: string;
  badgeKind: 'svip' | 'vip';
  frameTitle: string;
  rideTitle: string;
  bubbleTitle: string;
  badgeTitle: string;
}

export function getTierCosmetics(track: string, wanted: number): TierCosmetics {
  const badgeKind = perkTrackOf(track);
  const tier = Math.min(HIGHEST_TIER[badgeKind], Math.max(1, wanted));
  if (badgeKind === 'svip')
    return {
      track: 'svip',
      tier,
      badgeKind,
      frame: `svip${tier}_frame`,
      ride: `svip${tier}_ride`,
      bubble: `svip_${tier}`,
      frameTitle: `SVIP ${tier} Frame`,
      rideTitle: `SVIP ${tier} Royal Ride`,
      bubbleTitle: `SVIP ${tier} Chat Bubble`,
      badgeTitle: `SVIP ${tier} Badge`,
    };
  const name = `Royal ${rankNameOf(tier)}`;
  return {
    track: track === 'vip' ? 'vip' : 'aristocracy',
    tier,
    badgeKind,
    frame: `vip_${tier}_frame`,
    ride: `vip_${tier}_ride`,
    bubble: `vip_${tier}`,
    frameTitle: `${name} Frame`,
    rideTitle: `${name} Chariot`,
    bubbleTitle: `${name} Bubble`,
    badgeTitle: `${name} Badge`,
  };
}

export const useTierCosmetics = (track: string, tier: number): TierCosmetics =>
  useMemo(() => getTierCosmetics(track, tier), [track, tier]);

/** The lowest tier of each track that brings an effect. */
export const IDENTITY_EFFECT_UNLOCKS = {
  customTitle: { vip: 1, svip: 1 },
  colorNickname: { vip: 3, svip: 3 },
  customFrame: { vip: 3, svip: 5 },
  animatedAvatar: { vip: 4, svip: 6 },
  goldName: { vip: 6, svip: 10 },
} as const;

export type IdentityEffect = keyof typeof IDENTITY_EFFECT_UNLOCKS;

const EFFECTS = Object.keys(IDENTITY_EFFECT_UNLOCKS) as IdentityEffect[];

/** Titles grow at most tiers; every other effect changes only where it begins. */
const TITLE_TIERS = { vip: [1, 2, 3, 4, 5, 6], svip: [1, 2, 4, 6, 7, 9, 10] };

/** The effects that a tier has: first those that change at it. */
export function effectsAt(track: string, tier: number): IdentityEffect[] {
  const ladder = perkTrackOf(track);
  const startOf = (effect: IdentityEffect) => IDENTITY_EFFECT_UNLOCKS[effect][ladder];
  const isNew = (effect: IdentityEffect) =>
    effect === 'customTitle' ? TITLE_TIERS[ladder].includes(tier) : startOf(effect) === tier;
  const shown = EFFECTS.filter((effect) => tier >= startOf(effect));
  return [...shown.filter(isNew), ...shown.filter((effect) => !isNew(effect))];
}
