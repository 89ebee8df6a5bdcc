// The screen of one chat: messages, composer, menus and sheets.
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useBlockActions } from '@/features/friends/use-block-actions';
import type { GroupDraft } from '@/features/inbox/chat-info-modal';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { listOf } from '@/lib/api/json';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import type { ChatMessage } from '@/shared/wire/chat';
import { onDemand } from '@/ui/on-demand';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ErrorState } from '@/ui/primitives/error-state';
import { useTopInset } from '@/ui/safe-insets';
import { colors } from '@/ui/theme';
import { BlockedBanner } from './around/blocked-banner';
import { ChatErrorBoundary } from './around/chat-error-boundary';
import { ChatHeader } from './around/chat-header';
import { BlockConfirmSheet } from './block-confirm-sheet';
import { chatDarkTheme } from './chat-theme';
import { ChatComposerV2 } from './composer/chat-composer';
import { ChatGiftAnimationHost } from './gift-play/chat-gift-animation-host';
import { askToLeaveGroup } from './leave-group';
import { MessageList } from './tools/message-list';
import { MessageMenu } from './tools/message-menu';
import { useChatSocial } from './tools/use-chat-social';
import { useJump } from './tools/use-jump';
import { type ConversationKind, type OpenConversation, useConversation } from './use-conversation';

/**
 * The import sits inside a callback, so this screen doesn't pull in the sheet's code statically.
 * `GroupDraft` comes from the same module as a type only, which leaves no import at run time. A
 * normal import of any value from there would undo the split.
 */
const ChatInfoModal = onDemand(() =>
  import('@/features/inbox/chat-info-modal').then((code) => code.ChatInfoModal),
);
const GiftDrawer = onDemand(() => import('@/features/gifts/gift-drawer').then((code) => code.GiftDrawer));

/**
 * `ChatScreen` turns `kind` and `targetId` into its key, so a change of either one mounts a new
 * chat, while a change of `embedded` only renders the same one again.
 */
interface ChatScreenProps {
  kind: ConversationKind;
  /**
   * The peer's user id if `kind` is 'dm', otherwise the id of the group. Blocking and the gift
   * target below rely on this.
   */
  targetId: string;
  /** Shown inside another screen: no header, and no space above it. */
  embedded?: boolean;
}

/** The key resets fields, sheets and loaded pages when another chat is shown. */
export const ChatScreen = (props: ChatScreenProps) => (
  <ChatErrorBoundary key={`${props.kind}:${props.targetId}`}>
    <Chat {...props} />
  </ChatErrorBoundary>
);

/** A chat for embedding in rooms and families. */
export const Conversation = (props: Omit<ChatScreenProps, 'embedded'>) => <ChatScreen {...props} embedded />;

/**
 * One value instead of a flag for each sheet, so that two can't be open at once. Setting 'block'
 * from the info sheet therefore also closes the info sheet; null means that none is open.
 */
type Sheet = 'gifts' | 'info' | 'card' | 'block';

/**
 * Connects the hooks to the views. `useConversation` supplies the data and the sending functions,
 * and this component adds only what belongs to the screen: the open sheet, the selected message,
 * the draft of the group's details and the jump target. It needs the key set by `ChatScreen`,
 * because nothing here resets that state when `targetId` changes.
 */
function Chat({ kind, targetId, embedded = false }: ChatScreenProps) {
  const { t } = useTranslation('chat');
  const chat = useConversation(kind, targetId);
  const { title, avatarUrl, profile, group, blockState, canWrite, me } = chat;
  const isDirect = kind === 'dm';
  // A group with a `clanId` is shown as a clan even if it was opened with kind 'group'. This also
  // decides about leaving: such a group gets 'clan' here, so the info sheet receives no
  // `onLeaveGroup`. Until `group` is loaded, kind 'group' stays 'group'.
  const shownKind = kind === 'family' || group?.clanId ? 'clan' : kind;
  const top = useTopInset();
  // Hooks must run on every render, so a group passes null instead of skipping the call.
  const blocking = useBlockActions(isDirect ? targetId : null);
  const [sheet, setSheet] = useState<Sheet | null>(null);
  // Never set back to false while the chat is mounted. The drawer is first mounted when gifts are
  // opened, and from then on closing only changes its `visible`.
  const [hasOpenedGifts, setHasOpenedGifts] = useState(false);
  /** A new name and description of the group. They stay when the sheet is closed without saving. */
  const [groupDraft, setGroupDraft] = useState<GroupDraft | null>(null);
  // The message that was pressed long. `MessageMenu` is always rendered and gets null when nothing
  // is selected.
  const [selected, setSelected] = useState<ChatMessage | null>(null);
  const closeSheet = () => setSheet(null);
  // Search and the info sheet share this one `jumpTo`. The target goes to `MessageList`, which
  // reports back through `onArrived`.
  const { jumpTarget, jumpTo, onArrived } = useJump(chat.find);
  const social = useChatSocial({ ...chat, onJumpToMessage: jumpTo });
  // Both updates are needed: the first mounts the drawer, the second makes it visible. React
  // applies them in one render.
  const openGifts = () => {
    setHasOpenedGifts(true);
    setSheet('gifts');
  };
  const unblock = () => void blocking.unblock();
  // Narrower than `!canWrite`: a chat can be closed to writing without a block, for instance when
  // the user is outside the group. The banner depends on this value, but the composer depends on
  // `canWrite`.
  const isBlocked = blockState !== 'none';
  // Used as the composer's notice only if there is no block, because the text about the block
  // comes first. A direct chat shows the reason in `refusal`, if there is one; a group always gets
  // the same text.
  const endedNotice = isDirect ? (chat.refusal ?? undefined) : t('group_outside');

  // Messages take precedence over the state of loading: once there is one, a running or failed
  // load no longer replaces the list. Without messages, a failed load offers a retry unless the
  // chat has ended. The info sheet is unmounted when closed, which is why its draft is kept in
  // this component. The block sheet closes only after `block()` has succeeded, whereas unblocking
  // asks for no confirmation.
  return (
    <View style={[styles.screen, !embedded && { paddingTop: top }]}>
      {!embedded && (
        <ChatHeader
          title={title}
          avatarUrl={avatarUrl}
          kind={shownKind}
          isOnline={isBlocked || !profile ? null : profile.isOnline}
          isTyping={canWrite && chat.isTyping}
          typingText={chat.typingText}
          memberCount={chat.hasEnded ? undefined : chat.memberCount}
          onPressTitleOrAvatar={() => setSheet(isDirect ? 'card' : 'info')}
          onPressSearch={social.api.openSearch}
          onPressGift={canWrite ? openGifts : undefined}
          onPressInfo={() => setSheet('info')}
        />
      )}
      {/* Search results overlay the messages. */}
      <View style={styles.above}>{social.searchBar || social.banner}</View>
      {isBlocked && (
        <BlockedBanner state={blockState} name={title} busy={blocking.busy} onUnblock={unblock} />
      )}
      <KeyboardAvoidingView style={styles.fill}>
        {chat.messages.length > 0 ? (
          <MessageList
            messages={chat.messages}
            myUserId={me}
            isGroup={!isDirect}
            hasMore={chat.hasMore}
            isLoadingMore={chat.isLoadingMore}
            onLoadMore={chat.loadMore}
            jumpTarget={jumpTarget}
            onArrived={onArrived}
            onLongPress={setSelected}
            onRetry={chat.retry}
            onReplayGift={chat.replayGift}
            onDoubleTapHeart={canWrite ? social.api.onDoubleTapHeart : undefined}
            onPressReactionSummary={social.api.onPressReactionSummary}
          />
        ) : (
          <View style={styles.empty}>
            {chat.opening === 'loading' ? (
              <ActivityIndicator size="large" color={colors.accent.gold} />
            ) : chat.opening === 'failed' ? (
              <ErrorState
                message={chat.refusal ?? undefined}
                onRetry={chat.hasEnded ? undefined : chat.reopen}
              />
            ) : (
              <EmptyState
                icon="👋"
                title={t('noMessages')}
                description={canWrite ? t('sendAMessageVoiceNotePhoto') : undefined}
              />
            )}
          </View>
        )}
        <ChatComposerV2
          chatKey={chat.chatKey}
          onSendText={chat.sendText}
          onSendImage={chat.sendPhoto}
          onSendViewOnceImage={isDirect ? chat.sendViewOncePhoto : undefined}
          onSendFile={chat.sendFile}
          onTyping={chat.tellTyping}
          replyTo={chat.replyTo}
          onCancelReply={chat.endReply}
          sending={chat.isSending}
          onPressGift={openGifts}
          isBlocked={!canWrite}
          blockedNotice={isBlocked ? t(`block_banner_${blockState}`, { name: title }) : endedNotice}
        />
      </KeyboardAvoidingView>
      <MessageMenu chat={chat} message={selected} tools={social.api} onClose={() => setSelected(null)} />
      {social.overlays}
      <ChatGiftAnimationHost />
      {/* Stays, so that it remembers the gift and the quantity. */}
      {hasOpenedGifts && (
        <GiftDrawer
          visible={sheet === 'gifts'}
          recipients={giftRecipients(chat)}
          chatTarget={isDirect ? { kind: 'dm', peerId: targetId } : { kind: 'group', groupId: targetId }}
          onClose={closeSheet}
          {...chat.giftListeners}
        />
      )}
      {sheet === 'info' && (
        <ChatInfoModal
          visible
          onClose={closeSheet}
          title={title}
          avatarUrl={avatarUrl}
          kind={shownKind}
          chatKey={chat.chatKey}
          memberCount={chat.memberCount}
          groupDetails={group}
          onJumpToMessage={jumpTo}
          draft={groupDraft}
          onDraft={setGroupDraft}
          onLeaveGroup={shownKind === 'group' ? () => askToLeaveGroup(targetId) : undefined}
          isBlocked={blockState === 'you'}
          onToggleBlock={blockState === 'you' ? unblock : () => setSheet('block')}
        />
      )}
      {isDirect && (
        <>
          <BlockConfirmSheet
            visible={sheet === 'block'}
            name={title}
            busy={blocking.busy}
            onConfirm={() => void blocking.block().then(closeSheet)}
            onCancel={closeSheet}
          />
          <UserProfilePopoutModal
            visible={sheet === 'card'}
            user={profile ?? null}
            isSelf={targetId === me}
            onClose={closeSheet}
          />
        </>
      )}
    </View>
  );
}

/**
 * A direct chat has exactly one recipient, the peer. Other chats offer all loaded members except
 * the user. Names fall back with `||`, so an empty string counts as missing: `displayName` '' with
 * `username` 'ravi' gives 'ravi', and without either the name is 'Member'.
 */
export const giftRecipients = ({ kind, targetId, title, avatarUrl, group, me }: OpenConversation) =>
  kind === 'dm'
    ? [{ userId: targetId, displayName: title, avatarUrl }]
    : listOf(group?.members)
        .filter(({ userId }) => userId !== me)
        .map(({ userId, displayId, displayName, username, avatarUrl: picture }) => ({
          userId,
          displayId,
          displayName: displayName || username || 'Member',
          avatarUrl: picture,
        }));

/**
 * `fill` and `empty` take up the free height, so the composer stays at the bottom even without
 * messages. `above` needs its `zIndex` because the messages come later in the tree and would
 * otherwise cover the search results.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: chatDarkTheme.background },
  above: { zIndex: 10 },
  fill: { flex: 1 },
  empty: { flex: 1, justifyContent: 'center' },
});
