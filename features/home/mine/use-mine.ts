import { useQuery } from '@tanstack/react-query';
import { listFriends } from '@/features/friends/api';
import { getMyRoom, getSubscribedRooms } from '@/features/rooms/api';
import { queryClient } from '@/lib/query-client';
import type { OwnRoom } from './studio-card';

const OWN_ROOM = ['rooms', 'mine'] as const;
const SUBSCRIBED = ['rooms', 'subscribed'] as const;
const FRIENDS = ['friends'] as const;

/** What the Mine tab shows. Only the own room, which other tabs need too, is asked for before it opens. */
export function useMine(isShown: boolean) {
  const room = useQuery({ queryKey: OWN_ROOM, queryFn: getMyRoom });
  const subscribed = useQuery({ queryKey: SUBSCRIBED, queryFn: getSubscribedRooms, enabled: isShown });
  const friends = useQuery({ queryKey: FRIENDS, queryFn: listFriends, enabled: isShown });
  const loads = [room, subscribed, friends];
  return {
    // Each is undefined until it is known.
    ownRoom: room.data && ownRoomOf(room.data),
    subscribed: subscribed.data,
    friends: friends.data,
    isFailed: loads.some((load) => load.isLoadingError),
    isPending: loads.some((load) => load.isPending),
  };
}

/** Older servers answer with the room itself. */
function ownRoomOf(data: unknown): OwnRoom | null {
  const answer = data as ({ room?: OwnRoom | null } & Partial<OwnRoom>) | undefined;
  return answer?.room ?? (answer?._id ? (answer as OwnRoom) : null);
}

/** Leaves alone what has been loaded since `since`. A request that is on its way already is answer enough. */
const reload = (queryKey: readonly string[], since = Number.POSITIVE_INFINITY) =>
  queryClient.refetchQueries(
    { queryKey, exact: true, predicate: ({ state }) => state.dataUpdatedAt < since },
    { cancelRefetch: false },
  );

export const reloadOwnRoom = (since?: number) => reload(OWN_ROOM, since);
export const reloadMine = (since?: number) =>
  Promise.all([reload(SUBSCRIBED, since), reload(FRIENDS, since)]);
