import { useQuery } from '@tanstack/react-query';
import { listFriends } from '@/features/friends/api';
import { getMyRoom, getSubscribedRooms } from '@/features/rooms/api';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { OwnRoom } from './studio-card';

const { own: OWN_ROOM, subscribed: SUBSCRIBED } = APP_QUERY_KEYS.rooms;
const FRIENDS = APP_QUERY_KEYS.people.friends;

/**
 * The data of the Mine tab. Only the user's own room is loaded before the tab opens, because other tabs need
 * it too.
 */
export function useMine(isShown: boolean) {
  const room = useQuery({ queryKey: OWN_ROOM, queryFn: getMyRoom });
  const subscribed = useQuery({ queryKey: SUBSCRIBED, queryFn: getSubscribedRooms, enabled: isShown });
  const friends = useQuery({ queryKey: FRIENDS, queryFn: listFriends, enabled: isShown });
  const loads = [room, subscribed, friends];
  return {
    // These are undefined until they are loaded.
    ownRoom: room.data && ownRoomOf(room.data),
    subscribed: subscribed.data,
    friends: friends.data,
    isFailed: loads.some((load) => load.isLoadingError),
    isPending: loads.some((load) => load.isPending),
  };
}

/** Older servers send the room itself instead of `{ room }`. */
function ownRoomOf(data: unknown): OwnRoom | null {
  const answer = data as ({ room?: OwnRoom | null } & Partial<OwnRoom>) | undefined;
  return answer?.room ?? (answer?._id ? (answer as OwnRoom) : null);
}

/** Skips queries that were loaded after `since`, and doesn't restart a running request. */
const reload = (queryKey: readonly string[], since = Number.POSITIVE_INFINITY) =>
  queryClient.refetchQueries(
    { queryKey, exact: true, predicate: ({ state }) => state.dataUpdatedAt < since },
    { cancelRefetch: false },
  );

export const reloadOwnRoom = (since?: number) => reload(OWN_ROOM, since);
export const reloadMine = (since?: number) =>
  Promise.all([reload(SUBSCRIBED, since), reload(FRIENDS, since)]);
