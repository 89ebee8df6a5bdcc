// Actions for messages besides replying (reactions, pins, search, forwarding), and their sheets.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { friendsQuery } from '@/features/social/relations';
import { listOf } from '@/lib/api/json';
import { perform } from '@/lib/api/perform';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';
import { useEvent } from '@/lib/use-event';
import type { ChatKind, ChatMessage } from '@/shared/wire/chat';
import { pinMessage, starMessage, unpinMessage, unstarMessage } from '../api';
import { useChatStore } from '../chat.store';
import { groupsQuery, pinsQuery } from '../lists';
import { SharedMediaGallerySheet } from '../shared-media-gallery-sheet';
import { type ForwardChoice, ForwardPickerModal } from './forward-picker-modal';
import { InChatSearchBar } from './in-chat-search-bar';
import { PinBanner } from './pin-banner';
import { PinsSheet } from './pins-sheet';
import { ALLOWED_REACTION_EMOJIS, react, showSocialFailure } from './reactions';
import { WhoReactedSheet } from './who-reacted-sheet';

interface ChatSocialInput {
  /** The server's chat key. */
  chatKey: string;
  /** The phone's conversation key. */
  conversationKey: string;
  kind: ChatKind;
  /**
   * Decides whether the banner and the sheet of pins offer unpinning.
   */
  canPin: boolean;
  /**
   * Called for a selected pin, search result or shared medium.
   */
  onJumpToMessage: (messageId: string) => void;
}

/**
 * Only one tool is open at a time, so opening one replaces another. Reactions and forwarding
 * concern one message and carry its id; the others concern the whole chat.
 */
type Tool = { name: 'pins' | 'media' | 'search' } | { name: 'reactions' | 'forward'; messageId: string };

/** Friends first, then groups. Loaded only while the picker is open. */
function useForwardChoices(isWanted: boolean) {
  // The hooks run on each render, and `enabled` holds back the requests until the picker opens.
  const friends = useQuery({ ...friendsQuery, enabled: isWanted });
  const groups = useQuery({ ...groupsQuery, enabled: isWanted });
  // `||` skips empty names: a friend with an empty display name and the username "asha" is listed
  // as "asha". A group is identified by `_id`, or by `id` if that is missing, and the result is
  // turned into a string like the id of a friend.
  const availableTargets: ForwardChoice[] = [
    ...listOf(friends.data).map(({ userId, displayName, username, avatarUrl }) => ({
      kind: 'dm' as const,
      id: userId,
      name: displayName || username || '',
      avatarUrl,
    })),
    ...listOf(groups.data).map(({ _id, id, name, avatarUrl }) => ({
      kind: 'group' as const,
      id: String(_id ?? id),
      name,
      avatarUrl,
    })),
  ];
  // The queries go along with the list, since an empty list alone doesn't tell whether there are
  // no targets or they are still loading.
  return { availableTargets, loads: [friends, groups] };
}

/**
 * Keeps which tool is open and the pins of the chat. Returns the actions in `api` and three pieces
 * of interface for the caller to place. Actions either send a change to the server or set `tool`,
 * which then mounts the matching sheet or search bar.
 */
export function useChatSocial({ chatKey, conversationKey, kind, canPin, onJumpToMessage }: ChatSocialInput) {
  const [tool, setTool] = useState<Tool | null>(null);
  const close = () => setTool(null);
  const forwardChoices = useForwardChoices(tool?.name === 'forward');
  // Loaded whether or not the sheet of pins is open, because the banner needs them too.
  const { data: pins = [] } = useQuery(pinsQuery(chatKey));

  // The request and the list of pins go by the server's `chatKey`, but the store goes by the
  // phone's `conversationKey`; the two must not be swapped. The store is changed in `onDone`, not
  // before the request.
  const setPinned = (messageId: string, isPinned: boolean) =>
    void perform(() => (isPinned ? pinMessage : unpinMessage)(chatKey, messageId), {
      changes: [pinsQuery(chatKey).queryKey],
      failure: showSocialFailure,
      onDone: () => useChatStore.getState().updatePinStatus(conversationKey, messageId, isPinned),
    });
  const unpin = (messageId: string) => setPinned(messageId, false);
  // Works like `setPinned`, except that starring needs the kind of chat, while removing a star
  // goes by the message id alone.
  const setStarred = (messageId: string, isStarred: boolean) =>
    void perform(() => (isStarred ? starMessage(kind, messageId) : unstarMessage(messageId)), {
      changes: [CHAT_QUERY_KEYS.stars],
      failure: showSocialFailure,
      onDone: () => useChatStore.getState().setMessageStarred(conversationKey, messageId, isStarred),
    });

  /** The actions, for menus, the header and the list of messages. */
  const api = {
    react: useEvent(({ id }: ChatMessage, emoji: string) => void react(kind, conversationKey, id, emoji)),
    onDoubleTapHeart: useEvent(
      ({ id }: ChatMessage) => void react(kind, conversationKey, id, ALLOWED_REACTION_EMOJIS[0]),
    ),
    onPressReactionSummary: useEvent(({ id }: ChatMessage) => setTool({ name: 'reactions', messageId: id })),
    togglePin: useEvent(({ id, isPinned }: ChatMessage) => setPinned(id, !isPinned)),
    toggleStar: useEvent(({ id, isStarred }: ChatMessage) => setStarred(id, !isStarred)),
    openForward: useEvent(({ id }: ChatMessage) => setTool({ name: 'forward', messageId: id })),
    openSearch: useEvent(() => setTool({ name: 'search' })),
    openMedia: useEvent(() => setTool({ name: 'media' })),
  };

  // With several pins a press opens the sheet to choose from; with exactly one it jumps straight
  // to that message.
  const banner = (
    <PinBanner
      pinnedMessages={pins}
      onPressBanner={() =>
        pins.length > 1 ? setTool({ name: 'pins' }) : pins[0] && onJumpToMessage(pins[0].messageId)
      }
      onPressUnpin={canPin ? unpin : undefined}
    />
  );
  /** Replaces the banner above the messages. */
  const searchBar = tool?.name === 'search' && (
    <InChatSearchBar chatKey={chatKey} onSelectMessage={onJumpToMessage} onClose={close} />
  );
  // Each sheet is mounted only while its tool is open, which is why `visible` is constant here.
  // Closing unmounts it, so its own state starts afresh the next time.
  const overlays = (
    <>
      {tool?.name === 'reactions' && (
        <WhoReactedSheet visible messageId={tool.messageId} messageKind={kind} onClose={close} />
      )}
      {tool?.name === 'forward' && (
        <ForwardPickerModal visible messageIds={[tool.messageId]} {...forwardChoices} onClose={close} />
      )}
      {tool?.name === 'pins' && (
        <PinsSheet
          visible
          pins={pins}
          canUnpin={canPin}
          onClose={close}
          onSelectPin={({ messageId }) => onJumpToMessage(messageId)}
          onUnpin={unpin}
        />
      )}
      {tool?.name === 'media' && (
        <SharedMediaGallerySheet
          visible
          chatKey={chatKey}
          onClose={close}
          onSelectMessage={onJumpToMessage}
        />
      )}
    </>
  );
  // `searchBar` is false unless the search is open, so the caller can fall back to `banner`.
  return { api, banner, searchBar, overlays };
}
