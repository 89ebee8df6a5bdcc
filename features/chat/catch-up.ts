import type { QueryClient } from '@tanstack/react-query';
import { loadNewestMessages } from './conversation/history';
import { markChatReadAndClearBadges } from './inbox-pages';
import { ALL_UNREAD_CHAT_QUERY_KEYS } from './query-keys';

/**
 * After the user socket was away: fetches what it would have brought. The chat on screen ("chat:" or "group:" and an
 * id) gets its messages now, others when they are opened. Never fails.
 */
export async function catchUpChats(cache: QueryClient, activeView: string | null): Promise<void> {
  for (const queryKey of [['inbox-pages'], ...ALL_UNREAD_CHAT_QUERY_KEYS]) {
    cache.invalidateQueries({ queryKey }).catch(() => {});
  }
  const [, view, targetId] = /^(chat|group):(.+)$/.exec(activeView ?? '') ?? [];
  if (!targetId) return;
  const kind = view === 'group' ? 'group' : 'dm';
  try {
    await loadNewestMessages(kind, targetId);
    await markChatReadAndClearBadges(cache, targetId, kind);
  } catch {
    // Opening the chat again asks again.
  }
}
