// The roles of kin, in the order in which they are offered.

import type { KinshipRole } from '@/shared/wire/social';
import { hues } from '@/ui/theme';

interface Role {
  role: KinshipRole;
  labelKey: `role_${KinshipRole}`;
  descKey: `role_${KinshipRole}_desc`;
  colors: readonly [string, string, string];
}

/**
 * Builds both translation keys from one role, so they can't drift apart: "bestie" gives
 * "role_bestie" and "role_bestie_desc". The three colours run from light to dark for the chip's
 * gradient.
 */
const named = (role: KinshipRole, ...colors: Role['colors']): Role => ({
  role,
  labelKey: `role_${role}`,
  descKey: `role_${role}_desc`,
  colors,
});

/**
 * Each role may appear once, because the picker uses it as the React key.
 */
export const AVAILABLE_ROLES: Role[] = [
  named('bestie', hues.pink[500], hues.pink[600], '#831843'),
  named('soulmate', hues.purple[600], '#7e22ce', '#3b0764'),
  named('brother', hues.yellow[500], '#ca8a04', '#713f12'),
  named('sister', '#f43f5e', '#e11d48', '#881337'),
  named('buddy', hues.yellow[500], '#ca8a04', '#713f12'),
  named('friend', hues.slate[500], hues.slate[600], '#1e293b'),
];
