import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';

/** One picture for all: the stones side by side, and below each how it bursts. */
const SHEET = require('@/assets/games/gem-cascade/gems.webp');
const STONES = 8;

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
        width: STONES * size,
        height: 2 * size,
      }}
    />
  </View>
);

// A fall that follows the same fall must begin anew, and only another animation does.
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
  /** It comes from so many cells above. */
  fall: number;
  fallMs: number;
  /** Of the fall, so that equal ones are told apart. */
  turn: number;
  isGone: boolean;
}

/** A stone in its place on the board. */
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
