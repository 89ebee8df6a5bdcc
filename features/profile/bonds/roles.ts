// The roles of kin, in the order in which they are offered.
import type { KinshipRole } from '@/shared/wire/social';

interface Role {
  role: KinshipRole;
  labelKey: `role_${KinshipRole}`;
  descKey: `role_${KinshipRole}_desc`;
  colors: readonly [string, string, string];
}

const named = (role: KinshipRole, ...colors: Role['colors']): Role => ({
  role,
  labelKey: `role_${role}`,
  descKey: `role_${role}_desc`,
  colors,
});

export const AVAILABLE_ROLES: Role[] = [
  named('bestie', '#ec4899', '#db2777', '#831843'),
  named('soulmate', '#9333ea', '#7e22ce', '#3b0764'),
  named('brother', '#eab308', '#ca8a04', '#713f12'),
  named('sister', '#f43f5e', '#e11d48', '#881337'),
  named('buddy', '#eab308', '#ca8a04', '#713f12'),
  named('friend', '#64748b', '#475569', '#1e293b'),
];
