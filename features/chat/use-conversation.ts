// All the work of one open chat, without a screen. Whoever shows another chat mounts it anew.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { composerBlockState } from '@/features/friends/block-texts';
import { friendsQuery } from '@/features/social/relations';
import { getUserById } from '@/features/users/api';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { useOwnRecord } from '@/features/users/use-own-record';
import { useActiveView } from '@/hooks/use-active-view';
import { ApiError } from '@/lib/api/error';
import { failureText } from '@/lib/api/server-error';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useEvent } from '@/lib/use-event';
import type { ChatKind, ChatMessage, ChatReply } from '@/shared/wire/chat';
import type { PublicUserProfile } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { type ChatFile, sendDirectTyping, sendGroupTyping } from './api';
import { EMPTY_MESSAGES, useChatStore } from './chat.store';
import { dmChatKey, groupKey } from './chat-keys';
import {
  keyOf,
  leaveHistory,
  loadNewestMessages,
  loadOlderMessages,
  PAGE_SIZE,
} from './conversation/history';
import {
  retryMessage,
  sendFile,
  sendPhoto,
  sendText,
  showGiftOnItsWay,
  showSentGift,
  takeBackGift,
} from './conversation/sending';
import { useChatGiftAnimStore } from './gift-play/chat-gift-anim.store';
import { listedGroup, listedPeer, markChatReadAndClearBadges } from './inbox-pages';
import { groupQuery } from './lists';
import type { Found } from './tools/use-jump';

/** "family" is the group chat of a family. */
export type ConversationKind = 'dm' | 'group' | 'family';

/** The group has ended, or goes on without the user. */
const OUTSIDE = ['GROUP_NOT_FOUND', 'NOT_A_MEMBER'];

/** How far back a message is looked for that is not loaded yet. */
const MAX_PAGES_BACK = 20;

/** Who the chat is with, as far as the server tells or anybody has shown them on this phone before. */
export function useParty(kind: ConversationKind, targetId: string) {
  const isDirect = kind === 'dm';
  const cache = useQueryClient();
  const me = useAuthStore((s) => s.userId);
  const { data: profile } = useQuery({
    queryKey: APP_QUERY_KEYS.user.profile(targetId),
    queryFn: () => getUserById(targetId) as Promise<PublicUserProfile | null>,
    enabled: isDirect && !!targetId,
  });
  const { data: group, error } = useQuery({ ...groupQuery(targetId), enabled: !isDirect && !!targetId });
  const { data: friends } = useQuery({ ...friendsQuery, enabled: isDirect });
  const shown = useIdentityCacheStore((s) => s.usersById[targetId]);
  // The lists tell only until the chat's own record has come.
  const [listed] = useState(() => ({
    peer: isDirect && listedPeer(cache, targetId),
    group: isDirect ? undefined : listedGroup(cache, targetId),
  }));
  const friend = friends?.find(({ userId }) => userId === targetId);
  // Friends know each other by name in chats, also while the profile says "Anonymous".
  const named = profile?.isAnonymous ? undefined : profile;
  const peer = [named, friend, listed.peer, profile, shown].find(
    (one) => one && (one.displayName || one.username),
  );
  const known = group ?? listed.group;
  const isManager = !!me && !!group && (group.ownerId === me || group.adminIds.includes(me));
  return {
    profile,
    group,
    /** Empty while nobody knows. */
    name: (isDirect ? peer && (peer.displayName || peer.username) : known?.name) || '',
    avatarUrl: ((isDirect ? peer : known) || undefined)?.avatarUrl || null,
    memberCount: known?.memberCount,
    blockState: composerBlockState(profile?.relation),
    isOutside: error instanceof ApiError && OUTSIDE.includes(error.code ?? ''),
    canPin: isDirect || isManager,
    canDeleteForEveryone: isManager,
  };
}

/** The newest page when the chat is opened, older ones on demand. */
function useHistory(kind: ChatKind, targetId: string) {
  const cache = useQueryClient();
  const [opening, setOpening] = useState<'loading' | 'failed' | 'done'>('loading');
  const [refusal, setRefusal] = useState<string | null>(null);
  const [attempt, setAttempt] = useState(0);
  const [hasMore, setHasMore] = useState(false);
  const [isLoadingMore, setLoadingMore] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt does it all again
  useEffect(() => {
    let isOpen = true;
    const markRead = () => void markChatReadAndClearBadges(cache, targetId, kind);
    useChatStore.getState().ensureConversation(keyOf(kind, targetId), kind, targetId);
    markRead();
    loadNewestMessages(kind, targetId).then(
      (isMore) => {
        if (!isOpen) return;
        setHasMore(isMore);
        setOpening('done');
        // The page may have brought messages that are being read now.
        markRead();
      },
      (error: unknown) => {
        if (!isOpen) return;
        const isRefused = error instanceof ApiError && [403, 404].includes(error.status);
        setRefusal(isRefused ? failureText(error) : null);
        setOpening('failed');
      },
    );
    return () => {
      isOpen = false;
      leaveHistory(kind, targetId);
    };
  }, [cache, kind, targetId, attempt]);

  /** Loads older pages for as long as they are wanted, at least one. Gives whether there may be more. */
  const load = async (isEnough: () => boolean): Promise<boolean> => {
    if (isLoadingMore || !hasMore) return hasMore || opening !== 'done';
    setLoadingMore(true);
    let isMore = true;
    try {
      for (let page = 0; isMore && page < MAX_PAGES_BACK && (page === 0 || !isEnough()); page++)
        isMore = await loadOlderMessages(kind, targetId);
      setHasMore(isMore);
    } catch {
      // The next look at the top asks again.
    }
    setLoadingMore(false);
    return isMore;
  };
  const holds = (messageId: string) =>
    useChatStore
      .getState()
      .getMessages(keyOf(kind, targetId))
      .some(({ id }) => id === messageId);
  return {
    /** How the newest page comes along. What the phone holds is there meanwhile. */
    opening,
    /** Why it won't come at another try either, in words: the other one is gone, or the group. */
    refusal,
    reopen: () => {
      setRefusal(null);
      setOpening('loading');
      setAttempt(attempt + 1);
    },
    hasMore,
    isLoadingMore,
    loadMore: useEvent(() => void load(() => true)),
    /** Loads on until a message is there, as far as one waits for it. */
    find: useEvent(async (messageId: string): Promise<Found> => {
      const isMore = holds(messageId) || (await load(() => holds(messageId)));
      if (holds(messageId)) return 'here';
      return isMore ? 'further back' : 'nowhere';
    }),
  };
}

export function useConversation(kind: ConversationKind, targetId: string) {
  const storeKind: ChatKind = kind === 'dm' ? 'dm' : 'group';
  const isDirect = storeKind === 'dm';
  const chat = { kind: storeKind, targetId } as const;
  const conversationKey = keyOf(storeKind, targetId);
  const me = useAuthStore((s) => s.userId);
  const { user: ownRecord } = useOwnRecord();
  const messages = useChatStore((s) => s.messagesByConversation[conversationKey] ?? EMPTY_MESSAGES);
  const typing = useChatStore((s) => s.typingByConversation[conversationKey]);
  const party = useParty(kind, targetId);
  const title = party.name || (isDirect ? 'Chat' : 'Group');
  const history = useHistory(storeKind, targetId);
  const isOutside = party.isOutside || (isDirect && history.refusal !== null);
  const canWrite = party.blockState === 'none' && !isOutside;
  const [replyTo, setReplyTo] = useState<ChatReply>();
  const [isSending, setSending] = useState(false);
  useActiveView(`${isDirect ? 'chat' : 'group'}:${targetId}`);

  /** Whoever deletes their account while the chat is open gets no more messages: the history says so. */
  const noticeEnd = async (sending: Promise<unknown>) => {
    const failure = await sending;
    if (isDirect && failure instanceof ApiError && failure.status === 404) history.reopen();
    return failure;
  };
  /** One text waits for the other, so that they arrive in order; files take too long for that. */
  const sendInTurn = async (sending: Promise<unknown>) => {
    setSending(true);
    const failure = await noticeEnd(sending);
    setSending(false);
    return failure;
  };
  const endReply = () => setReplyTo(undefined);

  return {
    ...party,
    ...history,
    isOutside,
    /** Else what was said is only read. */
    canWrite,
    canPin: party.canPin && canWrite,
    title,
    kind: storeKind,
    targetId,
    me,
    conversationKey,
    /** The server's name of the chat. */
    chatKey: isDirect ? dmChatKey(targetId) : groupKey(targetId),
    messages,
    // Until the newest page has come nobody knows; a chat that fills a page is taken for a longer one.
    hasMore: history.opening === 'loading' ? messages.length >= PAGE_SIZE : history.hasMore,
    isTyping: typing?.isTyping ?? false,
    typingText: typing?.senderName && `${typing.senderName} is typing...`,
    replyTo,
    endReply,
    reply: useEvent((message: ChatMessage) => {
      const isMine = message.senderId === me;
      // The other side reads this name, too.
      const senderName = message.senderName || (isMine ? ownRecord?.displayName || 'You' : title);
      setReplyTo({ messageId: message.id, senderName, content: message.content, type: message.type });
    }),
    isSending,
    // Each of these gives the failure, or nothing when the message was sent.
    sendText: useEvent((text: string, reply?: ChatReply, mentions?: string[] | 'all') => {
      endReply();
      return sendInTurn(sendText(chat, text, reply, mentions));
    }),
    sendPhoto: useEvent((base64: string, reply?: ChatReply) => {
      endReply();
      return sendPhoto(chat, base64, reply);
    }),
    /** Only between two. */
    sendViewOncePhoto: useEvent((base64: string, reply?: ChatReply) => {
      endReply();
      return sendPhoto(chat, base64, reply, true);
    }),
    sendFile: useEvent((file: ChatFile, reply?: ChatReply) => sendFile(chat, file, reply)),
    retry: useEvent((message: ChatMessage) => {
      void noticeEnd(retryMessage(chat, message));
    }),
    tellTyping: useEvent((isTyping: boolean) => {
      (isDirect ? sendDirectTyping : sendGroupTyping)(targetId, isTyping).catch(() => {});
    }),
    replayGift: useEvent(({ id, giftPayload }: ChatMessage) => {
      if (giftPayload) useChatGiftAnimStore.getState().enqueue(id, giftPayload, me);
    }),
    giftListeners: {
      onChatGiftSending: showGiftOnItsWay.bind(null, chat),
      onChatGiftSent: showSentGift.bind(null, chat),
      onChatGiftFailed: takeBackGift.bind(null, chat),
    },
  };
}

export type OpenConversation = ReturnType<typeof useConversation>;
