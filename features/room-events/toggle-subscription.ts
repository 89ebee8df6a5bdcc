import { perform } from '@/lib/api/perform';
import { t } from '@/lib/i18n/i18n';
import { tapFirmly } from '@/lib/platform/haptics';
import { queryClient } from '@/lib/query-client';
import type { RoomEvent, RoomEventList } from '@/shared/wire/room-event';
import { ROOM_EVENT_KEYS, subscribeRoomEvent, unsubscribeRoomEvent } from './api';

export const refreshEventLists = () => void queryClient.invalidateQueries({ queryKey: ROOM_EVENT_KEYS.all });

/** Updates the subscription in all cached lists and events. */
function showSubscribed(id: string, isSubscribed: boolean): void {
  const change = (event: RoomEvent) =>
    event.id === id && event.isSubscribed !== isSubscribed
      ? { ...event, isSubscribed, subscriberCount: (event.subscriberCount ?? 0) + (isSubscribed ? 1 : -1) }
      : event;
  queryClient.setQueriesData<RoomEvent | RoomEventList>(
    { queryKey: ROOM_EVENT_KEYS.all },
    (held) => held && ('id' in held ? change(held) : { ...held, items: held.items?.map(change) }),
  );
}

const underWay = new Set<string>();

/** Turns the reminder for an event on or off. Ignores the second tap of a double tap. */
export async function toggleSubscription({ id, isSubscribed }: RoomEvent): Promise<void> {
  if (underWay.has(id)) return;
  underWay.add(id);
  tapFirmly();
  const send = isSubscribed ? unsubscribeRoomEvent : subscribeRoomEvent;
  await perform(
    // Allows the next tap once the server has responded, without waiting for the lists to reload.
    () => send(id).finally(() => underWay.delete(id)),
    {
      changes: [ROOM_EVENT_KEYS.all],
      failure: [t('events:events')],
      optimisticUpdate: () => {
        // Lists that are still loading would overwrite this change.
        void queryClient.cancelQueries({ queryKey: ROOM_EVENT_KEYS.all });
        showSubscribed(id, !isSubscribed);
        return () => showSubscribed(id, isSubscribed);
      },
    },
  );
}
