import type { ChatMessage } from '@/shared/wire/chat';
import { isSameDay } from '../chat-times';

export interface MessageRow {
  message: ChatMessage;
  /** The first message of its day. */
  startsDay: boolean;
}

/** Rows stay the same objects while nothing about them changes: a long chat is not drawn anew for one message. */
const known = new WeakMap<ChatMessage, MessageRow>();

/** The messages in the order of their times; those of one time as they came. */
export function rowsOf(messages: readonly ChatMessage[]): MessageRow[] {
  const timed = messages.map((message) => ({ message, time: Date.parse(message.createdAt) || 0 }));
  const isInOrder = timed.every(({ time }, i) => i === 0 || timed[i - 1]!.time <= time);
  if (!isInOrder) timed.sort((a, b) => a.time - b.time);
  let dayBefore: Date | null = null;
  return timed.map(({ message, time }) => {
    const day = new Date(time);
    const startsDay = !dayBefore || !isSameDay(dayBefore, day);
    dayBefore = day;
    const row = known.get(message);
    if (row?.startsDay === startsDay) return row;
    const fresh = { message, startsDay };
    known.set(message, fresh);
    return fresh;
  });
}
