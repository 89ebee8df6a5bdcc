import { skipToken, useQuery } from '@tanstack/react-query';
import { getRoomCpLinks } from '@/features/rooms/api';
import { apiFetch, apiPath } from '@/lib/api-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { CpLink } from '@/shared/wire/room-administration';

/** How a user's bond shows to others. */
export interface CpProfile {
  hasCp?: boolean;
  partner?: { userId: string } | null;
  cpLevel?: number;
  linkRingAssetId?: string | null;
  linkRingAnimationId?: string | null;
  showcasedRing?: { iconUrl?: string | null; animationAssetUrl?: string | null } | null;
}

const FRESH_MS = 60_000;
const NO_LINKS: CpLink[] = [];

const getCpProfileStatus = async (userId: string) =>
  apiFetch<CpProfile>(apiPath`/social/cp/profile/${userId}`);

/** The bonds between the people of the room, and the user's own. */
export function useCouples(roomId: string, myUserId: string | null, isFocused: boolean) {
  const links = useQuery({
    queryKey: APP_QUERY_KEYS.room.cpLinks(roomId),
    queryFn: isFocused ? () => getRoomCpLinks(roomId) : skipToken,
    staleTime: FRESH_MS,
  });
  const mine = useQuery({
    queryKey: ['cp-profile', myUserId],
    queryFn: isFocused && myUserId ? () => getCpProfileStatus(myUserId) : skipToken,
    staleTime: FRESH_MS,
  });
  return { links: Array.isArray(links.data) ? links.data : NO_LINKS, mine: mine.data };
}
