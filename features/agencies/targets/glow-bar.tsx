/*
 * Draws a horizontal progress bar whose fill width is an animated percentage of its track. A
 * changed pct is clamped, and an effect then moves a shared value towards it; the animated style
 * turns that value into the width. Screen readers get the clamped target at once, not the moving
 * value.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { across, gradient } from '@/ui/identity/gradient';
import type { Palette } from './standing';

interface GlowBarProps {
  /** For screen readers: what the bar shows. */
  label: string;
  /** From 0 to 100. */
  pct: number;
  /**
   * The first colour also makes the glow, with 99 appended as alpha, so it has to be six-digit
   * hex.
   */
  colors: Palette;
  height?: number;
}

/** A bar that fills up when it appears, and animates every change. */
export function GlowBar({ label, pct, colors, height = 10 }: GlowBarProps) {
  const filled = Math.min(100, Math.max(0, pct));
  // Starts at 0, not at filled, so the first effect has a distance to animate.
  const shown = useSharedValue(0);
  useEffect(() => {
    shown.set(withTiming(filled, { duration: 900, easing: Easing.out(Easing.cubic) }));
  }, [filled, shown]);
  const width = useAnimatedStyle(() => ({ width: `${shown.get()}%` }));
  const borderRadius = height / 2;
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      accessibilityValue={{ min: 0, max: 100, now: Math.round(filled) }}
      style={[styles.track, { height, borderRadius }]}
    >
      <Animated.View
        style={[
          styles.fill,
          gradient(across(colors)),
          { borderRadius, boxShadow: `0px 0px 10px ${colors[0]}99` },
          width,
        ]}
      >
        <View style={[styles.sheen, { borderRadius }]} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  track: { width: '100%', backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  fill: { height: '100%' },
  sheen: { height: '45%', backgroundColor: 'rgba(255, 255, 255, 0.28)' },
});
