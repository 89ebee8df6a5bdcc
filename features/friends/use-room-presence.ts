import { useQuery } from '@tanstack/react-query';
import { getRoomPresence } from '@/features/users/api';
import { useAppActive } from '@/lib/app-activity';
import type { RoomPresence } from '@/shared/wire/identity';
import { useScreenFocus } from '@/ui/use-active';

const MAX_IDS = 100;
const FRESH_MS = 15_000;
const RENEW_MS = 20_000;
const NOBODY: RoomPresence = {};

/** Sorted and without duplicates, so that the same users always share a query. */
function idsToRequest(userIds: readonly unknown[]): string[] {
  const ids = userIds.filter((id): id is string => typeof id === 'string' && id !== '');
  return [...new Set(ids)].sort().slice(0, MAX_IDS);
}

/** The rooms that these users are in, by user id. Reloads regularly while the screen is visible. */
export function useRoomPresence(userIds: readonly unknown[], enabled = true): RoomPresence {
  const isAppActive = useAppActive();
  // Don't load in the background, where tabs stay mounted.
  const isFocused = useScreenFocus();
  const ids = idsToRequest(userIds);
  const { data } = useQuery({
    queryKey: ['room-presence', ids.join(',')],
    queryFn: () => getRoomPresence(ids),
    enabled: enabled && isFocused && ids.length > 0,
    staleTime: FRESH_MS,
    refetchInterval: enabled && isAppActive ? RENEW_MS : false,
  });
  return data ?? NOBODY;
}
