/*
 * Paints the night sky behind the game: layered gradients with 46 small stars on top. It takes no
 * touches, and the stars are recalculated from the window size when it renders.
 */
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { down, gradient } from '@/ui/identity/gradient';

const STARS = 46;

const sky = gradient(
  'radial-gradient(circle at 15% 16%, rgba(139, 92, 246, 0.4), rgba(139, 92, 246, 0) 52%)',
  'radial-gradient(circle at 90% 72%, rgba(20, 184, 166, 0.24), rgba(20, 184, 166, 0) 46%)',
  'radial-gradient(circle at 50% 46%, rgba(245, 158, 11, 0.16), rgba(245, 158, 11, 0) 44%)',
  down(['#1c1250', '#0f0b29', '#07060f']),
);

/** The random numbers have a fixed seed, so that the stars are always the same. */
function starsIn(width: number, height: number) {
  // Each star takes four numbers in a fixed order, so another call to `next` in between would move
  // all later stars. The first one is 1337 × 16,807 / 2,147,483,647, about 0.01, which puts the
  // first star near the left edge.
  let state = 1337;
  const next = () => {
    state = (state * 16_807) % 2_147_483_647;
    return state / 2_147_483_647;
  };
  return Array.from({ length: STARS }, () => ({
    cx: next() * width,
    cy: next() * height,
    r: 0.5 + 1.3 * next(),
    opacity: 0.18 + 0.55 * next(),
  }));
}

export const GemCascadeBackdrop = memo(() => {
  const { width, height } = useWindowDimensions();
  return (
    <View style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }, sky]}>
      <Svg width={width} height={height}>
        {starsIn(width, height).map((star) => (
          <Circle key={star.cx} {...star} fill="#ffffff" />
        ))}
      </Svg>
    </View>
  );
});
