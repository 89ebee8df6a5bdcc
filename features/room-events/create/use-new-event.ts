/*
 * Holds the draft of a new event, works out its start and end, and submits it. An edit goes
 * through `change`, which also moves `now` on, so the times shown count from the latest edit.
 * Submission computes them again from the server time of that moment, checks room, title and start
 * in this order, and only then sends the request.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { ApiError } from '@/lib/api/client';
import { failureText } from '@/lib/api/server-error';
import { tapFailure, tapFirmly, tapSuccess } from '@/lib/platform/haptics';
import { serverNow } from '@/lib/time/server-clock';
import type { RoomEvent } from '@/shared/wire/room-event';
import { createRoomEvent, refusalText } from '../api';
import { refreshEventLists } from '../toggle-subscription';
import { computeScheduledEventTime, type PickedTime, suggestedTime } from './schedule';

const SHORTEST_TITLE = 3;
export const LONGEST_TITLE = 60;
export const LONGEST_DESCRIPTION = 300;

export interface Draft extends PickedTime {
  type: string;
  title: string;
  description: string;
  startNow: boolean;
  durationMinutes: number;
}

const FIRST_DRAFT: Draft = {
  type: 'singing_competition',
  title: '',
  description: '',
  startNow: true,
  durationMinutes: 60,
  dayOffset: 0,
  hour12: 12,
  minute: 0,
  amPm: 'PM',
};

/** Start and end of the draft, and the code of the refusal that it would get; null if the start is valid. */
function timesOf(draft: Draft, now: number) {
  const baseDate = new Date(now);
  if (draft.startNow) {
    const endsAt = new Date(now + draft.durationMinutes * 60_000);
    return { startsAt: baseDate, endsAt, refusal: null };
  }
  const { startsAt, endsAt, isTooSoon, isTooFarAhead } = computeScheduledEventTime({ ...draft, baseDate });
  return { startsAt, endsAt, refusal: isTooSoon ? 'START_TOO_SOON' : isTooFarAhead ? 'TOO_FAR_AHEAD' : null };
}

interface NewEventOptions {
  visible: boolean;
  roomId: string | undefined;
  onCreated: (event: RoomEvent) => void;
  onClose: () => void;
}

/** State of the form. It is kept while the sheet is closed. */
export function useNewEvent({ visible, roomId, onCreated, onClose }: NewEventOptions) {
  const { t } = useTranslation('events');
  const [draft, setDraft] = useState(FIRST_DRAFT);
  const [now, setNow] = useState(serverNow);
  const [error, setError] = useState<string | null>(null);
  const { busy, run } = useOneAtATime();

  useEffect(() => {
    if (!visible) return;
    const opened = new Date(serverNow());
    setNow(opened.getTime());
    // A time picked earlier may have passed while the sheet was closed, so it is replaced by a new
    // suggestion. The other fields stay.
    setDraft((kept) => (kept.startNow ? kept : { ...kept, ...suggestedTime(opened) }));
  }, [visible]);

  const change = (changes: Partial<Draft>) => {
    const time = new Date(serverNow());
    // True only for the step from now to later. Choosing "later" a second time thus keeps the time
    // that the user has picked.
    const switchesToLater = changes.startNow === false && draft.startNow;
    setNow(time.getTime());
    // `changes` comes last, so that an explicit choice wins over the suggestion.
    setDraft({ ...draft, ...(switchesToLater && suggestedTime(time)), ...changes });
  };
  const refuse = (code: string) => setError(refusalText(code, t) ?? code);

  const create = async () => {
    const time = serverNow();
    // The shown times may be old by now: a start that was five minutes ahead at the last edit is
    // too soon after two minutes of waiting.
    const { startsAt, refusal } = timesOf(draft, time);
    const title = draft.title.trim();
    setNow(time);
    if (!roomId) return refuse('NO_OWN_ROOM');
    // The length counts after trimming, so two letters with spaces around them are refused.
    if (title.length < SHORTEST_TITLE || title.length > LONGEST_TITLE) return refuse('BAD_TITLE');
    if (refusal) return refuse(refusal);
    setError(null);
    tapFirmly();
    try {
      const event = await createRoomEvent({
        roomId,
        type: draft.type,
        title,
        description: draft.description.trim() || undefined,
        startNow: draft.startNow,
        startsAt: draft.startNow ? undefined : startsAt.toISOString(),
        durationMinutes: draft.durationMinutes,
      });
      tapSuccess();
      onCreated(event);
      onClose();
    } catch (failure) {
      tapFailure();
      const code = failure instanceof ApiError ? failure.code : undefined;
      // A failed request may still have reached the server, so the lists are refreshed after
      // errors too.
      refreshEventLists();
      setError(refusalText(code ?? 'UNKNOWN', t) ?? failureText(failure, t('eventNotCreated')));
    }
  };

  return { draft, change, times: timesOf(draft, now), now, error, busy, submit: () => run(create) };
}
