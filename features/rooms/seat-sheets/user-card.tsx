// The card of somebody in the room: who it is, and what the viewer may do.
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getUserProfile } from '@/features/users/api';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';
import type { WireSeat } from '@/shared/wire/room';
import { AppModal } from '@/ui/app-modal';
import { Avatar } from '@/ui/identity/avatar';
import { down, gradient } from '@/ui/identity/gradient';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { fonts, spacing } from '@/ui/theme';
import { CardActions, type CardActionsProps } from './card-actions';
import { CardBadges } from './card-badges';

export interface UserProfilePopoutModalProps
  extends Omit<CardActionsProps, 'userId' | 'name' | 'isTargetOwner' | 'isTargetStaff'> {
  visible: boolean;
  user: UserIdentity | null;
  seat?: WireSeat | null;
  roomOwnerId: string;
}

export function UserProfilePopoutModal({ visible, user, ...props }: UserProfilePopoutModalProps) {
  return visible && user ? <UserCard key={user.userId} user={user} {...props} /> : null;
}

type UserCardProps = Omit<UserProfilePopoutModalProps, 'visible'> & { user: UserIdentity };

function UserCard({ user, roomOwnerId, ...actions }: UserCardProps) {
  const { t } = useTranslation('rooms');
  const bottom = useBottomInset(spacing.lg);
  const { userId, identity } = user;
  const { onClose, isTargetModerator } = actions;
  const isAnonymous =
    user.isAnonymous || isAnonymousId(userId) || [user.displayName, user.username].includes('Anonymous');
  const { data: profile } = useQuery({
    queryKey: APP_QUERY_KEYS.user.profile(userId),
    queryFn: () => getUserProfile(userId),
    enabled: !isAnonymous,
    ...QUERY_TIERS.userProfile,
  });
  const known = isAnonymous ? null : profile;
  const name = isAnonymous ? 'Anonymous' : user.displayName || user.username || 'User';
  const isOwner = userId === roomOwnerId;
  const role = isOwner ? `👑 ${t('roomOwner1')}` : isTargetModerator && `🛡️ ${t('roomMod')}`;
  const nameColor = isAnonymous ? null : user.customTitle?.nicknameColor;

  return (
    <AppModal visible animationType="slide" onClose={onClose} contentStyle={styles.atBottom}>
      <View style={[styles.sheet, { paddingBottom: bottom }]}>
        <View style={[styles.backdrop, glow]} />
        <View style={styles.avatar}>
          <Avatar
            uri={isAnonymous ? null : (known?.avatarUrl ?? user.avatarUrl)}
            label={name}
            size={88}
            frame={
              isAnonymous ? null : (known?.avatarFrame ?? user.avatarFrame ?? identity?.avatarFrame ?? null)
            }
            customFrame={isAnonymous ? null : user.customFrame}
            isAnonymous={isAnonymous}
            avatarMode={user.avatarMode}
            avatarAnimatedUrl={user.avatarAnimatedUrl}
            avatarPosterUrl={isAnonymous ? null : user.avatarPosterUrl}
            animated
            priority
          />
        </View>
        <View style={styles.top}>
          {role ? (
            <View style={styles.role}>
              <Text numberOfLines={1} style={styles.roleText}>
                {role}
              </Text>
            </View>
          ) : (
            <View />
          )}
          <CloseButton onPress={onClose} />
        </View>
        <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={styles.body}>
          <Text
            numberOfLines={1}
            accessibilityRole="header"
            style={[styles.name, !!nameColor && { color: nameColor }]}
          >
            {name}
          </Text>
          {!!known?.bio && (
            <Text numberOfLines={2} style={styles.bio}>
              “{known.bio}”
            </Text>
          )}
          {isAnonymous ? (
            <Text style={styles.ghost}>👻 {t('anonymousGhostMode')}</Text>
          ) : (
            <CardBadges user={user} profile={known} />
          )}
          <CardActions
            {...actions}
            userId={userId}
            name={name}
            isTargetOwner={isOwner}
            isTargetStaff={!!(user.isAdmin || user.isGlobalModerator)}
          />
        </ScrollView>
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
  // Half above the sheet's edge.
  avatar: { position: 'absolute', top: -50, left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  top: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    padding: 12,
    paddingBottom: 0,
  },
  role: {
    maxWidth: '34%',
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 99,
    backgroundColor: 'rgba(255, 200, 77, 0.16)',
  },
  roleText: { color: '#ffe08a', fontSize: 11, fontWeight: '700' },
  body: { alignItems: 'center', gap: 10, paddingHorizontal: 16, paddingTop: 4 },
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
});
