import type { ChatMessage, ChatMessageStatus } from '@/shared/wire/chat';

const WAY: ChatMessageStatus[] = ['sent', 'delivered', 'read'];

/** Answers, receipts and pages of history may come late: they must not take back how far a message has come. */
export const isOvertaken = (status: ChatMessageStatus, known: ChatMessageStatus): boolean =>
  WAY.includes(status) && WAY.indexOf(status) < WAY.indexOf(known);

/** The later copy of a message. It may have been on its way since before the photo was opened or the message unsent. */
export function renewed(earlier: ChatMessage, message: ChatMessage): ChatMessage {
  if (earlier.unsentAt) return earlier;
  const status = isOvertaken(message.status, earlier.status) ? earlier.status : message.status;
  const { viewedAt = null } = earlier;
  return viewedAt && !message.viewedAt ? { ...message, status, viewedAt } : { ...message, status };
}

/** A local echo: the copy of a message that stands in the chat while it is being sent. */
const isEcho = ({ id }: ChatMessage): boolean => id.startsWith('local-');

const CLOCKS_DIFFER_MS = 3_600_000;

/** History brings old messages with the same words, or just another photo: they must not swallow an unsent one. */
const isLongBefore = (message: ChatMessage, echo: ChatMessage): boolean =>
  Date.parse(echo.createdAt) - Date.parse(message.createdAt) > CLOCKS_DIFFER_MS;

const isSameGift = ({ giftPayload: sent }: ChatMessage, { giftPayload: known }: ChatMessage): boolean =>
  !!sent && sent.giftId === known?.giftId && sent.quantity === known.quantity;

/**
 * The echo that a message of the server takes the place of. The server does not know an echo's id, so this is the
 * first that looks like the message; one that failed only when none is under way, for it may still be sent again.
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
        // The echo shows the picture from the phone, the message has an address.
        message.type === 'image'),
  );
  return alike.find(({ status }) => status !== 'failed') ?? alike[0];
}

/** Puts a message over its earlier copy, else over its echo, else at the end. */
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
