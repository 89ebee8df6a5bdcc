// Direct messages, and what one can do with a message of any chat.
import type {
  ChatKind,
  ChatMessageType,
  ChatReply,
  MessageReaction,
  ServerMessage,
} from '@/shared/wire/chat';
import { type Body, flag, number, page, requiredText, text, texts } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, post } from '../http/route';
import {
  markDelivered,
  markRead,
  pushToChat,
  refuseBlocked,
  sendMessage,
  unsend,
} from '../world/chat-delivery';
import {
  type Chat,
  chatFor,
  chats,
  directChat,
  groupFor,
  type MessageContent,
  messageFor,
  reactionsOf,
  type StoredMessage,
  stars,
  toServerMessage,
  visibleTo,
} from '../world/chats';
import { stableId } from '../world/random';
import type { Person } from '../world/records';
import { keepUpload, uploads } from '../world/uploads';
import { type World, worldState } from '../world/world';

/** Newest last, for the moderators. */
export const reports = worldState(
  () => [] as { id: string; by: string; targetType: string; targetId: string; reason: string; at: number }[],
);

const LONGEST_MESSAGE = 4000;
const MOST_DOCUMENT_BYTES = 20 * 1024 * 1024;
const MOST_FORWARDS = 5;
const EMOJI_ONLY = /^(?:\p{Extended_Pictographic}|\p{Emoji_Component}|\s)+$/u;
const WITH_LINK = /https?:\/\/\S+/i;

/** What every kind of message may carry besides its content. */
function extrasIn(body: Body): Partial<MessageContent> {
  const reply = body.replyTo as Partial<Record<keyof ChatReply, unknown>> | null | undefined;
  const { mentions } = body;
  return {
    ...(reply &&
      typeof reply === 'object' && {
        replyTo: {
          messageId: text(reply.messageId),
          senderName: text(reply.senderName),
          content: text(reply.content).slice(0, 200),
          type: text(reply.type) || 'text',
        },
      }),
    ...(flag(body.forwarded) && { forwarded: true }),
    ...(mentions === 'all' ? { mentions } : texts(mentions).length > 0 && { mentions: texts(mentions) }),
  };
}

export function textIn(body: Body): MessageContent {
  const content = requiredText(body.content, 'The message', LONGEST_MESSAGE);
  const type: ChatMessageType = EMOJI_ONLY.test(content) && text(body.type) === 'emoji' ? 'emoji' : 'text';
  return { type, content, ...extrasIn(body) };
}

export function mediaIn(world: World, body: Body): MessageContent {
  const kind = text(body.kind);
  const fileName = text(body.fileName).slice(0, 200);
  if (kind === 'voice') {
    return {
      type: 'voice',
      content: 'Voice Note',
      mediaUrl: keepUpload(world, body.dataBase64, ['audio']),
      mediaName: fileName || null,
      mediaDurationMs: number(body.durationMs),
      ...extrasIn(body),
    };
  }
  if (kind === 'document') {
    const data = Buffer.from(text(body.dataBase64), 'base64');
    if (data.length === 0) throw refuse(400, 'INVALID_MEDIA', 'This file is empty.');
    if (data.length > MOST_DOCUMENT_BYTES) throw refuse(413, 'TOO_LARGE', 'This file is too large.');
    const name = `${stableId(`${world.name}:document:${uploads(world).size}`)}.bin`;
    // A browser must never open what somebody sent as a page of ours.
    uploads(world).set(name, { type: 'application/octet-stream', data });
    return {
      type: 'document',
      content: fileName || 'Document',
      mediaUrl: `/m/uploads/${name}`,
      mediaName: fileName || null,
      mediaSize: data.length,
      ...extrasIn(body),
    };
  }
  return {
    type: 'image',
    content: '[Photo]',
    mediaUrl: keepUpload(world, body.dataBase64, ['image']),
    ...(flag(body.viewOnce) && { viewOnce: true }),
    ...extrasIn(body),
  };
}

/** A page of history, newest page first, or with neither limit nor cursor the latest messages as a plain list. */
export function historyOf(
  world: World,
  chat: Chat,
  user: Person,
  query: { limit?: string; cursor?: string },
): ServerMessage[] | { items: ServerMessage[]; nextCursor: string | null } {
  markDelivered(world, chat, user);
  const messages = visibleTo(chat, user.id);
  const limit = Math.min(100, Math.max(1, number(query.limit) ?? 50));
  const end = Math.min(messages.length, Math.max(0, number(query.cursor) ?? messages.length));
  const start = Math.max(0, end - limit);
  const items = messages.slice(start, end).map((message) => toServerMessage(world, chat, message, user));
  if (query.limit === undefined && query.cursor === undefined) return items;
  return { items, nextCursor: start > 0 ? String(start) : null };
}

/** The user's own message, or any that a manager of the group may take away. */
export function unsendAs(world: World, user: Person, messageId: string) {
  const { chat, message } = messageFor(world, user, messageId);
  const isManager = chat.group?.ownerId === user.id || chat.group?.admins.has(user.id);
  if (message.senderId !== user.id && !isManager) {
    throw refuse(403, 'FORBIDDEN', 'You can only delete your own messages.');
  }
  unsend(world, chat, message);
}

function reactAs(world: World, user: Person, messageId: string, emoji: string | null) {
  const { chat, message } = messageFor(world, user, messageId);
  // The same emoji a second time takes it back.
  if (emoji === null || message.reactions.get(user.id) === emoji) message.reactions.delete(user.id);
  else message.reactions.set(user.id, emoji);
  message.reactedAt = world.now();
  const reactionSummary = reactionsOf(message);
  pushToChat(world, chat, 'MESSAGE_REACTION', {
    chatKey: chat.key,
    messageId,
    reactionSummary,
    updatedAt: new Date(message.reactedAt).toISOString(),
  });
  return { reactionSummary };
}

function pinAs(world: World, user: Person, chatKey: string, messageId: string, isPinned: boolean) {
  const chat = chatFor(world, user, chatKey);
  const { group } = chat;
  if (group && group.ownerId !== user.id && !group.admins.has(user.id)) {
    throw refuse(403, 'FORBIDDEN', 'Only the group’s owner and admins can pin messages.');
  }
  if (!chat.messages.some(({ id, unsentAt }) => id === messageId && unsentAt === null)) {
    throw refuse(404, 'MESSAGE_NOT_FOUND', 'This message no longer exists.');
  }
  if (isPinned) chat.pins.set(messageId, world.now());
  else chat.pins.delete(messageId);
  pushToChat(world, chat, 'MESSAGE_PINNED', {
    chatKey,
    messageId,
    action: isPinned ? 'pinned' : 'unpinned',
    updatedAt: new Date(world.now()).toISOString(),
  });
}

function forwardTo(world: World, user: Person, messageIds: string[], kind: ChatKind, targetId: string) {
  const target =
    kind === 'group'
      ? groupFor(world, user, targetId)
      : directChat(world, user.id, refuseBlocked(world, user, targetId).id);
  for (const messageId of messageIds) {
    const { message } = messageFor(world, user, messageId);
    if (message.unsentAt !== null || message.given.viewOnce) {
      throw refuse(400, 'NOT_FORWARDABLE', 'This message cannot be forwarded.');
    }
    const { replyTo: _reply, mentions: _mentions, ...given } = message.given;
    const forwardedFrom = world.people.get(message.senderId)?.displayName;
    sendMessage(world, target, user, { ...given, forwarded: true, forwardedFrom });
  }
}

const findIn = (
  world: World,
  user: Person,
  chatKey: string | undefined,
  matches: (message: StoredMessage) => boolean,
) => {
  const chat = chatFor(world, user, chatKey ?? '');
  return visibleTo(chat, user.id)
    .filter((message) => message.unsentAt === null && !message.given.viewOnce && matches(message))
    .reverse()
    .map((message) => toServerMessage(world, chat, message, user));
};

export const routes = [
  post('/messages', ({ world, user, body }) => {
    const receiver = refuseBlocked(world, user, text(body.receiverId));
    return sendMessage(world, directChat(world, user.id, receiver.id), user, textIn(body));
  }),

  post('/messages/media', ({ world, user, body }) => {
    const receiver = refuseBlocked(world, user, text(body.receiverId));
    return sendMessage(world, directChat(world, user.id, receiver.id), user, mediaIn(world, body));
  }),

  post('/messages/typing', ({ world, user, body }) => {
    const receiver = refuseBlocked(world, user, text(body.receiverId));
    world.pushToUser(receiver.id, {
      type: 'TYPING_INDICATOR',
      payload: { conversationId: user.id, isTyping: flag(body.isTyping), senderId: user.id },
    });
  }),

  get('/messages/:peerId', ({ world, user, params, query }) => {
    if (!world.people.has(params.peerId)) throw refuse(404, 'USER_NOT_FOUND', 'This user no longer exists.');
    return historyOf(world, directChat(world, user.id, params.peerId), user, query);
  }),

  post('/messages/:peerId/read', ({ world, user, params }) => {
    if (world.people.has(params.peerId)) markRead(world, directChat(world, user.id, params.peerId), user);
  }),

  post('/messages/:messageId/unsend', ({ world, user, params }) => unsendAs(world, user, params.messageId)),

  post('/messages/:messageId/view-once/open', ({ world, user, params }) => {
    const { chat, message } = messageFor(world, user, params.messageId);
    const { viewOnce, mediaUrl } = message.given;
    if (!viewOnce || message.senderId === user.id)
      throw refuse(403, 'FORBIDDEN', 'This photo is not for you.');
    if (message.viewedAt !== null || message.unsentAt !== null) {
      throw refuse(410, 'ALREADY_VIEWED', 'This photo has already been viewed or expired.');
    }
    message.viewedAt = world.now();
    const viewedAt = new Date(message.viewedAt).toISOString();
    const parties = { senderId: message.senderId, receiverId: user.id };
    pushToChat(world, chat, 'DM_VIEW_ONCE_OPENED', { messageId: message.id, ...parties, viewedAt });
    return { url: mediaUrl, viewedAt };
  }),

  post('/messages/:messageId/screenshot-detected', ({ world, user, params }) => {
    const { message } = messageFor(world, user, params.messageId);
    if (message.senderId !== user.id)
      world.pushToUser(message.senderId, { type: 'DM_SCREENSHOT_DETECTED', payload: {} });
  }),

  post('/chat/reactions', ({ world, user, body }) =>
    reactAs(world, user, text(body.messageId), requiredText(body.emoji, 'The reaction', 16)),
  ),
  del('/chat/reactions', ({ world, user, body }) => reactAs(world, user, text(body.messageId), null)),
  get('/chat/reactions', ({ world, user, query }) => {
    const { message } = messageFor(world, user, query.messageId ?? '');
    const items = [...message.reactions].flatMap(([userId, emoji]): MessageReaction[] => {
      const person = world.people.get(userId);
      if (!person) return [];
      const { displayName, username, avatarUrl } = person;
      return [{ id: `${message.id}-${userId}`, emoji, user: { userId, displayName, username, avatarUrl } }];
    });
    return page(items, query, 30);
  }),

  post('/chat/pins', ({ world, user, body }) =>
    pinAs(world, user, text(body.chatKey), text(body.messageId), true),
  ),
  del('/chat/pins/:messageId', ({ world, user, params, query }) =>
    pinAs(world, user, query.chatKey ?? '', params.messageId, false),
  ),
  get('/chat/pins', ({ world, user, query }) => {
    const chat = chatFor(world, user, query.chatKey ?? '');
    const pins = [...chat.pins]
      .sort(([, a], [, b]) => b - a)
      .map(([messageId, at]) => {
        const message = chat.messages.find(({ id }) => id === messageId);
        return {
          id: `pin-${messageId}`,
          messageId,
          message: message ? toServerMessage(world, chat, message, user) : null,
          createdAt: new Date(at).toISOString(),
        };
      });
    return { pins };
  }),

  post('/chat/stars', ({ world, user, body }) => {
    const { message } = messageFor(world, user, text(body.messageId));
    const own = stars(world).get(user.id) ?? new Map<string, number>();
    stars(world).set(user.id, own.set(message.id, world.now()));
  }),
  del('/chat/stars/:messageId', ({ world, user, params }) => {
    stars(world).get(user.id)?.delete(params.messageId);
  }),
  get('/chat/stars', ({ world, user, query }) => {
    const own = stars(world).get(user.id) ?? new Map<string, number>();
    const starred = [...chats(world).values()]
      .filter((chat) => chat.members.has(user.id))
      .flatMap((chat) => visibleTo(chat, user.id).map((message) => ({ chat, message })))
      .filter(({ message }) => own.has(message.id) && message.unsentAt === null)
      .sort((a, b) => own.get(b.message.id)! - own.get(a.message.id)!)
      .map(({ chat, message }) => ({
        id: message.id,
        messageId: message.id,
        chatKey: chat.key,
        message: toServerMessage(world, chat, message, user),
        content: message.given.content ?? '',
        createdAt: new Date(message.at).toISOString(),
      }));
    return page(starred, query, 30);
  }),

  post('/chat/forward', ({ world, user, body }) => {
    const targets = Array.isArray(body.targets) ? (body.targets as Body[]) : [];
    if (targets.length > MOST_FORWARDS)
      throw refuse(400, 'TOO_MANY_TARGETS', 'You can forward to at most 5 chats at once.');
    const results = targets.map((target) => {
      try {
        const kind = target?.kind === 'group' ? 'group' : 'dm';
        forwardTo(world, user, texts(body.messageIds), kind, text(target?.targetId));
        return { success: true };
      } catch (error) {
        return { success: false, error: (error as Error).message };
      }
    });
    return { results };
  }),

  get('/chat/search', ({ world, user, query }) => {
    const wanted = text(query.query).toLowerCase();
    if (!wanted) return { items: [], nextCursor: null };
    const matches = ({ given }: StoredMessage) =>
      given.content?.toLowerCase().includes(wanted) && (given.type === 'text' || given.type === 'emoji');
    return page(
      findIn(world, user, query.chatKey, (message) => Boolean(matches(message))),
      query,
    );
  }),

  get('/chat/media', ({ world, user, query }) => {
    const matches = ({ given }: StoredMessage) =>
      query.type === 'links' ? WITH_LINK.test(given.content ?? '') : given.type === query.type;
    return page(findIn(world, user, query.chatKey, matches), query);
  }),

  post('/reports', ({ world, user, body }) => {
    const targetType = text(body.targetType);
    if (!['message', 'user', 'room'].includes(targetType))
      throw refuse(400, 'INVALID_INPUT', 'This cannot be reported.');
    reports(world).push({
      id: stableId(`${world.name}:report:${reports(world).length}`),
      by: user.id,
      targetType,
      targetId: requiredText(body.targetId, 'The report’s subject'),
      reason: requiredText(body.reason, 'The reason', 1000),
      at: world.now(),
    });
  }),
];
