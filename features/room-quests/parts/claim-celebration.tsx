/*
 * Presents a reward: a looping animation, the title, the gold and, if there is one, a banner, on a
 * card over a dimmed backdrop. It makes no request and keeps no claim state; the values come from
 * the caller, and the button hands control back through `onReceive`. The caller also chooses the
 * animation and can follow its start and its errors.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { Confetti } from '@/ui/confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { ZefaAnimation, type ZefaAnimationProps } from '@/ui/media/zefa-animation';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useReadFirst } from '@/ui/use-read-first';

/**
 * `animation` is narrowed to the source and its two callbacks, since looping, autoplay and size
 * are settled by this component.
 */
interface ClaimCelebrationProps {
  title: string;
  gold: number;
  animation: Pick<ZefaAnimationProps, 'assetId' | 'onStart' | 'onError'>;
  animationSize: number;
  /** What the user has won besides the gold. */
  banner?: string | null;
  onReceive: () => void;
}

/** Covers the sheet until the user confirms the reward. */
export function ClaimCelebration({
  title,
  gold,
  animation,
  animationSize,
  banner,
  onReceive,
}: ClaimCelebrationProps) {
  // The title carries the hook's ref and is also a polite live region, so it needs to remain a
  // single text that makes sense when read alone.
  const heading = useReadFirst();
  // The confetti comes first among the card's children, so the animation and texts are drawn over
  // it. A missing or null banner leaves its row out entirely.
  return (
    <View accessibilityViewIsModal style={[StyleSheet.absoluteFill, styles.place]}>
      <LinearGradient colors={[hues.violet[800], hues.violet[950], '#1a0736']} style={styles.card}>
        <Confetti style={styles.confetti} />
        <ZefaAnimation
          {...animation}
          autoPlay
          loop
          style={{ width: animationSize, height: animationSize, borderRadius: 28 }}
        />
        <Text ref={heading} accessibilityRole="header" accessibilityLiveRegion="polite" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.won}>You won</Text>
        <View style={styles.gold}>
          <CurrencyIcon type="coins" amount={gold} size={28} />
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
            {`+${formatNumber(gold)} Coins`}
          </Text>
        </View>
        {banner && <Text style={styles.banner}>{banner}</Text>}
        <ZefaGoldButton title="Receive" size="lg" onPress={onReceive} style={styles.button} />
      </LinearGradient>
    </View>
  );
}

/**
 * At 380 points the confetti is wider than the card's 340 and starts 60 above its content, and it
 * ignores touches so that it can't block the button. The gold row is held to the card's width and
 * its amount may shrink, so a long number gets smaller type instead of running over the edge.
 */
const styles = StyleSheet.create({
  place: {
    zIndex: 10,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(0, 0, 0, 0.8)',
  },
  card: {
    width: '100%',
    maxWidth: 340,
    alignItems: 'center',
    paddingHorizontal: 22,
    paddingVertical: 20,
    borderRadius: 26,
    borderWidth: 1.5,
    borderColor: 'rgba(251, 191, 36, 0.7)',
    boxShadow: '0px 0px 40px rgba(251, 191, 36, 0.35)',
  },
  confetti: { position: 'absolute', top: -60, width: 380, height: 380, pointerEvents: 'none' },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 23,
    lineHeight: 32,
    color: hues.gold[300],
    textAlign: 'center',
  },
  won: { fontSize: 14, lineHeight: 20, color: hues.lilac[200] },
  gold: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 6 },
  amount: { flexShrink: 1, fontFamily: fonts.displayBold, fontSize: 24, lineHeight: 34, color: hues.white },
  banner: {
    marginTop: 8,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 12,
    backgroundColor: 'rgba(232, 121, 249, 0.2)',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    color: '#f5d0fe',
    textAlign: 'center',
  },
  button: { alignSelf: 'stretch', marginTop: 16 },
});
