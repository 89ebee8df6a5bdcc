/*
 * Shows the multiplier and the payout of a cash-out on a card over a dimmed screen, with a burst
 * of particles behind it. It keeps no state and is visible as long as it is mounted, so the parent
 * ends it by no longer rendering it. The amounts are shown as they come in cashOut, not computed
 * again.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { ParticleBurst } from '@/features/minigames/round-decor';
import { formatNumber } from '@/lib/formatters';
import { formatMultiplier } from '@/shared/crash-curve';
import { AppModal } from '@/ui/app-modal';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { CashOut } from '../round/rocket-state';

interface CelebrationDialogProps {
  cashOut: CashOut;
  /**
   * Called by the button and also when the modal is closed in another way, so closing counts as
   * collecting.
   */
  onCollect: () => void;
}

export const CelebrationDialog = ({ cashOut, onCollect }: CelebrationDialogProps) => (
  <AppModal
    visible
    onClose={onCollect}
    backdropColor="rgba(6, 2, 24, 0.8)"
    accessibilityLabel="Close result"
    contentStyle={styles.place}
  >
    <View style={styles.frame}>
      <View style={styles.sparks}>
        <ParticleBurst active size={340} />
      </View>
      <LinearGradient colors={[hues.violet[900], '#1e0b4e']} style={styles.card}>
        <Icon name="sparkles" size={48} color={hues.gold[600]} />
        <Text accessibilityRole="header" style={styles.title}>
          CASHED OUT!
        </Text>
        <Text style={styles.multiplier}>{formatMultiplier(cashOut.multiplier)}</Text>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.payout}>
          {`+${formatNumber(cashOut.payout)} Gold`}
        </Text>
        <ZefaGoldButton title="COLLECT" size="lg" onPress={onCollect} style={styles.button} />
      </LinearGradient>
    </View>
  </AppModal>
);

/**
 * The sparks are out of the layout and come before the card, so they lie behind it and don't move
 * it. Their 340 must match the size given to ParticleBurst. In a frame of 330 they stick out by 5
 * on each side.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center', padding: 24 },
  frame: { width: '100%', maxWidth: 330, alignItems: 'center' },
  sparks: { position: 'absolute', top: -20, width: 340, height: 340, pointerEvents: 'none' },
  card: {
    width: '100%',
    alignItems: 'center',
    padding: 24,
    borderRadius: 28,
    borderWidth: 2,
    borderColor: hues.amber[400],
    boxShadow: '0px 0px 36px rgba(251, 191, 36, 0.5)',
  },
  title: {
    marginTop: 8,
    fontFamily: fonts.displayExtraBold,
    fontSize: 28,
    lineHeight: 36,
    color: hues.gold[600],
  },
  multiplier: { fontFamily: fonts.displayExtraBold, fontSize: 46, lineHeight: 58, color: hues.white },
  payout: { fontFamily: fonts.displayBold, fontSize: 24, lineHeight: 32, color: hues.green[300] },
  button: { marginTop: 18, alignSelf: 'stretch' },
});
