import type { QueryClient } from '@tanstack/react-query';
import { getActiveView } from '@/lib/active-view';
import { CHAT_LIST_KEYS } from '@/lib/query-keys';
import { expectHoles, loadNewestMessages } from './conversation/history';
import { markChatReadAndClearBadges } from './inbox-pages';

/** After the user socket was away: fetches what it would have brought to the inbox and to the open chat. Never fails. */
export async function catchUpChats(cache: QueryClient): Promise<void> {
  for (const queryKey of CHAT_LIST_KEYS) cache.invalidateQueries({ queryKey }).catch(() => {});
  await catchUpOpenChat(cache);
}

/** Other chats get their messages when they are opened. */
export async function catchUpOpenChat(cache: QueryClient): Promise<void> {
  expectHoles();
  const activeView = getActiveView();
  const [, view, targetId] = /^(chat|group):(.+)$/.exec(activeView ?? '') ?? [];
  if (!targetId) return;
  const kind = view === 'group' ? 'group' : 'dm';
  try {
    await loadNewestMessages(kind, targetId);
    // Who has left the chat meanwhile has not read what came.
    if (getActiveView() === activeView) await markChatReadAndClearBadges(cache, targetId, kind);
  } catch {
    // Opening the chat again asks again.
  }
}
