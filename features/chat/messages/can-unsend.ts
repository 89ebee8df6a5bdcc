import type { ChatMessage } from '@/shared/wire/chat';

const UNSEND_MS = 86_400_000;

/** The server lets the sender unsend a message for 24 hours. */
export const isYoungEnoughToUnsend = ({ createdAt }: ChatMessage, now: number): boolean =>
  now - Date.parse(createdAt) < UNSEND_MS;
