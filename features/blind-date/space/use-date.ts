import { useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useSecondsLeft } from '@/hooks/use-seconds-left';
import { repeatUntilAnswered } from '@/lib/api/deeds';
import { isOutcomeUnknown, wasTurnedAway } from '@/lib/api/server-error';
import { type MatchingEvent, onBlindDateEvent, onReconnected } from '@/lib/event-buses';
import { randomText } from '@/lib/random-text';
import { teardownRoom } from '@/lib/room-teardown';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import type { DatePartner, DateVoice } from '@/shared/wire/matching';
import { useRoomStore } from '@/store/room.store';
import { useScreenFocus } from '@/ui/use-active';
import {
  fetchBlindDateToken,
  HISTORY_KEY,
  leaveBlindDate,
  passBlindDate,
  sendBlindDateChat,
  skipBlindDate,
} from '../api';
import { useDateOfferStore } from '../date-offer.store';
import { noteOpenDate } from '../enter-date';

/** How long the two can talk before the reveal, and again after it. The server ends the date. */
const TALK_MS = 15 * 60_000;

export interface DateLine {
  id: string;
  text: string;
  isSelf: boolean;
  failed: boolean;
}

const lineOf = (text: string, isSelf: boolean): DateLine => ({
  id: `${Date.now()}-${randomText(6)}`,
  text,
  isSelf,
  failed: false,
});

/** State and actions of one blind date. While the user writes a report, the screen stays open even after the end. */
export function useDate(id: string, isReporting: boolean) {
  const [isRevealed, setRevealed] = useState(false);
  const [isWaiting, setWaiting] = useState(false);
  const [partner, setPartner] = useState<DatePartner | null>(null);
  const [lines, setLines] = useState<DateLine[]>([]);
  /** Set when the date has ended: 'elsewhere' if that happened because a room was opened over this screen. */
  const [over, setOver] = useState<'here' | 'elsewhere' | null>(null);
  const [deadline, setDeadline] = useState(() => serverNow() + TALK_MS);
  const secondsLeft = useSecondsLeft(deadline);
  const isFocused = useScreenFocus();

  const reveal = (shown?: DatePartner | null) => {
    setRevealed(true);
    setDeadline(serverNow() + TALK_MS);
    if (shown) setPartner(shown);
  };

  const cache = useQueryClient();
  const hasEnded = useRef(false);
  const end = useEvent(({ tellServer = true, where = 'here' as 'here' | 'elsewhere' } = {}) => {
    if (hasEnded.current) return;
    hasEnded.current = true;
    useDateOfferStore.getState().leave(id);
    setOver(where);
    const leave = isRevealed ? leaveBlindDate : skipBlindDate;
    // Retried until the server knows: otherwise the partner would stay alone, unable to start a new date.
    const whenLeft =
      tellServer && id ? repeatUntilAnswered(`date ${id}`, () => leave(id)) : Promise.resolve();
    void whenLeft.then(() => cache.invalidateQueries({ queryKey: HISTORY_KEY }));
  });

  /** Call it when the user continues the date on another phone. Leaves this screen without ending the date. */
  const giveWay = useEvent(() => {
    hasEnded.current = true;
    setOver('here');
  });

  const follow = useEvent(({ type, sessionId, ...fields }: MatchingEvent) => {
    if (sessionId && sessionId !== id) return;
    if (type === 'BLIND_DATE_REVEALED') reveal(fields.partner as DatePartner | undefined);
    else if (type === 'BLIND_DATE_ENDED') end({ tellServer: false });
    else if (type === 'BLIND_DATE_CHAT') setLines((held) => [...held, lineOf(String(fields.text), false)]);
  });

  useEffect(() => {
    if (useRoomStore.getState().activeRoomId) void teardownRoom();
    const noteClosed = noteOpenDate(id);
    const noteRefusal = (error: unknown) => {
      if (!isOutcomeUnknown(error) && !wasTurnedAway(error)) end({ tellServer: false });
    };
    // The date may have been running for a while: show when it ends, and the partner if they were revealed.
    const catchUp = ({ endsAt, partner: seen }: DateVoice) => {
      if (seen) follow({ type: 'BLIND_DATE_REVEALED', partner: seen });
      if (endsAt) setDeadline(new Date(endsAt).getTime());
    };
    const load = () => void fetchBlindDateToken(id).then(catchUp).catch(noteRefusal);
    if (id) load();
    // Old links have no id.
    else end({ tellServer: false });
    // The date may have ended while the phone was offline.
    const stopReconnects = onReconnected(load);
    const stopEvents = onBlindDateEvent(follow);
    // Opening a room ends the date, because the room and the partner would both hear the user.
    const stopRooms = useRoomStore.subscribe(({ activeRoomId }, before) => {
      if (activeRoomId && activeRoomId !== before.activeRoomId) end({ where: 'elsewhere' });
    });
    return () => {
      stopEvents();
      stopRooms();
      stopReconnects();
      noteClosed();
      // However the user left the screen, the partner must not stay alone in the date.
      end();
    };
  }, [id]);

  useEffect(() => {
    // If a room was opened, wait until the user has come back from its screen before opening the hub.
    if (over === 'elsewhere' && !isFocused) setOver('here');
    else if (over === 'here' && isFocused && !isReporting) router.dismissTo('/blind-date');
  }, [over, isFocused, isReporting]);

  const askToReveal = async () => {
    if (isWaiting) return;
    setWaiting(true);
    const answer = await passBlindDate(id).catch(() => setWaiting(false));
    if (answer?.revealed && answer.partner) reveal(answer.partner);
  };

  const say = async (words: string) => {
    const text = words.trim();
    if (!text) return;
    const line = lineOf(text, true);
    setLines((held) => [...held, line]);
    try {
      await sendBlindDateChat(id, text);
    } catch {
      setLines((held) => held.map((one) => (one.id === line.id ? { ...one, failed: true } : one)));
    }
  };

  return {
    isRevealed,
    isWaiting,
    partner,
    lines,
    isOver: over !== null,
    secondsLeft,
    end,
    giveWay,
    askToReveal,
    say,
  };
}
