import { useQuery } from '@tanstack/react-query';
import { type Friend, listFriends } from '@/features/friends/api';
import { getMyRoom, getSubscribedRooms } from '@/features/rooms/api';
import { queryClient } from '@/lib/query-client';
import type { RoomListItem } from '@/shared/wire/room';
import type { OwnRoom } from './studio-card';

const OWN_ROOM = ['rooms', 'mine'] as const;
const SUBSCRIBED = ['rooms', 'subscribed'] as const;
const FRIENDS = ['friends'] as const;

const NO_ROOMS: RoomListItem[] = [];
const NO_FRIENDS: Friend[] = [];

/** Older servers answer with the room itself. */
export function useOwnRoom(): OwnRoom | null {
  const { data } = useQuery({ queryKey: OWN_ROOM, queryFn: getMyRoom });
  const answer = data as ({ room?: OwnRoom | null } & Partial<OwnRoom>) | undefined;
  return answer?.room ?? (answer?._id ? (answer as OwnRoom) : null);
}

/** What the Mine tab needs besides; asked for only while it shows. */
export function useMine(isShown: boolean) {
  const { data: subscribed } = useQuery({
    queryKey: SUBSCRIBED,
    queryFn: getSubscribedRooms,
    enabled: isShown,
  });
  const { data: friends } = useQuery({ queryKey: FRIENDS, queryFn: listFriends, enabled: isShown });
  return {
    subscribed: subscribed ?? NO_ROOMS,
    friends: Array.isArray(friends) ? friends : NO_FRIENDS,
  };
}

/** A request that is on its way already is answer enough. */
const reload = (queryKey: readonly string[]) =>
  queryClient.refetchQueries({ queryKey, exact: true }, { cancelRefetch: false });

export const reloadOwnRoom = () => reload(OWN_ROOM);
export const reloadMine = () => Promise.all([reload(SUBSCRIBED), reload(FRIENDS)]);
