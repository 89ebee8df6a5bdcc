import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { openChat } from '@/lib/navigation';
import type { UserIdentity } from '@/shared/wire/identity';
import { useAuthStore } from '@/store/auth.store';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { LevelBadges } from '@/ui/identity/level-badges';
import { TierBadge } from '@/ui/identity/tier-badge';
import { CloseButton } from '@/ui/primitives/close-button';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';

interface UserCardProps {
  user: UserIdentity | null;
  onClose: () => void;
  /** Runs before another screen opens. */
  onLeave: () => void;
}

/** Who somebody on a board is. */
export function UserCard({ user, onClose, onLeave }: UserCardProps) {
  const { t } = useTranslation('rooms');
  const isSelf = useAuthStore((s) => s.userId) === user?.userId;
  if (!user) return null;
  const { userId, identity = user } = user;
  const name = user.displayName || user.username || 'User';
  const leave = (go: () => void) => () => {
    onClose();
    onLeave();
    go();
  };
  return (
    <CenterModal visible onClose={onClose} maxWidth={330} backdropColor="rgba(6, 2, 16, 0.72)">
      <PremiumCard variant="purple" accentHighlight style={styles.frame}>
        <View style={styles.card}>
          <CloseButton onPress={onClose} style={styles.close} />
          <View style={styles.avatar}>
            <Avatar
              uri={user.avatarUrl}
              frame={user.avatarFrame ?? identity.avatarFrame}
              userId={userId}
              label={name}
              size={92}
              animated
              priority
            />
          </View>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {user.displayId ? <Text style={styles.id}>{`ID: ${user.displayId}`}</Text> : null}
          <View style={styles.badges}>
            <LevelBadges blueLevel={identity.blueLevel} pinkLevel={identity.pinkLevel} size="sm" />
            <TierBadge kind="vip" tier={identity.vipTier} size="medium" />
            <TierBadge kind="svip" tier={identity.svipTier} size="medium" />
          </View>
          {!isSelf && (
            <ZefaGoldButton
              title={t('message', 'Message')}
              onPress={leave(() => openChat(userId, 'dm'))}
              style={styles.button}
            />
          )}
          <Pressable
            accessibilityRole="button"
            onPress={leave(() => router.push({ pathname: '/user/[id]', params: { id: userId } }))}
            style={styles.profile}
          >
            <Text style={styles.profileText}>{t('common:viewProfile', 'View Profile')}</Text>
          </Pressable>
        </View>
      </PremiumCard>
    </CenterModal>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%' },
  card: { alignItems: 'center', padding: 20 },
  close: {
    position: 'absolute',
    top: 12,
    right: 12,
  },
  avatar: { marginTop: 26, marginBottom: 24 },
  name: { color: '#ffffff', fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 28 },
  id: { color: '#b9a9e3', fontSize: 12 },
  badges: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    marginVertical: 12,
  },
  button: { alignSelf: 'stretch', marginTop: 4 },
  profile: { marginTop: 10, padding: 6 },
  profileText: { color: '#c4b5fd', fontSize: 14, fontWeight: '700' },
});
