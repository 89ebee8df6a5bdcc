// A chat in the older design. It shares `useConversation`, but has its own menus.

import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { blockErrorKey } from '@/features/friends/block-texts';
import { useBlockActions } from '@/features/friends/use-block-actions';
import { GiftDrawer } from '@/features/gifts/gift-drawer';
import { GroupDetailsSheet } from '@/features/inbox/group-details-sheet';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api/error';
import { failureText } from '@/lib/api/server-error';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import type { ChatMessage } from '@/shared/wire/chat';
import { AppBackground } from '@/ui/app-background';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { BlockedBanner } from './around/blocked-banner';
import { ChatHeader } from './around/chat-header';
import { BlockConfirmSheet } from './block-confirm-sheet';
import { giftRecipients } from './chat-screen';
import { ChatGiftAnimationHost } from './gift-play/chat-gift-animation-host';
import { ChatComposer } from './older/chat-composer';
import { ChoiceSheet } from './older/choice-sheet';
import { choicesFor } from './older/message-choices';
import { ReportSheet, type ReportTarget } from './older/report-sheet';
import { StrangerBanner } from './older/stranger-banner';
import { MessageList } from './tools/message-list';
import { ReactionRow } from './tools/reaction-row';
import { useChatSocial } from './tools/use-chat-social';
import { useJump } from './tools/use-jump';
import { type ConversationKind, useConversation } from './use-conversation';

interface OlderChatProps {
  /**
   * Any kind other than 'dm' is treated as a group below.
   */
  kind: ConversationKind;
  /**
   * The other user's id in a direct chat, the group's id otherwise; blocking, gifts and reports
   * read it that way.
   */
  targetId: string;
  /**
   * Leaves out the header and the top inset. The row of tools in a group stays.
   */
  embedded?: boolean;
}

/**
 * The key mounts a new `Chat` whenever the kind or the target changes. Without it, React would
 * keep the state of the chat before, so a message selected in 'dm:7' could still be acted on in
 * 'group:7'. The composer's draft is renewed with it, as it lives further down the same tree.
 */
export const OlderChat = (props: OlderChatProps) => (
  <Chat key={`${props.kind}:${props.targetId}`} {...props} />
);

/**
 * These share one state, so at most one of them is open. The sheets for a selected message, a
 * reaction and a report have states of their own.
 */
type Sheet = 'gifts' | 'menu' | 'card' | 'block' | 'details';

/**
 * Lays out one conversation. `useConversation` supplies the data and the sending; this component
 * adds which sheet is open and which message is being acted on. A long press sets `selected`,
 * whose choices lead on to `reacting`, `reported` or one of the tools in `social`.
 */
function Chat({ kind, targetId, embedded = false }: OlderChatProps) {
  const { t } = useTranslation('chat');
  const chat = useConversation(kind, targetId);
  const { title, avatarUrl, profile, group, blockState, me, replyTo } = chat;
  const isDirect = kind === 'dm';
  const top = useTopInset();
  const bottom = useBottomInset();
  // Blocking is about a user, so the hook gets null in a group, and the actions built on it are
  // offered in direct chats alone.
  const blocking = useBlockActions(isDirect ? targetId : null);
  const [sheet, setSheet] = useState<Sheet | null>(null);
  // Set by a long press in the list. It is cleared before the chosen action runs, so an action
  // must use the message it was given and not read this state.
  const [selected, setSelected] = useState<ChatMessage | null>(null);
  // Holds the message on its own, because `selected` is already null when the reaction sheet
  // opens.
  const [reacting, setReacting] = useState<ChatMessage | null>(null);
  // Set from a message's choices, the menu or the group's details. It is kept apart from `sheet`,
  // so closing the sheet that led here doesn't drop the report.
  const [reported, setReported] = useState<ReportTarget | null>(null);
  const closeSheet = () => setSheet(null);
  const notify = (noticeTitle: string, text: string) =>
    AppAlert.alert(noticeTitle, text, [{ text: t('gotIt') }]);

  // `jumpTo` goes to the social tools, which ask for a jump; `jumpTarget` and `onArrived` go to
  // the list.
  const { jumpTarget, jumpTo, onArrived } = useJump(chat.find);
  // The whole chat is spread in, with `onJumpToMessage` last so that it wins over a field of that
  // name. The result has parts for the layout (`searchBar`, `banner` and `overlays`) and `api`,
  // the functions behind the buttons.
  const social = useChatSocial({ ...chat, onJumpToMessage: jumpTo });
  // An empty list hides the gift button in the composer.
  const recipients = giftRecipients(chat);

  /** Reports an error if the message could not be sent. */
  const watch = async (sending: Promise<unknown>, failed: string, otherwise: string) => {
    // The error comes as the resolved value, not as a rejection; anything falsy means that there
    // is nothing to report.
    const error = await sending;
    if (!error) return;
    // Only an `ApiError` has a code to look up here. If a block text is found for it, that text is
    // shown; otherwise `failureText` gets the error along with the caller's own wording.
    const block = blockErrorKey(error instanceof ApiError ? error.code : null);
    notify(failed, block ? t(block) : failureText(error, otherwise));
  };
  // The confirm sheet stays up, with `busy`, until the request has ended, and then closes after
  // success and failure alike. The notice here is for success alone.
  const block = async () => {
    if (await blocking.block()) notify(t('block_success_title'), t('block_success_body', { name: title }));
    closeSheet();
  };
  // Needs no `closeSheet`: the banner isn't a sheet, and the menu has closed by the time its
  // action runs.
  const unblock = async () => {
    if (await blocking.unblock()) notify(t('unblock_action'), t('unblock_success', { name: title }));
  };
  const openStarred = () => router.push('/(tabs)/messages/starred');

  // The foot of the chat has three forms, checked in this order: an ended chat shows a line of
  // text, a blocked direct chat shows the banner, and the rest get the composer. So a direct chat
  // that has ended while `blockState` is 'you' shows `chat.refusal` and no banner. Above the
  // messages, an open search bar takes the place of the social banner. The header's online state
  // is null, not false, as long as there is no profile or a block exists.
  return (
    <AppBackground style={{ paddingTop: embedded ? 0 : top }}>
      {!embedded && (
        <ChatHeader
          title={title}
          avatarUrl={avatarUrl}
          kind={isDirect ? 'dm' : 'group'}
          isOnline={blockState === 'none' && profile ? profile.isOnline : null}
          memberCount={chat.memberCount}
          onPressTitleOrAvatar={() => setSheet(isDirect ? 'card' : 'details')}
          onPressInfo={() => setSheet(isDirect ? 'menu' : 'details')}
        />
      )}
      {isDirect && blockState === 'none' && (
        <StrangerBanner userId={targetId} name={title} onBlock={() => setSheet('block')} notify={notify} />
      )}
      <View style={styles.above}>{social.searchBar || social.banner}</View>
      {!isDirect && (
        <View style={styles.tools}>
          <Tool icon="search" label={t('action_search_chat')} onPress={social.api.openSearch} />
          <Tool icon="star" label={t('starred_title')} onPress={openStarred} />
          <Tool icon="images" label={t('action_shared_media')} onPress={social.api.openMedia} />
        </View>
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
            onDoubleTapHeart={chat.canWrite ? social.api.onDoubleTapHeart : undefined}
            onPressReactionSummary={social.api.onPressReactionSummary}
          />
        ) : (
          <View style={styles.empty}>
            <Avatar size={80} uri={avatarUrl} label={title} userId={isDirect ? targetId : undefined} />
            <Text style={styles.emptyTitle}>{isDirect ? `Chat with ${title}` : title}</Text>
            <Text style={styles.emptyText}>
              {isDirect
                ? t('sendAMessageVoiceNotePhoto')
                : group?.description || 'Welcome everyone! Say hello to the group.'}
            </Text>
          </View>
        )}
        {chat.isTyping && (
          <Text style={styles.typing}>{`💬 ${chat.typingText || `${title} is typing...`}`}</Text>
        )}
        {chat.hasEnded ? (
          <Text style={styles.typing}>{isDirect ? chat.refusal : t('group_outside')}</Text>
        ) : isDirect && blockState !== 'none' ? (
          <View style={{ paddingBottom: bottom }}>
            <BlockedBanner
              state={blockState}
              name={title}
              busy={blocking.busy}
              onUnblock={() => void unblock()}
            />
          </View>
        ) : (
          <ChatComposer
            onSendText={(text, reply, mentions) =>
              void watch(
                chat.sendText(text, reply, mentions?.includes('all') ? 'all' : mentions),
                'Failed to send',
                'Could not deliver message',
              )
            }
            onSendImage={(photo, reply) =>
              void watch(chat.sendPhoto(photo, reply), 'Failed to send image', 'Could not upload image')
            }
            onSendFile={(file, reply) =>
              void watch(chat.sendFile(file, reply), "Couldn't send", 'Please try again.')
            }
            onTyping={chat.tellTyping}
            replyTo={replyTo}
            onCancelReply={chat.endReply}
            mentionUsers={isDirect ? undefined : group?.members.filter(({ userId }) => userId !== me)}
            sending={chat.isSending}
            onPressGift={recipients.length > 0 ? () => setSheet('gifts') : undefined}
          />
        )}
      </KeyboardAvoidingView>
      {social.overlays}
      <ChatGiftAnimationHost />
      {selected && (
        <ChoiceSheet
          title={t('messageActions')}
          choices={choicesFor(selected, chat, social.api, t, {
            react: setReacting,
            report: ({ id }) => setReported({ type: 'message', id }),
            notify,
          })}
          onClose={() => setSelected(null)}
        />
      )}
      {reacting && (
        <ReactionSheet
          onReact={(emoji) => social.api.react(reacting, emoji)}
          onClose={() => setReacting(null)}
        />
      )}
      {sheet === 'menu' && (
        <ChoiceSheet
          title={title}
          choices={[
            { icon: '👤', label: t('viewProfile'), onPress: () => setSheet('card') },
            { icon: '🔍', label: t('action_search_chat'), onPress: social.api.openSearch },
            { icon: '⭐', label: t('starred_title'), onPress: openStarred },
            { icon: '🖼️', label: t('action_shared_media'), onPress: social.api.openMedia },
            {
              icon: '🚨',
              label: t('reportAbuse'),
              isDangerous: true,
              // Reports the person, not the chat: the menu opens in direct chats alone, where
              // `targetId` is the other user's id.
              onPress: () => setReported({ type: 'user', id: targetId }),
            },
            blockState === 'you'
              ? { icon: '🔓', label: t('unblock_action'), onPress: () => void unblock() }
              : { icon: '🚫', label: t('blockUser'), isDangerous: true, onPress: () => setSheet('block') },
          ]}
          onClose={closeSheet}
        />
      )}
      {reported && (
        <ReportSheet
          target={reported}
          reasons={isDirect ? 'direct' : 'group'}
          onClose={() => setReported(null)}
        />
      )}
      {sheet === 'details' && group && (
        <GroupDetailsSheet
          group={group}
          onReport={() => setReported({ type: 'room', id: targetId })}
          onClose={closeSheet}
        />
      )}
      {sheet === 'gifts' && (
        <GiftDrawer
          visible
          recipients={recipients}
          chatTarget={isDirect ? { kind: 'dm', peerId: targetId } : { kind: 'group', groupId: targetId }}
          onClose={closeSheet}
          {...chat.giftListeners}
        />
      )}
      {isDirect && (
        <>
          <BlockConfirmSheet
            visible={sheet === 'block'}
            name={title}
            busy={blocking.busy}
            onConfirm={() => void block()}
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
    </AppBackground>
  );
}

/**
 * `RoomSheet` is always `visible` here, because the parent mounts this component just while
 * `reacting` holds a message.
 */
const ReactionSheet = ({ onReact, onClose }: { onReact: (emoji: string) => void; onClose: () => void }) => {
  const { t } = useTranslation('chat');
  return (
    <RoomSheet visible title={t('action_react')} onClose={onClose}>
      <View style={styles.reactions}>
        <ReactionRow
          onReact={(emoji) => {
            onReact(emoji);
            // One tap is enough: closing clears `reacting` in the parent, so choosing another
            // emoji means opening the sheet again.
            onClose();
          }}
        />
      </View>
    </RoomSheet>
  );
};

/**
 * Has no visible text, so the label is what a screen reader announces.
 */
const Tool = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Pressable accessibilityLabel={label} onPress={onPress} style={styles.tool}>
    <Icon name={icon} size={18} color={colors.text.link} />
  </Pressable>
);

/**
 * `above` has a zIndex so that whatever the search bar or banner draws beyond its own box lies
 * over the tools and messages, which come later and would otherwise cover it. `fill` gives the
 * messages and the composer the height left below the header.
 */
const styles = StyleSheet.create({
  above: { zIndex: 10 },
  fill: { flex: 1 },
  tools: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 6,
  },
  tool: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: 'rgba(183, 155, 255, 0.14)',
  },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, paddingHorizontal: 32 },
  emptyTitle: { fontFamily: fonts.displayBold, fontSize: 19, lineHeight: 28, color: colors.text.bright },
  emptyText: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.text.quiet },
  typing: {
    paddingHorizontal: 16,
    paddingVertical: 6,
    fontSize: 12.5,
    lineHeight: 18,
    color: colors.text.link,
  },
  reactions: { paddingHorizontal: 20, paddingVertical: 16 },
});
