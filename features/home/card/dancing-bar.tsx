import type { ViewProps } from 'react-native';
import Animated, { css } from 'react-native-reanimated';

const styles = css.create({
  dance: {
    animationName: { from: { transform: [{ scaleY: 0.4 }] }, to: { transform: [{ scaleY: 1 }] } },
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  },
});

/** Goes up or down in `ms`. */
export const DancingBar = ({ ms, style }: { ms: number; style: ViewProps['style'] }) => (
  <Animated.View style={[style, styles.dance, { animationDuration: ms }]} />
);
