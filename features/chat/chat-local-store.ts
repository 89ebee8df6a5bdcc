// Stores chats on the phone, so that they can be read offline. Each user has their own.
import { registerDeletableKeys, remember, storage } from '@/lib/mmkv';
import type {
  ChatKind,
  ChatMessage,
  ChatMessageStatus,
  ChatRequestStatus,
  InboxFolder,
} from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { oldestFirst } from './chat-times';
import { echoOf, isOvertaken, placeMessage, renewed } from './messages/place-message';

export { dmKey, groupKey } from './chat-keys';

/** An entry in the index of conversations. */
export interface Conversation {
  key: string;
  kind: ChatKind;
  /** The peer's user id, or the group's id. */
  targetId: string;
  /** Missing until the first message. */
  lastMessage?: ChatMessage;
  unreadCount: number;
  folder?: InboxFolder;
  updatedAt: string;
}

/** Reactions, pins and stars: what users add to a message after it was sent. */
export type MessageMarks = Partial<
  Pick<ChatMessage, 'reactionSummary' | 'reactionUpdatedAt' | 'isPinned' | 'pinUpdatedAt' | 'isStarred'>
>;

const MAX_MESSAGES = 500;
const PREFIX = 'chat:';

const userPart = () => useAuthStore.getState().userId ?? 'anon';
const conversationsIndexKey = () => `${PREFIX}${userPart()}:conversations`;
const messagesKey = (key: string) => `${PREFIX}${userPart()}:messages:${key}`;

/** Values that a full storage had no room for. They stay in memory until the next start, so that chats still work. */
const notStored = new Map<string, string>();

function readList<Item>(storageKey: string): Item[] {
  try {
    const value = JSON.parse(notStored.get(storageKey) ?? storage.getString(storageKey) ?? '[]');
    return Array.isArray(value) ? value.filter(Boolean) : [];
  } catch {
    return [];
  }
}

/** A replacer for `JSON.stringify` that leaves out photos, which are stored as data URLs until they are sent. */
const withoutPictures = (name: string, value: unknown) =>
  name === 'mediaUrl' && String(value).startsWith('data:') ? null : value;

function write(storageKey: string, value: unknown): void {
  const text = JSON.stringify(value);
  // This comes first, because `remember` reads the chats to delete some when the storage is full.
  notStored.set(storageKey, text);
  if (remember(storageKey, text)) notStored.delete(storageKey);
  else remember(storageKey, JSON.stringify(value, withoutPictures));
}

export const getMessages = (key: string): ChatMessage[] => readList(messagesKey(key));

/** Newest first. */
export function getConversations(): Conversation[] {
  const time = ({ updatedAt }: Conversation) => String(updatedAt ?? '');
  return readList<Conversation>(conversationsIndexKey()).sort((a, b) =>
    time(a) < time(b) ? 1 : time(a) > time(b) ? -1 : 0,
  );
}

/**
 * When the storage is full, the messages of whole chats are deleted, beginning with the longest inactive one. Chats are
 * kept if they have unread messages, or some that are still to be sent.
 */
registerDeletableKeys(function* () {
  for (const { key, unreadCount } of getConversations().reverse()) {
    const storageKey = messagesKey(key);
    const text = storage.getString(storageKey);
    if (!text || unreadCount || getMessages(key).some(({ id }) => id.startsWith('local-'))) continue;
    // The user may be reading this chat, so it stays in memory until the next start.
    if (!notStored.has(storageKey)) notStored.set(storageKey, text);
    yield storageKey;
  }
});

export function appendMessage(
  key: string,
  kind: ChatKind,
  targetId: string,
  message: ChatMessage,
  folder?: InboxFolder,
): void {
  const placed = placeMessage(getMessages(key), message, (earlier) => ({ ...earlier, ...message }));
  const messages = oldestFirst(placed.slice(-MAX_MESSAGES));
  write(messagesKey(key), messages);
  indexConversation(key, kind, targetId, messages, folder);
}

/** Merges a page of history with one write. Returns the stored messages. */
export function appendMessagesBatch(
  key: string,
  kind: ChatKind,
  targetId: string,
  incoming: readonly ChatMessage[],
  folder?: InboxFolder,
): ChatMessage[] {
  const stored = getMessages(key);
  if (incoming.length === 0) return stored;

  const byId = new Map(stored.map((message) => [message.id, message]));
  for (const message of incoming) {
    const earlier = byId.get(message.id);
    const localCopy = earlier ? undefined : echoOf(message, [...byId.values()]);
    if (localCopy) byId.delete(localCopy.id);
    byId.set(message.id, earlier ? renewed(earlier, { ...earlier, ...message }) : message);
  }
  const messages = oldestFirst([...byId.values()]).slice(-MAX_MESSAGES);
  // Don't write if nothing has changed: a page from far back is older than all stored messages.
  if (messages.length === stored.length && messages.every((message, at) => message === stored[at]))
    return stored;
  write(messagesKey(key), messages);
  indexConversation(key, kind, targetId, messages, folder);
  return messages;
}

export function updateMessageStatusInLocalStore(key: string, messageId: string, status: ChatMessageStatus) {
  changeMessages(key, (known) => known.id === messageId && !isOvertaken(status, known.status), { status });
}

export function updateMessageViewOnceInLocalStore(key: string, messageId: string, viewedAt: string) {
  changeMessages(key, ({ id }) => id === messageId, { viewedAt });
}

export function updateMessageRequestStatusInLocalStore(
  key: string,
  idOrBondId: string,
  requestStatus: ChatRequestStatus,
) {
  changeMessages(key, ({ id, bondId }) => id === idOrBondId || bondId === idOrBondId, { requestStatus });
}

export function updateMessageMarksInLocalStore(key: string, messageId: string, marks: MessageMarks) {
  changeMessages(key, ({ id }) => id === messageId, marks);
}

export const UNSENT = 'This message was unsent';

/** Marks a message as unsent, and removes its text from replies that quote it. */
export const withUnsent = (messages: readonly ChatMessage[], messageId: string): ChatMessage[] =>
  messages.map((message) => {
    const { id, replyTo } = message;
    if (id === messageId)
      return { ...message, unsentAt: new Date().toISOString(), content: UNSENT, mediaUrl: null };
    return replyTo?.messageId === messageId
      ? { ...message, replyTo: { ...replyTo, content: UNSENT } }
      : message;
  });

export function markMessageUnsentInLocalStore(key: string, messageId: string) {
  write(messagesKey(key), withUnsent(getMessages(key), messageId));
}

export function removeMessageFromLocalStore(key: string, messageId: string) {
  const messages = getMessages(key);
  const left = messages.filter(({ id }) => id !== messageId);
  if (left.length < messages.length) write(messagesKey(key), left);
}

export function ensureConversation(key: string, kind: ChatKind, targetId: string) {
  const conversations = getConversations();
  if (conversations.some((entry) => entry.key === key)) return;
  const entry: Conversation = { key, kind, targetId, unreadCount: 0, updatedAt: new Date().toISOString() };
  write(conversationsIndexKey(), [entry, ...conversations]);
}

export function removeConversationFromLocalStore(key: string) {
  notStored.delete(messagesKey(key));
  storage.remove(messagesKey(key));
  write(
    conversationsIndexKey(),
    getConversations().filter((entry) => entry.key !== key),
  );
}

export function acceptConversationInLocalStore(key: string) {
  changeConversation(key, { folder: 'main' });
}

export function markConversationReadInLocalStore(key: string) {
  const me = useAuthStore.getState().userId;
  changeMessages(key, ({ senderId, status }) => senderId !== me && status !== 'read', { status: 'read' });
  changeConversation(key, { unreadCount: 0 });
}

/** The server has the message, but as far as this phone knows, the peer has not read it. */
export const isSentButUnread = ({ status }: ChatMessage): boolean =>
  status === 'sent' || status === 'delivered';

export function markOwnReadInLocalStore(key: string) {
  const me = useAuthStore.getState().userId;
  changeMessages(key, (message) => message.senderId === me && isSentButUnread(message), { status: 'read' });
}

/** Recounts the unread messages of all conversations. Returns their messages, because reading them takes long. */
export function reconcileAllUnread(): Record<string, ChatMessage[]> {
  const messages: Record<string, ChatMessage[]> = {};
  let hasChanged = false;
  const conversations = getConversations().map((entry) => {
    const read = getMessages(entry.key);
    messages[entry.key] = read;
    const unreadCount = computeUnread(entry.kind, entry.targetId, read);
    if (unreadCount === (entry.unreadCount ?? 0)) return entry;
    hasChanged = true;
    return { ...entry, unreadCount };
  });
  if (hasChanged) write(conversationsIndexKey(), conversations);
  return messages;
}

/** Removes the chats and drafts of all users from this phone, and texts that could not be sent. Never fails. */
export function clearLocalChatStore() {
  notStored.clear();
  try {
    for (const key of storage.getAllKeys()) if (key.startsWith(PREFIX)) storage.remove(key);
  } catch {
    // An error must not stop the sign-out.
  }
}

function computeUnread(kind: ChatKind, targetId: string, messages: ChatMessage[]): number {
  const me = useAuthStore.getState().userId;
  return messages.filter(
    ({ senderId, status }) =>
      status !== 'read' && senderId !== me && (kind === 'group' || senderId === targetId),
  ).length;
}

function changeMessages(
  key: string,
  isMeant: (message: ChatMessage) => boolean,
  change: Partial<ChatMessage>,
) {
  const messages = getMessages(key);
  if (!messages.some(isMeant)) return;
  write(
    messagesKey(key),
    messages.map((message) => (isMeant(message) ? { ...message, ...change } : message)),
  );
}

function changeConversation(key: string, change: Partial<Conversation>) {
  const entry = getConversations().find((candidate) => candidate.key === key);
  if (entry) upsertConversation({ ...entry, ...change });
}

function upsertConversation(entry: Conversation) {
  write(conversationsIndexKey(), [entry, ...getConversations().filter(({ key }) => key !== entry.key)]);
}

/** Updates the entry of a conversation in the index. */
function indexConversation(
  key: string,
  kind: ChatKind,
  targetId: string,
  messages: ChatMessage[],
  folder?: InboxFolder,
) {
  const lastMessage = messages.at(-1);
  if (!lastMessage) return;
  const earlier = getConversations().find((entry) => entry.key === key);
  upsertConversation({
    key,
    kind,
    targetId,
    lastMessage,
    unreadCount: computeUnread(kind, targetId, messages),
    folder: folder ?? earlier?.folder ?? (kind === 'group' ? 'groups' : 'main'),
    updatedAt: lastMessage.createdAt,
  });
}
