// Derives from a message how its bubble looks.
import type { ChatMessage } from '@/shared/wire/chat';

const ONLY_EMOJIS = /^[\p{Emoji_Presentation}\p{Extended_Pictographic}\u200d]+$/u;
/** Enough for two emojis: most of them are two UTF-16 units long. */
const MAX_BIG_EMOJI_UNITS = 4;

function isEmojiOnly({ type, content, unsentAt }: ChatMessage): boolean {
  if (type === 'emoji') return true;
  const text = content?.trim() ?? '';
  return type === 'text' && !unsentAt && text.length <= MAX_BIG_EMOJI_UNITS && ONLY_EMOJIS.test(text);
}

export type BubbleBody =
  'unsent' | 'view-once' | 'photo' | 'file-gone' | 'voice' | 'document' | 'emoji' | 'text';

const ADDRESS = /^(https?|data|file|blob):/;

/** The address of the message's photo; null if there is none that the phone can show. */
export const photoOf = ({ mediaUrl, content }: ChatMessage): string | null =>
  mediaUrl || (content && ADDRESS.test(content) ? content : null);

/** Which content the bubble shows. */
export function bodyOf(message: ChatMessage): BubbleBody {
  const { type, mediaUrl, mediaExpired, status } = message;
  const isNotSent = status === 'sending' || status === 'failed';
  if (message.unsentAt) return 'unsent';
  if (message.viewOnce) return 'view-once';
  if (type === 'image' && !mediaExpired && (isNotSent || photoOf(message))) return 'photo';
  if (type === 'voice' || type === 'document') {
    if (mediaUrl && !mediaExpired) return type as 'voice' | 'document';
    // Before a file is sent, it has no address.
    return isNotSent ? 'text' : 'file-gone';
  }
  return isEmojiOnly(message) ? 'emoji' : 'text';
}

/** Emojis with their counts. Some servers send them as JSON text. */
export function reactionsOf({ reactionSummary }: ChatMessage): [emoji: string, count: number][] {
  let summary: unknown = reactionSummary;
  if (typeof summary === 'string') {
    try {
      summary = JSON.parse(summary);
    } catch {
      return [];
    }
  }
  return Object.entries((summary ?? {}) as Record<string, number>).filter(([, count]) => count > 0);
}

/** The list recycles rows of the same type. */
export function getMessageItemType({ type, unsentAt, giftPayload }: ChatMessage): string {
  if (unsentAt) return 'unsent';
  if (giftPayload || type === 'gift') return 'gift';
  if (type === 'cp_request' || type === 'cp_break_request') return 'cp';
  return ['image', 'voice', 'document', 'emoji', 'text'].includes(type) ? type : 'unknown';
}
