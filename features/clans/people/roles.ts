import type { FamilyMember, FamilyRole } from '@/shared/wire/family';
import { hues } from '@/ui/theme';

export const nameOf = ({ displayName, username }: Partial<Pick<FamilyMember, 'displayName' | 'username'>>) =>
  displayName || username || '';

export const ROLE_COLORS: Record<FamilyRole, string> = {
  leader: hues.gold.pure,
  officer: hues.sky[400],
  member: 'rgba(255, 255, 255, 0.15)',
};

/** Users can't manage themselves, and officers ("co-leaders" on the screen) can only manage plain members. */
export const mayManage = (
  viewer: FamilyRole,
  viewerId: string,
  { userId, clanRole }: FamilyMember,
): boolean =>
  String(userId) !== viewerId && (viewer === 'leader' || (viewer === 'officer' && clanRole === 'member'));
