import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { getRoomPresence } from '@/features/users/api';
import { useAppActive } from '@/lib/app-activity';
import type { RoomPresence } from '@/shared/wire/identity';

const MAX_IDS = 100;
const FRESH_MS = 15_000;
const RENEW_MS = 20_000;
const NOBODY: RoomPresence = {};

/** Every order of a list asks the same. */
function askable(userIds: readonly unknown[]): string[] {
  const ids = userIds.filter((id): id is string => typeof id === 'string' && id !== '');
  return [...new Set(ids)].sort().slice(0, MAX_IDS);
}

/** Who of these people is in a room right now, by user id. */
export function useRoomPresence(userIds: readonly unknown[], enabled = true): RoomPresence {
  const isAppActive = useAppActive();
  const ids = askable(userIds);
  const { data } = useQuery({
    queryKey: ['room-presence', ids.join(',')],
    queryFn: () => getRoomPresence(ids),
    enabled: enabled && ids.length > 0,
    staleTime: FRESH_MS,
    // A list that grows asks anew; those who are shown already keep their sign meanwhile.
    placeholderData: keepPreviousData,
    refetchInterval: enabled && isAppActive ? RENEW_MS : false,
  });
  return data ?? NOBODY;
}
