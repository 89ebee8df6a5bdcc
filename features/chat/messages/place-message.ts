import type { ChatMessage, ChatMessageStatus } from '@/shared/wire/chat';

const STATUS_ORDER: ChatMessageStatus[] = ['sent', 'delivered', 'read'];

/** Whether `status` is older than the known one. Responses, receipts and pages of history can arrive late. */
export const isOvertaken = (status: ChatMessageStatus, known: ChatMessageStatus): boolean =>
  STATUS_ORDER.includes(status) && STATUS_ORDER.indexOf(status) < STATUS_ORDER.indexOf(known);

/** Merges a later copy, which may be outdated: viewed photos stay viewed, and unsent messages unsent. */
export function renewed(earlier: ChatMessage, message: ChatMessage): ChatMessage {
  if (earlier.unsentAt) return earlier;
  const status = isOvertaken(message.status, earlier.status) ? earlier.status : message.status;
  const { viewedAt = null } = earlier;
  return viewedAt && !message.viewedAt ? { ...message, status, viewedAt } : { ...message, status };
}

/** An echo is the local copy of a message, shown until the server's copy arrives. */
const isEcho = ({ id }: ChatMessage): boolean => id.startsWith('local-');

const MAX_CLOCK_DIFFERENCE_MS = 3_600_000;

/** Old messages may look the same as one that is being sent, but must not replace it. */
const isLongBefore = (message: ChatMessage, echo: ChatMessage): boolean =>
  Date.parse(echo.createdAt) - Date.parse(message.createdAt) > MAX_CLOCK_DIFFERENCE_MS;

const isSameGift = ({ giftPayload: sent }: ChatMessage, { giftPayload: known }: ChatMessage): boolean =>
  !!sent && sent.giftId === known?.giftId && sent.quantity === known.quantity;

/**
 * Finds the local copy that a message from the server replaces. The server doesn't know local ids, so this is
 * the first similar one. Failed ones come last, because the user may still resend them.
 */
export function echoOf(message: ChatMessage, messages: readonly ChatMessage[]): ChatMessage | undefined {
  if (isEcho(message)) return undefined;
  const alike = messages.filter(
    (echo) =>
      isEcho(echo) &&
      echo.senderId === message.senderId &&
      echo.type === message.type &&
      !isLongBefore(message, echo) &&
      (echo.content === message.content ||
        Boolean(echo.mediaUrl && message.mediaUrl) ||
        isSameGift(echo, message) ||
        // The local copy contains the photo itself, the server's message its address.
        message.type === 'image'),
  );
  return alike.find(({ status }) => status !== 'failed') ?? alike[0];
}

/** Replaces the earlier copy of a message, else its local copy. Otherwise adds the message at the end. */
export function placeMessage(
  messages: readonly ChatMessage[],
  message: ChatMessage,
  update: (earlier: ChatMessage) => ChatMessage = () => message,
): ChatMessage[] {
  if (messages.some(({ id }) => id === message.id)) {
    return messages.map((earlier) =>
      earlier.id === message.id ? renewed(earlier, update(earlier)) : earlier,
    );
  }
  const replaced = echoOf(message, messages);
  if (!replaced) return [...messages, message];
  return messages.map((earlier) => (earlier === replaced ? message : earlier));
}
