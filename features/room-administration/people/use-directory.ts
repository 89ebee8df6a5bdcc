// Loads people of a room by their ids. Loads them again only when the ids change, not whenever the room changes.
import { keepPreviousData, queryOptions, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { getUsersByIds } from '@/features/users/api';
import type { RoomSnapshot } from '@/shared/wire/room';

/** Slightly more than fit on a screen. */
const PORTION = 40;

const peopleQuery = (ids: string[]) =>
  queryOptions({ queryKey: ['room-directory', ids.join(',')], queryFn: () => getUsersByIds(ids) });

/** Loads the owner and the admins. */
export function useRoomTeam({ ownerId, admins = [] }: RoomSnapshot) {
  const load = useQuery({
    ...peopleQuery([...new Set([ownerId, ...admins])]),
    placeholderData: keepPreviousData,
  });
  return { load, owner: load.data?.find(({ userId }) => userId === ownerId) };
}

/** Loads the subscribers in portions while the list is scrolled, because a popular room has thousands. */
export function useSubscribers({ ownerId, subscribers = [] }: RoomSnapshot) {
  const ids = subscribers.filter((id) => id !== ownerId);
  const [wanted, setWanted] = useState(PORTION);
  const load = useQuery(peopleQuery(ids.slice(0, wanted)));
  // Keeps the list while a longer one loads. It must not disappear whenever somebody subscribes to the room.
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
