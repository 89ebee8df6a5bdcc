import type { QueryClient } from '@tanstack/react-query';
import { getActiveView } from '@/lib/active-view';
import { refreshAll } from '@/lib/query-client';
import { CHAT_QUERY_KEYS, UNREAD_COUNT_KEYS } from '@/lib/query-keys';
import { runWithJitter } from '@/lib/time/run-with-jitter';
import { expectGaps, loadNewestMessages } from './conversation/history';
import { markChatReadAndClearBadges } from './inbox-pages';

const MAX_DELAY_MS = 8_000;

/** Loads what the inbox and the open chat have missed while the user socket was disconnected. Never fails. */
export async function catchUpChats(cache: QueryClient): Promise<void> {
  cache.invalidateQueries({ queryKey: CHAT_QUERY_KEYS.inboxPages }).catch(() => {});
  // After a restart of the server all clients reconnect within seconds, so spread these requests.
  runWithJitter('unread', MAX_DELAY_MS, () => void refreshAll(UNREAD_COUNT_KEYS));
  await catchUpOpenChat(cache);
}

/** Loads missed messages only for the open chat. Others load theirs when they are opened. */
export async function catchUpOpenChat(cache: QueryClient): Promise<void> {
  expectGaps();
  const activeView = getActiveView();
  const [, view, targetId] = /^(chat|group):(.+)$/.exec(activeView ?? '') ?? [];
  if (!targetId) return;
  const kind = view === 'group' ? 'group' : 'dm';
  try {
    await loadNewestMessages(kind, targetId);
    // If the user has left the chat meanwhile, they have not read the new messages.
    if (getActiveView() === activeView) await markChatReadAndClearBadges(cache, targetId, kind);
  } catch {
    // Opening the chat again loads it again.
  }
}
