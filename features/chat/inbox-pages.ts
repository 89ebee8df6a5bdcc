// Updates the cached inbox without a request. Unchanged rows and pages stay the same objects.
import type { InfiniteData, QueryClient } from '@tanstack/react-query';
import { friendsQuery } from '@/features/social/relations';
import { listOf } from '@/lib/api/json';
import { whenLoaded } from '@/lib/query-client';
import { APP_QUERY_KEYS, CHAT_QUERY_KEYS, UNREAD_COUNT_KEYS } from '@/lib/query-keys';
import { serverNow } from '@/lib/time/server-clock';
import type {
  ChatKind,
  ChatMessage,
  ChatMessageType,
  ChatPartner,
  GroupChatSummary,
  InboxFolder,
  InboxItem,
  InboxPage,
  InboxRow,
} from '@/shared/wire/chat';
import type { PublicUserProfile, UserIdentity } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { markDirectConversationRead, markGroupConversationRead } from './api';
import { useChatStore } from './chat.store';
import { dmChatKey, dmKey, groupKey } from './chat-keys';
import { groupsQuery, inboxPagesQuery, inboxQuery } from './lists';
import { muteOf } from './muting';

/** The parts of a message that the inbox needs. */
export interface InboxMessageSummary {
  chatKey: string;
  /** "clan" for a family's group chat. */
  kind: ChatKind | 'clan';
  peerUserId?: string | null;
  peerName?: string | null;
  peerAvatarUrl?: string | null;
  groupId?: string | null;
  groupName?: string | null;
  preview: string;
  type: ChatMessageType;
  messageId: string;
  senderId: string | null;
  createdAt: string;
  /** The user wrote the message, or has its chat open. */
  fromMeOrViewing: boolean;
  folder?: 'main' | 'unknown';
}

const PREVIEW_LENGTH = 120;

/** What the inbox shows of a message. */
export const previewOf = ({ viewOnce, content }: { viewOnce?: boolean; content?: unknown }): string =>
  viewOnce ? 'Photo' : String(content ?? '').slice(0, PREVIEW_LENGTH);

export type InboxPages = InfiniteData<InboxPage, string | null>;

const pagesKey = (folder: InboxFolder) => inboxPagesQuery(folder).queryKey;

const FOLDERS: readonly InboxFolder[] = ['main', 'unknown', 'groups', 'clans', 'unread'];

const rowOf = (cache: QueryClient, wanted: string): InboxItem | undefined =>
  FOLDERS.flatMap((folder) => cache.getQueryData(pagesKey(folder))?.pages ?? [])
    .flatMap(({ items }) => items)
    .find(({ chatKey }) => chatKey === wanted);

/** Changes the cached pages of a folder. Pages that are due for a reload stay so: `setQueryData` would make them fresh. */
function changePages(
  cache: QueryClient,
  folder: InboxFolder,
  change: (value?: InboxPages) => InboxPages | undefined,
): void {
  const queryKey = pagesKey(folder);
  const isDue = cache.getQueryState(queryKey)?.isInvalidated;
  cache.setQueryData<InboxPages>(queryKey, change);
  if (isDue) void cache.invalidateQueries({ queryKey, exact: true, refetchType: 'none' });
}

/** The peer of a direct chat, from any cached chat list. */
export function listedPeer(cache: QueryClient, peerId: string): ChatPartner | null | undefined {
  const { directMessages, messageRequests } = cache.getQueryData(inboxQuery.queryKey) ?? {};
  return (
    rowOf(cache, dmChatKey(peerId))?.partner ??
    [...listOf(directMessages), ...listOf(messageRequests)].find((row) => isRowOf(row, peerId))?.partner
  );
}

export const listedGroup = (cache: QueryClient, groupId: string) =>
  rowOf(cache, groupKey(groupId))?.group ??
  listOf(cache.getQueryData(groupsQuery.queryKey)).find((group) => isGroup(group, groupId));

/** A user from the cached profiles and friends. */
const knownPerson = (cache: QueryClient, userId: string): Partial<UserIdentity> | undefined =>
  cache
    .getQueriesData<PublicUserProfile>({ queryKey: APP_QUERY_KEYS.user.profile(userId) })
    .find(([, profile]) => profile)?.[1] ??
  cache.getQueryData(friendsQuery.queryKey)?.find((friend) => friend.userId === userId);

/** Puts a new message into the cached inbox: its chat moves up, and the unread count grows, or is cleared. */
export function patchInboxPages(cache: QueryClient, summary: InboxMessageSummary): void {
  // Search all folders, because replying to a stranger moves the row from the requests to the ordinary chats.
  const held = rowOf(cache, summary.chatKey);
  const { peerUserId } = summary;
  const person = peerUserId && !held ? knownPerson(cache, peerUserId) : undefined;
  // For some servers, everybody who isn't a friend is a stranger, also an old contact whose page isn't loaded.
  const { directMessages } = cache.getQueryData(inboxQuery.queryKey) ?? {};
  const isContact = !!peerUserId && listOf(directMessages).some((row) => isRowOf(row, peerUserId));
  const created = newRow(isContact ? { ...summary, folder: 'main' } : summary, person);
  const apply = (isWanted: (value?: InboxPages) => boolean) => {
    for (const folder of FOLDERS) {
      changePages(cache, folder, (value) =>
        isWanted(value) ? applyMessageToPages(value, folder, summary, held ?? created) : value,
      );
    }
  };
  apply(() => true);
  // A new row lacks the picture of a group, and the peer's name if the message came from the user's other phone.
  const isIncomplete = created.kind === 'dm' ? !created.partner?.displayName : true;
  if (!held && isIncomplete) renewPages(cache);
  // The response to a running request may not contain this message yet, and would remove it from the inbox.
  else if (isLoading(cache)) afterLoading(cache, () => apply((value) => !holdsMessage(value, summary)));
}

/** Puts a message that the user has just sent into the cached inbox. Some servers send no event to its author. */
export function noteSentMessage(
  cache: QueryClient,
  kind: ChatKind,
  targetId: string,
  message: ChatMessage,
): void {
  const isDirect = kind === 'dm';
  const summary: InboxMessageSummary = {
    chatKey: isDirect ? dmChatKey(targetId) : groupKey(targetId),
    kind,
    peerUserId: isDirect ? targetId : null,
    groupId: isDirect ? null : targetId,
    preview: previewOf(message),
    type: message.type,
    messageId: message.id,
    senderId: message.senderId,
    createdAt: message.createdAt,
    fromMeOrViewing: true,
    // Whoever answers a stranger accepts the request.
    folder: isDirect ? 'main' : undefined,
  };
  // Its event, or a reply, may have come first.
  if (!FOLDERS.some((folder) => holdsMessage(cache.getQueryData(pagesKey(folder)), summary)))
    patchInboxPages(cache, summary);
}

/** Whether the pages contain this message, or a later one of its chat. */
const holdsMessage = (value: InboxPages | undefined, { chatKey, createdAt }: InboxMessageSummary): boolean =>
  !!value?.pages.some(({ items }) =>
    items.some(
      (row) =>
        row.chatKey === chatKey && Date.parse(row.lastMessage?.createdAt ?? '') >= Date.parse(createdAt),
    ),
  );

const isLoading = (cache: QueryClient) => cache.isFetching({ queryKey: CHAT_QUERY_KEYS.inboxPages }) > 0;
const renewPages = (cache: QueryClient) =>
  void cache.invalidateQueries({ queryKey: CHAT_QUERY_KEYS.inboxPages });

/**
 * Corrects the inbox when the running requests have ended. Don't start them again instead: a long inbox has many pages,
 * and in a busy one the next message arrives before they are loaded.
 */
function afterLoading(cache: QueryClient, correct: () => void): void {
  const { userId } = useAuthStore.getState();
  whenLoaded(cache, CHAT_QUERY_KEYS.inboxPages, () => {
    if (useAuthStore.getState().userId === userId) correct();
  });
}

function applyMessageToPages(
  value: InboxPages | undefined,
  folder: InboxFolder,
  summary: InboxMessageSummary,
  known: InboxItem,
): InboxPages | undefined {
  if (!value?.pages.length) return value;
  const { left, removed } = withoutChat(value, summary.chatKey);
  const row = withMessage(removed ?? known, summary);
  return belongsTo(folder, row) ? withRow(left, row, row.pinned) : left;
}

/** Moves a stranger's request to the ordinary chats. */
export function acceptInboxChat(cache: QueryClient, chatKey: string): void {
  const requests = cache.getQueryData<InboxPages>(pagesKey('unknown'));
  if (!requests) return;
  const { left, removed } = withoutChat(requests, chatKey);
  if (!removed) return;
  changePages(cache, 'unknown', () => left);
  changePages(cache, 'main', (value) =>
    value?.pages.length ? withRow(withoutChat(value, chatKey).left, { ...removed, folder: 'main' }) : value,
  );
}

export function removeInboxChat(cache: QueryClient, chatKey: string): void {
  for (const folder of FOLDERS) {
    changePages(cache, folder, (value) => value && withoutChat(value, chatKey).left);
  }
}

/** Call it when the user has answered a request: a response from before may have brought it back. */
export function renewIfStillRequested(cache: QueryClient, chatKey: string): void {
  const renew = () => {
    const requests = cache.getQueryData(pagesKey('unknown'))?.pages ?? [];
    if (requests.some(({ items }) => items.some((row) => row.chatKey === chatKey))) renewPages(cache);
  };
  if (isLoading(cache)) afterLoading(cache, renew);
  else renew();
}

export function markInboxChatRead(cache: QueryClient, chatKey: string): void {
  changeRows(cache, (row) => row.chatKey === chatKey && row.unreadCount > 0, { unreadCount: 0 });
}

export const setInboxChatMuted = (cache: QueryClient, chatKey: string, muted: boolean): void =>
  changeRows(cache, (row) => row.chatKey === chatKey, { muted });

/** When the mute of a chat ends, as in `muteOf`. It may have been set on another phone. */
export const inboxChatMute = (cache: QueryClient, chatKey: string): string | null =>
  muteOf(chatKey, serverNow(), rowOf(cache, chatKey)?.muted);

export const isInboxChatMuted = (cache: QueryClient, chatKey: string): boolean =>
  inboxChatMute(cache, chatKey) !== null;

export function setInboxChatBlocked(
  cache: QueryClient,
  peerId: string,
  { blockedByMe, blockedMe }: { blockedByMe: boolean; blockedMe: boolean },
): void {
  const changes = { blocked: blockedByMe || blockedMe, blockedByMe, blockedMe };
  changeRows(cache, (row) => row.peerUserId === peerId, changes);
}

/** Marks a chat as read on the phone, in all cached lists and badges, and on the server. Never fails. */
export async function markChatReadAndClearBadges(
  cache: QueryClient,
  targetId: string,
  kind: ChatKind,
): Promise<void> {
  const isGroup = kind === 'group';
  const chatKey = isGroup ? groupKey(targetId) : dmChatKey(targetId);
  const wasLoading = isLoading(cache);
  useChatStore.getState().markConversationRead(isGroup ? groupKey(targetId) : dmKey(targetId));
  markInboxChatRead(cache, chatKey);
  if (isGroup) clearGroupBadges(cache, targetId);
  else clearDirectBadges(cache, targetId);

  try {
    await (isGroup ? markGroupConversationRead(targetId) : markDirectConversationRead(targetId));
  } catch {
    // The unread counts are loaded from the server next.
  }
  // A request that was running may return the old unread count.
  const renewIfUnread = () => {
    if (rowOf(cache, chatKey)?.unreadCount) renewPages(cache);
  };
  if (isLoading(cache)) afterLoading(cache, renewIfUnread);
  else if (wasLoading) renewIfUnread();
  await Promise.all(UNREAD_COUNT_KEYS.map((queryKey) => cache.invalidateQueries({ queryKey })));
}

function clearDirectBadges(cache: QueryClient, peerId: string) {
  const clear = (row: InboxRow) => (isRowOf(row, peerId) ? { ...row, unreadCount: 0 } : row);
  cache.setQueryData(
    inboxQuery.queryKey,
    (value) =>
      value && {
        ...value,
        directMessages: value.directMessages?.map(clear),
        messageRequests: value.messageRequests?.map(clear),
      },
  );
}

const clearGroupBadges = (cache: QueryClient, groupId: string) =>
  changeGroup(cache, groupId, () => ({ unreadCount: 0 }));

/**
 * Adds one unread message to a cached group. Only loads the list again if the group is missing, because all
 * members get this event at the same time.
 */
export function countInGroup(cache: QueryClient, groupId: string, updatedAt: string): void {
  const { queryKey } = groupsQuery;
  if (listOf(cache.getQueryData(queryKey)).some((group) => isGroup(group, groupId)))
    changeGroup(cache, groupId, ({ unreadCount }) => ({ unreadCount: (unreadCount ?? 0) + 1, updatedAt }));
  else void cache.invalidateQueries({ queryKey });
}

function changeGroup(
  cache: QueryClient,
  groupId: string,
  change: (group: GroupChatSummary) => Partial<GroupChatSummary>,
) {
  cache.setQueryData(groupsQuery.queryKey, (value) =>
    Array.isArray(value)
      ? value.map((group) => (isGroup(group, groupId) ? { ...group, ...change(group) } : group))
      : value,
  );
}

const isGroup = ({ _id, id }: GroupChatSummary, groupId: string) => _id === groupId || id === groupId;

/** Depending on its version, the server names the peer's id differently. */
function isRowOf(row: InboxRow, peerId: string): boolean {
  const names = row as InboxRow & Partial<Record<'otherUserId' | 'userId' | 'id' | '_id', string>>;
  return [names.partnerId, names.otherUserId, names.userId, names.id, names._id].includes(peerId);
}

function belongsTo(folder: InboxFolder, row: InboxItem): boolean {
  switch (folder) {
    case 'unknown':
      return row.kind === 'dm' && row.folder === 'unknown';
    case 'groups':
      return row.kind === 'group';
    case 'clans':
      return row.kind === 'clan';
    case 'unread':
      return row.unreadCount > 0;
    case 'main':
      return row.folder === 'main';
  }
}

function newRow(summary: InboxMessageSummary, person?: Partial<UserIdentity>): InboxItem {
  const { chatKey, kind, peerUserId = null, groupId = null, senderId } = summary;
  // A message from the user's other phone contains the user's own name.
  const isFromPeer = !senderId || senderId === peerUserId;
  return {
    id: `local-${chatKey}`,
    chatKey,
    kind,
    peerUserId,
    groupId,
    partner: peerUserId
      ? {
          userId: peerUserId,
          displayName: (isFromPeer && summary.peerName) || person?.displayName || person?.username || null,
          avatarUrl: (isFromPeer && summary.peerAvatarUrl) || person?.avatarUrl || null,
        }
      : null,
    group: groupId ? { name: summary.groupName ?? 'Group', avatarUrl: null, memberCount: 0 } : null,
    lastMessage: null,
    unreadCount: 0,
    pinned: false,
    muted: muteOf(chatKey, serverNow()) !== null,
    folder: summary.folder ?? 'main',
    blocked: false,
    blockedByMe: false,
    blockedMe: false,
    updatedAt: null,
  };
}

function withMessage(row: InboxItem, summary: InboxMessageSummary): InboxItem {
  const { messageId, preview, type, senderId, createdAt, fromMeOrViewing } = summary;
  // Messages of blocked users aren't counted. Others can arrive twice: as CHAT_MESSAGE and MESSAGE_RECEIVED, or already
  // included in the loaded row.
  const isNew = type !== 'blocked_hidden' && row.lastMessage?.id !== messageId;
  // Some servers leave out a count of 0.
  let { unreadCount = 0 } = row;
  if (!fromMeOrViewing) unreadCount += isNew ? 1 : 0;
  else if (senderId) unreadCount = 0;
  return {
    ...row,
    folder: summary.folder === 'main' ? 'main' : row.folder,
    lastMessage: { id: messageId, preview, type, senderId, createdAt },
    updatedAt: createdAt,
    unreadCount,
    // Nobody can write across a block, so it was lifted.
    blocked: false,
    blockedByMe: false,
    blockedMe: false,
  };
}

/** Removes all rows of a chat from the pages, and returns the last one. */
function withoutChat(value: InboxPages, chatKey: string): { left: InboxPages; removed?: InboxItem } {
  const removed = value.pages.flatMap(({ items }) => items).findLast((row) => row.chatKey === chatKey);
  if (!removed) return { left: value };
  const pages = value.pages.map((page) => ({
    ...page,
    items: page.items.filter((row) => row.chatKey !== chatKey),
  }));
  return { left: { ...value, pages }, removed };
}

/** Inserts the row on the first page, at the top or right after the pinned rows. */
function withRow(value: InboxPages, row: InboxItem, atHead = false): InboxPages {
  const [first, ...others] = value.pages;
  if (!first) return value;
  const place = atHead ? 0 : first.items.filter(({ pinned }) => pinned).length;
  return {
    ...value,
    pages: [
      { ...first, items: [...first.items.slice(0, place), row, ...first.items.slice(place)] },
      ...others,
    ],
  };
}

function changeRows(cache: QueryClient, isMeant: (row: InboxItem) => boolean, changes: Partial<InboxItem>) {
  for (const folder of FOLDERS) {
    changePages(cache, folder, (value) => {
      if (!value?.pages.some(({ items }) => items.some(isMeant))) return value;
      const change = (row: InboxItem) => (isMeant(row) ? { ...row, ...changes } : row);
      return { ...value, pages: value.pages.map((page) => ({ ...page, items: page.items.map(change) })) };
    });
  }
}
