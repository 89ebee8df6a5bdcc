import { useQuery } from '@tanstack/react-query';
import { usePathname } from 'expo-router';
import { listInboxConversations, listMyGroupChats } from '@/features/chat/api';
import { useChatStore } from '@/features/chat/chat.store';
import { useAppActive } from '@/lib/app-activity';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';

const REFETCH_MS = 120_000;

/** The bar is part of every tab: an answer that is no list must not take them all down. */
const sum = (list?: readonly { unreadCount?: number }[]) =>
  Array.isArray(list) ? list.reduce((total, entry) => total + (entry?.unreadCount ?? 0), 0) : 0;

/** Unread messages of all chats: the server's count once there is one, until then the phone's own. */
export function useUnreadCount(): number {
  const isInRoom = usePathname().startsWith('/room/');
  const isAppActive = useAppActive();
  const refetchInterval = isAppActive && !isInRoom ? REFETCH_MS : (false as const);
  const inbox = useQuery({
    queryKey: CHAT_QUERY_KEYS.inboxConversations,
    queryFn: listInboxConversations,
    staleTime: 30_000,
    refetchInterval,
  });
  const groups = useQuery({
    queryKey: CHAT_QUERY_KEYS.groups,
    queryFn: listMyGroupChats,
    staleTime: 10_000,
    refetchInterval,
  });
  const local = useChatStore((s) => sum(s.conversations));

  if (!inbox.data && !groups.data) return local;
  return sum(inbox.data?.directMessages) + sum(inbox.data?.messageRequests) + sum(groups.data);
}
