import { StyleSheet, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { isLowEndDevice } from '@/lib/animation-slots';

const dance = css.keyframes({ from: { transform: [{ scaleY: 0.4 }] }, to: { transform: [{ scaleY: 1 }] } });

const motion = css.create(
  Object.fromEntries(
    [420, 560, 350].map((ms, bar) => [
      `bar${bar}`,
      {
        animationName: dance,
        animationDuration: ms,
        animationDirection: 'alternate',
        animationIterationCount: 'infinite',
        animationTimingFunction: 'ease-in-out',
      },
    ]),
  ),
);

/** The sound of a room, as three small bars. They dance where somebody is in. */
export function Bars({ color, moves = false }: { color: string; moves?: boolean }) {
  const isStill = !moves || isLowEndDevice;
  return (
    <View style={styles.bars}>
      {[7, 10, 6].map((height, bar) => {
        const look = [styles.bar, { height, backgroundColor: color }];
        return isStill ? (
          <View key={bar} style={look} />
        ) : (
          <Animated.View key={bar} style={[look, motion[`bar${bar}`]]} />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bars: { flexDirection: 'row', alignItems: 'flex-end', gap: 1.5, height: 10 },
  bar: { width: 2, borderRadius: 1, transformOrigin: 'bottom' },
});
