import type { ChatMessage } from '@/shared/wire/chat';
import { oldestFirst, timeOf } from '../chat-times';

export interface MessageRow {
  key: string;
  message: ChatMessage;
  /** A row with the label of the day, above its first message. */
  isDay: boolean;
}

interface CachedRows {
  day: MessageRow;
  row: MessageRow;
  /** Calendar day of the message. */
  date: string;
}

/** Caches rows by message, so that a new message doesn't render the whole chat again. */
const cache = new WeakMap<ChatMessage, CachedRows>();

function rowsFor(message: ChatMessage): CachedRows {
  let rows = cache.get(message);
  if (!rows) {
    const { id } = message;
    rows = {
      day: { key: `day ${id}`, message, isDay: true },
      row: { key: id, message, isDay: false },
      date: new Date(timeOf(message) || 0).toDateString(),
    };
    cache.set(message, rows);
  }
  return rows;
}

/**
 * Rows in the order of time, with a label before each day. The first day has none while older messages can be
 * loaded: when they arrive, the label might move, and shift the messages below it.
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
