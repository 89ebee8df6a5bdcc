// Queries for the user's chats. All screens share them, and derive counts and badges from them.
import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';
import { getUserById } from '@/features/users/api';
import { listOf } from '@/lib/api/json';
import { nextCursorOf } from '@/lib/pages';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, CHAT_LIST_KEYS, CHAT_QUERY_KEYS } from '@/lib/query-keys';
import { serverNow } from '@/lib/time/server-clock';
import type { InboxFolder, LegacyInbox } from '@/shared/wire/chat';
import {
  getGroupDetails,
  listConversationsPage,
  listInboxConversations,
  listMyGroupChats,
  listPinnedMessages,
} from './api';
import { forgetEndedMute } from './muting';

/** All direct chats and requests of strangers, without pages. */
export const inboxQuery = queryOptions({
  queryKey: CHAT_QUERY_KEYS.inbox,
  queryFn: listInboxConversations,
  staleTime: 30_000,
});

export const groupsQuery = queryOptions({
  queryKey: CHAT_QUERY_KEYS.groups,
  queryFn: listMyGroupChats,
  staleTime: 10_000,
});

/** Chats of one folder, in pages. New messages update the cache without a request. */
export const inboxPagesQuery = (folder: InboxFolder) =>
  infiniteQueryOptions({
    queryKey: [...CHAT_QUERY_KEYS.inboxPages, folder],
    queryFn: async ({ pageParam }) => {
      // A mute that ends while the request is running may still be in the response.
      const requestedAt = serverNow();
      const page = await listConversationsPage({ folder, cursor: pageParam });
      for (const { chatKey, muted } of page.items) forgetEndedMute(chatKey, requestedAt, muted);
      return page;
    },
    initialPageParam: null as string | null,
    getNextPageParam: nextCursorOf,
    staleTime: 60_000,
  });

/**
 * The peer of a direct chat. Its record is shorter than a profile's, so it has a key of its own below the profile's:
 * what reloads the profile reloads it, too.
 */
export const peerQuery = (userId: string) =>
  queryOptions({
    queryKey: APP_QUERY_KEYS.user.profile(userId, 'chat'),
    queryFn: () => getUserById(userId),
  });

export const groupQuery = (groupId: string) =>
  queryOptions({ queryKey: CHAT_QUERY_KEYS.group(groupId), queryFn: () => getGroupDetails(groupId) });

/** Queries to reload after a change to a group or its members. */
export const groupQueryKeys = (groupId: string) => [groupQuery(groupId).queryKey, ...CHAT_LIST_KEYS];

export const refreshGroup = (groupId: string): void => void refreshAll(groupQueryKeys(groupId));

export const pinsQuery = (chatKey: string) =>
  queryOptions({
    queryKey: CHAT_QUERY_KEYS.pins(chatKey),
    queryFn: async () =>
      listOf((await listPinnedMessages(chatKey))?.pins).map((pin) => ({
        ...pin,
        // Some servers only send the message itself, not its id.
        messageId: pin.messageId || pin.message?.id || pin.message?._id || '',
      })),
    staleTime: 60_000,
  });

/** Adds up the unread messages of all chats. An invalid response must not crash the badges on the tabs. */
export const unreadOf = (list?: readonly { unreadCount?: number }[]): number =>
  Array.isArray(list) ? list.reduce((total, entry) => total + (entry?.unreadCount ?? 0), 0) : 0;

export const unreadInInbox = (inbox?: LegacyInbox) => ({
  main: unreadOf(inbox?.directMessages),
  unknown: unreadOf(inbox?.messageRequests),
});
