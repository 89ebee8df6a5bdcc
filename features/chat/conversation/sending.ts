// Sends messages. A local copy, the "echo", shows at once. The server's copy replaces it, or it is marked as failed.
import { blockErrorKey } from '@/features/friends/block-texts';
import { ApiError } from '@/lib/api/client';
import { perform } from '@/lib/api/perform';
import { failureText, isOutcomeUnknown } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS, CHAT_LIST_KEYS } from '@/lib/query-keys';
import { serverNow } from '@/lib/time/server-clock';
import type { ChatKind, ChatMessage, ChatReply, ServerMessage } from '@/shared/wire/chat';
import type { GiftCardPayload, GiftSendResult } from '@/shared/wire/gift';
import type { UserRecord } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import {
  type ChatFile,
  sendDirectFileMessage,
  sendDirectImageMessage,
  sendDirectMessage,
  sendGroupFileMessage,
  sendGroupImageMessage,
  sendGroupMessage,
  unsendDirectMessage,
  unsendGroupMessage,
} from '../api';
import { useChatStore } from '../chat.store';
import { removeOutboxMessage, saveOutboxMessage } from '../chat-drafts';
import { dmChatKey, groupKey } from '../chat-keys';
import { noteSentMessage } from '../inbox-pages';
import { keyOf } from './history';

export interface Chat {
  kind: ChatKind;
  targetId: string;
}

const PICTURE_PREFIX = 'data:image/jpeg;base64,';

/** Like `sendPhoto` and `sendFile`, resolves to the error, or to undefined if the message was sent. */
export const sendText = (chat: Chat, content: string, replyTo?: ChatReply, mentions?: string[] | 'all') =>
  deliver(chat, newEcho({ type: 'text', content, replyTo, mentions }));

export function sendPhoto(chat: Chat, base64: string, replyTo?: ChatReply, viewOnce?: boolean) {
  const photo = { type: 'image', content: '[Photo]', mediaUrl: PICTURE_PREFIX + base64, replyTo };
  return deliver(chat, newEcho(viewOnce ? { ...photo, viewOnce } : photo));
}

export function sendFile(chat: Chat, file: ChatFile, replyTo?: ChatReply) {
  const { kind, fileName, durationMs } = file;
  const content = kind === 'voice' ? 'Voice Note' : fileName || 'Document';
  const media = { mediaName: fileName ?? null, mediaDurationMs: durationMs ?? null };
  const echo = newEcho({ type: kind, content, ...media, replyTo });
  files.set(echo.id, file);
  return deliver(chat, echo);
}

/** Recordings and documents that are not sent yet, by message id. They are too large to be stored on the phone. */
const files = new Map<string, ChatFile>();
/** Local copies that the user has deleted while the message was being sent. */
const unwanted = new Set<string>();
/** The server's ids of sent messages, by the ids of their local copies. Null while the message is being sent. */
const sentIds = new Map<string, string | null>();
useAuthStore.subscribe(({ userId }, before) => {
  if (userId === before.userId) return;
  files.clear();
  sentIds.clear();
});

const refusals = new Map<string, string>();

/** Why the server refused a failed message. Undefined if the connection failed, and after a restart. */
export const refusalOf = ({ id }: ChatMessage): string | undefined => refusals.get(id);

/** Whether the phone still has everything that is needed to resend a failed message. */
export const canRetry = ({ id, type, mediaUrl }: ChatMessage): boolean =>
  type === 'text' || (type === 'image' && Boolean(mediaUrl?.startsWith('data:image'))) || files.has(id);

/** Resends a failed message. It keeps its place in the chat. */
export const retryMessage = async (chat: Chat, failed: ChatMessage): Promise<unknown> =>
  canRetry(failed) ? deliver(chat, failed) : undefined;

/** Whether the server doesn't know this message yet. */
export const isLocal = (messageId: string): boolean => messageId.startsWith('local-');

/** Removes a message that the server doesn't know. */
function removeLocalMessage({ kind, targetId }: Chat, messageId: string): void {
  files.delete(messageId);
  removeOutboxMessage(messageId);
  useChatStore.getState().removeMessage(keyOf(kind, targetId), messageId);
}

/** Deletes a message for everybody, even if it is still being sent, or was sent while its menu was open. */
export function deleteMessage(chat: Chat, messageId: string): void {
  const { kind, targetId } = chat;
  const key = keyOf(kind, targetId);
  const store = useChatStore.getState();
  const id = sentIds.get(messageId) ?? messageId;
  if (isLocal(id)) {
    if (sentIds.has(id)) unwanted.add(id);
    removeLocalMessage(chat, id);
    return;
  }
  void perform(() => (kind === 'dm' ? unsendDirectMessage(id) : unsendGroupMessage(targetId, id)), {
    changes: CHAT_LIST_KEYS,
    failure: ['Error', 'Failed to delete message'],
    onDone: () => store.removeMessage(key, id),
  });
}

let lastEcho = 0;

function newEcho(fields: Pick<ChatMessage, 'type' | 'content'> & Partial<ChatMessage>): ChatMessage {
  const now = Date.now();
  // Two messages written in the same millisecond need different ids.
  lastEcho = Math.max(now, lastEcho + 1);
  const senderId = useAuthStore.getState().userId ?? '';
  const [ownRecord] = queryClient.getQueryData<UserRecord[]>(APP_QUERY_KEYS.user.records(senderId)) ?? [];
  return {
    id: `local-${lastEcho}`,
    ...fields,
    senderId,
    chatBubble: ownRecord?.chatBubble,
    status: 'sending',
    // Use the server's time, because the message is sorted among messages dated by the server.
    createdAt: new Date(serverNow()).toISOString(),
  };
}

/** Shows the local copy and sends it. Resolves to the error, or to undefined if the message was sent. */
async function deliver(chat: Chat, echo: ChatMessage): Promise<unknown> {
  const { kind, targetId } = chat;
  const key = keyOf(kind, targetId);
  const store = useChatStore.getState();
  const me = useAuthStore.getState().userId;
  const isSameUser = () => useAuthStore.getState().userId === me;

  const wasRefused = refusals.delete(echo.id);
  sentIds.set(echo.id, null);
  show(chat, { ...echo, status: 'sending' });
  let answer: ServerMessage | undefined;
  try {
    answer = await post(chat, echo);
  } catch (error) {
    sentIds.delete(echo.id);
    if (unwanted.delete(echo.id)) return undefined;
    if (isSameUser()) noteFailure(chat, echo, error);
    return error;
  }
  const isUnwanted = unwanted.delete(echo.id);
  if (!isSameUser()) return undefined;
  files.delete(echo.id);
  if (echo.type === 'text') removeOutboxMessage(echo.id);
  // If the reason was a block, it was lifted, and the user can write again.
  if (wasRefused) void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.user.profile(targetId) });

  const id = answer?._id ?? answer?.id;
  if (!answer || !id) {
    sentIds.delete(echo.id);
    store.updateMessageStatus(key, echo.id, 'sent');
    return undefined;
  }
  sentIds.set(echo.id, id);
  if (isUnwanted) {
    // The socket may have delivered it first.
    store.removeMessage(key, id);
    deleteMessage(chat, id);
    return undefined;
  }
  const { mediaUrl = echo.mediaUrl, mediaSize = echo.mediaSize, createdAt = echo.createdAt } = answer;
  const sent = { ...echo, id, mediaUrl, mediaSize, createdAt, status: 'sent' };
  store.appendMessage(key, kind, targetId, sent);
  noteSentMessage(queryClient, kind, targetId, sent);
  // The socket may have delivered the message first, and replaced another local copy that looks the same.
  if (store.getMessages(key).some((message) => message.id === echo.id)) store.removeMessage(key, echo.id);
  return undefined;
}

function noteFailure({ kind, targetId }: Chat, echo: ChatMessage, error: unknown) {
  const block = blockErrorKey(error instanceof ApiError ? error.code : null);
  // Without the server's words, "server error" would be wrong: it has refused the message.
  const reason = block ? t(`chat:${block}`) : failureText(error, '');
  if (reason && !isOutcomeUnknown(error)) refusals.set(echo.id, reason);
  useChatStore.getState().updateMessageStatus(keyOf(kind, targetId), echo.id, 'failed');
  // Reload the profile, so that the chat shows who has blocked whom.
  if (block) void queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.user.profile(targetId) });
  if (echo.type !== 'text') return;
  saveOutboxMessage({
    id: echo.id,
    chatKey: kind === 'group' ? groupKey(targetId) : dmChatKey(targetId),
    kind,
    targetId,
    content: echo.content ?? '',
    type: 'text',
    replyTo: echo.replyTo,
    createdAt: echo.createdAt,
    failedAt: new Date().toISOString(),
    error: block ?? failureText(error),
  });
}

const show = ({ kind, targetId }: Chat, echo: ChatMessage) =>
  useChatStore.getState().appendMessage(keyOf(kind, targetId), kind, targetId, echo);

function post(
  { kind, targetId }: Chat,
  { id, senderId, type, content, mediaUrl, replyTo, mentions, viewOnce }: ChatMessage,
): Promise<ServerMessage | undefined> {
  const isGroup = kind === 'group';
  const reply = replyTo ?? undefined;
  const idempotencyKey = `${senderId}-${id}`;
  const file = files.get(id);
  if (file)
    return (isGroup ? sendGroupFileMessage : sendDirectFileMessage)(targetId, file, reply, idempotencyKey);
  if (type === 'image') {
    const base64 = (mediaUrl ?? '').replace(/^data:image\/[a-z]+;base64,/, '');
    return isGroup
      ? sendGroupImageMessage(targetId, base64, reply, undefined, idempotencyKey)
      : sendDirectImageMessage(targetId, base64, reply, undefined, viewOnce, idempotencyKey);
  }
  return isGroup
    ? sendGroupMessage({ groupId: targetId, content, replyTo: reply, mentions, key: idempotencyKey })
    : sendDirectMessage({ receiverId: targetId, content, replyTo: reply, key: idempotencyKey });
}

// The gift drawer sends gifts. Until the server's message arrives, the chat shows a local copy.

const giftEchoId = (sendingKey: string) => `local-gift-${sendingKey}`;
const GIFT = { type: 'gift', content: '🎁 Gift' };

export function showGiftOnItsWay(chat: Chat, sendingKey: string, giftPayload: GiftCardPayload): void {
  show(chat, newEcho({ ...GIFT, id: giftEchoId(sendingKey), giftPayload }));
}

export function showSentGift({ kind, targetId }: Chat, { messageId, giftCard, createdAt }: GiftSendResult) {
  const key = keyOf(kind, targetId);
  const store = useChatStore.getState();
  const echo = store
    .getMessages(key)
    .find(
      ({ id, status, giftPayload }) =>
        id.startsWith(giftEchoId('')) &&
        status === 'sending' &&
        (!giftCard || giftPayload?.giftId === giftCard.giftId),
    );
  if (!messageId) {
    if (echo) store.updateMessageStatus(key, echo.id, 'sent');
    return;
  }
  const gift = newEcho({ ...GIFT, id: messageId, giftPayload: giftCard ?? echo?.giftPayload });
  const sent = { ...gift, status: 'sent', createdAt: createdAt ?? gift.createdAt };
  store.appendMessage(key, kind, targetId, sent);
  noteSentMessage(queryClient, kind, targetId, sent);
  if (echo && store.getMessages(key).some(({ id }) => id === echo.id)) store.removeMessage(key, echo.id);
}

export const removeFailedGift = (chat: Chat, sendingKey: string): void =>
  removeLocalMessage(chat, giftEchoId(sendingKey));
