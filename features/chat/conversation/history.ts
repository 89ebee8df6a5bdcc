// Loads the history of a chat from the server and merges it into the chats on the phone.
import { remember, storage } from '@/lib/mmkv';
import { MAX_EMPTY_PAGES } from '@/lib/pages';
import type { ChatKind, ChatMessage, ServerMessage } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { listDirectConversationPaginated, listGroupMessagesPaginated } from '../api';
import { countEarlyEvents, useChatStore } from '../chat.store';
import { dmKey, groupKey } from '../chat-keys';

export const PAGE_SIZE = 50;
/** These pages contain as many messages as the phone stores for a chat. */
const MAX_MISSED_PAGES = 10;

export const keyOf = (kind: ChatKind, targetId: string) =>
  kind === 'group' ? groupKey(targetId) : dmKey(targetId);

const NO_MARKS: Partial<ServerMessage> = { reactionSummary: {}, isPinned: false, isStarred: false };
/**
 * Defaults for the marks that this server's histories contain. It omits empty ones, so without a default, a removed mark
 * would stay on the phone forever. Other marks are only sent when they change: the phone keeps those that it knows.
 */
const unmarked: Record<ChatKind, Partial<ServerMessage>> = { dm: {}, group: {} };

function noteListedMarks(kind: ChatKind, messages: readonly ServerMessage[]): void {
  const listed = Object.entries(NO_MARKS).filter(([mark]) => messages.some((message) => mark in message));
  Object.assign(unmarked[kind], Object.fromEntries(listed));
}

function toChatMessage(kind: ChatKind, message: ServerMessage): ChatMessage {
  const { _id, id, type, status, mediaName, mediaSize, mediaDurationMs, giftPayload, ...others } = message;
  return {
    ...unmarked[kind],
    ...others,
    id: _id ?? id ?? '',
    type: type || 'text',
    status: status || 'delivered',
    mediaName: mediaName ?? null,
    mediaSize: mediaSize ?? null,
    mediaDurationMs: mediaDurationMs ?? null,
    giftPayload: giftPayload ?? null,
  };
}

const MARKS = [
  'reactionSummary',
  'reactionUpdatedAt',
  'isPinned',
  'pinUpdatedAt',
  'isStarred',
  'requestStatus',
] as const;

/** Keeps marks that changed while the page was loading: the page still has the old ones. */
function keepNewMarks(page: ChatMessage[], before: readonly ChatMessage[], after: readonly ChatMessage[]) {
  const earlier = new Map(before.map((message) => [message.id, message]));
  const changedMeanwhile = new Map(
    after.filter((message) => earlier.get(message.id) !== message).map((m) => [m.id, m]),
  );
  return page.map((message) => {
    const current = changedMeanwhile.get(message.id);
    const changed = current ? MARKS.filter((mark) => current[mark] !== earlier.get(message.id)?.[mark]) : [];
    return { ...message, ...Object.fromEntries(changed.map((mark) => [mark, current?.[mark]])) };
  });
}

/** Loads the newest page, or the one at `cursor`. The returned cursor leads to older messages, if any. */
async function loadHistoryPage(
  kind: ChatKind,
  targetId: string,
  cursor?: string | null,
): Promise<{ messages: ChatMessage[]; cursor: string | null }> {
  const me = useAuthStore.getState().userId;
  const key = keyOf(kind, targetId);
  const { getMessages, appendMessagesBatch } = useChatStore.getState();
  const before = getMessages(key);
  const list = kind === 'group' ? listGroupMessagesPaginated : listDirectConversationPaginated;
  const load = () => list(targetId, { limit: PAGE_SIZE, cursor });
  const eventsBefore = countEarlyEvents(key);
  let answer = await load();
  if (countEarlyEvents(key) !== eventsBefore) answer = await load();
  if (useAuthStore.getState().userId !== me) return { messages: [], cursor: null };

  const page = Array.isArray(answer) ? { items: answer } : answer;
  const items = page.items ?? [];
  noteListedMarks(kind, items);
  const loaded = items.map((message) => toChatMessage(kind, message)).filter(({ id }) => id !== '');
  const messages = keepNewMarks(loaded, before, getMessages(key));
  appendMessagesBatch(key, kind, targetId, messages);
  // Some servers repeat the last cursor at the start of the chat.
  const next = page.nextCursor === cursor ? null : page.nextCursor;
  return { messages, cursor: next || null };
}

/** The cursor to older messages for each open chat; null at the start of a chat. */
const olderCursors = new Map<string, string | null>();

useAuthStore.subscribe(({ userId }, before) => {
  if (userId !== before.userId) olderCursors.clear();
});

/**
 * For each chat, the time of the newest message that it had when the connection was lost. Later ones may be missing.
 * Stored on the phone, because the application may be closed before the user opens the chat.
 */
type Gaps = Record<string, string>;
const gapsKey = () => `chat:${useAuthStore.getState().userId}:gaps`;

function readGaps(): Gaps {
  try {
    return JSON.parse(storage.getString(gapsKey()) || '{}');
  } catch {
    return {};
  }
}

function changeGaps(change: (held: Gaps) => Gaps): Gaps {
  const before = readGaps();
  const gaps = change(before);
  if (gaps !== before) remember(gapsKey(), JSON.stringify(gaps));
  return gaps;
}

/** Call it when the user socket has reconnected: messages of any chat may be missing. */
export function expectGaps(): void {
  const { conversations } = useChatStore.getState();
  changeGaps((held) => {
    const added = conversations.filter(({ key }) => !(key in held));
    if (added.length === 0) return held;
    return { ...held, ...Object.fromEntries(added.map(({ key, updatedAt }) => [key, updatedAt])) };
  });
}

/** Loads all messages that are newer than the known ones. Resolves to whether there are older ones. */
export async function loadNewestMessages(kind: ChatKind, targetId: string): Promise<boolean> {
  const key = keyOf(kind, targetId);
  const { conversations, getMessages } = useChatStore.getState();
  const newest = conversations.find((chat) => chat.key === key)?.updatedAt ?? '';
  // Keep this time until loading succeeds, because a failure halfway also leaves a gap.
  const gaps = changeGaps((held) => (key in held ? held : { ...held, [key]: newest }));
  const end = Date.parse(gaps[key] ?? '');
  const held = getMessages(key).filter((message) => timeOf(message) <= end);
  const known = new Set(held.map(({ id }) => id));
  const times = held.filter(({ id }) => !id.startsWith('local-')).map(timeOf);
  const oldestKnown = times.length > 0 ? Math.min(...times) : Number.POSITIVE_INFINITY;

  let cursor: string | null = null;
  let isGapClosed = false;
  for (let page = 0; page < MAX_MISSED_PAGES; page++) {
    const loaded = await loadHistoryPage(kind, targetId, cursor);
    cursor = loaded.cursor;
    const [oldest] = [...loaded.messages].sort((a, b) => timeOf(a) - timeOf(b));
    isGapClosed = !cursor || !oldest || known.has(oldest.id) || timeOf(oldest) <= oldestKnown;
    if (isGapClosed) break;
  }
  // After a sign-out there is nothing left to change.
  changeGaps((open) => {
    const { [key]: closed, ...others } = open;
    return closed === undefined ? open : others;
  });
  // Too many were missed, so a gap remains. Drop the older ones: scrolling up loads everything from here.
  if (!isGapClosed) useChatStore.getState().forgetOlder(key);
  if (!isGapClosed || !olderCursors.has(key)) olderCursors.set(key, cursor);
  return olderCursors.get(key) !== null;
}

/** Loads older pages until one adds messages to the chat. Resolves to whether there are more. Can be retried. */
export async function loadOlderMessages(kind: ChatKind, targetId: string): Promise<boolean> {
  const key = keyOf(kind, targetId);
  const { getMessages } = useChatStore.getState();
  const before = getMessages(key).length;
  // The newest page could not be loaded when the chat opened.
  if (!olderCursors.has(key)) await loadNewestMessages(kind, targetId);
  let cursor = olderCursors.get(key);
  let emptyPages = 0;
  while (cursor && getMessages(key).length <= before) {
    const page = await loadHistoryPage(kind, targetId, cursor);
    // Another call has moved the cursor meanwhile.
    if (olderCursors.get(key) !== cursor) break;
    emptyPages = page.messages.length > 0 ? 0 : emptyPages + 1;
    cursor = emptyPages < MAX_EMPTY_PAGES ? page.cursor : null;
    olderCursors.set(key, cursor);
  }
  return Boolean(olderCursors.get(key));
}

/** Call it when the chat is closed. */
export function leaveHistory(kind: ChatKind, targetId: string): void {
  const key = keyOf(kind, targetId);
  olderCursors.delete(key);
  useChatStore.getState().forgetOlder(key);
}

const timeOf = ({ createdAt }: ChatMessage) => Date.parse(createdAt);
