// Friends are users who follow each other; the server keeps the list. And whom a user has blocked.
import { apiPath } from '@/lib/api/client';
import { del, getList, getPage, type PageOptions, postAnew, queryOf } from '@/lib/api/methods';
import type { UserIdentity } from '@/shared/wire/identity';

export interface Friend extends UserIdentity {
  nickname?: string;
  /** "online", "in-room"; anything else is offline. */
  status?: string;
  /** Where a friend is who is "in-room". */
  roomId?: string | null;
}

/** Who has no id can neither be written to nor invited. */
export const listFriends = async (): Promise<Friend[]> =>
  (await getList<Friend | null>('/me/friends')).filter((friend) => !!friend?.userId) as Friend[];

export type BlockedUser = Pick<
  UserIdentity,
  'userId' | 'displayName' | 'username' | 'avatarUrl' | 'avatarFrame'
>;

/** `q` holds words of a name. */
export const listBlockedUsers = ({ cursor, q, limit }: PageOptions & { q?: string } = {}) =>
  getPage<BlockedUser>(`/me/blocked${queryOf({ cursor, q, limit })}`);

export const blockUser = (userId: string) => postAnew(apiPath`/me/blocked/${userId}`);

export const unblockUser = (userId: string) => del(apiPath`/me/blocked/${userId}`);
