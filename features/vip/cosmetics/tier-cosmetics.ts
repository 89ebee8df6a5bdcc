// The cosmetics of each tier, and its effects on names and pictures.
import { useMemo } from 'react';
import { type Ladder, RANK_PERKS, tiersOf, wornAt } from '@/shared/rank-perks';
import { HIGHEST_TIER, perkTrackOf, rankNameOf } from '../perks';

export interface TierCosmetics {
  /** As the caller names it: "vip" and "aristocracy" are the same track. */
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
  const perkTrack = perkTrackOf(track);
  const tier = Math.min(HIGHEST_TIER[perkTrack], Math.max(1, wanted));
  const worn = wornAt(perkTrack, tier);
  if (perkTrack === 'svip')
    return {
      track: 'svip',
      tier,
      badgeKind: perkTrack,
      ...worn,
      frameTitle: `SVIP ${tier} Frame`,
      rideTitle: `SVIP ${tier} Royal Ride`,
      bubbleTitle: `SVIP ${tier} Chat Bubble`,
      badgeTitle: `SVIP ${tier} Badge`,
    };
  const name = `Royal ${rankNameOf(tier)}`;
  return {
    track: track === 'vip' ? 'vip' : 'aristocracy',
    tier,
    badgeKind: perkTrack,
    ...worn,
    frameTitle: `${name} Frame`,
    rideTitle: `${name} Chariot`,
    bubbleTitle: `${name} Bubble`,
    badgeTitle: `${name} Badge`,
  };
}

export const useTierCosmetics = (track: string, tier: number): TierCosmetics =>
  useMemo(() => getTierCosmetics(track, tier), [track, tier]);

const firstTiers = ({ vip, svip }: Ladder<unknown>) => ({ vip: tiersOf(vip)[0]!, svip: tiersOf(svip)[0]! });

/** The tier of each track at which an effect begins. */
export const IDENTITY_EFFECT_UNLOCKS = {
  customTitle: firstTiers(RANK_PERKS.customTitle),
  colorNickname: firstTiers(RANK_PERKS.colorNickname),
  customFrame: firstTiers(RANK_PERKS.customFrame),
  animatedAvatar: firstTiers(RANK_PERKS.animatedAvatar),
  goldName: firstTiers(RANK_PERKS.goldName),
};

export type IdentityEffect = keyof typeof IDENTITY_EFFECT_UNLOCKS;

const EFFECTS = Object.keys(IDENTITY_EFFECT_UNLOCKS) as IdentityEffect[];

/** The effects of a tier. Those that start or improve at it come first. */
export function effectsAt(track: string, tier: number): IdentityEffect[] {
  const perkTrack = perkTrackOf(track);
  const isNew = (effect: IdentityEffect) => Object.hasOwn(RANK_PERKS[effect][perkTrack], tier);
  const shown = EFFECTS.filter((effect) => tier >= IDENTITY_EFFECT_UNLOCKS[effect][perkTrack]);
  return [...shown.filter(isNew), ...shown.filter((effect) => !isNew(effect))];
}
