import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { getUsersByIds } from '@/features/users/api';
import type { RoomSnapshot } from '@/shared/wire/room';

/** The owner, admins and subscribers of a room as people. Loaded anew when they change, not with every seat. */
export function useDirectory({ ownerId, admins = [], subscribers = [] }: RoomSnapshot) {
  const ids = [...new Set([ownerId, ...admins, ...subscribers])];
  const { data, isLoading } = useQuery({
    queryKey: ['room-directory', [...ids].sort().join(',')],
    queryFn: () => getUsersByIds(ids),
    placeholderData: keepPreviousData,
  });
  const known = new Map(data?.map((person) => [person.userId, person]));
  const peopleOf = (list: string[]) =>
    list.filter((id) => id !== ownerId).flatMap((id) => known.get(id) ?? []);
  return {
    isLoading,
    owner: known.get(ownerId),
    admins: peopleOf(admins),
    subscribers: peopleOf(subscribers),
  };
}
