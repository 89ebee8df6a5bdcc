import { useQuery } from '@tanstack/react-query';
import { getRoom } from '@/features/rooms/api';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { WireSeat } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';

const NO_SEATS: WireSeat[] = [];

/** The seats of a room. Those of the active room come from the store, which is up to date. Not used yet. */
export function useRoomSeats(roomId?: string | null): WireSeat[] {
  const held = useRoomStore((s) => (s.room?._id === roomId ? s.room?.seatsArray : undefined));
  const { data } = useQuery({
    queryKey: APP_QUERY_KEYS.room.detail(roomId || 'none'),
    queryFn: () => getRoom(roomId ?? ''),
    enabled: Boolean(roomId) && held === undefined,
    ...QUERY_TIERS.liveRoom,
  });
  return held ?? data?.seatsArray ?? NO_SEATS;
}
