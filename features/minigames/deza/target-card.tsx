/*
 * Draws one betting target as a pressable card that swells while it glows. All data comes in
 * through props, and a press is only reported through onPress, so the parent decides what is
 * staked. The sole thing kept here is the animated scale, which follows the glow: an effect starts
 * a spring, and the animated style applies its value to the whole card, including the winner's
 * tag.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { formatShort } from '@/lib/format-compact';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import type { DezaStyles } from './styles';
import { SPIN77_SYMBOLS, type Target } from './targets';

interface TargetCardProps {
  target: Target;
  styles: DezaStyles;
  /**
   * The figure to display, which can differ from target.pays; the card computes nothing with it.
   */
  multiplier: number;
  stake: number;
  isWinner: boolean;
  /** Whether the wheel stands on this target. The card glows until the next spin, also in the next round. */
  isLit: boolean;
  disabled: boolean;
  onPress: () => void;
}

/**
 * Must have an entry for each TargetKey, because the card looks up its gradient by key without a
 * fallback.
 */
const FACES = {
  watermelon: ['#1f9d5a', '#0b4a30'],
  77: [hues.amber[500], '#8a1c3a'],
  plum: ['#8b4df0', '#34127a'],
} as const;

export const TargetCard = memo((props: TargetCardProps) => {
  const { target, styles, multiplier, stake, isWinner, disabled, onPress } = props;
  // A winner glows even if the wheel is not reported as standing on it.
  const isGlowing = isWinner || props.isLit;
  const isSuper = target.key === '77';
  const scale = useSharedValue(1);
  // Runs when the glow changes, not on each render, so a new stake doesn't restart the spring.
  // With this low damping the card swings a little past 1.06 before it settles.
  useEffect(() => {
    scale.set(withSpring(isGlowing ? 1.06 : 1, { damping: 9, stiffness: 160, mass: 1 }));
  }, [isGlowing, scale]);
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // The 77 card is wider: with flex 1.2 of 3.2 in total it gets 37.5% of the free width, the
  // others 31.25% each. A disabled card is dimmed unless it has won. The stake row stays mounted
  // at 0 and is merely styled as hidden.
  return (
    <Animated.View style={[{ flex: isSuper ? 1.2 : 1 }, scaled]}>
      <Pressable
        accessibilityLabel={`Bet on ${target.name}`}
        accessibilityState={{ disabled, selected: stake > 0 }}
        disabled={disabled}
        onPress={onPress}
        style={({ pressed }) => [
          styles.card,
          stake > 0 && styles.staked,
          isGlowing && styles.glowing,
          disabled && !isWinner && styles.dimmed,
          pressed && styles.pressed,
        ]}
      >
        <LinearGradient colors={FACES[target.key]} style={[StyleSheet.absoluteFill, styles.face]} />
        <Text allowFontScaling={false} numberOfLines={1} style={styles.cardCaption}>
          {target.caption}
        </Text>
        <Image
          source={SPIN77_SYMBOLS[target.key]}
          contentFit="contain"
          style={isSuper ? styles.luckyPicture : styles.picture}
        />
        <Text allowFontScaling={false} numberOfLines={1} style={[styles.cardName, isSuper && styles.amber]}>
          {target.name}
        </Text>
        <Text allowFontScaling={false} numberOfLines={1} style={styles.cardPays}>
          {`${multiplier}× ${isSuper ? 'Super Win' : 'Multiplier'}`}
        </Text>
        <View style={[styles.stake, stake <= 0 && styles.hidden]}>
          <CurrencyIcon type="gold" amount={stake} size={12} />
          <Text allowFontScaling={false} style={styles.stakeText}>
            {formatShort(stake)}
          </Text>
        </View>
      </Pressable>
      {isWinner && (
        <View style={styles.tag}>
          <Text allowFontScaling={false} numberOfLines={1} style={styles.tagText}>
            {isSuper ? 'SUPER WIN! 👑' : 'WINNER! 🏆'}
          </Text>
        </View>
      )}
    </Animated.View>
  );
});
