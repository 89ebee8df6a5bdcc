import { skipToken, useQuery } from '@tanstack/react-query';
import { getRoomCpLinks } from '@/features/rooms/api';
import { coupleQuery } from '@/features/social/relations';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { CpLink } from '@/shared/wire/room-administration';

const FRESH_MS = 60_000;
const NO_LINKS: CpLink[] = [];

/** The couples among the people in the room, and the user's own bond. */
export function useCouples(roomId: string, myUserId: string | null, isFocused: boolean) {
  const links = useQuery({
    queryKey: APP_QUERY_KEYS.room.cpLinks(roomId),
    queryFn: isFocused ? () => getRoomCpLinks(roomId) : skipToken,
    staleTime: FRESH_MS,
  });
  const mine = useQuery({ ...coupleQuery(myUserId ?? ''), enabled: isFocused && !!myUserId });
  return { links: Array.isArray(links.data) ? links.data : NO_LINKS, mine: mine.data };
}
