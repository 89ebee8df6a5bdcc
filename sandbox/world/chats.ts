// Direct and group chats: their members, and how messages and inbox rows look to each viewer.
import type {
  ChatMessageFields,
  ChatMessageStatus,
  InboxFolder,
  InboxItem,
  ReactionSummary,
  ServerMessage,
} from '@/shared/wire/chat';
import { refuse } from '../http/refusal';
import { iso } from './calendar';
import type { Person } from './records';
import { type World, worldState } from './world';

/** The part of a message that its sender decides. Files are stored as paths. */
export type MessageContent = Partial<
  Omit<ChatMessageFields, 'senderId' | 'senderName' | 'createdAt' | 'unsentAt' | 'viewedAt'>
> & { type: string };

export interface StoredMessage {
  id: string;
  senderId: string;
  at: number;
  given: MessageContent;
  unsentAt: number | null;
  /** When the receiver opened a photo that may be seen once. */
  viewedAt: number | null;
  /** By user id: the emoji. */
  reactions: Map<string, string>;
  reactedAt: number | null;
}

export interface Group {
  id: string;
  name: string;
  description: string;
  avatarUrl: string | null;
  ownerId: string;
  admins: Set<string>;
  /** In the order of joining. */
  members: Set<string>;
  createdAt: number;
  /** Set if this is the chat of a family. */
  clanId: string | null;
}

export interface Chat {
  /** "group:" + id, or "dm:" + both user ids, sorted and joined by ":". */
  key: string;
  group: Group | null;
  members: Set<string>;
  messages: StoredMessage[];
  /** By user id: how many of the messages were delivered to the user, and how many the user has read. */
  delivered: Map<string, number>;
  read: Map<string, number>;
  /**
   * Like `read`, for messages that were read in secret: behind a block, or in a request not yet answered. The
   * sender gets no receipt.
   */
  readInSecret: Map<string, number>;
  /** By user id: how many of the oldest messages the user has removed from their own phones. */
  cleared: Map<string, number>;
  /** Members who have accepted a chat with a stranger. */
  accepted: Set<string>;
  /** Users who keep the chat at the top of their inbox. */
  pinnedFor: Set<string>;
  /** By user id: the end of the mute; null if it has none. */
  mutedUntil: Map<string, number | null>;
  /** By message id: when it was pinned inside the chat. */
  pins: Map<string, number>;
}

export type GroupChat = Chat & { group: Group };

export const isGroup = (chat: Chat): chat is GroupChat => chat.group !== null;

export const chats = worldState(() => new Map<string, Chat>());
/** By user id: ids of starred messages, and when they were starred. */
export const stars = worldState(() => new Map<string, Map<string, number>>());

const personOf = (world: World, id: string) => world.people.get(id);

function newChat(key: string, members: Set<string>): Chat {
  return {
    key,
    group: null,
    members,
    messages: [],
    delivered: new Map(),
    read: new Map(),
    readInSecret: new Map(),
    cleared: new Map(),
    accepted: new Set(),
    pinnedFor: new Set(),
    mutedUntil: new Map(),
    pins: new Map(),
  };
}

export function directChat(world: World, one: string, other: string): Chat {
  const key = `dm:${[one, other].sort().join(':')}`;
  let chat = chats(world).get(key);
  if (!chat) {
    chat = newChat(key, new Set([one, other]));
    chats(world).set(key, chat);
  }
  return chat;
}

export function addGroup(world: World, group: Group): GroupChat {
  const chat = { ...newChat(`group:${group.id}`, group.members), group };
  chats(world).set(chat.key, chat);
  return chat;
}

/** How many messages a user has read, in secret or not. Only the user's own phones may learn it. */
export const readBy = ({ read, readInSecret }: Chat, userId: string): number =>
  Math.max(read.get(userId) ?? 0, readInSecret.get(userId) ?? 0);

export const peerIn = (chat: Chat, userId: string) => [...chat.members].find((id) => id !== userId) ?? userId;

/** The chat with this key, if the user belongs to it; else throws. */
export function chatFor(world: World, user: Person, key: string): Chat {
  const chat = chats(world).get(key);
  if (chat?.members.has(user.id)) return chat;
  throw refuse(404, 'CHAT_NOT_FOUND', 'This chat no longer exists.');
}

export function groupFor(world: World, user: Person, groupId: string): GroupChat {
  const chat = chats(world).get(`group:${groupId}`);
  if (!chat?.group) throw refuse(404, 'GROUP_NOT_FOUND', 'This group no longer exists.');
  if (!chat.members.has(user.id)) throw refuse(403, 'NOT_A_MEMBER', 'You are not a member of this group.');
  return chat as GroupChat;
}

export function messageFor(world: World, user: Person, messageId: string) {
  for (const chat of chats(world).values()) {
    const message = chat.members.has(user.id) && chat.messages.find(({ id }) => id === messageId);
    if (message) return { chat, message };
  }
  throw refuse(404, 'MESSAGE_NOT_FOUND', 'This message no longer exists.');
}

const isHiddenFrom = (chat: Chat, message: StoredMessage, viewer: Person) =>
  chat.group !== null && viewer.blocked.has(message.senderId);

export function reactionsOf({ reactions }: StoredMessage): ReactionSummary {
  const counts = new Map<string, number>();
  for (const emoji of reactions.values()) counts.set(emoji, (counts.get(emoji) ?? 0) + 1);
  return Object.fromEntries(counts);
}

const UNSENT = 'This message was unsent';

function statusFor(chat: Chat, message: StoredMessage, viewer: Person): ChatMessageStatus {
  const number = chat.messages.indexOf(message) + 1;
  const reached = (by: Map<string, number>, id: string) => (by.get(id) ?? 0) >= number;
  if (message.senderId !== viewer.id) return readBy(chat, viewer.id) >= number ? 'read' : 'delivered';
  const others = [...chat.members].filter((id) => id !== viewer.id);
  if (others.every((id) => reached(chat.read, id))) return 'read';
  return others.some((id) => reached(chat.delivered, id)) ? 'delivered' : 'sent';
}

export function toServerMessage(
  world: World,
  chat: Chat,
  message: StoredMessage,
  viewer: Person,
): ServerMessage & { _id: string } {
  const sender = personOf(world, message.senderId);
  const common = {
    _id: message.id,
    id: message.id,
    senderId: message.senderId,
    senderName: sender?.displayName,
    createdAt: iso(message.at),
    status: statusFor(chat, message, viewer),
  };
  if (isHiddenFrom(chat, message, viewer)) return { ...common, type: 'blocked_hidden', content: '' };
  const { type, viewOnce = false } = message.given;
  if (message.unsentAt !== null) {
    return {
      ...common,
      type,
      content: UNSENT,
      mediaUrl: null,
      unsentAt: iso(message.unsentAt),
    };
  }
  const pinnedAt = chat.pins.get(message.id);
  const { replyTo } = message.given;
  const quoted = replyTo && chat.messages.find(({ id }) => id === replyTo.messageId);
  return {
    ...common,
    ...message.given,
    // Replies must not quote a message that was unsent.
    ...(quoted?.unsentAt && { replyTo: { ...replyTo, content: UNSENT } }),
    senderAvatarUrl: sender?.avatarUrl ?? undefined,
    chatBubble: sender?.chatBubble,
    // The photo's URL is only sent once, when the receiver opens it.
    ...(viewOnce && { mediaUrl: null, viewedAt: message.viewedAt && iso(message.viewedAt) }),
    ...(message.reactedAt && {
      reactionSummary: reactionsOf(message),
      reactionUpdatedAt: iso(message.reactedAt),
    }),
    isPinned: pinnedAt !== undefined,
    ...(pinnedAt && { pinUpdatedAt: iso(pinnedAt) }),
    isStarred: stars(world).get(viewer.id)?.has(message.id) ?? false,
  } as ServerMessage & { _id: string };
}

/** The messages that the user has not removed, oldest first. */
export const visibleTo = (chat: Chat, userId: string) => chat.messages.slice(chat.cleared.get(userId) ?? 0);

/** Messages from people who aren't friends stay among the requests until the user accepts or answers them. */
export function folderFor(world: World, chat: Chat, userId: string): 'main' | 'unknown' {
  if (chat.group || chat.accepted.has(userId)) return 'main';
  if (personOf(world, userId)?.friends.has(peerIn(chat, userId))) return 'main';
  return chat.messages.some(({ senderId }) => senderId === userId) ? 'main' : 'unknown';
}

export const unreadFor = (chat: Chat, viewer: Person) =>
  chat.messages
    .slice(Math.max(readBy(chat, viewer.id), chat.cleared.get(viewer.id) ?? 0))
    .filter(
      ({ senderId, unsentAt }) =>
        senderId !== viewer.id && unsentAt === null && !viewer.blocked.has(senderId),
    ).length;

/** True for a chat with a deleted account. */
const isDeserted = (world: World, { group, members }: Chat): boolean =>
  !group && [...members].some((id) => !world.people.has(id));

/** All chats that the user's inbox can show. */
export const chatsOf = (world: World, { id }: Person): Chat[] =>
  [...chats(world).values()].filter((chat) => chat.members.has(id) && !isDeserted(world, chat));

const previewOf = ({ viewOnce, content = '' }: ServerMessage) => (viewOnce ? 'Photo' : content.slice(0, 120));

function toInboxItem(world: World, chat: Chat, viewer: Person): InboxItem {
  const { group } = chat;
  const peer = group ? undefined : personOf(world, peerIn(chat, viewer.id));
  const newest = visibleTo(chat, viewer.id).at(-1);
  const last = newest && toServerMessage(world, chat, newest, viewer);
  const blockedByMe = peer !== undefined && viewer.blocked.has(peer.id);
  const blockedMe = peer?.blocked.has(viewer.id) ?? false;
  const muted = chat.mutedUntil.get(viewer.id);
  return {
    id: `${viewer.id}-${chat.key}`,
    chatKey: chat.key,
    kind: group ? (group.clanId ? 'clan' : 'group') : 'dm',
    peerUserId: peer?.id ?? null,
    groupId: group?.id ?? null,
    partner: peer
      ? {
          userId: peer.id,
          displayName: peer.displayName,
          username: peer.username,
          avatarUrl: peer.avatarUrl,
          avatarFrame: peer.avatarFrame,
        }
      : null,
    group: group && { name: group.name, avatarUrl: group.avatarUrl, memberCount: group.members.size },
    lastMessage: last
      ? {
          id: last._id,
          preview: previewOf(last),
          type: last.type,
          senderId: last.senderId,
          createdAt: last.createdAt,
        }
      : null,
    unreadCount: unreadFor(chat, viewer),
    pinned: chat.pinnedFor.has(viewer.id),
    muted: muted === null || (muted !== undefined && muted > world.now()),
    folder: folderFor(world, chat, viewer.id),
    blocked: blockedByMe || blockedMe,
    blockedByMe,
    blockedMe,
    updatedAt: newest ? iso(newest.at) : group && iso(group.createdAt),
  };
}

const BELONGS: Record<InboxFolder, (row: InboxItem) => boolean> = {
  main: ({ folder }) => folder === 'main',
  unknown: ({ folder }) => folder === 'unknown',
  groups: ({ kind }) => kind === 'group',
  clans: ({ kind }) => kind === 'clan',
  unread: ({ unreadCount }) => unreadCount > 0,
};

export const isFolder = (name: string): name is InboxFolder => Object.hasOwn(BELONGS, name);

/** Pinned chats first, then the latest. */
export function inboxOf(world: World, viewer: Person, folder: InboxFolder): InboxItem[] {
  return chatsOf(world, viewer)
    .filter((chat) => chat.group || visibleTo(chat, viewer.id).length > 0)
    .map((chat) => toInboxItem(world, chat, viewer))
    .filter(BELONGS[folder])
    .sort(
      (a, b) => Number(b.pinned) - Number(a.pinned) || (b.updatedAt ?? '').localeCompare(a.updatedAt ?? ''),
    );
}
