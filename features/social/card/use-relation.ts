// How the viewer stands to the user on the card, and the way to change it.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { followUser, listFriends, unfollowUser } from '@/features/friends/api';
import { subscribeRoom } from '@/features/rooms/api';
import { getFollowingList } from '@/features/social/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { ApiError } from '@/lib/api-client';
import { ALL_UNREAD_INBOX_QUERY_KEYS } from '@/lib/query-keys';

export type Relation = 'friends' | 'following' | 'none';

const FRESH_MS = 60_000;
const CHANGED_BY_FOLLOWS = [
  ['friends'],
  ['following-list'],
  ['follows-stats'],
  ...ALL_UNREAD_INBOX_QUERY_KEYS,
] as const;

/** Following a room's owner follows the room as well. The call flips, so who followed it before must stay. */
async function subscribe(roomId: string): Promise<void> {
  const { subscribed } = await subscribeRoom(roomId);
  if (!subscribed) await subscribeRoom(roomId);
}

const isFollowedAlready = (error: unknown) => error instanceof ApiError && error.code === 'ALREADY_FOLLOWING';

export function useRelation(userId: string, isKnown: boolean, ownRoomId?: string) {
  const queryClient = useQueryClient();
  const { run } = useOneAtATime();
  const options = { enabled: isKnown, staleTime: FRESH_MS };
  const { data: friends } = useQuery({ queryKey: ['friends'], queryFn: listFriends, ...options });
  const { data: following } = useQuery({
    queryKey: ['following-list', 'flat'],
    queryFn: getFollowingList,
    ...options,
  });
  const isIn = (list?: { userId: string }[]) => !!list?.some((person) => person.userId === userId);
  const relation: Relation = isIn(friends) ? 'friends' : isIn(following) ? 'following' : 'none';

  const refresh = () => {
    for (const queryKey of CHANGED_BY_FOLLOWS) void queryClient.invalidateQueries({ queryKey });
  };
  return {
    relation,
    friendsOfViewer: friends?.length,
    /** Both fail with the server's refusal, and do nothing while one of them runs. */
    follow: () =>
      run(async () => {
        await followUser(userId).catch((error) => {
          if (!isFollowedAlready(error)) throw error;
        });
        refresh();
        if (ownRoomId) {
          await subscribe(ownRoomId).catch(() => {});
          void queryClient.invalidateQueries({ queryKey: ['rooms', 'subscribed'] });
        }
        return true;
      }),
    unfollow: () =>
      run(async () => {
        await unfollowUser(userId);
        refresh();
        return true;
      }),
  };
}
