import { phoneFormat } from '@/lib/time/time-zone';
import type { ChatMessage } from '@/shared/wire/chat';

// Formats the times of messages in the phone's locale.
const clock = phoneFormat({ hour: 'numeric', minute: '2-digit' });
const day = phoneFormat({ month: 'short', day: 'numeric' });
const dayWithYear = phoneFormat({ month: 'short', day: 'numeric', year: 'numeric' });

/** Empty if the time is invalid. */
export function timeOfDay(createdAt?: string | null): string {
  const time = Date.parse(createdAt ?? '');
  return Number.isNaN(time) ? '' : clock(time);
}

const isSameDay = (one: Date, other: Date): boolean =>
  one.getDate() === other.getDate() &&
  one.getMonth() === other.getMonth() &&
  one.getFullYear() === other.getFullYear();

/** Label above the first message of a day. */
export function dayLabel(createdAt: string, now: number): string {
  const date = new Date(createdAt);
  if (Number.isNaN(date.getTime())) return '';
  const today = new Date(now);
  if (isSameDay(date, today)) return 'Today';
  const yesterday = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 1);
  if (isSameDay(date, yesterday)) return 'Yesterday';
  return (date.getFullYear() === today.getFullYear() ? day : dayWithYear)(date);
}

const times = new WeakMap<ChatMessage, number>();

/** When the message was written; NaN if invalid. Cached, because long chats call it very often. */
export function timeOf(message: ChatMessage): number {
  const known = times.get(message);
  if (known !== undefined) return known;
  const time = Date.parse(message.createdAt);
  times.set(message, time);
  return time;
}

/** The time of day, with the date unless it is today. */
export function momentLabel(createdAt: string, now: number): string {
  const clockTime = timeOfDay(createdAt);
  return !clockTime || isSameDay(new Date(createdAt), new Date(now))
    ? clockTime
    : `${dayLabel(createdAt, now)}, ${clockTime}`;
}

/** Sorts by time and keeps the order of equal times. Messages with an invalid time stay where they are. */
export function oldestFirst<Messages extends readonly ChatMessage[]>(
  messages: Messages,
): Messages | ChatMessage[] {
  const isInOrder = messages.every((message, i) => i === 0 || !(timeOf(messages[i - 1]!) > timeOf(message)));
  return isInOrder ? messages : [...messages].sort((a, b) => timeOf(a) - timeOf(b) || 0);
}
