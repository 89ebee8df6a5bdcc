import type { ChatMessage } from '@/shared/wire/chat';
import { isSameDay } from '../chat-times';

export interface MessageRow {
  key: string;
  message: ChatMessage;
  /** The label of the day that begins with the message, in a row of its own. */
  isDay: boolean;
}

/** Rows stay the same objects while their message does: a long chat is not drawn anew for one more. */
const known = new WeakMap<ChatMessage, { day: MessageRow; row: MessageRow }>();

function rowsFor(message: ChatMessage) {
  let rows = known.get(message);
  if (!rows) {
    const { id } = message;
    rows = { day: { key: `day ${id}`, message, isDay: true }, row: { key: id, message, isDay: false } };
    known.set(message, rows);
  }
  return rows;
}

/**
 * The messages in the order of their times, those of one time as they came, each day with its label. While there are
 * older ones nobody knows whether the first day begins here; a label that went away again would move what is read.
 */
export function rowsOf(messages: readonly ChatMessage[], hasMore: boolean): MessageRow[] {
  const timed = messages.map((message) => ({ message, time: Date.parse(message.createdAt) || 0 }));
  const isInOrder = timed.every(({ time }, i) => i === 0 || timed[i - 1]!.time <= time);
  if (!isInOrder) timed.sort((a, b) => a.time - b.time);
  let dayBefore: Date | null = null;
  return timed.flatMap(({ message, time }) => {
    const date = new Date(time);
    const startsDay = dayBefore ? !isSameDay(dayBefore, date) : !hasMore;
    dayBefore = date;
    const { day, row } = rowsFor(message);
    return startsDay ? [day, row] : [row];
  });
}
