// Friends are users who follow each other; the server keeps the list. And whom a user has blocked.
import { apiFetch, apiPath } from '@/lib/api-client';
import type { UserIdentity } from '@/shared/wire/identity';

export interface Friend extends UserIdentity {
  nickname?: string;
  /** "online", "in-room"; anything else is offline. */
  status?: string;
}

export const listFriends = () => apiFetch<Friend[]>('/me/friends');

export type BlockedUser = Pick<
  UserIdentity,
  'userId' | 'displayName' | 'username' | 'avatarUrl' | 'avatarFrame'
>;

export interface BlockedPage {
  items: BlockedUser[];
  nextCursor?: string | null;
}

interface BlockedQuery {
  cursor?: string;
  /** Words of a name. */
  q?: string;
  limit?: number;
}

export function listBlockedUsers({ cursor, q, limit }: BlockedQuery = {}): Promise<BlockedPage> {
  const query = new URLSearchParams();
  if (cursor) query.set('cursor', cursor);
  if (q) query.set('q', q);
  if (limit) query.set('limit', String(limit));
  const text = query.toString();
  return apiFetch<BlockedPage>(text ? `/me/blocked?${text}` : '/me/blocked');
}

export const blockUser = (userId: string) => apiFetch(apiPath`/me/blocked/${userId}`, { method: 'POST' });

export const unblockUser = (userId: string) => apiFetch(apiPath`/me/blocked/${userId}`, { method: 'DELETE' });

/** Refused with "ALREADY_FOLLOWING" where that is the case, which callers take for success. */
export const followUser = (userId: string) => apiFetch(apiPath`/follows/${userId}`, { method: 'POST' });

export const unfollowUser = (userId: string) => apiFetch(apiPath`/follows/${userId}`, { method: 'DELETE' });
