// Families: people who always meet, under one name. Everybody in one carries its tag, so this file knows no people.
import type { IdentityBadges } from '@/shared/wire/identity';
import { type World, worldState } from './world';

export type FamilyRole = 'leader' | 'officer' | 'member';
export type FamilyTier = 'bronze' | 'jade' | 'gold' | 'platinum' | 'diamond' | 'crown' | 'celestial';

export interface FamilyMember {
  role: FamilyRole;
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
  /** Takes part in the daily battle of families. */
  fights: boolean;
  createdAt: number;
}

export const families = worldState(() => new Map<string, Family>());

export function familyOf(world: World, userId: string): Family | undefined {
  for (const family of families(world).values()) if (family.members.has(userId)) return family;
}

/** What a person's record says of the family; nothing for who has none. */
export function familyFieldsOf(world: World, userId: string): Partial<IdentityBadges> {
  const family = familyOf(world, userId);
  if (!family) return {};
  return {
    clanId: family.id,
    clanName: family.name,
    clanTag: family.tag,
    clanTier: family.tier,
    clanRole: family.members.get(userId)?.role,
  };
}
