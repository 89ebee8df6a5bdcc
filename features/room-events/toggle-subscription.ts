import { tapFirmly } from '@/lib/platform/haptics';
import { queryClient } from '@/lib/query-client';
import type { RoomEvent } from '@/shared/wire/room-event';
import { ROOM_EVENT_KEYS, subscribeRoomEvent, unsubscribeRoomEvent } from './api';

export const refreshEventLists = () => void queryClient.invalidateQueries({ queryKey: ROOM_EVENT_KEYS.all });

/** Turns the reminder for an event on or off. The reloaded lists show the result, also after a failure. */
export async function toggleSubscription({ id, isSubscribed }: RoomEvent): Promise<void> {
  tapFirmly();
  const send = isSubscribed ? unsubscribeRoomEvent : subscribeRoomEvent;
  await send(id).catch(() => {});
  refreshEventLists();
}
