import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { avatarImageSource, DEFAULT_AVATAR_ASSETS } from '@/ui/identity/default-avatars';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens as zefa } from '@/ui/theme';
import type { ProfileDraft } from './profile-draft';
import { fieldStyles, sized } from './step-parts';

interface PictureRowProps {
  draft: ProfileDraft;
  avatarUrl?: string | null;
  onPress: () => void;
}

/** The user's picture, with a button to change it. */
export function PictureRow({ draft, avatarUrl, onPress }: PictureRowProps) {
  const { t } = useTranslation('auth');
  const { avatarKey, gender, displayName } = draft;
  const source =
    (avatarKey && DEFAULT_AVATAR_ASSETS[avatarKey]) ||
    avatarImageSource(avatarUrl) ||
    (gender && DEFAULT_AVATAR_ASSETS[gender === 'female' ? 'avatar-f1' : 'avatar-m1']);
  return (
    <View style={styles.row}>
      {source ? (
        <Image source={source} style={styles.picture} />
      ) : (
        <Avatar size={SIZE} label={displayName || 'User'} />
      )}
      <View style={styles.texts}>
        <Text style={fieldStyles.label}>{t('profilePicture')}</Text>
        <Pressable hitSlop={6} onPress={onPress} style={styles.button}>
          <Icon name="camera" size={16} color={colors.accent.gold} />
          <Text style={styles.buttonText}>{t('changeAvatar')}</Text>
        </Pressable>
      </View>
    </View>
  );
}

const SIZE = sized(56, 64);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 2,
    borderColor: colors.accent.gold,
  },
  texts: { flex: 1, alignItems: 'flex-start' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 14,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: zefa.colors.borderGold,
    backgroundColor: 'rgba(30, 12, 66, 0.7)',
  },
  buttonText: { fontSize: 13, fontWeight: '700', color: zefa.colors.goldLight },
});
