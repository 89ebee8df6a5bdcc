import { perform } from '@/lib/api/perform';
import { t } from '@/lib/i18n/i18n';
import { tapFirmly } from '@/lib/platform/haptics';
import { queryClient } from '@/lib/query-client';
import type { RoomEvent, RoomEventList } from '@/shared/wire/room-event';
import { ROOM_EVENT_KEYS, subscribeRoomEvent, unsubscribeRoomEvent } from './api';

export const refreshEventLists = () => void queryClient.invalidateQueries({ queryKey: ROOM_EVENT_KEYS.all });

/** Shows on every list and page whether the user is reminded of an event. */
function showSubscribed(id: string, isSubscribed: boolean): void {
  const change = (event: RoomEvent) =>
    event.id === id && event.isSubscribed !== isSubscribed
      ? { ...event, isSubscribed, subscriberCount: event.subscriberCount + (isSubscribed ? 1 : -1) }
      : event;
  queryClient.setQueriesData<RoomEvent | RoomEventList>(
    { queryKey: ROOM_EVENT_KEYS.all },
    (held) => held && ('id' in held ? change(held) : { ...held, items: held.items?.map(change) }),
  );
}

const underWay = new Set<string>();

/** Asks to be reminded of an event, or no longer. The second of two quick taps must not undo the first. */
export async function toggleSubscription({ id, isSubscribed }: RoomEvent): Promise<void> {
  if (underWay.has(id)) return;
  underWay.add(id);
  tapFirmly();
  const ask = isSubscribed ? unsubscribeRoomEvent : subscribeRoomEvent;
  await perform(
    // Until the lists are loaded again it can be changed back.
    () => ask(id).finally(() => underWay.delete(id)),
    {
      changes: [ROOM_EVENT_KEYS.all],
      failure: [t('events:events')],
      foresee: () => {
        // Lists on their way are older than this tap.
        void queryClient.cancelQueries({ queryKey: ROOM_EVENT_KEYS.all });
        showSubscribed(id, !isSubscribed);
        return () => showSubscribed(id, isSubscribed);
      },
    },
  );
}
