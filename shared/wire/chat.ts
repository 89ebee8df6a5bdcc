// Direct and group chat: messages, inbox rows and groups, as the server sends them and the phone stores them.
import type { GiftCardPayload } from './gift';
import type { KinshipRole } from './social';

export type ChatKind = 'dm' | 'group';

/** Unknown types are kept as they are. */
export type ChatMessageType =
  | 'text'
  | 'emoji'
  | 'image'
  | 'voice'
  | 'document'
  | 'gift'
  | 'cp_request'
  | 'cp_break_request'
  | 'ring'
  | 'blocked_hidden'
  | (string & {});

export type ChatMessageStatus = 'sending' | 'sent' | 'delivered' | 'read' | 'failed' | (string & {});

export type ChatRequestStatus = 'pending' | 'accepted' | 'declined' | 'expired';

export type ReactionSummary = Record<string, number>;

/** The message that a reply quotes. */
export interface ChatReply {
  messageId: string;
  senderName?: string;
  content?: string;
  type?: ChatMessageType;
}

export interface ChatMessageFields {
  senderId: string;
  senderName?: string;
  senderAvatarUrl?: string;
  type: ChatMessageType;
  /** The text of a text or emoji message, a label for other kinds. */
  content?: string;
  mediaUrl?: string | null;
  mediaName?: string | null;
  mediaSize?: number | null;
  mediaDurationMs?: number | null;
  /** The server has deleted the file. */
  mediaExpired?: boolean;
  replyTo?: ChatReply | null;
  forwarded?: boolean;
  forwardedFrom?: string;
  /** User ids, or "all". */
  mentions?: string[] | 'all';
  /** The card that the gift drawer builds. */
  giftPayload?: GiftCardPayload | null;
  /** The bond that a CP request is about; begins "break:" in a request to end it. */
  bondId?: string;
  /** Only in requests for kinship. Kinship is free and takes none of the places for closest friends. */
  kinRole?: KinshipRole;
  requestStatus?: ChatRequestStatus;
  ringId?: string;
  ringName?: string;
  ringCost?: number;
  ringIconUrl?: string;
  ringAnimationUrl?: string;
  chatBubble?: string | null;
  createdAt: string;
  unsentAt?: string;
  viewOnce?: boolean;
  viewedAt?: string | null;
  /** Counts by emoji. Some responses have them as JSON text. */
  reactionSummary?: ReactionSummary | string;
  reactionUpdatedAt?: string;
  isPinned?: boolean;
  pinUpdatedAt?: string;
  isStarred?: boolean;
}

/** A message as the phone stores it. While it is being sent, its id begins with "local-". */
export interface ChatMessage extends ChatMessageFields {
  id: string;
  status: ChatMessageStatus;
}

/** A message as the server sends it. */
export interface ServerMessage extends ChatMessageFields {
  _id?: string;
  id?: string;
  status?: ChatMessageStatus;
}

export interface ChatPartner {
  userId: string;
  displayName: string | null;
  username?: string;
  avatarUrl: string | null;
  avatarFrame?: string | null;
}

export type InboxFolder = 'main' | 'unknown' | 'groups' | 'clans' | 'unread';

export interface InboxItem {
  id: string;
  /** "group:" + id, or "dm:" + both user ids, sorted and joined by ":". */
  chatKey: string;
  kind: ChatKind | 'clan';
  peerUserId: string | null;
  groupId: string | null;
  partner: ChatPartner | null;
  group: { name: string; avatarUrl: string | null; memberCount: number } | null;
  lastMessage: {
    id: string;
    preview: string;
    type: ChatMessageType;
    senderId: string | null;
    createdAt: string;
  } | null;
  unreadCount: number;
  pinned: boolean;
  muted: boolean;
  /** "unknown" for a message request from a stranger. */
  folder: 'main' | 'unknown';
  blocked: boolean;
  blockedByMe: boolean;
  blockedMe: boolean;
  updatedAt: string | null;
}

export interface Page<Item> {
  items: Item[];
  /** Null or missing on the last page. */
  nextCursor?: string | null;
}

export interface InboxPage extends Page<InboxItem> {
  nextCursor: string | null;
}

/** One row of the unpaged inbox. */
export interface InboxRow {
  partnerId: string;
  partner: ChatPartner;
  lastMessage: { type?: string; content: string; createdAt: string; unsentAt?: string | null } | null;
  unreadCount: number;
  updatedAt: string | null;
  blocked: boolean;
}

export interface LegacyInbox {
  directMessages: InboxRow[];
  messageRequests: InboxRow[];
}

export interface GroupMember {
  userId: string;
  displayName: string;
  username: string;
  /** The public number of the user. */
  displayId?: string;
  avatarUrl: string | null;
  avatarFrame?: string | null;
}

export interface GroupChatSummary {
  _id: string;
  id?: string;
  name: string;
  avatarUrl: string | null;
  description: string;
  /** User ids. */
  members: string[];
  memberCount: number;
  unreadCount: number;
  updatedAt: string;
  createdAt: string;
  ownerId: string;
  adminIds: string[];
}

export interface GroupDetails extends Omit<GroupChatSummary, 'members' | 'unreadCount'> {
  /** The family whose chat this is. */
  clanId?: string | null;
  members: GroupMember[];
}

export interface MessageReaction {
  id: string;
  emoji: string;
  user: ChatPartner;
}

export interface PinnedMessage {
  /** Id of the pin, not of the message. */
  id?: string;
  messageId: string;
  createdAt?: string;
  message: (ServerMessage & { id: string }) | null;
}

export interface StarredMessage {
  id: string;
  messageId: string;
  chatKey: string;
  message: (ServerMessage & { id: string }) | null;
  content: string;
  createdAt: string;
}

export type SharedMediaType = 'image' | 'voice' | 'document' | 'links';
