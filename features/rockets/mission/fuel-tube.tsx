/*
 * Draws a vertical fuel gauge between two metal caps, filled from the bottom to a given
 * percentage. A single clamped value drives the height of the fill, the badge and the progress
 * reported to screen readers. The glowing line on top of the fill is a component of its own,
 * mounted only while there is fuel.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useLoop } from './use-loop';

/**
 * Shared by both caps; the pipe below repeats its darkest colour.
 */
const METAL = ['#f3e9ff', '#9a82c8', '#57418c'] as const;

export const FuelReactorTube = memo(function FuelReactorTube({ percent }: { percent: number }) {
  // Keeps the fill inside the tube and the reported progress within its stated range: 130 becomes
  // 100 and -5 becomes 0. The value is not rounded here, so 42.5 is drawn and labelled as 42.5%
  // but announced as 43.
  const value = Math.min(100, Math.max(0, percent));
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel="Fuel"
      accessibilityValue={{ min: 0, max: 100, now: Math.round(value) }}
      style={styles.tube}
    >
      <LinearGradient colors={METAL} style={styles.cap} />
      <View style={styles.body}>
        <View style={[styles.fill, { height: `${value}%` }]}>
          <LinearGradient
            colors={['#ff8fd0', '#e132c4', '#8a2be2', '#3d0f8c']}
            style={StyleSheet.absoluteFill}
          />
          {value > 0 && <Surface />}
        </View>
        <View style={styles.gloss} />
      </View>
      <LinearGradient colors={METAL} style={styles.cap} />
      <View style={styles.pipe} />
      <View style={styles.badge}>
        <Text numberOfLines={1} style={styles.badgeText}>{`${value}%`}</Text>
      </View>
    </View>
  );
});

/**
 * Kept separate because hooks cannot be called conditionally. Mounting it only above zero means an
 * empty tube runs no animation.
 */
function Surface() {
  const glow = useLoop(0.7, 1, 0.65, 900);
  const pulse = useAnimatedStyle(() => ({ opacity: glow.get() }));
  return <Animated.View style={[styles.surface, pulse]} />;
}

/**
 * The body has a fixed height for the fill's percentage to refer to, and aligns its content to the
 * end so that the fill grows upwards. The gradient is positioned absolutely, which leaves the
 * glowing surface as the first child in the flow, at the top edge of the fill.
 */
const styles = StyleSheet.create({
  tube: { width: 48, alignItems: 'center' },
  cap: { width: 36, height: 12, borderRadius: 6 },
  body: {
    width: 28,
    height: 160,
    justifyContent: 'flex-end',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(233, 213, 255, 0.4)',
    backgroundColor: 'rgba(12, 4, 34, 0.75)',
  },
  fill: { overflow: 'hidden' },
  gloss: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 4,
    width: 4,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  surface: {
    height: 3,
    backgroundColor: hues.white,
    boxShadow: '0px 0px 8px #ff9ee5',
  },
  pipe: { width: 12, height: 10, backgroundColor: '#57418c' },
  badge: {
    position: 'absolute',
    bottom: 32,
    minWidth: 40,
    alignItems: 'center',
    paddingHorizontal: 4,
    paddingVertical: 1,
    borderRadius: 9,
    borderWidth: 1,
    borderColor: '#ff9ee5',
    backgroundColor: '#2a0a52',
  },
  badgeText: { fontSize: 11, lineHeight: 15, fontWeight: '800', color: hues.white },
});
