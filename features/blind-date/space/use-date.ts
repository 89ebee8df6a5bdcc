import { useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useSecondsLeft } from '@/hooks/use-seconds-left';
import { tellUntilHeard } from '@/lib/api/deeds';
import { isOpenQuestion, wasTurnedAway } from '@/lib/api/server-error';
import { type MatchingEvent, onBlindDateEvent, onReconnected } from '@/lib/event-buses';
import { randomText } from '@/lib/random-text';
import { teardownRoom } from '@/lib/room-teardown';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import type { DatePartner, DateVoice } from '@/shared/wire/matching';
import { useRoomStore } from '@/store/room.store';
import { useScreenFocus } from '@/ui/use-active';
import { fetchBlindDateToken, leaveBlindDate, passBlindDate, sendBlindDateChat, skipBlindDate } from '../api';
import { useDateOfferStore } from '../date-offer.store';
import { noteOpenDate } from '../enter-date';

/** Behind the veil, and once more after it. The end itself comes from the server. */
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

/** One date, from the side of the user. */
export function useDate(id: string) {
  const [isRevealed, setRevealed] = useState(false);
  const [isWaiting, setWaiting] = useState(false);
  const [partner, setPartner] = useState<DatePartner | null>(null);
  const [lines, setLines] = useState<DateLine[]>([]);
  /** Over on this screen, or because another one has been opened upon it. */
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
    // Unheard, it would keep the partner with nobody, and both from their next date.
    const told = tellServer && id ? tellUntilHeard(`date ${id}`, () => leave(id)) : Promise.resolve();
    void told.then(() => cache.invalidateQueries({ queryKey: ['blind-date-history'] }));
  });

  /** The user goes on with it on another phone. */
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
      if (!isOpenQuestion(error) && !wasTurnedAway(error)) end({ tellServer: false });
    };
    // Who comes back to it has less time left, and may have seen the other one.
    const catchUp = ({ endsAt, partner: seen }: DateVoice) => {
      if (seen) follow({ type: 'BLIND_DATE_REVEALED', partner: seen });
      if (endsAt) setDeadline(new Date(endsAt).getTime());
    };
    const load = () => void fetchBlindDateToken(id).then(catchUp).catch(noteRefusal);
    if (id) load();
    // An old address leads to no date.
    else end({ tellServer: false });
    // It may have ended while this phone was cut off.
    const stopReturns = onReconnected(load);
    const stopEvents = onBlindDateEvent(follow);
    // Two voices at once would both hear the microphone.
    const stopRooms = useRoomStore.subscribe(({ activeRoomId }, before) => {
      if (activeRoomId && activeRoomId !== before.activeRoomId) end({ where: 'elsewhere' });
    });
    return () => {
      stopEvents();
      stopRooms();
      stopReturns();
      noteClosed();
      // Whichever way the user went back, the partner must not stay with nobody.
      end();
    };
  }, [id]);

  useEffect(() => {
    // The news of another screen comes before that screen. Only who has been there and comes back is led on.
    if (over === 'elsewhere' && !isFocused) setOver('here');
    else if (over === 'here' && isFocused) router.dismissTo('/blind-date');
  }, [over, isFocused]);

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
