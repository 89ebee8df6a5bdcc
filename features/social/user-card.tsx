// The card of a user: who it is, and what the viewer may do. The same one wherever somebody is tapped.
import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useBlockActions } from '@/features/friends/use-block-actions';
import { getUserProfile } from '@/features/users/api';
import { copyText } from '@/lib/platform/copy-text';
import { tapLightly } from '@/lib/platform/haptics';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { AppModal } from '@/ui/app-modal';
import { down, gradient } from '@/ui/identity/gradient';
import { formatLastSeen } from '@/ui/identity/identity-chips';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { fonts, spacing } from '@/ui/theme';
import { getCpProfileStatus } from './api';
import { CardActions, type CardSurroundings } from './card/card-actions';
import { CardBadges } from './card/card-badges';
import { CardOverlay } from './card/card-overlay';
import { CardPicture } from './card/card-picture';
import { ChatBanForm, useChatBanDraft } from './card/chat-ban-form';
import { NOTICE_ICONS, type Notice } from './card/notice';
import { useRelation } from './card/use-relation';

export interface UserProfilePopoutModalProps extends CardSurroundings {
  visible: boolean;
  user: UserIdentity | null;
  roomOwnerId?: string;
  isSelf?: boolean;
  onClose: () => void;
}

export function UserProfilePopoutModal({ visible, user, ...props }: UserProfilePopoutModalProps) {
  return visible && user ? <UserCard key={user.userId} user={user} {...props} /> : null;
}

type UserCardProps = Omit<UserProfilePopoutModalProps, 'visible'> & { user: UserIdentity };

function UserCard({ user, roomOwnerId = '', ...props }: UserCardProps) {
  const { t } = useTranslation('rooms');
  const bottom = useBottomInset(spacing.lg);
  const viewerId = useAuthStore((s) => s.userId);
  const [overlay, setOverlay] = useState<'ban' | 'chat-ban' | 'unfollow' | null>(null);
  const [notice, setNotice] = useState<Notice | null>(null);
  const chatBan = useChatBanDraft();

  const { userId, identity } = user;
  const { roomId, seat, onClose, isTargetModerator } = props;
  const isSelf = props.isSelf ?? viewerId === userId;
  // Nothing that would tell who it is may be asked for, kept or shown.
  const isAnonymous =
    !!user.isAnonymous || isAnonymousId(userId) || [user.displayName, user.username].includes('Anonymous');
  const { data: profile } = useQuery({
    queryKey: APP_QUERY_KEYS.user.profile(userId),
    queryFn: () => getUserProfile(userId),
    enabled: !isAnonymous,
    ...QUERY_TIERS.userProfile,
  });
  const { data: bond } = useQuery({
    queryKey: ['cp-profile', userId],
    queryFn: () => getCpProfileStatus(userId),
    enabled: !isAnonymous,
    staleTime: 30_000,
  });
  const known = isAnonymous ? null : profile;
  const name = isAnonymous ? 'Anonymous' : user.displayName || user.username || 'User';
  const isOwner = userId === roomOwnerId;
  const { relation, friendsOfViewer, follow, unfollow } = useRelation(
    userId,
    !isAnonymous,
    isOwner ? roomId : undefined,
  );
  const { busy, unblock } = useBlockActions(userId);
  const closeOverlay = () => setOverlay(null);

  const tell = (type: Notice['type'], title: string, message: string) => setNotice({ type, title, message });
  const reasonOf = (error: unknown, otherwise: string) => (error as Error | null)?.message || otherwise;
  const endFollow = async () => {
    closeOverlay();
    try {
      if (await unfollow()) tell('info', 'Unfollowed', `You unfollowed ${name}.`);
    } catch (error) {
      tell('warning', 'Unfollow Failed', reasonOf(error, 'Could not unfollow.'));
    }
  };
  const changeRelation = async () => {
    if (relation === 'friends') return setOverlay('unfollow');
    if (relation === 'following') return endFollow();
    try {
      if (await follow()) tell('success', 'Following', `You are now following ${name}.`);
    } catch (error) {
      tell('info', 'Follow', reasonOf(error, 'Could not follow.'));
    }
  };
  const endBlock = async () => {
    const title = t('chat:unblock_action');
    try {
      if (await unblock()) tell('success', title, t('chat:unblock_success', { name }));
    } catch (error) {
      tell('warning', title, reasonOf(error, t('chat:unblock_failed')));
    }
  };
  const openProfile = (id: string) => {
    tapLightly();
    onClose();
    props.onLeave?.();
    router.push({ pathname: '/user/[id]', params: { id } });
  };

  const isHere = !!seat || (!!roomId && known?.currentRoom?.id === roomId);
  const isOnline = !isAnonymous && (isSelf || isHere || (known?.isOnline ?? user.isOnline) === true);
  const lastSeen = isAnonymous ? null : (known?.lastSeenAt ?? user.lastSeenAt);
  const presence = isOnline ? t('online') : lastSeen ? formatLastSeen(false, lastSeen) : t('offline');
  const role = isOwner ? `👑 ${t('roomOwner1')}` : isTargetModerator && `🛡️ ${t('roomMod')}`;
  const nameColor = isAnonymous ? null : user.customTitle?.nicknameColor;
  const bio = isAnonymous ? null : known?.bio;

  return (
    <AppModal visible animationType="slide" onClose={onClose} contentStyle={styles.atBottom}>
      <View style={[styles.sheet, { paddingBottom: bottom }]}>
        <View style={[styles.backdrop, glow]} />
        <View style={styles.avatar}>
          <CardPicture
            userId={userId}
            name={name}
            isAnonymous={isAnonymous}
            bond={bond}
            avatar={
              isAnonymous
                ? {}
                : {
                    uri: known?.avatarUrl ?? user.avatarUrl,
                    frame: known?.avatarFrame ?? user.avatarFrame ?? identity?.avatarFrame ?? null,
                    customFrame: user.customFrame,
                    avatarMode: user.avatarMode,
                    avatarAnimatedUrl: user.avatarAnimatedUrl,
                    avatarPosterUrl: user.avatarPosterUrl,
                  }
            }
            onOpenProfile={openProfile}
          />
        </View>
        <View style={styles.top}>
          <View style={styles.chips}>
            <View style={styles.chip}>
              <View style={[styles.dot, isOnline && styles.online]} />
              <Text numberOfLines={1} style={styles.presence}>
                {presence}
              </Text>
            </View>
            {!!role && (
              <View style={[styles.chip, styles.role]}>
                <Text numberOfLines={1} style={styles.roleText}>
                  {role}
                </Text>
              </View>
            )}
          </View>
          <CloseButton onPress={onClose} />
        </View>
        <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={styles.body}>
          <Pressable
            accessibilityLabel={`Name: ${name}. Long press to copy.`}
            delayLongPress={300}
            onLongPress={() => void copyText(name, 'Name copied')}
          >
            <Text
              numberOfLines={1}
              accessibilityRole="header"
              style={[styles.name, !!nameColor && { color: nameColor }]}
            >
              {name}
            </Text>
          </Pressable>
          {!!bio && (
            <Text numberOfLines={2} style={styles.bio}>
              “{bio}”
            </Text>
          )}
          {isAnonymous ? (
            <Text style={styles.ghost}>👻 {t('anonymousGhostMode')}</Text>
          ) : (
            <CardBadges user={user} profile={known} ownFriends={isSelf ? friendsOfViewer : undefined} />
          )}
          {!isSelf && known?.relation?.blockedByMe && (
            <View style={styles.blocked}>
              <Text style={styles.blockedText}>{t('chat:blocked_profile_note')}</Text>
              <Pressable
                accessibilityRole="button"
                disabled={busy}
                onPress={endBlock}
                style={[styles.unblock, busy && styles.dimmed]}
              >
                <Text style={styles.unblockText}>{t('chat:unblock_action')}</Text>
              </Pressable>
            </View>
          )}
          {(!isSelf || !!seat) && (
            <CardActions
              {...props}
              userId={userId}
              name={name}
              isSelf={isSelf}
              isTargetOwner={isOwner}
              isTargetStaff={!!(user.isAdmin || user.isGlobalModerator)}
              relation={isAnonymous ? null : relation}
              onRelation={changeRelation}
              onAskToBan={() => setOverlay('ban')}
              onAskToChatBan={() => setOverlay('chat-ban')}
            />
          )}
        </ScrollView>
        {overlay === 'ban' && (
          <CardOverlay
            icon="⛔"
            title={t('banFromRoomTitle', { name: name || t('thisUser') })}
            text={t('banFromRoomWarning')}
            buttons={[
              { text: t('common:cancel'), onPress: closeOverlay },
              {
                text: t('banFromRoomConfirm'),
                tone: 'danger',
                onPress() {
                  props.onBanFromRoom?.(userId);
                  onClose();
                },
              },
            ]}
          />
        )}
        {overlay === 'chat-ban' && roomId && (
          <ChatBanForm
            roomId={roomId}
            userId={userId}
            name={name}
            draft={chatBan}
            onClose={closeOverlay}
            onDone={(result) => {
              closeOverlay();
              setNotice(result);
            }}
          />
        )}
        {overlay === 'unfollow' && (
          <CardOverlay
            icon="👥"
            title={`Unfollow ${name}`}
            text={`Unfollow ${name}? You will no longer be friends, but your chats and any CP stay as they are.`}
            buttons={[
              { text: t('common:cancel'), onPress: closeOverlay },
              { text: 'Unfollow', tone: 'danger', onPress: endFollow },
            ]}
          />
        )}
        {notice && (
          <CardOverlay
            icon={NOTICE_ICONS[notice.type]}
            title={notice.title}
            text={notice.message}
            buttons={[{ text: t('gotIt'), tone: 'gold', onPress: () => setNotice(null) }]}
          />
        )}
      </View>
    </AppModal>
  );
}

const glow = gradient(down(['#4a1a86', '#24104a', '#120824']));

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '78%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    backgroundColor: '#120824',
  },
  backdrop: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 260,
    borderTopLeftRadius: 27,
    borderTopRightRadius: 27,
    pointerEvents: 'none',
  },
  // Half above the sheet's edge; over the row of chips, which it must leave pressable.
  avatar: { position: 'absolute', top: -50, left: 60, right: 60, zIndex: 1, pointerEvents: 'box-none' },
  top: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    padding: 12,
    paddingBottom: 0,
  },
  chips: { maxWidth: '30%', alignItems: 'flex-start', gap: 5 },
  chip: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 99,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: '#8f86ad' },
  online: { backgroundColor: '#22c55e' },
  presence: { flexShrink: 1, fontSize: 10.5, lineHeight: 15, color: '#d9d4ee' },
  role: { backgroundColor: 'rgba(255, 200, 77, 0.16)' },
  roleText: { color: '#ffe08a', fontSize: 11, lineHeight: 16, fontWeight: '700' },
  body: { alignItems: 'center', gap: 10, paddingHorizontal: 16, paddingTop: 6 },
  name: { fontFamily: fonts.displayExtraBold, fontSize: 22, lineHeight: 33, color: '#ffffff' },
  bio: {
    fontSize: 13,
    lineHeight: 19,
    fontStyle: 'italic',
    color: '#c9c4de',
    textAlign: 'center',
    paddingHorizontal: 4,
  },
  ghost: {
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 99,
    overflow: 'hidden',
    color: '#d9d4ee',
    fontSize: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  blocked: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 14,
    backgroundColor: 'rgba(239, 68, 68, 0.14)',
  },
  blockedText: { flex: 1, fontSize: 13, color: '#fecaca' },
  unblock: { paddingHorizontal: 14, paddingVertical: 7, borderRadius: 99, backgroundColor: '#7c3aed' },
  unblockText: { fontSize: 13, fontWeight: '700', color: '#ffffff' },
  dimmed: { opacity: 0.6 },
});
