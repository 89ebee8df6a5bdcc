// Permissions in a group. The owner can manage everybody, and admins can manage plain members.
import { listOf } from '@/lib/api/json';
import type { GroupDetails, GroupMember } from '@/shared/wire/chat';

type Group = Pick<GroupDetails, 'ownerId' | 'adminIds'>;

/** Some records have `_id` instead of `userId`. */
export const memberId = (member: GroupMember & { _id?: string }): string => member.userId ?? member._id ?? '';

export const isOwner = (group: Group | undefined, userId: string): boolean => group?.ownerId === userId;

export const isAdmin = (group: Group | undefined, userId: string): boolean =>
  listOf(group?.adminIds).includes(userId);

export const isManager = (group: Group | undefined, userId: string): boolean =>
  isOwner(group, userId) || isAdmin(group, userId);

/** Whether `me` can manage this member. */
export function canManage(group: Group | undefined, me: string, userId: string): boolean {
  if (userId === me) return false;
  return isOwner(group, me) || (isAdmin(group, me) && !isManager(group, userId));
}
