/*
 * Carries out what can be done with one event: sharing its link, reporting it, and cancelling it
 * or ending it early. A successful report or cancellation first shows its notice, and when that
 * runs out, tells the owner about the change and closes the sheet.
 */
import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { isOutcomeUnknown, outcomeOf, showOutcome } from '@/lib/api/server-error';
import { tapFirmly, tapLightly, tapWarning } from '@/lib/platform/haptics';
import { share } from '@/lib/share';
import type { RoomEvent } from '@/shared/wire/room-event';
import { useRoomStore } from '@/store/room.store';
import { cancelRoomEvent, endRoomEventEarly, reportRoomEvent } from '../api';

export const linkOf = ({ id }: RoomEvent) => `tavrio://room-event/${id}`;

/** Removes the event's banner from the open room, which would show it until the next snapshot. */
function takeDownBanner(eventId: string): void {
  const { room, patchRoom } = useRoomStore.getState();
  // The banner of another event is left alone, and without an open room nothing happens.
  if (room?.activeEvent?.id === eventId) patchRoom({ activeEvent: null });
}

interface Callbacks {
  onClose: () => void;
  onEventUpdated?: () => void;
}

/** Actions of an event. `notice` is a short message about the latest action. It disappears by itself. */
export function useEventActions(event: RoomEvent, { onClose, onEventUpdated }: Callbacks) {
  const { t } = useTranslation('events');
  const [notice, setNotice] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);
  // `leave` runs after timers and requests, by which time the user may have closed the sheet
  // already.
  const close = useCloseIfMounted(onClose);

  const say = (text: string, ms: number, then?: () => void) => {
    setNotice(text);
    setTimeout(() => {
      setNotice(null);
      then?.();
    }, ms);
  };
  const leave = () => {
    onEventUpdated?.();
    close();
  };

  return {
    notice,
    isBusy,

    async handleShare() {
      tapLightly();
      const url = linkOf(event);
      // A failed copy counts as false: the notice is skipped, but the share dialog still opens.
      if (await setStringAsync(url).catch(() => false)) say(t('eventLinkCopied'), 2500);
      await share({
        title: event.title,
        message: `${t('eventInvitation', { title: event.title })} ${url}`,
        url,
      });
    },

    async handleReport() {
      tapFirmly();
      try {
        await reportRoomEvent(event.id, 'Inappropriate content');
        say(t('eventReported'), 1500, leave);
      } catch (error) {
        say(outcomeOf(error, 'Report failed').title, 2000);
      }
    },

    async handleCancelOrEnd() {
      if (isBusy) return;
      setBusy(true);
      tapWarning();
      const isLive = event.status === 'live';
      try {
        await (isLive ? endRoomEventEarly : cancelRoomEvent)(event.id);
      } catch (error) {
        setBusy(false);
        // After a refusal, the sheet stays open and shows the event as it is now.
        if (!isOutcomeUnknown(error)) return onEventUpdated?.();
        // Here the server may or may not have acted, so the banner stays and no success is
        // announced.
        showOutcome(error, isLive ? t('endEvent') : t('cancelEvent'));
        return leave();
      }
      takeDownBanner(event.id);
      const text = isLive ? t('eventEnded') : t('eventCancelled');
      // `isBusy` lasts until the notice is gone, so a second tap in those 1200 ms can't send
      // another request.
      say(text, 1200, () => {
        setBusy(false);
        leave();
      });
    },
  };
}
