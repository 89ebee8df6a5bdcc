/*
 * Demonstrates the dialog, the bottom sheet, the card variants and the confetti. Two pieces of
 * state drive it: which shell is open, and how often the confetti was started. The buttons change
 * the state, and the shells report back through their shared close handler.
 */
import { lazy, Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import confetti from '../../celebration-confetti';
import { PrimaryButton } from '../../primitives/primary-button';
import { CenterModal } from '../../sheets/center-modal';
import { PremiumCard } from '../../sheets/premium-card';
import { RoomSheet } from '../../sheets/room-sheet';
import { Text } from '../../text';
import { colors, typography } from '../../theme';
import { Section } from './section';

/**
 * React.lazy expects a module with a default export, but LottieView is a named one, so it is
 * wrapped. The import starts when the component is first rendered. It has to stay outside
 * SheetsPage, or each render would create a new component type and mount the animation afresh.
 */
const LottieView = lazy(async () => ({ default: (await import('../../media/lottie-view')).LottieView }));

const VARIANTS = ['default', 'purple', 'gold', 'dark', 'elevated'] as const;

export function SheetsPage() {
  // One value instead of two flags, so dialog and sheet cannot be open together.
  const [open, setOpen] = useState<'dialog' | 'sheet' | null>(null);
  // Serves as counter and as React key. At 0 nothing is rendered, so the player is not requested.
  // Each press raises it, and the new key replaces the player with a fresh one; without that, an
  // animation with loop={false} would not start again after it has ended.
  const [bursts, setBursts] = useState(0);
  // Fits both shells, because null closes whichever is open.
  const close = () => setOpen(null);
  return (
    <>
      <Section title="Shells">
        <PrimaryButton label="Dialog" onPress={() => setOpen('dialog')} />
        <PrimaryButton label="Sheet" onPress={() => setOpen('sheet')} />
      </Section>
      <Section title="Cards">
        {VARIANTS.map((variant) => (
          <PremiumCard key={variant} variant={variant} accentHighlight style={styles.card}>
            <Text style={styles.text}>{variant}</Text>
          </PremiumCard>
        ))}
      </Section>
      <Section title="Confetti">
        <PrimaryButton label="Burst" onPress={() => setBursts(bursts + 1)} />
        <View style={styles.canvas}>
          {bursts > 0 && (
            <Suspense>
              <LottieView
                key={bursts}
                source={confetti}
                autoPlay
                loop={false}
                style={StyleSheet.absoluteFill}
              />
            </Suspense>
          )}
        </View>
      </Section>
      <CenterModal visible={open === 'dialog'} onClose={close}>
        <PremiumCard variant="gold" accentHighlight style={styles.wide}>
          <Text style={styles.text}>Room level 12</Text>
        </PremiumCard>
      </CenterModal>
      <RoomSheet
        visible={open === 'sheet'}
        onClose={close}
        title="Audience with a title too long for one line of the header"
        subtitle="128 people"
        maxHeight="70%"
      >
        <Text style={[styles.text, styles.card]}>The content decides the height.</Text>
      </RoomSheet>
    </>
  );
}

const styles = StyleSheet.create({
  card: { padding: 24 },
  wide: { padding: 32, width: '100%' },
  text: { ...typography.body, color: colors.text.primary, textAlign: 'center' },
  canvas: { width: 300, height: 300, borderRadius: 20, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
});
