// Finds friends who are in rooms, and the rooms for the Mine tab.

import type { Friend } from '@/features/friends/api';
import { t } from '@/lib/i18n/i18n';
import type { RoomListItem } from '@/shared/wire/room';
import { sortMineRooms } from '../explore-config';
import { uniqueRooms } from './explore-list';

export interface FriendOnMic {
  friend: Friend;
  room: RoomListItem;
}

const peopleOf = ({ ownerId, seatsArray }: RoomListItem): string[] =>
  [ownerId, ...(seatsArray ?? []).map((seat) => seat?.userId)].filter((id) => id != null);

/** Each friend with the first room in which they are. Owners always count as being in their own room. */
export function friendsOnMic(friends: readonly Friend[], rooms: readonly RoomListItem[]): FriendOnMic[] {
  const notFoundYet = new Map(friends.map((friend) => [friend.userId, friend]));
  return rooms.flatMap((room) =>
    peopleOf(room).flatMap((id) => {
      const friend = notFoundYet.get(id);
      notFoundYet.delete(id);
      return friend ? { friend, room } : [];
    }),
  );
}

/** The rooms that the user follows, and those with friends in them. */
export function mineRows(
  subscribed: readonly RoomListItem[],
  explored: readonly RoomListItem[],
  friends: readonly Friend[],
): RoomListItem[] {
  const friendIds = new Set(friends.map(({ userId }) => userId));
  const withFriends = explored.filter((room) => peopleOf(room).some((id) => friendIds.has(id)));
  return sortMineRooms(uniqueRooms([...subscribed, ...withFriends]));
}

/** Accounts without a name have an e-mail address in its place, which must stay private. */
export function friendName({ displayName, nickname }: Pick<Friend, 'displayName' | 'nickname'>): string {
  const name = (displayName || nickname || '').trim();
  return !name || name.includes('@') ? t('common:someFriend') : name;
}
