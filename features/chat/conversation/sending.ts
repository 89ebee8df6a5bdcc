// A message stands in its chat from the moment it is sent; the server's copy takes its place, or it is marked as failed.
import type { ChatKind, ChatMessage, ChatReply, ServerMessage } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import {
  type ChatFile,
  sendDirectFileMessage,
  sendDirectImageMessage,
  sendDirectMessage,
  sendGroupFileMessage,
  sendGroupImageMessage,
  sendGroupMessage,
} from '../api';
import { useChatStore } from '../chat.store';
import { keyOf } from './history';

export interface Chat {
  kind: ChatKind;
  targetId: string;
}

const PICTURE_PREFIX = 'data:image/jpeg;base64,';

/** Each of these gives the failure, or nothing when the message was sent. */
export const sendText = (chat: Chat, content: string, replyTo?: ChatReply, mentions?: string[] | 'all') =>
  deliver(chat, newEcho({ type: 'text', content, replyTo, mentions }));

export const sendPhoto = (chat: Chat, base64: string, replyTo?: ChatReply) =>
  deliver(chat, newEcho({ type: 'image', content: '[Photo]', mediaUrl: PICTURE_PREFIX + base64, replyTo }));

export function sendFile(chat: Chat, file: ChatFile, replyTo?: ChatReply) {
  const { kind, fileName, durationMs } = file;
  const content = kind === 'voice' ? 'Voice Note' : fileName || 'Document';
  const media = { mediaName: fileName ?? null, mediaDurationMs: durationMs ?? null };
  return deliver(chat, newEcho({ type: kind, content, ...media, replyTo }), file);
}

/** Whether the phone still holds all it takes to send a failed message again. */
export const canRetry = ({ type, mediaUrl }: ChatMessage): boolean =>
  type === 'text' || (type === 'image' && Boolean(mediaUrl?.startsWith('data:image')));

/** Sends a failed message again, in its old place. */
export const retryMessage = async (chat: Chat, failed: ChatMessage): Promise<unknown> =>
  canRetry(failed) ? deliver(chat, failed) : undefined;

let lastEcho = 0;

function newEcho(fields: Pick<ChatMessage, 'type' | 'content'> & Partial<ChatMessage>): ChatMessage {
  const now = Date.now();
  // Two messages of one millisecond must not be one.
  lastEcho = Math.max(now, lastEcho + 1);
  return {
    ...fields,
    id: `local-${lastEcho}`,
    senderId: useAuthStore.getState().userId ?? '',
    status: 'sending',
    createdAt: new Date(now).toISOString(),
  };
}

async function deliver(chat: Chat, echo: ChatMessage, file?: ChatFile): Promise<unknown> {
  const { kind, targetId } = chat;
  const key = keyOf(kind, targetId);
  const store = useChatStore.getState();
  const me = useAuthStore.getState().userId;
  const isCurrent = () => useAuthStore.getState().userId === me;

  show(chat, { ...echo, status: 'sending' });
  let answer: ServerMessage | undefined;
  try {
    answer = await post(chat, echo, file);
  } catch (error) {
    if (isCurrent()) store.updateMessageStatus(key, echo.id, 'failed');
    return error;
  }
  if (!isCurrent()) return undefined;

  const id = answer?._id ?? answer?.id;
  if (!answer || !id) {
    store.updateMessageStatus(key, echo.id, 'sent');
    return undefined;
  }
  const { mediaUrl = echo.mediaUrl, createdAt = echo.createdAt } = answer;
  store.appendMessage(key, kind, targetId, { ...echo, id, mediaUrl, createdAt, status: 'sent' });
  // The user socket may have brought the message first, and put it into the place of another that looks the same.
  if (store.getMessages(key).some((message) => message.id === echo.id)) store.removeMessage(key, echo.id);
  return undefined;
}

function show({ kind, targetId }: Chat, echo: ChatMessage) {
  const { appendMessage } = useChatStore.getState();
  try {
    appendMessage(keyOf(kind, targetId), kind, targetId, echo);
  } catch (error) {
    if (!echo.mediaUrl) throw error;
    // A browser keeps little: the picture is sent although the phone cannot hold it.
    appendMessage(keyOf(kind, targetId), kind, targetId, { ...echo, mediaUrl: null });
  }
}

function post(
  { kind, targetId }: Chat,
  { type, content, mediaUrl, replyTo = undefined, mentions }: ChatMessage,
  file?: ChatFile,
): Promise<ServerMessage | undefined> {
  const isGroup = kind === 'group';
  const reply = replyTo ?? undefined;
  if (file) return (isGroup ? sendGroupFileMessage : sendDirectFileMessage)(targetId, file, reply);
  if (type === 'image') {
    const base64 = (mediaUrl ?? '').replace(/^data:image\/[a-z]+;base64,/, '');
    return (isGroup ? sendGroupImageMessage : sendDirectImageMessage)(targetId, base64, reply);
  }
  return isGroup
    ? sendGroupMessage({ groupId: targetId, content, replyTo: reply, mentions })
    : sendDirectMessage({ receiverId: targetId, content, replyTo: reply });
}
