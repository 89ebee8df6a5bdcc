import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { getMineEvents, ROOM_EVENT_KEYS } from '@/features/room-events/api';
import { useEverySecond } from '@/hooks/use-every-second';
import { serverNow } from '@/lib/time/server-clock';
import type { ActiveRoomEvent } from '@/shared/wire/room';
import { resyncWithJitter } from '@/store/room.store';
import type { RoomModel } from '../use-room-model';

/** Tolerance, because the server's clock is known only to the second. */
const TOLERANCE_MS = 2_000;
/** Maximum random delay. It does not depend on the size of the room: many rooms have events that begin on the hour. */
const MAX_JITTER_MS = 5_000;
const FRESH_MS = 300_000;

const isPast = (time: string | null | undefined) => Date.parse(time ?? '') + TOLERANCE_MS <= serverNow();

const isRunning = ({ status = '', startsAt, endsAt }: ActiveRoomEvent) =>
  !['ended', 'cancelled'].includes(status) && isPast(startsAt) && !isPast(endsAt);

/**
 * Loads the room again when its event (a party with a date) begins or ends, because the socket does not report that.
 * The next event may be part of the room's data. The host also finds it in the list of their own events.
 */
export function useEventTimes({ room, roomId, isOwner }: Pick<RoomModel, 'room' | 'roomId' | 'isOwner'>) {
  const { data } = useQuery({
    queryKey: ROOM_EVENT_KEYS.mine('hosting'),
    // Don't use `skipToken` for guests: it would also stop reloads of this list on the home screen below the room.
    queryFn: () => getMineEvents('hosting', 50),
    enabled: isOwner,
    staleTime: FRESH_MS,
  });
  const shown = room.activeEvent;
  const isOutOfDate = useEverySecond(() => {
    if (shown?.status === 'live') return isPast(shown.endsAt);
    const hosted = data?.items?.filter((event) => event.roomId === roomId) ?? [];
    return [...(shown ? [shown] : []), ...hosted].some(isRunning);
  });
  useEffect(() => {
    if (isOutOfDate) resyncWithJitter(MAX_JITTER_MS);
  }, [isOutOfDate]);
}
