import type { ChatMessage } from '@/shared/wire/chat';

// When something was said, as the phone's locale writes it.
const clock = new Intl.DateTimeFormat(undefined, { hour: 'numeric', minute: '2-digit' });
const day = new Intl.DateTimeFormat(undefined, { month: 'short', day: 'numeric' });
const dayOfYear = new Intl.DateTimeFormat(undefined, { month: 'short', day: 'numeric', year: 'numeric' });

/** Nothing for a time that cannot be read. */
export function timeOfDay(createdAt?: string | null): string {
  const time = Date.parse(createdAt ?? '');
  return Number.isNaN(time) ? '' : clock.format(time);
}

export const isSameDay = (one: Date, other: Date): boolean =>
  one.getDate() === other.getDate() &&
  one.getMonth() === other.getMonth() &&
  one.getFullYear() === other.getFullYear();

/** What stands above the first message of a day. */
export function dayLabel(createdAt: string, now: number): string {
  const date = new Date(createdAt);
  if (Number.isNaN(date.getTime())) return '';
  const today = new Date(now);
  if (isSameDay(date, today)) return 'Today';
  const yesterday = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 1);
  if (isSameDay(date, yesterday)) return 'Yesterday';
  return (date.getFullYear() === today.getFullYear() ? day : dayOfYear).format(date);
}

const times = new WeakMap<ChatMessage, number>();

/** When a message was written; not a number where that cannot be read. A long chat asks for it again and again. */
export function timeOf(message: ChatMessage): number {
  const known = times.get(message);
  if (known !== undefined) return known;
  const time = Date.parse(message.createdAt);
  times.set(message, time);
  return time;
}

/** The time of day, and the day where it is not today's. */
export function momentLabel(createdAt: string, now: number): string {
  const clockTime = timeOfDay(createdAt);
  return !clockTime || isSameDay(new Date(createdAt), new Date(now))
    ? clockTime
    : `${dayLabel(createdAt, now)}, ${clockTime}`;
}

/** In the order of their times, those of one time as they are. What has no time stays where it is. */
export function oldestFirst<Messages extends readonly ChatMessage[]>(
  messages: Messages,
): Messages | ChatMessage[] {
  const isInOrder = messages.every((message, i) => i === 0 || !(timeOf(messages[i - 1]!) > timeOf(message)));
  return isInOrder ? messages : [...messages].sort((a, b) => timeOf(a) - timeOf(b) || 0);
}
