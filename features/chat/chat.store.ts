// Chats of the signed-in user in memory. Changes are stored on the phone first, then shown.
import { create } from 'zustand';
import { signOutSteps } from '@/lib/sign-out';
import type {
  ChatKind,
  ChatMessage,
  ChatMessageStatus,
  ChatRequestStatus,
  InboxFolder,
  ReactionSummary,
} from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import * as local from './chat-local-store';
import { oldestFirst, timeOf } from './chat-times';
import { isOvertaken, placeMessage } from './messages/place-message';

export interface TypingState {
  isTyping: boolean;
  /** Only in groups. */
  senderName?: string;
  senderId: string;
}

interface ChatState {
  /** Newest first. */
  conversations: local.Conversation[];
  /** By conversation key. The messages are not sorted: use `oldestFirst`. */
  messagesByConversation: Record<string, ChatMessage[]>;
  typingByConversation: Record<string, TypingState>;

  /** Loads the signed-in user's chats from the phone's storage. */
  hydrate: () => void;
  appendMessage: (
    key: string,
    kind: ChatKind,
    targetId: string,
    message: ChatMessage,
    folder?: InboxFolder,
  ) => void;
  appendMessagesBatch: (
    key: string,
    kind: ChatKind,
    targetId: string,
    messages: readonly ChatMessage[],
    folder?: InboxFolder,
  ) => void;
  acceptConversation: (key: string) => void;
  /** Removes a chat from this phone. */
  removeConversation: (key: string) => void;
  updateMessageStatus: (key: string, messageId: string, status: ChatMessageStatus) => void;
  updateViewOnceStatus: (key: string, messageId: string, viewedAt: string) => void;
  /**
   * Sets how a request to form or end a bond (as a couple, closest friends or kin) was answered. If the chat with this
   * key is not loaded, looks for the request in all loaded chats.
   */
  updateRequestStatus: (key: string, idOrBondId: string, status: ChatRequestStatus) => void;
  markConversationRead: (key: string) => void;
  /** The peer has read the user's messages. */
  markOwnRead: (key: string) => void;
  unsendMessage: (key: string, messageId: string) => void;
  removeMessage: (key: string, messageId: string) => void;
  updateReactionSummary: (
    key: string,
    messageId: string,
    summary: ReactionSummary | string,
    updatedAt?: string,
  ) => void;
  updatePinStatus: (key: string, messageId: string, isPinned: boolean, updatedAt?: string) => void;
  setMessageStarred: (key: string, messageId: string, isStarred: boolean) => void;
  setTyping: (key: string, isTyping: boolean, senderName: string | undefined, senderId: string) => void;
  ensureConversation: (key: string, kind: ChatKind, targetId: string) => void;
  getMessages: (key: string) => ChatMessage[];
  /** Keeps only the newest messages in memory, as many as the phone stores. */
  forgetOlder: (key: string) => void;
}

/** How many events were about messages that the phone may not have yet, by conversation key. */
const earlyEvents = new Map<string, number>();
/** Stands for all chats, because the event didn't name its own. */
const ANY_CHAT = '';

const noteEarlyEvent = (key: string) => earlyEvents.set(key, (earlyEvents.get(key) ?? 0) + 1);

/** If this changes while the chat's history is loading, the response may contain an old state. */
export const countEarlyEvents = (key: string): number =>
  (earlyEvents.get(key) ?? 0) + (earlyEvents.get(ANY_CHAT) ?? 0);

/** Ids of messages that have reached the peer. Some servers report it before they respond to the sender. */
const receivedIds = new Set<string>();

/** A typing signal ends after this time, because the signal for the end can get lost. */
const TYPING_MS = 5_000;
const typingEnds = new Map<string, ReturnType<typeof setTimeout>>();

function endTyping(key: string): void {
  const { typingByConversation, setTyping } = useChatStore.getState();
  const typing = typingByConversation[key];
  if (typing?.isTyping) setTyping(key, false, typing.senderName, typing.senderId);
}

/** Always the same empty list, so that chats without messages don't render again. */
export const EMPTY_MESSAGES: ChatMessage[] = [];

const EMPTY = { conversations: [], messagesByConversation: {}, typingByConversation: {} };

export const useChatStore = create<ChatState>((set, get) => {
  const readIndex = () => set({ conversations: local.getConversations() });

  const setMessages = (key: string, messages: ChatMessage[]) =>
    set(({ messagesByConversation }) => ({
      messagesByConversation: { ...messagesByConversation, [key]: messages },
    }));

  /** Changes the matching messages. Without a match the list stays the same object. */
  const change = (
    key: string,
    isMeant: (message: ChatMessage) => boolean,
    changed: (message: ChatMessage) => Partial<ChatMessage>,
  ) => {
    const messages = get().messagesByConversation[key];
    if (!messages?.some(isMeant)) return;
    setMessages(
      key,
      messages.map((message) => (isMeant(message) ? { ...message, ...changed(message) } : message)),
    );
  };

  const changeOne = (
    key: string,
    messageId: string,
    changed: (message: ChatMessage) => Partial<ChatMessage>,
  ) => change(key, ({ id }) => id === messageId, changed);

  /**
   * Changes a message's marks, such as reactions or its pin. Stores them on the phone, too, because pages of
   * history are merged into the stored messages.
   */
  const mark = (
    key: string,
    messageId: string,
    marksOf: (message: ChatMessage) => local.MessageMarks | null,
  ) => {
    const message = get()
      .getMessages(key)
      .find(({ id }) => id === messageId);
    if (!message) noteEarlyEvent(key);
    const marks = message && marksOf(message);
    if (!marks) return;
    local.updateMessageMarksInLocalStore(key, messageId, marks);
    changeOne(key, messageId, () => marks);
  };

  return {
    ...EMPTY,

    hydrate: () => {
      const before = get().messagesByConversation;
      const messagesByConversation = local.reconcileAllUnread();
      set({ conversations: local.getConversations(), messagesByConversation });
      // A message in state "sending" that was not in memory before was interrupted by a restart.
      for (const [key, messages] of Object.entries(get().messagesByConversation)) {
        for (const { id, status } of messages) {
          if (status !== 'sending' || before[key]?.some((known) => known.id === id)) continue;
          get().updateMessageStatus(key, id, 'failed');
        }
      }
    },

    appendMessage: (key, kind, targetId, added, folder) => {
      const isReceived = added.status === 'sent' && receivedIds.has(added.id);
      const message = isReceived ? { ...added, status: 'delivered' } : added;
      // The sender has finished typing: this is the message.
      if (get().typingByConversation[key]?.senderId === message.senderId) endTyping(key);
      local.appendMessage(key, kind, targetId, message, folder);
      setMessages(key, placeMessage(get().getMessages(key), message));
      readIndex();
    },

    appendMessagesBatch: (key, kind, targetId, messages, folder) => {
      if (messages.length === 0) return;
      const held = get().getMessages(key);
      const kept = reuseUnchanged(held, local.appendMessagesBatch(key, kind, targetId, messages, folder));
      // The phone stores only the newest messages. Older ones stay in memory while the user is reading them.
      setMessages(key, [...olderThan(kept, [...held, ...messages]), ...kept]);
      readIndex();
    },

    acceptConversation: (key) => {
      local.acceptConversationInLocalStore(key);
      readIndex();
    },

    removeConversation: (key) => {
      local.removeConversationFromLocalStore(key);
      setMessages(key, []);
      readIndex();
    },

    updateMessageStatus: (key, messageId, status) => {
      if (status === 'delivered') receivedIds.add(messageId);
      local.updateMessageStatusInLocalStore(key, messageId, status);
      change(
        key,
        (known) => known.id === messageId && !isOvertaken(status, known.status),
        () => ({ status }),
      );
    },

    updateViewOnceStatus: (key, messageId, viewedAt) => {
      noteEarlyEvent(key);
      local.updateMessageViewOnceInLocalStore(key, messageId, viewedAt);
      changeOne(key, messageId, () => ({ viewedAt }));
    },

    updateRequestStatus: (key, idOrBondId, requestStatus) => {
      noteEarlyEvent(ANY_CHAT);
      local.updateMessageRequestStatusInLocalStore(key, idOrBondId, requestStatus);
      const isMeant = ({ id, bondId }: ChatMessage) => id === idOrBondId || bondId === idOrBondId;
      const loaded = get().messagesByConversation;
      const found = loaded[key] ? key : Object.keys(loaded).find((other) => loaded[other]?.some(isMeant));
      if (found === undefined) return;
      if (found !== key) local.updateMessageRequestStatusInLocalStore(found, idOrBondId, requestStatus);
      change(found, isMeant, () => ({ requestStatus }));
    },

    markConversationRead: (key) => {
      local.markConversationReadInLocalStore(key);
      const me = useAuthStore.getState().userId;
      if (!get().messagesByConversation[key]) setMessages(key, []);
      change(
        key,
        ({ senderId, status }) => senderId !== me && status !== 'read',
        () => ({ status: 'read' }),
      );
      readIndex();
    },

    markOwnRead: (key) => {
      noteEarlyEvent(key);
      const me = useAuthStore.getState().userId;
      local.markOwnReadInLocalStore(key);
      change(
        key,
        (message) => message.senderId === me && local.isSentButUnread(message),
        () => ({ status: 'read' }),
      );
    },

    unsendMessage: (key, messageId) => {
      noteEarlyEvent(key);
      local.markMessageUnsentInLocalStore(key, messageId);
      const { [key]: messages } = get().messagesByConversation;
      if (messages) setMessages(key, local.withUnsent(messages, messageId));
      readIndex();
    },

    removeMessage: (key, messageId) => {
      local.removeMessageFromLocalStore(key, messageId);
      const messages = get().messagesByConversation[key];
      if (!messages) return;
      setMessages(
        key,
        messages.filter(({ id }) => id !== messageId),
      );
      readIndex();
    },

    updateReactionSummary: (key, messageId, reactionSummary, updatedAt) =>
      mark(key, messageId, ({ reactionUpdatedAt }) =>
        isOlder(updatedAt, reactionUpdatedAt)
          ? null
          : // Don't use the phone's time here: if it is ahead, the server's next update would look old.
            { reactionSummary, reactionUpdatedAt: updatedAt ?? reactionUpdatedAt },
      ),

    updatePinStatus: (key, messageId, isPinned, updatedAt) =>
      mark(key, messageId, ({ pinUpdatedAt }) =>
        isOlder(updatedAt, pinUpdatedAt) ? null : { isPinned, pinUpdatedAt: updatedAt ?? pinUpdatedAt },
      ),

    setMessageStarred: (key, messageId, isStarred) => mark(key, messageId, () => ({ isStarred })),

    setTyping: (key, isTyping, senderName, senderId) => {
      clearTimeout(typingEnds.get(key));
      typingEnds.delete(key);
      if (isTyping)
        typingEnds.set(
          key,
          setTimeout(() => endTyping(key), TYPING_MS),
        );
      set((state) => {
        const { [key]: known } = state.typingByConversation;
        // Don't render again for repeated signals, because one arrives with every letter.
        const isKnown =
          known &&
          known.isTyping === isTyping &&
          known.senderId === senderId &&
          known.senderName === senderName;
        if (isKnown) return state;
        const typing = { isTyping, senderName, senderId };
        return { typingByConversation: { ...state.typingByConversation, [key]: typing } };
      });
    },

    ensureConversation: (key, kind, targetId) => {
      local.ensureConversation(key, kind, targetId);
      if (!get().messagesByConversation[key]?.length) setMessages(key, local.getMessages(key));
      readIndex();
    },

    getMessages: (key) => get().messagesByConversation[key] ?? EMPTY_MESSAGES,

    forgetOlder: (key) => {
      const kept = local.getMessages(key);
      if (kept.length < get().getMessages(key).length) setMessages(key, kept);
    },
  };
});

/** Reuses the objects in memory for messages that have not changed, so that they don't render again. */
function reuseUnchanged(held: readonly ChatMessage[], read: ChatMessage[]): ChatMessage[] {
  const byId = new Map(held.map((message) => [message.id, message]));
  return read.map((message) => {
    const known = byId.get(message.id);
    return known && JSON.stringify(known) === JSON.stringify(message) ? known : message;
  });
}

/** The messages that are older than all stored ones, oldest first. */
function olderThan([first]: readonly ChatMessage[], messages: ChatMessage[]): ChatMessage[] {
  if (!first) return [];
  const end = timeOf(first);
  const byId = new Map(messages.filter((one) => timeOf(one) < end).map((one) => [one.id, one]));
  return [...oldestFirst([...byId.values()])];
}

const isOlder = (time: string | undefined, known: string | undefined) =>
  Boolean(time && known && Date.parse(time) < Date.parse(known));

function forgetChats() {
  for (const timer of typingEnds.values()) clearTimeout(timer);
  typingEnds.clear();
  local.clearLocalChatStore();
  useChatStore.setState(EMPTY);
}

signOutSteps.register('clearLocalChatStore', forgetChats);
// Messages can still arrive during a sign-out. The next user must not see them.
useAuthStore.subscribe(({ userId }, before) => {
  if (userId === before.userId || before.userId === null) return;
  if (userId === null) forgetChats();
  else useChatStore.setState(EMPTY);
});
