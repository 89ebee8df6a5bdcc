// REST calls for friends, who are users that follow each other, and for blocked users.
import { apiPath } from '@/lib/api/client';
import { del, getList, getPage, type PageOptions, postAnew, queryOf } from '@/lib/api/methods';
import type { UserIdentity } from '@/shared/wire/identity';

export interface Friend extends UserIdentity {
  nickname?: string;
  /** "online" or "in-room". Anything else means offline. */
  status?: string;
  /** The room of a friend whose status is "in-room". */
  roomId?: string | null;
}

/** Skips records without an id, as such a user can't be contacted. */
export const listFriends = async (): Promise<Friend[]> =>
  (await getList<Friend | null>('/me/friends')).filter((friend) => !!friend?.userId) as Friend[];

export type BlockedUser = Pick<
  UserIdentity,
  'userId' | 'displayName' | 'username' | 'avatarUrl' | 'avatarFrame'
>;

/** `q` searches by name. */
export const listBlockedUsers = ({ cursor, q, limit }: PageOptions & { q?: string } = {}) =>
  getPage<BlockedUser>(`/me/blocked${queryOf({ cursor, q, limit })}`);

export const blockUser = (userId: string) => postAnew(apiPath`/me/blocked/${userId}`);

export const unblockUser = (userId: string) => del(apiPath`/me/blocked/${userId}`);
