/*
 * Shows the outcome of an opened chest as a card over its whole parent and hands control back
 * through `onContinue`. The prize decides the heading, the glow and the amount, while the tier
 * colours the border and the button. The chest picture comes from both: golden after a win,
 * otherwise the tier's own. The panel keeps no state, so it stays on screen until its parent stops
 * rendering it.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';
import { formatNumber } from '@/lib/formatters';
import type { ChestPrize } from '@/shared/wire/minigames';
import { CurrencyIcon } from '@/ui/currency-icon';
import { across, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { useReadFirst } from '@/ui/use-read-first';
import { RarityGlow } from '../rarity-glow';
import { createMysteryBoxModalStyles } from '../rules/styles';
import type { BoxTier } from '../rules/tiers';

interface PrizePanelProps {
  result: ChestPrize;
  tier: BoxTier;
  onContinue: () => void;
}

/**
 * Built once when the module loads, as it depends on neither tier nor scale. The tier's border
 * colour is added at render, after this entry in the style array.
 */
const card = gradient(down(['#3b2296', '#1c0f52', '#120a34']));
/**
 * The second control value, 1.4, lies above 1, so the curve runs past its end before it settles.
 * Progress peaks near 1.05, which takes the scale to about 0.6 + 0.4 × 1.05 = 1.02 and then back
 * to 1.
 */
const rise = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 0.6 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 420,
  animationTimingFunction: cubicBezier(0.2, 1.4, 0.5, 1),
} as const;

export function PrizePanel({ result, tier, onContinue }: PrizePanelProps) {
  // The style sheet takes the raw `scale`. The glow and the coin icon get their size as a prop,
  // outside that sheet, and so need `s`.
  const { scale, s } = useScale();
  const styles = createMysteryBoxModalStyles(scale);
  // Multiplier and amount are shown whether or not `isWin` is true. `trialItem` may be missing,
  // and then its box is left out.
  const { isWin, multiplier, netPayout, trialItem } = result;
  const heading = useReadFirst();
  return (
    <View style={[StyleSheet.absoluteFill, styles.cover]}>
      <Animated.View style={[styles.prize, card, { borderColor: tier.color }, rise]}>
        <View style={styles.prizeChestBox}>
          <RarityGlow size={s(280)} rarity={isWin ? 'super_prize' : 'epic'} intensity={isWin ? 0.9 : 0.35} />
          <Image
            source={isWin ? require('@/assets/games/mystery-box/chest_gold.webp') : tier.iconAsset}
            contentFit="contain"
            style={styles.prizeChest}
          />
        </View>
        <Text ref={heading} accessibilityRole="header" style={styles.prizeTitle}>
          {isWin ? 'LUCKY CHEST OPENED!' : 'CHEST OPENED'}
        </Text>
        <Text style={styles.prizeMultiplier}>{`${multiplier}× Multiplier Drawn`}</Text>
        <View style={styles.prizeRow}>
          <CurrencyIcon type="gold" amount={netPayout} size={s(36)} />
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.prizeAmount}>
            {`${formatNumber(netPayout)} Gold Won`}
          </Text>
        </View>
        {trialItem && (
          <View style={styles.trial}>
            <Text style={styles.trialTitle}>🎁 BONUS TRIAL UNLOCKED!</Text>
            <Text style={styles.trialText}>{`${trialItem.name} (${trialItem.durationDays} Days)`}</Text>
          </View>
        )}
        <Pressable
          onPress={onContinue}
          style={[styles.continue, gradient(across(tier.grad)), { borderColor: tier.color }]}
        >
          <Text style={styles.openText}>Continue</Text>
        </Pressable>
      </Animated.View>
    </View>
  );
}
