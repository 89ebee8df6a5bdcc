import type { InboxFolder } from '@/shared/wire/chat';

export {
  ALL_UNREAD_CHAT_QUERY_KEYS,
  ALL_UNREAD_GROUPS_QUERY_KEYS,
  ALL_UNREAD_INBOX_QUERY_KEYS,
  CHAT_QUERY_KEYS,
} from '@/lib/query-keys';

/** The pages of one folder of the inbox. */
export const inboxPagesKey = (folder: InboxFolder) => ['inbox-pages', folder] as const;
