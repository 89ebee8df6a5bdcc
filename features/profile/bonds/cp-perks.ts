// The rewards for couples, if the server sends no list.
import { COUPLE_REWARDS } from '@/shared/couple-rewards';
import type { CpPerk } from '@/shared/wire/social';

export const DEFAULT_CP_PERKS: CpPerk[] = COUPLE_REWARDS.map(({ level, title, description, perk }) => ({
  level,
  title,
  description,
  perks: [perk],
  assets: {},
}));
