import type { ViewProps } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { useActive } from '@/ui/use-active';

const styles = css.create({
  dance: {
    animationName: { from: { transform: [{ scaleY: 0.4 }] }, to: { transform: [{ scaleY: 1 }] } },
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  },
});

/** Moves up or down once in `ms`. Pauses on hidden tabs and under other screens, where a phone would keep drawing it. */
export function DancingBar({ ms, style }: { ms: number; style: ViewProps['style'] }) {
  const animationPlayState = useActive({ allowWithSheet: true }) ? 'running' : 'paused';
  return <Animated.View style={[style, styles.dance, { animationDuration: ms, animationPlayState }]} />;
}
