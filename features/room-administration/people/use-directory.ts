// People of a room, by their ids. They are loaded anew when others take their places, not with every seat.
import { keepPreviousData, queryOptions, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { getUsersByIds } from '@/features/users/api';
import type { RoomSnapshot } from '@/shared/wire/room';

/** As many as a screen shows, and some more. */
const PORTION = 40;

const peopleQuery = (ids: string[]) =>
  queryOptions({ queryKey: ['room-directory', ids.join(',')], queryFn: () => getUsersByIds(ids) });

/** The owner and the admins. */
export function useRoomTeam({ ownerId, admins = [] }: RoomSnapshot) {
  const load = useQuery({
    ...peopleQuery([...new Set([ownerId, ...admins])]),
    placeholderData: keepPreviousData,
  });
  return { load, owner: load.data?.find(({ userId }) => userId === ownerId) };
}

/** A popular room has thousands of subscribers: they are asked for as the list is scrolled. */
export function useSubscribers({ ownerId, subscribers = [] }: RoomSnapshot) {
  const ids = subscribers.filter((id) => id !== ownerId);
  const [wanted, setWanted] = useState(PORTION);
  const load = useQuery(peopleQuery(ids.slice(0, wanted)));
  // The list must not go away under a finger whenever somebody follows the room or leaves it.
  const [people, setPeople] = useState(load.data ?? []);
  if (load.data && load.data !== people) setPeople(load.data);
  return {
    load,
    people,
    loadMore: () => {
      if (wanted < ids.length && load.data) setWanted(wanted + PORTION);
    },
  };
}
