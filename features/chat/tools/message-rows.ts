import type { ChatMessage } from '@/shared/wire/chat';
import { oldestFirst, timeOf } from '../chat-times';

export interface MessageRow {
  key: string;
  message: ChatMessage;
  /** The label of the day that begins with the message, in a row of its own. */
  isDay: boolean;
}

interface Known {
  day: MessageRow;
  row: MessageRow;
  /** The calendar day of the message. */
  date: string;
}

/** Rows stay the same objects while their message does: a long chat is not drawn anew for one more. */
const known = new WeakMap<ChatMessage, Known>();

function rowsFor(message: ChatMessage): Known {
  let rows = known.get(message);
  if (!rows) {
    const { id } = message;
    rows = {
      day: { key: `day ${id}`, message, isDay: true },
      row: { key: id, message, isDay: false },
      date: new Date(timeOf(message) || 0).toDateString(),
    };
    known.set(message, rows);
  }
  return rows;
}

/**
 * The messages in the order of their times, those of one time as they came, each day with its label. While there are
 * older ones nobody knows whether the first day begins here; a label that went away again would move what is read.
 */
export function rowsOf(messages: readonly ChatMessage[], hasMore: boolean): MessageRow[] {
  const all: MessageRow[] = [];
  let dayBefore: string | null = null;
  for (const message of oldestFirst(messages)) {
    const { day, row, date } = rowsFor(message);
    if (dayBefore === null ? !hasMore : date !== dayBefore) all.push(day);
    all.push(row);
    dayBefore = date;
  }
  return all;
}
