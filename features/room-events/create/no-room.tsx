/*
 * Tells the user that a room is needed first, and offers one button that dismisses the surrounding
 * view through `onClose` and then navigates to room creation.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/** Shown to users without a room, as they can't host events. */
export function NoRoom({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation('events');
  const openRoomCreation = () => {
    // The order matters: the parent is told to close before the new screen is pushed, so that it
    // isn't still open when the user arrives there or comes back.
    onClose();
    router.push('/room-create');
  };
  return (
    <View style={styles.block}>
      <View style={styles.badge}>
        <Icon name="mic" size={30} color={hues.gold[500]} />
        <Text style={styles.badgeText}>VOICE</Text>
      </View>
      <Text style={styles.headline}>{t('noRoomToHost')}</Text>
      <ZefaGoldButton title={t('createRoomFirst')} size="lg" onPress={openRoomCreation} />
    </View>
  );
}

/**
 * The badge is a circle because its radius of 48 is half of its width and height of 96, so the
 * three values must change together.
 */
const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: 20, paddingHorizontal: 28, paddingTop: 24, paddingBottom: 32 },
  badge: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderRadius: 48,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 215, 0, 0.5)',
    backgroundColor: 'rgba(139, 92, 246, 0.25)',
    boxShadow: '0px 0px 28px rgba(139, 92, 246, 0.55)',
  },
  badgeText: { color: hues.gold[500], fontSize: 12, fontWeight: '900', letterSpacing: 2 },
  headline: {
    color: hues.white,
    fontFamily: fonts.displaySemiBold,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
  },
});
