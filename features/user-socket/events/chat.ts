import { useChatStore } from '@/features/chat/chat.store';
import { conversationKeyOf, dmChatKey, dmKey, groupKey } from '@/features/chat/chat-keys';
import {
  countInGroup,
  isInboxChatMuted,
  listedGroup,
  markChatReadAndClearBadges,
  patchInboxPages,
  previewOf,
} from '@/features/chat/inbox-pages';
import { pinsQuery, refreshGroup } from '@/features/chat/lists';
import { getActiveView } from '@/lib/active-view';
import { AppAlert } from '@/lib/alert';
import { useAppActiveStore } from '@/lib/app-activity';
import { announce } from '@/lib/platform/screen-reader';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS, CHAT_LIST_KEYS, CHAT_QUERY_KEYS, UNREAD_COUNT_KEYS } from '@/lib/query-keys';
import { reloadWithJitter, runWithJitter } from '@/lib/time/run-with-jitter';
import type { EventEnvelope } from '@/shared/wire/event';
import type { PublicUserProfile } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { type Handlers, type Payload, refresh, toast } from './event';

/** All members of a group get a message at the same moment. So each client waits a random time before its requests. */
const GROUP_RECOUNT_SPREAD_MS = 60_000;
const READ_MS_PER_MEMBER = 10;
const MAX_READ_MS = 4_000;
const INBOX_RELOAD_MS = 3_000;

const ownId = () => useAuthStore.getState().userId;
const chats = () => useChatStore.getState();
const textOf = ({ content }: Payload): string => String(content ?? '');

/** The status of a new message. `isRead`: somebody else has sent it, and the user has the chat open. */
const statusOf = ({ status }: Payload, isRead: boolean): string => (isRead ? 'read' : status || 'delivered');

function directMessage(payload: Payload, event: EventEnvelope): void {
  // Room chat arrives on the room's socket.
  if (event.roomId || payload.roomId) return;
  const senderId: string | undefined = payload.senderId || payload.userId;
  const receiverId: string | undefined = payload.receiverId;
  if (!senderId || !receiverId || senderId === receiverId) return;

  const isMine = senderId === ownId();
  const peerId = isMine ? receiverId : senderId;
  const isOnScreen = getActiveView() === `chat:${peerId}`;
  const id = String(payload._id || payload.id || payload.messageId || `msg-${Date.now()}`);
  const type: string = payload.type || 'text';
  const createdAt: string = payload.createdAt || new Date().toISOString();
  const folder = payload.isFriend === false ? 'unknown' : 'main';

  chats().appendMessage(
    dmKey(peerId),
    'dm',
    peerId,
    {
      id,
      senderId,
      senderName: payload.senderName,
      type,
      content: payload.content ?? '',
      mediaUrl: payload.mediaUrl,
      mediaName: payload.mediaName ?? null,
      mediaSize: payload.mediaSize ?? null,
      mediaDurationMs: payload.mediaDurationMs ?? null,
      replyTo: payload.replyTo,
      forwarded: payload.forwarded,
      forwardedFrom: payload.forwardedFrom,
      mentions: payload.mentions,
      giftPayload: payload.giftPayload ?? null,
      bondId: payload.bondId,
      kinRole: payload.kinRole,
      ringId: payload.ringId,
      ringName: payload.ringName,
      ringCost: payload.ringCost,
      ringIconUrl: payload.ringIconUrl,
      ringAnimationUrl: payload.ringAnimationUrl,
      requestStatus: payload.requestStatus,
      chatBubble: payload.chatBubble,
      viewOnce: payload.viewOnce,
      viewedAt: payload.viewedAt,
      status: statusOf(payload, isOnScreen && !isMine),
      createdAt,
    },
    folder,
  );
  patchInboxPages(queryClient, {
    chatKey: dmChatKey(peerId),
    kind: 'dm',
    peerUserId: peerId,
    // The event names the sender, who is not the peer if the user has sent it from another device.
    peerName: isMine ? null : (payload.senderName ?? null),
    peerAvatarUrl: isMine ? null : (payload.senderAvatar ?? null),
    preview: previewOf(payload),
    type,
    messageId: id,
    senderId,
    createdAt,
    fromMeOrViewing: isOnScreen || isMine,
    folder,
  });

  // The peer is online now, and if they had blocked the user, the block was lifted.
  if (!isMine)
    void queryClient.invalidateQueries({
      queryKey: APP_QUERY_KEYS.user.profile(peerId),
      predicate({ state }) {
        const peer = state.data as PublicUserProfile | null | undefined;
        return peer?.isOnline === false || peer?.relation?.blockedMe === true;
      },
    });

  if (isOnScreen) {
    void markChatReadAndClearBadges(queryClient, peerId, 'dm');
    if (!isMine) announceMessage(payload);
    return;
  }
  refresh(CHAT_QUERY_KEYS.inbox);
  if (isMine || isInboxChatMuted(queryClient, dmChatKey(peerId))) return;
  toast({
    type: 'dm',
    title: payload.senderName || 'New Message',
    body: describe(payload),
    url: `tavrio://messages/${peerId}`,
    avatarUrl: payload.senderAvatar || undefined,
  });
}

/** Announces the message to screen readers, because an open chat shows no toast. */
const announceMessage = (payload: Payload): void =>
  announce(`${payload.senderName || 'Someone'}: ${describe(payload)}`);

function describe(payload: Payload): string {
  switch (payload.type) {
    case 'image':
      return payload.viewOnce ? '📷 View-once photo' : '📷 Photo';
    case 'voice':
      return '🎤 Voice message';
    case 'gift':
      return '🎁 Sent a gift';
    default:
      return textOf(payload).slice(0, 100) || 'Sent you a message';
  }
}

function groupMessage(payload: Payload): void {
  const { groupId } = payload;
  if (!groupId) return;
  const me = ownId();
  const isMine = payload.senderId === me;
  const isOnScreen = getActiveView() === `group:${groupId}`;
  const id = String(payload.id || payload._id || `msg-${Date.now()}`);
  const type: string = payload.type || 'text';
  const createdAt: string = payload.createdAt || new Date().toISOString();

  chats().appendMessage(
    groupKey(groupId),
    'group',
    groupId,
    {
      ...payload,
      id,
      senderId: payload.senderId,
      type,
      createdAt,
      status: statusOf(payload, isOnScreen && !isMine),
    },
    payload.clanId ? 'clans' : 'groups',
  );
  patchInboxPages(queryClient, {
    chatKey: groupKey(groupId),
    kind: payload.clanId ? 'clan' : 'group',
    groupId: String(groupId),
    groupName: payload.groupName ?? null,
    preview: previewOf(payload),
    type,
    messageId: id,
    senderId: payload.senderId ?? null,
    createdAt,
    fromMeOrViewing: isOnScreen || isMine,
  });

  if (isOnScreen) {
    readSoon(String(groupId));
    if (!isMine) announceMessage(payload);
    return;
  }
  // Messages of blocked users have no text, and don't count as unread.
  const isHidden = type === 'blocked_hidden';
  if (!isMine && !isHidden) countInGroup(queryClient, groupId, createdAt);
  runWithJitter('groups', GROUP_RECOUNT_SPREAD_MS, () => refresh(CHAT_QUERY_KEYS.groups));
  if (isMine || isHidden || isInboxChatMuted(queryClient, groupKey(groupId))) return;
  const mentioned: unknown[] = [payload.mentions ?? []].flat();
  if (!(mentioned.includes('all') || mentioned.includes(me))) return;
  toast({
    type: 'dm',
    title: `${payload.groupName || 'Group'} (@mention)`,
    body: `${payload.senderName || 'Someone'}: ${textOf(payload).slice(0, 80) || 'sent a message'}`,
    url: `tavrio://groups/${groupId}`,
  });
}

/** Groups whose new messages were read on screen, but not reported to the server yet, each with the reader. */
const unreported = new Map<string, string | null>();

// In the background the application may be closed at any time, so report at once.
useAppActiveStore.subscribe(({ active }) => {
  if (!active) for (const groupId of [...unreported.keys()]) readGroup(groupId);
});

/** Reports messages as read after a random delay. It is longer in large groups, where many members report at once. */
function readSoon(groupId: string): void {
  unreported.set(groupId, ownId());
  const size = listedGroup(queryClient, groupId)?.memberCount || Number.POSITIVE_INFINITY;
  const delay = Math.min(size * READ_MS_PER_MEMBER, MAX_READ_MS);
  runWithJitter(`read ${groupId}`, delay, () => readGroup(groupId));
}

/** Marks the messages that arrived in an open group chat as read on the server. */
function readGroup(groupId: string): void {
  const reader = unreported.get(groupId);
  if (!unreported.delete(groupId) || reader !== ownId()) return;
  const key = groupKey(groupId);
  const hasUnread = chats().conversations.some((chat) => chat.key === key && chat.unreadCount > 0);
  // If newer messages have arrived since the user left the chat, marking it as read would include them.
  if (!hasUnread || getActiveView() === key) void markChatReadAndClearBadges(queryClient, groupId, 'group');
}

/** The peer of a direct message, whoever has caused the event. */
const otherParty = ({ receiverId, senderId }: Payload): string | undefined =>
  [receiverId, senderId].find((id) => id && id !== ownId());

export const chatHandlers: Handlers = {
  CHAT_MESSAGE: directMessage,
  MESSAGE_RECEIVED: directMessage,
  GROUP_MESSAGE: groupMessage,

  MESSAGE_DELIVERED: ({ receiverId, messageId }) => {
    if (receiverId && messageId) chats().updateMessageStatus(dmKey(receiverId), messageId, 'delivered');
  },
  // MESSAGE_READ: the user has read the chat, perhaps on another phone. MESSAGE_SEEN: the peer has read it.
  MESSAGE_READ: ({ conversationId }) => {
    if (!conversationId) return;
    chats().markConversationRead(dmKey(conversationId));
    // Some backends also send this when the peer has read the chat. So only the server knows what the user hasn't read.
    // The phone with the open chat reloads its counts itself.
    if (getActiveView() === `chat:${conversationId}`) return;
    refresh(...UNREAD_COUNT_KEYS);
    // In a lively chat, this comes every few seconds, and a long inbox has many pages.
    reloadWithJitter(CHAT_QUERY_KEYS.inboxPages, INBOX_RELOAD_MS);
  },
  MESSAGE_SEEN: ({ readerId }) => {
    if (readerId) chats().markOwnRead(dmKey(readerId));
  },
  MESSAGE_UNSENT: (payload) => {
    const { groupId, messageId } = payload;
    const peerId = otherParty(payload);
    if (groupId) chats().unsendMessage(groupKey(groupId), messageId);
    else if (peerId) chats().unsendMessage(dmKey(peerId), messageId);
    // Pins and stars quote the message, and it may have been counted as unread.
    refresh(CHAT_QUERY_KEYS.pins(), CHAT_QUERY_KEYS.stars, ...CHAT_LIST_KEYS);
  },
  MESSAGE_REACTION: ({ chatKey, messageId, reactionSummary, updatedAt }) => {
    if (!chatKey || !messageId) return;
    chats().updateReactionSummary(conversationKeyOf(chatKey), messageId, reactionSummary, updatedAt);
  },
  MESSAGE_PINNED: ({ chatKey, messageId, action, updatedAt }) => {
    if (!chatKey || !messageId) return;
    chats().updatePinStatus(conversationKeyOf(chatKey), messageId, action === 'pinned', updatedAt);
    refresh(pinsQuery(chatKey).queryKey);
  },

  DM_VIEW_ONCE_OPENED: (payload) => {
    const peerId = otherParty(payload);
    if (payload.messageId && peerId) {
      chats().updateViewOnceStatus(dmKey(peerId), payload.messageId, payload.viewedAt);
    }
  },
  DM_SCREENSHOT_DETECTED: () =>
    AppAlert.alert('Screenshot Detected', 'The recipient took a screenshot of your view-once photo.'),

  // Some servers send these to the writer, too.
  TYPING_INDICATOR: ({ conversationId, isTyping, senderId }) => {
    if (conversationId && senderId !== ownId())
      chats().setTyping(dmKey(conversationId), isTyping, undefined, senderId);
  },
  GROUP_TYPING_INDICATOR: ({ groupId, isTyping, senderName, senderId }) => {
    if (groupId && senderId !== ownId()) chats().setTyping(groupKey(groupId), isTyping, senderName, senderId);
  },
  // Members who were added or removed get this event, too. If it is the group of a family, its members may have changed.
  GROUP_CHAT_UPDATED: ({ groupId }) => {
    refreshGroup(String(groupId));
    refresh(APP_QUERY_KEYS.user.family);
  },
};
