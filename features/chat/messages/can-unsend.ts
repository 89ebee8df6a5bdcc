import type { ChatMessage } from '@/shared/wire/chat';

const UNSEND_MS = 86_400_000;

/** The server takes back what its writer asks for within a day. */
export const isYoung = ({ createdAt }: ChatMessage, now: number): boolean =>
  now - Date.parse(createdAt) < UNSEND_MS;
