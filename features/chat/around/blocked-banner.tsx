import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

interface BlockedBannerProps {
  /** Who has blocked the other: "you" is the user, "them" the peer. */
  state: 'you' | 'them' | 'none';
  name: string;
  busy: boolean;
  onUnblock?: () => void;
}

export const BlockedBanner = memo(function BlockedBanner({
  state,
  name,
  busy,
  onUnblock,
}: BlockedBannerProps) {
  const { t } = useTranslation('chat');
  const isMine = state === 'you';
  return (
    <View accessibilityRole="alert" style={styles.banner}>
      <Text style={styles.text}>{t(isMine ? 'block_banner_you' : 'block_banner_them', { name })}</Text>
      {isMine && onUnblock && (
        <Pressable
          disabled={busy}
          onPress={onUnblock}
          style={styles.button}
          pressedOpacity={0.85}
          disabledOpacity={0.6}
        >
          {busy ? (
            <ActivityIndicator size="small" color={colors.onGold} />
          ) : (
            <Text style={styles.label}>{t('unblock_action')}</Text>
          )}
        </Pressable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  banner: {
    alignItems: 'center',
    gap: 10,
    paddingVertical: 14,
    paddingHorizontal: 24,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border.plain,
    backgroundColor: colors.background.elevated,
  },
  text: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: colors.text.secondary },
  button: {
    minWidth: 140,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: colors.accent.gold,
  },
  label: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: colors.onGold },
});
