// The viewer's relation to the user on the card, and changing it.
import { useQuery } from '@tanstack/react-query';
import { subscribeRoom } from '@/features/rooms/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { isOutcomeUnknown, outcomeOf } from '@/lib/api/server-error';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { followingQuery, friendsQuery, setFollowed } from '../relations';
import type { Notice } from './notice';

export type Relation = 'friends' | 'following' | 'none';

/**
 * Following a room's owner also follows the room. The request toggles, so it is repeated if the viewer had
 * followed the room already.
 */
async function subscribe(roomId: string): Promise<void> {
  const { subscribed } = await subscribeRoom(roomId);
  if (subscribed === false) await subscribeRoom(roomId);
  void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.rooms.subscribed });
}

async function follow(userId: string, name: string, ownRoomId?: string): Promise<Notice> {
  try {
    await setFollowed(userId, true);
  } catch (error) {
    return { type: 'info', ...outcomeOf(error, 'Follow', 'Could not follow.') };
  }
  if (ownRoomId) await subscribe(ownRoomId).catch(() => {});
  return { type: 'success', title: 'Following', message: `You are now following ${name}.` };
}

async function unfollow(userId: string, name: string, isFriend: boolean): Promise<Notice> {
  try {
    await setFollowed(userId, false);
    return { type: 'info', title: 'Unfollowed', message: `You unfollowed ${name}.` };
  } catch (error) {
    if (isFriend && !isOutcomeUnknown(error))
      return { type: 'warning', title: 'Error', message: 'Could not unfollow.' };
    return { type: 'warning', ...outcomeOf(error, 'Unfollow Failed', 'Could not unfollow.') };
  }
}

interface Shown {
  userId: string;
  name: string;
  /** False for anonymous users. Then nothing is loaded. */
  isKnown: boolean;
  /** The room where the card was opened, if it belongs to this user. */
  ownRoomId?: string;
}

export function useRelation({ userId, name, isKnown, ownRoomId }: Shown) {
  const { run } = useOneAtATime();
  const { data: friends } = useQuery({ ...friendsQuery, enabled: isKnown });
  const { data: following } = useQuery({ ...followingQuery, enabled: isKnown });
  const isIn = (list?: { userId: string }[]) => !!list?.some((person) => person.userId === userId);
  const relation: Relation = isIn(friends) ? 'friends' : isIn(following) ? 'following' : 'none';
  return {
    relation,
    friendsOfViewer: friends?.length,
    /**
     * Follows or unfollows the user, and returns the message to show. Undefined while another change is
     * running.
     */
    change: () =>
      run(() =>
        relation === 'none'
          ? follow(userId, name, ownRoomId)
          : unfollow(userId, name, relation === 'friends'),
      ),
  };
}
