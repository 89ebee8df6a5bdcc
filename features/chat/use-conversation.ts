// Logic of an open chat, without any UI. Remount it for another chat.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { composerBlockState } from '@/features/friends/block-texts';
import { friendsQuery } from '@/features/social/relations';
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
import { useScreenFocus } from '@/ui/use-active';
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
  removeFailedGift,
  retryMessage,
  sendFile,
  sendPhoto,
  sendText,
  showGiftOnItsWay,
  showSentGift,
} from './conversation/sending';
import { useChatGiftAnimStore } from './gift-play/chat-gift-anim.store';
import { listedGroup, listedPeer, markChatReadAndClearBadges } from './inbox-pages';
import { groupQuery, peerQuery } from './lists';
import type { Found } from './tools/use-jump';

/** "family" is a family's group chat. */
export type ConversationKind = 'dm' | 'group' | 'family';

/** The group was deleted, or the user is not a member any more. */
const OUTSIDE = ['GROUP_NOT_FOUND', 'NOT_A_MEMBER'];

/** How many older pages are loaded to find a message. */
const MAX_PAGES_BACK = 20;

/** No event reports that the peer has come online or left. */
const PEER_RENEW_MS = 60_000;

/** The peer or group of a chat, from the server or from anything cached on the phone. */
export function usePeerOrGroup(kind: ConversationKind, targetId: string) {
  const isDirect = kind === 'dm';
  const cache = useQueryClient();
  const me = useAuthStore((s) => s.userId);
  const isInFront = useScreenFocus();
  const { data: profile } = useQuery({
    ...peerQuery(targetId),
    enabled: isDirect && !!targetId,
    refetchInterval: isInFront && PEER_RENEW_MS,
    // A user who comes from the profile sees at once who has blocked whom.
    placeholderData: () => cache.getQueryData<PublicUserProfile>(APP_QUERY_KEYS.user.profile(targetId)),
  });
  const { data: group, error } = useQuery({ ...groupQuery(targetId), enabled: !isDirect && !!targetId });
  const { data: friends } = useQuery({ ...friendsQuery, enabled: isDirect });
  const identity = useIdentityCacheStore((s) => s.usersById[targetId]);
  // Cached lists are only used until the chat's own record has loaded.
  const [listed] = useState(() => ({
    peer: isDirect && listedPeer(cache, targetId),
    group: isDirect ? undefined : listedGroup(cache, targetId),
  }));
  const friend = friends?.find(({ userId }) => userId === targetId);
  // Chats show friends by name, even if their profile is anonymous.
  const named = profile?.isAnonymous ? undefined : profile;
  const peer = [named, friend, listed.peer, profile, identity].find(
    (one) => one && (one.displayName || one.username),
  );
  const known = group ?? listed.group;
  const isManager = !!me && !!group && (group.ownerId === me || group.adminIds.includes(me));
  return {
    profile,
    group,
    /** Empty until it is known. */
    name: (isDirect ? peer && (peer.displayName || peer.username) : known?.name) || '',
    avatarUrl: ((isDirect ? peer : known) || undefined)?.avatarUrl || null,
    memberCount: known?.memberCount,
    blockState: composerBlockState(profile?.relation),
    hasEnded: error instanceof ApiError && OUTSIDE.includes(error.code ?? ''),
    canPin: isDirect || isManager,
    canDeleteForEveryone: isManager,
  };
}

/** Loads the newest page when the chat comes to the front, and older ones on demand. */
function useHistory(kind: ChatKind, targetId: string) {
  const cache = useQueryClient();
  const isInFront = useScreenFocus();
  const [opening, setOpening] = useState<'loading' | 'failed' | 'done'>('loading');
  const [refusal, setRefusal] = useState<string | null>(null);
  const [attempt, setAttempt] = useState(0);
  /** True until the start of the chat is known. */
  const [hasMore, setHasMore] = useState(true);
  const [isLoadingMore, setLoadingMore] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt does it all again
  useEffect(() => {
    // Messages that arrive while another screen covers the chat are loaded and read when the user returns.
    if (!isInFront) return;
    let isOpen = true;
    const markRead = () => void markChatReadAndClearBadges(cache, targetId, kind);
    useChatStore.getState().ensureConversation(keyOf(kind, targetId), kind, targetId);
    markRead();
    loadNewestMessages(kind, targetId).then(
      (isMore) => {
        if (!isOpen) return;
        setHasMore(isMore);
        setRefusal(null);
        setOpening('done');
        // The page may contain new messages, which are read now.
        markRead();
      },
      (error: unknown) => {
        if (!isOpen) return;
        const isRefused = error instanceof ApiError && [403, 404].includes(error.status);
        setRefusal(isRefused ? failureText(error) : null);
        if (isRefused && kind === 'dm') void cache.invalidateQueries(peerQuery(targetId));
        setOpening('failed');
      },
    );
    return () => {
      isOpen = false;
    };
  }, [cache, kind, targetId, attempt, isInFront]);
  useEffect(() => () => leaveHistory(kind, targetId), [kind, targetId]);

  /** Loads at least one older page, until `isEnough`. Resolves to whether there may be more. */
  const load = async (isEnough: () => boolean): Promise<boolean> => {
    if (isLoadingMore || opening === 'loading' || !hasMore) return hasMore;
    setLoadingMore(true);
    let isMore = true;
    try {
      for (let page = 0; isMore && page < MAX_PAGES_BACK && (page === 0 || !isEnough()); page++)
        isMore = await loadOlderMessages(kind, targetId);
      setHasMore(isMore);
    } catch {
      // Scrolling to the top again retries.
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
    /** State of loading the newest page. Stored messages show meanwhile. */
    opening,
    /** Why the server refuses the history: the peer or the group is gone, or the chat hasn't begun yet. */
    refusal,
    reopen: () => {
      setRefusal(null);
      setOpening('loading');
      setAttempt(attempt + 1);
    },
    hasMore,
    isLoadingMore,
    loadMore: useEvent(() => void load(() => true)),
    /** Loads older pages until the message is found, up to a limit. */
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
  const peerOrGroup = usePeerOrGroup(kind, targetId);
  const title = peerOrGroup.name || (isDirect ? 'Chat' : 'Group');
  const history = useHistory(storeKind, targetId);
  // Some servers refuse the history of a chat that hasn't begun yet. Only if they don't know the peer either, it has ended.
  const isRefused = isDirect && history.refusal !== null;
  const isPeerGone = isRefused && peerOrGroup.profile === null;
  const hasEnded = peerOrGroup.hasEnded || isPeerGone;
  const canWrite = peerOrGroup.blockState === 'none' && !hasEnded;
  const [replyTo, setReplyTo] = useState<ChatReply>();
  const [isSending, setSending] = useState(false);
  useActiveView(`${isDirect ? 'chat' : 'group'}:${targetId}`);

  /** A 404 means that the peer has deleted their account. Reopening the chat shows this. */
  const noticeEnd = async (sending: Promise<unknown>) => {
    const failure = await sending;
    if (isDirect && failure instanceof ApiError && failure.status === 404) history.reopen();
    return failure;
  };
  /** Texts are sent one at a time to keep their order. Files would take too long for that. */
  const sendInTurn = async (sending: Promise<unknown>) => {
    setSending(true);
    const failure = await noticeEnd(sending);
    setSending(false);
    return failure;
  };
  const endReply = () => setReplyTo(undefined);

  return {
    ...peerOrGroup,
    ...history,
    opening: isRefused && !isPeerGone ? 'done' : history.opening,
    /** The user is not in the group any more, or the group or the peer is gone. */
    hasEnded,
    /** If false, the chat is read-only. */
    canWrite,
    canPin: peerOrGroup.canPin && canWrite,
    title,
    kind: storeKind,
    targetId,
    me,
    conversationKey,
    /** The server's chat key. */
    chatKey: isDirect ? dmChatKey(targetId) : groupKey(targetId),
    messages,
    // Until the newest page has loaded, a chat with a full page is assumed to have more.
    hasMore: history.hasMore && (history.opening === 'done' || messages.length >= PAGE_SIZE),
    isTyping: typing?.isTyping ?? false,
    typingText: typing?.senderName && `${typing.senderName} is typing...`,
    replyTo,
    endReply,
    reply: useEvent((message: ChatMessage) => {
      const isMine = message.senderId === me;
      // This name becomes part of the quote, which the peer sees, too.
      const senderName = message.senderName || (isMine ? ownRecord?.displayName || 'You' : title);
      setReplyTo({ messageId: message.id, senderName, content: message.content, type: message.type });
    }),
    isSending,
    // Each of these resolves to the error, or to undefined if the message was sent.
    sendText: useEvent((text: string, reply?: ChatReply, mentions?: string[] | 'all') => {
      endReply();
      return sendInTurn(sendText(chat, text, reply, mentions));
    }),
    sendPhoto: useEvent((base64: string, reply?: ChatReply) => {
      endReply();
      return sendPhoto(chat, base64, reply);
    }),
    /** Only in direct chats. */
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
      onChatGiftFailed: removeFailedGift.bind(null, chat),
    },
  };
}

export type OpenConversation = ReturnType<typeof useConversation>;
