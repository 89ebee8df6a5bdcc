import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';

/** A sprite sheet with all gems side by side. Below each one is its burst. */
const SHEET = require('@/assets/games/gem-cascade/gems.webp');
const SYMBOL_COUNT = 8;

interface PictureProps {
  symbol: number;
  size: number;
  isBurst?: boolean;
}

export const GemPicture = ({ symbol, size, isBurst = false }: PictureProps) => (
  <View style={{ width: size, height: size, overflow: 'hidden' }}>
    <Image
      source={SHEET}
      fadeDuration={0}
      resizeMode="stretch"
      style={{
        position: 'absolute',
        top: isBurst ? -size : 0,
        left: -symbol * size,
        width: SYMBOL_COUNT * size,
        height: 2 * size,
      }}
    />
  </View>
);

// The same animation wouldn't start again for an equal fall, so two that differ slightly alternate.
const falling = [0, 0.01].map((more) =>
  Array.from({ length: 7 }, (_, cells) => (size: number) => ({
    from: { transform: [{ translateY: -cells * size - more }] },
    to: { transform: [{ translateY: 0 }] },
  })),
);
const DROP = cubicBezier(0.3, 1.28, 0.62, 1);

interface GemProps {
  symbol: number;
  size: number;
  row: number;
  /** How many cells above its place the fall starts. */
  fall: number;
  fallMs: number;
  /** The number of the fall, so that an equal one starts a new animation. */
  turn: number;
  isGone: boolean;
}

export const Gem = memo(({ symbol, size, row, fall, fallMs, turn, isGone }: GemProps) => (
  <Animated.View
    style={[
      styles.gem,
      { top: row * size, opacity: isGone ? 0 : 1 },
      fall > 0 && {
        animationName: falling[turn % 2]![fall]!(size),
        animationDuration: `${fallMs}ms`,
        animationTimingFunction: DROP,
      },
    ]}
  >
    <GemPicture symbol={symbol} size={size} />
  </Animated.View>
));

const styles = StyleSheet.create({ gem: { position: 'absolute', left: 0 } });
