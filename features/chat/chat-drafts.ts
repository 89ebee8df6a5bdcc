// The draft of each chat, and texts that could not be sent. A sign-out deletes both, like all keys that begin
// with "chat:". No function here ever fails.
import { remember, storage } from '@/lib/mmkv';
import type { ChatKind, ChatReply } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';

export interface OutboxMessage {
  /** Id of the local copy in the chat. */
  id: string;
  chatKey: string;
  kind: ChatKind;
  targetId: string;
  content: string;
  type: 'text';
  replyTo?: ChatReply | null;
  createdAt: string;
  failedAt: string;
  /** The error's message. If one user has blocked the other, a text key of the namespace "chat" instead. */
  error: string;
}

const accountKey = () => `chat:${useAuthStore.getState().userId ?? 'anon'}`;
const draftKey = (chatKey: string) => `${accountKey()}:draft:${chatKey}`;
const outboxKey = () => `${accountKey()}:outbox`;

function attempt<T>(work: () => T, otherwise: T): T {
  try {
    return work();
  } catch {
    return otherwise;
  }
}

export const getChatDraft = (chatKey: string): string =>
  attempt(() => storage.getString(draftKey(chatKey)) ?? '', '');

export const clearChatDraft = (chatKey: string): void =>
  attempt(() => void storage.remove(draftKey(chatKey)), undefined);

export const setChatDraft = (chatKey: string, text: string): void =>
  text.trim() ? void remember(draftKey(chatKey), text) : clearChatDraft(chatKey);

/** Newest first. */
export const getOutboxMessages = (): OutboxMessage[] =>
  attempt(() => {
    const list = JSON.parse(storage.getString(outboxKey()) || '[]');
    return Array.isArray(list) ? list : [];
  }, []);

const withoutMessage = (id: string) => getOutboxMessages().filter((other) => other.id !== id);
const writeOutbox = (messages: OutboxMessage[]) => void remember(outboxKey(), JSON.stringify(messages));

export const saveOutboxMessage = (message: OutboxMessage): void =>
  writeOutbox([message, ...withoutMessage(message.id)]);

export const removeOutboxMessage = (id: string): void => writeOutbox(withoutMessage(id));
