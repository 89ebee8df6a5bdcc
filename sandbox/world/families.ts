// Families, also called clans. This file must not import people.ts, which needs it for the family's tag in everybody's
// record.
import type { FamilyRole } from '@/shared/wire/family';
import type { IdentityBadges } from '@/shared/wire/identity';
import { type World, worldState } from './world';

export const MAX_MEMBERS = 100;
export const FOUNDING_FEE = { goldCoins: 5_000_000, superCoins: 2_000_000 };

export type FamilyTier = 'bronze' | 'jade' | 'gold' | 'platinum' | 'diamond' | 'crown' | 'celestial';

export interface FamilyMember {
  role: FamilyRole;
  /** Gold that the member has spent on gifts, except while anonymous. */
  contributionCoins: number;
  joinedAt: number;
}

export interface Family {
  id: string;
  name: string;
  /** 2 to 4 capital letters. */
  tag: string;
  description: string;
  avatarUrl: string | null;
  tier: FamilyTier;
  level: number;
  xp: number;
  leaderId: string;
  /** In the order of joining. */
  members: Map<string, FamilyMember>;
  /** Takes part in the daily wars between families. */
  fights: boolean;
  createdAt: number;
  /** Super coins that the simulated members spend on gifts in a usual week. */
  weeklySpend: number;
}

const TIERS: [fromLevel: number, FamilyTier][] = [
  [30, 'celestial'],
  [24, 'crown'],
  [18, 'diamond'],
  [14, 'platinum'],
  [10, 'gold'],
  [5, 'jade'],
];

export const tierOf = (level: number): FamilyTier => TIERS.find(([from]) => level >= from)?.[1] ?? 'bronze';

export const families = worldState(() => new Map<string, Family>());

const NO_FAMILY = { clanId: null, clanName: null, clanTag: null, clanTier: null, clanRole: null };

export function familyOf(world: World, userId: string): Family | undefined {
  for (const family of families(world).values()) if (family.members.has(userId)) return family;
}

/**
 * The fields about the family in a person's record. Without a family they are null, because clients would
 * keep the old tag if they were missing.
 */
export function familyFieldsOf(world: World, userId: string): Partial<IdentityBadges> {
  const family = familyOf(world, userId);
  if (!family) return NO_FAMILY;
  return {
    clanId: family.id,
    clanName: family.name,
    clanTag: family.tag,
    clanTier: family.tier,
    clanRole: family.members.get(userId)?.role,
  };
}
