/*
 * Shows a dialog when the error code of a failed room load stands for a block, and nothing for
 * other codes. `roomBlockCopy` decides which codes count and supplies the translation keys of the
 * title and body.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { roomBlockCopy } from '@/features/friends/block-texts';
import { AppModal } from '@/ui/app-modal';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Text } from '@/ui/text';
import { colors, fonts, radii } from '@/ui/theme';

interface RoomBlockedModalProps {
  /** The error code with which loading the room failed. */
  code: string | null;
  /**
   * Called both by the modal itself and by the button. The dialog keeps no state of its own, so it
   * stays until the parent changes `code` or removes it.
   */
  onClose: () => void;
}

/** Tells the user that the room is closed to them, because of a block between them and its host. */
export const RoomBlockedModal = memo(function RoomBlockedModal({ code, onClose }: RoomBlockedModalProps) {
  const { t } = useTranslation('chat');
  const copy = roomBlockCopy(code);
  // Without matching copy nothing is rendered, so a parent may keep this mounted with a null code.
  // The return has to stay below `useTranslation`, because hooks must run on every render.
  if (!copy) return null;
  // `visible` is constant: the modal opens and closes by being mounted and unmounted.
  return (
    <AppModal visible onClose={onClose} contentStyle={styles.centre}>
      <View style={styles.card}>
        <Text style={styles.sign}>🚫</Text>
        <Text accessibilityRole="header" style={styles.title}>
          {t(copy.titleKey)}
        </Text>
        <Text style={styles.body}>{t(copy.bodyKey)}</Text>
        <ZefaGoldButton title={t('gotIt')} size="lg" onPress={onClose} style={styles.button} />
      </View>
    </AppModal>
  );
});

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center', padding: 24 },
  card: {
    width: '100%',
    maxWidth: 360,
    alignItems: 'center',
    padding: 24,
    borderRadius: radii.xl,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: colors.background.elevated,
    boxShadow: '0px 18px 48px rgba(0, 0, 0, 0.6)',
  },
  sign: { fontSize: 44, lineHeight: 56 },
  title: {
    marginTop: 8,
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 29,
    color: colors.text.primary,
    textAlign: 'center',
  },
  body: { marginTop: 4, fontSize: 14, lineHeight: 21, color: colors.text.secondary, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 20 },
});
