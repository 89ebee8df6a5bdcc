// All REST calls of direct chats, group chats and the inbox. They reject with the REST client's `ApiError`.
import { apiFetch, apiPath, UPLOAD_TIMEOUT_MS } from '@/lib/api/client';
import { doOnce, isSince } from '@/lib/api/deeds';
import { listOf } from '@/lib/api/json';
import {
  del,
  getList,
  getPage,
  getRecord,
  type PageOptions,
  patch,
  post,
  postAnew,
  postOnce,
  tell,
} from '@/lib/api/methods';
import { session } from '@/lib/session';
import type {
  ChatKind,
  ChatMessageType,
  ChatReply,
  GroupChatSummary,
  GroupDetails,
  GroupMember,
  InboxFolder,
  InboxItem,
  LegacyInbox,
  MessageReaction,
  Page,
  PinnedMessage,
  ReactionSummary,
  ServerMessage,
  SharedMediaType,
  StarredMessage,
} from '@/shared/wire/chat';

/** Rows on one page of an inbox folder. */
export const INBOX_PAGE_SIZE = 25;

/** A file in base64, without the `data:` prefix. */
export interface ChatFile {
  dataBase64: string;
  kind: 'voice' | 'document';
  fileName?: string;
  durationMs?: number;
}

export interface GroupTexts {
  name: string;
  description: string;
}

export interface ForwardTarget {
  kind: ChatKind;
  targetId: string;
}

export type MuteDuration = '8h' | '1d' | '30d' | 'always';

/** Some servers respond with a plain list instead of pages. */
type History = Page<ServerMessage> | ServerMessage[];

/** Builds "name=value&…" from the values that are set. */
const query = (values: Record<string, string | number | null | undefined>): string =>
  Object.entries(values)
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}=${encodeURIComponent(value!)}`)
    .join('&');

const pageQuery = ({ limit, cursor }: PageOptions = {}) => query({ limit, cursor });

/** Sends a message. The key makes retries safe: the server stores the same message only once. */
const say = (path: string, body: object, key?: string, timeoutMs?: number) =>
  apiFetch<ServerMessage>(path, { method: 'POST', body, key, timeoutMs });

// Direct messages

export const sendDirectMessage = async ({
  receiverId,
  type = 'text',
  content,
  replyTo,
  forwarded,
  key,
}: {
  receiverId: string;
  type?: ChatMessageType;
  content?: string;
  replyTo?: ChatReply;
  forwarded?: boolean;
  key?: string;
}) => say('/messages', { receiverId, type, content, replyTo, forwarded }, key);

export const sendDirectImageMessage = async (
  receiverId: string,
  dataBase64: string,
  replyTo?: ChatReply,
  forwarded?: boolean,
  viewOnce?: boolean,
  key?: string,
) => say('/messages/media', { receiverId, dataBase64, replyTo, forwarded, viewOnce }, key, UPLOAD_TIMEOUT_MS);

export const sendDirectFileMessage = async (
  receiverId: string,
  { dataBase64, kind, fileName, durationMs }: ChatFile,
  replyTo?: ChatReply,
  key?: string,
) =>
  say(
    '/messages/media',
    { receiverId, dataBase64, kind, fileName, durationMs, replyTo },
    key,
    UPLOAD_TIMEOUT_MS,
  );

export const listDirectConversation = async (peerId: string) =>
  getList<ServerMessage>(apiPath`/messages/${peerId}`);

export const listDirectConversationPaginated = async (peerId: string, options?: PageOptions) =>
  apiFetch<History>(`${apiPath`/messages/${peerId}`}?${pageQuery(options)}`);

export const sendDirectTyping = async (receiverId: string, isTyping: boolean) =>
  tell('/messages/typing', { receiverId, isTyping });

export const markDirectConversationRead = async (peerId: string) => tell(apiPath`/messages/${peerId}/read`);

export const unsendDirectMessage = async (messageId: string) => post(apiPath`/messages/${messageId}/unsend`);

/**
 * Refused with 410 or "ALREADY_VIEWED" if the photo was opened before or has expired. `isWanted` tells whether the viewer is
 * still open. Otherwise, a repeated request would use up the photo unseen.
 */
export const openViewOnceMedia = async (messageId: string, isWanted: () => boolean) =>
  doOnce({
    name: `view ${messageId}`,
    mayRepeat: 'idempotent',
    isWanted,
    send: (key) =>
      postOnce<{ url: string; viewedAt: string }>(key, apiPath`/messages/${messageId}/view-once/open`),
  });

export const notifyScreenshotDetected = async (messageId: string) =>
  post(apiPath`/messages/${messageId}/screenshot-detected`);

// Group chats

interface NewGroup {
  name: string;
  description?: string;
  avatarUrl?: string;
  memberIds: string[];
}

/** `onFound` is called if the group turns out to exist after the response was lost. */
export const createGroupChat = (group: NewGroup, onFound?: (group: Pick<GroupDetails, '_id'>) => void) =>
  doOnce<Pick<GroupDetails, '_id'>>({
    name: `group ${JSON.stringify(group)}`,
    noticeTitle: group.name,
    onFound,
    send: (key) => postOnce(key, '/groups', group),
    findResult: async (since) =>
      (await listMyGroupChats()).find(
        // Ignore older groups with the same name. The server shortens long names.
        ({ ownerId, name, createdAt }) =>
          ownerId === session.userId() && group.name.startsWith(name) && isSince(createdAt, since),
      ),
  });

type AnyMember = GroupMember & Partial<Record<'_id' | 'id', string>>;

/** Depending on its version, the server names the ids of members differently, or leaves out the group's own. */
export async function getGroupDetails(groupId: string): Promise<GroupDetails> {
  const group = await getRecord<GroupDetails>(apiPath`/groups/${groupId}`, {
    like: { _id: groupId, name: '', description: '', members: [], adminIds: [] },
  });
  const members = group.members.map((member: AnyMember) => ({
    ...member,
    userId: member.userId || member._id || member.id || '',
  }));
  return { ...group, members };
}

export const updateGroupDetails = async (groupId: string, details: Partial<GroupTexts>) =>
  patch(apiPath`/groups/${groupId}`, details);

export const updateGroupAvatar = async (groupId: string, avatarUrl: string) =>
  patch(apiPath`/groups/${groupId}/avatar`, { avatarUrl });

export const addGroupMembers = async (groupId: string, targetIds: string[]) =>
  post(apiPath`/groups/${groupId}/members`, { targetIds });

export const removeGroupMember = async (groupId: string, userId: string) =>
  del(apiPath`/groups/${groupId}/members/${userId}`);

export const setGroupAdmin = async (groupId: string, targetId: string, isAdmin: boolean) =>
  postAnew(apiPath`/groups/${groupId}/admins`, { targetId, isAdmin });

export const leaveGroupChat = async (groupId: string) => post(apiPath`/groups/${groupId}/leave`);

export const listMyGroupChats = async () => getList<GroupChatSummary>('/groups');

export const listMyGroupChatsPaginated = async (options?: PageOptions) =>
  getPage<GroupChatSummary>(`/groups?${pageQuery(options)}`);

export const listGroupMessages = async (groupId: string) =>
  apiFetch<ServerMessage[] | { messages: ServerMessage[] }>(apiPath`/groups/${groupId}/messages`);

export const listGroupMessagesPaginated = async (groupId: string, options?: PageOptions) =>
  apiFetch<History>(`${apiPath`/groups/${groupId}/messages`}?${pageQuery(options)}`);

export const sendGroupMessage = async ({
  groupId,
  type = 'text',
  content,
  replyTo,
  forwarded,
  mentions,
  key,
}: {
  groupId: string;
  type?: ChatMessageType;
  content?: string;
  replyTo?: ChatReply;
  forwarded?: boolean;
  mentions?: string[] | 'all';
  key?: string;
}) => say(apiPath`/groups/${groupId}/messages`, { type, content, replyTo, forwarded, mentions }, key);

export const sendGroupImageMessage = async (
  groupId: string,
  dataBase64: string,
  replyTo?: ChatReply,
  forwarded?: boolean,
  key?: string,
) =>
  say(apiPath`/groups/${groupId}/messages/media`, { dataBase64, replyTo, forwarded }, key, UPLOAD_TIMEOUT_MS);

export const sendGroupFileMessage = async (
  groupId: string,
  { dataBase64, kind, fileName, durationMs }: ChatFile,
  replyTo?: ChatReply,
  key?: string,
) =>
  say(
    apiPath`/groups/${groupId}/messages/media`,
    { dataBase64, kind, fileName, durationMs, replyTo },
    key,
    UPLOAD_TIMEOUT_MS,
  );

export const sendGroupTyping = async (groupId: string, isTyping: boolean) =>
  tell(apiPath`/groups/${groupId}/typing`, { isTyping });

export const markGroupConversationRead = async (groupId: string) => tell(apiPath`/groups/${groupId}/read`);

export const unsendGroupMessage = async (groupId: string, messageId: string) =>
  post(apiPath`/groups/${groupId}/messages/${messageId}/unsend`);

// The inbox

export async function listInboxConversations(): Promise<LegacyInbox> {
  const answer = await apiFetch<LegacyInbox | null>('/conversations');
  return {
    directMessages: listOf(answer?.directMessages),
    messageRequests: listOf(answer?.messageRequests),
  };
}

export const listConversationsPage = async ({
  folder = 'main',
  limit = INBOX_PAGE_SIZE,
  cursor,
}: PageOptions & { folder?: InboxFolder } = {}) =>
  getPage<InboxItem>(`/conversations?${query({ folder, limit, cursor })}`);

export const acceptConversation = async (chatKey: string) => post(apiPath`/conversations/${chatKey}/accept`);

export const deleteConversation = async (chatKey: string) => del(apiPath`/conversations/${chatKey}`);

export const muteConversation = async (
  chatKey: string,
  setting: { muted: true; duration: MuteDuration } | { muted: false },
) => postAnew<{ mutedUntil?: string | null } | undefined>(apiPath`/conversations/${chatKey}/mute`, setting);

// Reactions, pins, stars, forwarding, search, shared media

export const setMessageReaction = async (messageKind: ChatKind, messageId: string, emoji: string) =>
  postAnew<{ reactionSummary?: ReactionSummary } | undefined>('/chat/reactions', {
    messageKind,
    messageId,
    emoji,
  });

export const removeMessageReaction = async (messageKind: ChatKind, messageId: string) =>
  del('/chat/reactions', { messageKind, messageId });

export const listMessageReactions = async (
  messageKind: ChatKind,
  messageId: string,
  { limit, cursor }: PageOptions = {},
) =>
  getPage<MessageReaction>(`/chat/reactions?${query({ messageKind, messageId, limit, cursor })}`, {
    like: { user: {} },
  });

export const pinMessage = async (chatKey: string, messageId: string) =>
  postAnew('/chat/pins', { chatKey, messageId });

export const unpinMessage = async (chatKey: string, messageId: string) =>
  del(apiPath`/chat/pins/${messageId}?chatKey=${chatKey}`);

export const listPinnedMessages = async (chatKey: string) =>
  apiFetch<{ pins: PinnedMessage[] }>(apiPath`/chat/pins?chatKey=${chatKey}`);

export const starMessage = async (messageKind: ChatKind, messageId: string) =>
  postAnew('/chat/stars', { messageKind, messageId });

export const unstarMessage = async (messageId: string) => del(apiPath`/chat/stars/${messageId}`);

export const listStarredMessages = async (options?: PageOptions) => {
  const queryText = pageQuery(options);
  return getPage<StarredMessage>(`/chat/stars${queryText && `?${queryText}`}`);
};

export const forwardMessages = async (messageIds: string[], targets: ForwardTarget[]) =>
  post<{ results: { success: boolean; error?: string }[] }>('/chat/forward', { messageIds, targets });

export const searchChatMessages = async (
  chatKey: string,
  text: string,
  { limit, cursor }: PageOptions = {},
) => getPage<ServerMessage>(`/chat/search?${query({ chatKey, query: text, limit, cursor })}`);

export const listSharedMedia = async (
  chatKey: string,
  type: SharedMediaType,
  { limit, cursor }: PageOptions = {},
) => getPage<ServerMessage>(`/chat/media?${query({ chatKey, type, limit, cursor })}`);

// Reports and counters

export const reportAbuse = async (
  /** "room" means a whole group. */
  targetType: 'message' | 'user' | 'room',
  targetId: string,
  reason: string,
) => post('/reports', { targetType, targetId, reason });

export const getUnreadDirectMessageCount = async () =>
  apiFetch<{ count: number }>('/me/unread-message-count');

export const getUnreadGroupMessageCount = async () =>
  apiFetch<{ count: number }>('/me/unread-group-message-count');
