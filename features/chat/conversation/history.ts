// The server's history of one chat, merged page by page into the chats on the phone.
import type { ChatKind, ChatMessage, ServerMessage } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { listDirectConversationPaginated, listGroupMessagesPaginated } from '../api';
import { useChatStore } from '../chat.store';
import { dmKey, groupKey } from '../chat-keys';

export const PAGE_SIZE = 50;
/** As many messages as the phone keeps. */
const MAX_MISSED_PAGES = 10;

export const keyOf = (kind: ChatKind, targetId: string) =>
  kind === 'group' ? groupKey(targetId) : dmKey(targetId);

function toChatMessage(message: ServerMessage): ChatMessage {
  const { _id, id, type, status, mediaName, mediaSize, mediaDurationMs, giftPayload, ...others } = message;
  return {
    // What is not sent is not so: a mark that was taken away would stay on the phone for good.
    reactionSummary: {},
    isPinned: false,
    isStarred: false,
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

/** The page was written before whatever became of its messages while it was under way. */
function keepNewMarks(page: ChatMessage[], before: readonly ChatMessage[], held: readonly ChatMessage[]) {
  const earlier = new Map(before.map((message) => [message.id, message]));
  const marked = new Map(held.filter((message) => earlier.get(message.id) !== message).map((m) => [m.id, m]));
  return page.map((message) => {
    const now = marked.get(message.id);
    const changed = now ? MARKS.filter((mark) => now[mark] !== earlier.get(message.id)?.[mark]) : [];
    return { ...message, ...Object.fromEntries(changed.map((mark) => [mark, now?.[mark]])) };
  });
}

/** Loads the newest page, or the one that a cursor names. `cursor` leads on to older ones; null at the end. */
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
  const answer = await list(targetId, { limit: PAGE_SIZE, cursor });
  if (useAuthStore.getState().userId !== me) return { messages: [], cursor: null };

  const page = Array.isArray(answer) ? { items: answer } : answer;
  const loaded = (page.items ?? []).map(toChatMessage).filter(({ id }) => id !== '');
  const messages = keepNewMarks(loaded, before, getMessages(key));
  appendMessagesBatch(key, kind, targetId, messages);
  return { messages, cursor: page.nextCursor ?? null };
}

/** What leads on to the older pages of each chat that is being read; null at the beginning of a chat. */
const olderPages = new Map<string, string | null>();

/** What the phone held of each chat when it last lost the thread: what came later may have a hole below it. */
const heldBefore = new Map<string, ChatMessage[]>();
useAuthStore.subscribe(({ userId }, before) => {
  if (userId === before.userId) return;
  heldBefore.clear();
  olderPages.clear();
});

/** To be called when the user socket is back: nobody knows which chats it missed messages of. */
export function expectHoles(): void {
  for (const [key, messages] of Object.entries(useChatStore.getState().messagesByConversation)) {
    if (!heldBefore.has(key)) heldBefore.set(key, messages);
  }
}

/**
 * Loads what was said since this phone last heard of the chat: one page, or as many as it takes to leave no hole.
 * Gives whether there are older ones.
 */
export async function loadNewestMessages(kind: ChatKind, targetId: string): Promise<boolean> {
  const key = keyOf(kind, targetId);
  const held = heldBefore.get(key) ?? useChatStore.getState().getMessages(key);
  // An attempt that fails halfway leaves a hole, too.
  heldBefore.set(key, held);
  const known = new Set(held.map(({ id }) => id));
  const times = held.filter(({ id }) => !id.startsWith('local-')).map(timeOf);
  const oldestKnown = times.length > 0 ? Math.min(...times) : Number.POSITIVE_INFINITY;

  let cursor: string | null = null;
  let isWhole = false;
  for (let page = 0; page < MAX_MISSED_PAGES; page++) {
    const loaded = await loadHistoryPage(kind, targetId, cursor);
    cursor = loaded.cursor;
    const [oldest] = [...loaded.messages].sort((a, b) => timeOf(a) - timeOf(b));
    isWhole = !cursor || !oldest || known.has(oldest.id) || timeOf(oldest) <= oldestKnown;
    if (isWhole) break;
  }
  heldBefore.delete(key);
  // What was read before lies beyond a gap now: reading on from here closes it.
  if (!isWhole) useChatStore.getState().forgetOlder(key);
  if (!isWhole || !olderPages.has(key)) olderPages.set(key, cursor);
  return olderPages.get(key) !== null;
}

/**
 * Loads on towards the beginning until something comes that the phone did not hold. Gives whether there is more. A
 * failure leaves the place where it was.
 */
export async function loadOlderMessages(kind: ChatKind, targetId: string): Promise<boolean> {
  const key = keyOf(kind, targetId);
  const { getMessages } = useChatStore.getState();
  const before = getMessages(key).length;
  let cursor = olderPages.get(key);
  while (cursor && getMessages(key).length <= before) {
    const page = await loadHistoryPage(kind, targetId, cursor);
    // Somebody else may have led the way elsewhere meanwhile.
    if (olderPages.get(key) !== cursor) break;
    cursor = page.cursor;
    olderPages.set(key, cursor);
  }
  return Boolean(olderPages.get(key));
}

/** To be called when nobody reads the chat any more. */
export function leaveHistory(kind: ChatKind, targetId: string): void {
  const key = keyOf(kind, targetId);
  olderPages.delete(key);
  useChatStore.getState().forgetOlder(key);
}

const timeOf = ({ createdAt }: ChatMessage) => Date.parse(createdAt);
