import { useQuery } from '@tanstack/react-query';
import { usePathname } from 'expo-router';
import { useChatStore } from '@/features/chat/chat.store';
import { groupsQuery, inboxQuery, unreadInInbox, unreadOf } from '@/features/chat/lists';
import { useAppActive } from '@/lib/app-activity';

const REFETCH_MS = 120_000;

/** Unread messages of all chats. Counts those stored on the phone until the server's count has loaded. */
export function useUnreadCount(): number {
  const isInRoom = usePathname().startsWith('/room/');
  const isAppActive = useAppActive();
  const refetchInterval = isAppActive && !isInRoom ? REFETCH_MS : (false as const);
  const { data: inbox } = useQuery({ ...inboxQuery, refetchInterval, select: unreadInInbox });
  const { data: groups } = useQuery({ ...groupsQuery, refetchInterval, select: unreadOf });
  const local = useChatStore((s) => unreadOf(s.conversations));

  if (!inbox && groups === undefined) return local;
  return (inbox?.main ?? 0) + (inbox?.unknown ?? 0) + (groups ?? 0);
}
