import type { FamilyMember, FamilyRole } from '@/shared/wire/family';

export const nameOf = ({ displayName, username }: Partial<Pick<FamilyMember, 'displayName' | 'username'>>) =>
  displayName || username || '';

export const ROLE_COLORS: Record<FamilyRole, string> = {
  leader: '#ffd700',
  officer: '#38bdf8',
  member: 'rgba(255, 255, 255, 0.15)',
};

/** Users can't manage themselves, and co-leaders can only manage plain members. */
export const mayManage = (
  viewer: FamilyRole,
  viewerId: string,
  { userId, clanRole }: FamilyMember,
): boolean =>
  String(userId) !== viewerId && (viewer === 'leader' || (viewer === 'officer' && clanRole === 'member'));
