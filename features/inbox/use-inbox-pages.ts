import { useInfiniteQuery } from '@tanstack/react-query';
import { listConversationsPage } from '@/features/chat/api';
import { inboxPagesKey } from '@/features/chat/query-keys';
import type { InboxFolder } from '@/shared/wire/chat';

const FRESH_MS = 60_000;

/** The chats of one folder, page by page. Messages that arrive change them without a load. */
export const useInboxPages = (folder: InboxFolder, enabled = true) =>
  useInfiniteQuery({
    queryKey: inboxPagesKey(folder),
    queryFn: ({ pageParam }) => listConversationsPage({ folder, cursor: pageParam }),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
    staleTime: FRESH_MS,
    enabled,
  });
