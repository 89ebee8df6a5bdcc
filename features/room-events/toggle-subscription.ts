import { tapFirmly } from '@/lib/platform/haptics';
import { queryClient } from '@/lib/query-client';
import type { RoomEvent } from '@/shared/wire/room-event';
import { ROOM_EVENT_KEYS, subscribeRoomEvent, unsubscribeRoomEvent } from './api';

export const refreshEventLists = () => void queryClient.invalidateQueries({ queryKey: ROOM_EVENT_KEYS.all });

/** Asks to be reminded of an event, or no longer; gives the event as it is then. A failure changes nothing. */
export async function toggleSubscription(event: RoomEvent): Promise<RoomEvent> {
  const { id, isSubscribed, subscriberCount } = event;
  tapFirmly();
  try {
    await (isSubscribed ? unsubscribeRoomEvent(id) : subscribeRoomEvent(id));
  } catch {
    return event;
  }
  refreshEventLists();
  return {
    ...event,
    isSubscribed: !isSubscribed,
    subscriberCount: subscriberCount + (isSubscribed ? -1 : 1),
  };
}
