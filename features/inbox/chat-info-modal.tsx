/*
 * Shows the info sheet of a direct chat, a group or a family's chat, with rows that depend on
 * `kind` and on which callbacks the caller passes. The sheet changes little itself: edits to a
 * group go through `GroupCard`, `MemberList` and `AddGroupMembersModal`, which report back through
 * `onGroupUpdated`. The media gallery and the member picker open above this sheet, while starred
 * messages, blocking and leaving close it first.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { SharedMediaGallerySheet } from '@/features/chat/shared-media-gallery-sheet';
import type { ChatKind, GroupDetails } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { colors } from '@/ui/theme';
import { AddGroupMembersModal } from './info/add-group-members-modal';
import { FamilyNotice } from './info/family-notice';
import { GroupCard, type GroupDraft } from './info/group-card';
import { InfoRow } from './info/info-row';
import { MemberList } from './info/member-list';
import { MuteRow } from './info/mute-row';
import { isManager, memberId } from './info/roles';

/**
 * Lets callers that hold the draft import its type from here.
 */
export type { GroupDraft };

interface ChatInfoModalProps {
  visible: boolean;
  onClose: () => void;
  title: string;
  avatarUrl?: string | null;
  /** "clan" is the chat of a family. */
  kind: ChatKind | 'clan';
  chatKey: string;
  memberCount?: number;
  /**
   * Read only when `kind` is "group". Until it is there, the member list is not shown and the
   * picker cannot open.
   */
  groupDetails?: GroupDetails;
  /** Called when the group was changed. */
  onGroupUpdated?: () => void;
  /**
   * Without this callback, the row for leaving is not shown.
   */
  onLeaveGroup?: () => void;
  /** Called with the message of a shared photo or link that was pressed. */
  onJumpToMessage: (messageId: string) => void;
  /** Outlives the sheet. */
  draft: GroupDraft | null;
  /**
   * The caller keeps the draft, so unsaved edits are still there when the sheet is opened again.
   */
  onDraft: (draft: GroupDraft | null) => void;
  /** The user has blocked the peer. */
  isBlocked?: boolean;
  /**
   * Blocking is offered only in a direct chat, and only if this is given. The same callback serves
   * both directions, and `isBlocked` just chooses the wording.
   */
  onToggleBlock?: () => void;
}

/** Members, media and notifications of a chat, and the ways to leave or block it. */
export function ChatInfoModal(props: ChatInfoModalProps) {
  const { visible, onClose, title, avatarUrl, kind, chatKey, memberCount, groupDetails } = props;
  const { onGroupUpdated, onLeaveGroup, onJumpToMessage, draft, onDraft, isBlocked, onToggleBlock } = props;
  const { t } = useTranslation('chat');
  // The empty string stands in while no user is signed in, since the parts below take an id and
  // not null.
  const me = useAuthStore((state) => state.userId) ?? '';
  /** The sheet that is open above this one. */
  const [upperSheet, setUpperSheet] = useState<'gallery' | 'add' | null>(null);
  // Details passed along with another kind of chat are ignored, so the checks on `group` below
  // need not look at `kind` again.
  const group = kind === 'group' ? groupDetails : undefined;
  const closeUpperSheet = () => setUpperSheet(null);

  // Returns a press handler that closes this sheet and then runs `next`. The order matters for the
  // starred messages, for example: the sheet is told to close before the router moves to the other
  // screen, and so does not stay open over it.
  const closeThen = (next: () => void) => () => {
    onClose();
    next();
  };
  return (
    <RoomSheet visible={visible} onClose={onClose} title={t('chat_info')} maxHeight="85%" ignoresBackdropTaps>
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <GroupCard
          title={title}
          avatarUrl={avatarUrl}
          group={group}
          memberCount={kind === 'group' ? memberCount : undefined}
          canEdit={isManager(group, me)}
          onChanged={onGroupUpdated}
          draft={draft}
          onDraft={onDraft}
        />
        <MuteRow chatKey={chatKey} />
        <InfoRow
          icon="images"
          title={t('shared_media')}
          label="Shared Media"
          color={colors.text.bright}
          onPress={() => setUpperSheet('gallery')}
        />
        <InfoRow
          icon="star"
          title={t('starred_title')}
          label="Starred messages"
          color={colors.text.bright}
          onPress={closeThen(() => router.push('/(tabs)/messages/starred'))}
        />
        {group?.members && (
          <MemberList group={group} me={me} onAdd={() => setUpperSheet('add')} onChanged={onGroupUpdated} />
        )}
        {kind === 'dm' && onToggleBlock && (
          <InfoRow
            icon="ban"
            title={t(isBlocked ? 'unblock' : 'block')}
            label={isBlocked ? 'Unblock user' : 'Block user'}
            color={colors.status.danger}
            onPress={closeThen(onToggleBlock)}
          />
        )}
        {kind === 'clan' && <FamilyNotice />}
        {kind === 'group' && onLeaveGroup && (
          <InfoRow
            icon="exit-outline"
            title={t('leave_group')}
            label="Leave Group"
            color={colors.status.danger}
            onPress={closeThen(onLeaveGroup)}
          />
        )}
      </ScrollView>
      <SharedMediaGallerySheet
        visible={upperSheet === 'gallery'}
        chatKey={chatKey}
        onClose={closeUpperSheet}
        onSelectMessage={(messageId) => {
          // Closes this sheet as well as leaving the gallery, because the message to jump to is in
          // the chat underneath.
          onClose();
          onJumpToMessage(messageId);
        }}
      />
      {upperSheet === 'add' && group && (
        <AddGroupMembersModal
          groupId={group._id}
          existingMemberIds={group.members.map(memberId)}
          onClose={closeUpperSheet}
          onMembersAdded={onGroupUpdated}
        />
      )}
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 10, padding: 16 },
});
