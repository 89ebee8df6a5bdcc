// What the badge of an event says about its time.
import { minutesAndSeconds } from '@/lib/time/duration';
import type { RoomEvent } from '@/shared/wire/room-event';

const HOUR_MS = 3_600_000;

export const isOver = ({ status }: Pick<RoomEvent, 'status'>) => status === 'ended' || status === 'cancelled';

/** Whether the event starts within an hour. Its badge then shows a countdown. */
export function startsSoon(event: Pick<RoomEvent, 'startsAt' | 'status'>, now: number): boolean {
  if (isOver(event)) return false;
  const left = Date.parse(event.startsAt) - now;
  return left > 0 && left <= HOUR_MS;
}

/** Whether the badge changes every second. */
export const isTicking = (event: RoomEvent, now: number) => event.status === 'live' || startsSoon(event, now);

export type TimeBadge = { kind: 'live' | 'soon' | 'date' | 'over'; text: string };

interface TimeTexts {
  liveNow: string;
  today: string;
  ended: string;
  cancelled: string;
}

export interface BadgeTimes extends Pick<RoomEvent, 'startsAt' | 'endsAt' | 'status'> {
  isLive: boolean;
  now: number;
}

export function timeBadgeOf(
  { startsAt, endsAt, status, isLive, now }: BadgeTimes,
  texts: TimeTexts,
): TimeBadge {
  if (status === 'cancelled' || status === 'ended') return { kind: 'over', text: texts[status] };
  if (isLive)
    return { kind: 'live', text: `${texts.liveNow} • ${minutesAndSeconds(Date.parse(endsAt) - now)}` };
  if (startsSoon({ startsAt, status }, now))
    return { kind: 'soon', text: `Starts in ${minutesAndSeconds(Date.parse(startsAt) - now)}` };
  const start = new Date(startsAt);
  if (Number.isNaN(start.getTime())) return { kind: 'date', text: '—' };
  const isToday = start.toDateString() === new Date(now).toDateString();
  return { kind: 'date', text: `${isToday ? texts.today : dayText(start)}, ${timeText(start)}` };
}

// In the phone's language and time zone, like its clock.
const dayText = (date: Date) =>
  date.toLocaleDateString(undefined, { weekday: 'short', day: 'numeric', month: 'short' });

export const timeText = (date: Date) =>
  date.toLocaleTimeString(undefined, { hour: 'numeric', minute: '2-digit' });

export const dateText = (date: Date) =>
  date.toLocaleDateString(undefined, { day: 'numeric', month: 'short' });
