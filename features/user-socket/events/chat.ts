import { useChatStore } from '@/features/chat/chat.store';
import { conversationKeyOf, dmChatKey, dmKey, groupKey } from '@/features/chat/chat-keys';
import {
  isInboxChatMuted,
  markChatReadAndClearBadges,
  markInboxChatRead,
  patchInboxPages,
} from '@/features/chat/inbox-pages';
import { pinsQuery, refreshGroup } from '@/features/chat/lists';
import { getActiveView } from '@/lib/active-view';
import { AppAlert } from '@/lib/alert';
import { announce } from '@/lib/platform/screen-reader';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS, CHAT_LIST_KEYS, CHAT_QUERY_KEYS, UNREAD_COUNT_KEYS } from '@/lib/query-keys';
import type { EventEnvelope } from '@/shared/wire/event';
import type { PublicUserProfile } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { type Handlers, type Payload, refresh, toast } from './event';

const PREVIEW_LENGTH = 120;

const ownId = () => useAuthStore.getState().userId;
const chats = () => useChatStore.getState();
const textOf = ({ content }: Payload): string => String(content ?? '');

/** Looking at a chat reads what others wrote; whether they have read mine, only the server knows. */
const statusOf = ({ status }: Payload, isRead: boolean): string => (isRead ? 'read' : status || 'delivered');

function directMessage(payload: Payload, event: EventEnvelope): void {
  // Room chat has its own socket.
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
    // The event describes its sender, who is not the peer when I wrote on another device.
    peerName: isMine ? null : (payload.senderName ?? null),
    peerAvatarUrl: isMine ? null : (payload.senderAvatar ?? null),
    preview: payload.viewOnce ? 'Photo' : textOf(payload).slice(0, PREVIEW_LENGTH),
    type,
    messageId: id,
    senderId,
    createdAt,
    fromMeOrViewing: isOnScreen || isMine,
    folder,
  });

  // Whoever writes has lifted a block: the chat can be answered again.
  const profileKey = APP_QUERY_KEYS.user.profile(peerId);
  const peer = queryClient.getQueryData<PublicUserProfile>(profileKey);
  if (!isMine && peer?.relation?.blockedMe) refresh(profileKey);

  if (isOnScreen) {
    void markChatReadAndClearBadges(queryClient, peerId, 'dm');
    if (!isMine) sayOnScreen(payload);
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

/** Who looks at the chat sees it come; no toast tells the others. */
const sayOnScreen = (payload: Payload): void =>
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
    preview: textOf(payload).slice(0, PREVIEW_LENGTH),
    type,
    messageId: id,
    senderId: payload.senderId ?? null,
    createdAt,
    fromMeOrViewing: isOnScreen || isMine,
  });

  if (isOnScreen) {
    void markChatReadAndClearBadges(queryClient, groupId, 'group');
    if (!isMine) sayOnScreen(payload);
    return;
  }
  refresh(CHAT_QUERY_KEYS.groups);
  if (isMine || isInboxChatMuted(queryClient, groupKey(groupId))) return;
  const mentioned: unknown[] = [payload.mentions ?? []].flat();
  if (!(mentioned.includes('all') || mentioned.includes(me))) return;
  toast({
    type: 'dm',
    title: `${payload.groupName || 'Group'} (@mention)`,
    body: `${payload.senderName || 'Someone'}: ${textOf(payload).slice(0, 80) || 'sent a message'}`,
    url: `tavrio://groups/${groupId}`,
  });
}

/** The other party of a direct message, whichever of the two caused the event. */
const otherParty = ({ receiverId, senderId }: Payload): string | undefined =>
  [receiverId, senderId].find((id) => id && id !== ownId());

export const chatHandlers: Handlers = {
  CHAT_MESSAGE: directMessage,
  MESSAGE_RECEIVED: directMessage,
  GROUP_MESSAGE: groupMessage,

  MESSAGE_DELIVERED: ({ receiverId, messageId }) => {
    if (receiverId && messageId) chats().updateMessageStatus(dmKey(receiverId), messageId, 'delivered');
  },
  // The user has read the chat, perhaps on another phone; MESSAGE_SEEN: the other party has.
  MESSAGE_READ: ({ conversationId }) => {
    if (!conversationId) return;
    chats().markConversationRead(dmKey(conversationId));
    markInboxChatRead(queryClient, dmChatKey(conversationId));
    // The phone on which it was read counts anew by itself.
    if (getActiveView() !== `chat:${conversationId}`) refresh(...UNREAD_COUNT_KEYS);
  },
  MESSAGE_SEEN: ({ readerId }) => {
    if (readerId) chats().markOwnRead(dmKey(readerId));
  },
  MESSAGE_UNSENT: (payload) => {
    const { groupId, messageId } = payload;
    const peerId = otherParty(payload);
    if (groupId) chats().unsendMessage(groupKey(groupId), messageId);
    else if (peerId) chats().unsendMessage(dmKey(peerId), messageId);
    // Its words stand there too, and it may have been counted as unread.
    refresh(['chat-pins'], ['chat-stars'], ...CHAT_LIST_KEYS);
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

  TYPING_INDICATOR: ({ conversationId, isTyping, senderId }) => {
    if (conversationId) chats().setTyping(dmKey(conversationId), isTyping, undefined, senderId);
  },
  GROUP_TYPING_INDICATOR: ({ groupId, isTyping, senderName, senderId }) => {
    if (groupId) chats().setTyping(groupKey(groupId), isTyping, senderName, senderId);
  },
  // Whoever was put into the group, or out of it, hears it the same way. A family's members are those of its group.
  GROUP_CHAT_UPDATED: ({ groupId }) => {
    refreshGroup(String(groupId));
    refresh(['my-clan']);
  },
};
