import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { openChat } from '@/lib/navigation';
import type { SupportContact } from '@/shared/wire/support';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';

/** The support team, four per row. */
export const TeamGrid = ({ contacts }: { contacts: SupportContact[] }) => (
  <View style={styles.grid}>
    {contacts.map((contact) => (
      <Tile key={contact.userId} contact={contact} />
    ))}
  </View>
);

function Tile({ contact }: { contact: SupportContact }) {
  const { t } = useTranslation('settings');
  const { userId, displayName, avatarUrl, role } = contact;
  const isOwner = role === 'owner';
  const openProfile = () => router.push(`/user/${encodeURIComponent(userId)}`);
  return (
    <View style={styles.cell}>
      <View style={[styles.tile, isOwner && styles.ownerTile]}>
        <Pressable accessibilityLabel={displayName} onPress={openProfile} style={styles.person}>
          <Avatar size={38} uri={avatarUrl} label={displayName} userId={userId} />
          <Text numberOfLines={1} style={styles.name}>
            {displayName}
          </Text>
          <Text numberOfLines={1} style={[styles.role, isOwner && styles.ownerRole]}>
            {isOwner ? t('supportOwner') : t('supportOfficial')}
          </Text>
        </Pressable>
        <View style={styles.buttons}>
          <RoundButton icon="person-outline" label={t('supportViewProfile')} onPress={openProfile} />
          <RoundButton
            icon="chatbubble-ellipses-outline"
            label={t('supportMessage')}
            onPress={() => openChat(userId, 'dm')}
          />
        </View>
      </View>
    </View>
  );
}

const RoundButton = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Pressable
    accessibilityLabel={label}
    hitSlop={{ top: 8, bottom: 8, left: 3, right: 3 }}
    onPress={onPress}
    style={styles.round}
  >
    <Icon name={icon} size={15} color={colors.accent.gold} />
  </Pressable>
);

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -4, rowGap: 8 },
  cell: { width: '25%', paddingHorizontal: 4 },
  tile: {
    alignItems: 'center',
    gap: 8,
    paddingVertical: 10,
    paddingHorizontal: 4,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.22)',
    backgroundColor: 'rgba(46, 20, 88, 0.55)',
  },
  ownerTile: { borderColor: ZefaTokens.colors.borderGold },
  person: { alignSelf: 'stretch', alignItems: 'center' },
  name: { marginTop: 6, fontSize: 12, lineHeight: 17, fontWeight: '600', color: colors.text.primary },
  role: { fontSize: 11, lineHeight: 15, color: ZefaTokens.colors.textMuted },
  ownerRole: { color: colors.accent.gold },
  buttons: { flexDirection: 'row', gap: 6 },
  round: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
  },
});
