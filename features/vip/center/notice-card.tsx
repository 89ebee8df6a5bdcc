/*
 * Shows a message on a centered card that the user has to close. NoticeCard fills StickyModal,
 * which takes other contents as well. The modal is visible for as long as it is mounted, so
 * `onClose` must make the parent stop rendering it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppModal } from '@/ui/app-modal';
import { ZefaGoldButton } from '@/ui/gold-button';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';

export interface Notice {
  title: string;
  message: string;
  /**
   * Also the name of the title's style: a new type needs an entry of the same name in `styles`.
   */
  type: 'success' | 'error';
}

/** A success or failure message. Only its button and the back button close it. */
export function NoticeCard({ notice, onClose }: { notice: Notice; onClose: () => void }) {
  // Translates only the button. The title and message must arrive ready to show.
  const { t } = useTranslation('vip');
  return (
    <StickyModal onClose={onClose}>
      <Text accessibilityRole="header" style={[styles.title, styles[notice.type]]}>
        {notice.title}
      </Text>
      <Text style={styles.message}>{notice.message}</Text>
      <ZefaGoldButton title={t('ok')} onPress={onClose} style={styles.button} />
    </StickyModal>
  );
}

/** A card that stays open when the user taps beside it. */
export const StickyModal = ({ onClose, children }: { onClose: () => void; children: React.ReactNode }) => (
  <AppModal
    visible
    onClose={onClose}
    animationType="fade"
    backdropColor="rgba(0, 0, 0, 0.75)"
    contentStyle={styles.place}
  >
    {/* Covers the backdrop, so that it gets no taps. */}
    <View style={StyleSheet.absoluteFill} />
    <PremiumCard variant="purple" accentHighlight style={styles.card}>
      {children}
    </PremiumCard>
  </AppModal>
);

/**
 * The card fills the width up to 340: a screen of 360 leaves 304 after the padding of 28 on both
 * sides, while one of 430 is capped.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center', padding: 28 },
  card: { width: '100%', maxWidth: 340, padding: 22 },
  title: { fontFamily: fonts.displayBold, fontSize: 21, lineHeight: 29, textAlign: 'center' },
  success: { color: '#6ee7a0' },
  error: { color: '#ff8a8a' },
  message: { marginTop: 4, fontSize: 14, lineHeight: 21, color: '#e2d5f2', textAlign: 'center' },
  button: { marginTop: 18 },
});
