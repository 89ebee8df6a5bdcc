/*
 * Draws three bars that stretch from their foot to show that a user is in a room. The parent works
 * out their size and decides from useActive and the reduced motion setting whether they move. Each
 * bar then runs its own endless animation on a shared value, or stands still at its middle height.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { registerActiveAnimation } from '@/lib/perf-counters';
import { useActive } from '@/ui/use-active';

const PINK = '#ff4fa3';
const easing = Easing.inOut(Easing.quad);

/** How each bar moves between two shares of its height. */
const BARS = [
  { low: 0.3, high: 1, period: 420, delay: 0 },
  { low: 0.45, high: 1, period: 520, delay: 140 },
  { low: 0.25, high: 0.9, period: 470, delay: 70 },
] as const;

interface RoomPresenceBarsProps {
  ownRoom?: boolean;
  size?: number;
}

/** Animated bars for a user who is in a room. If it is their own, a house is drawn around them. */
export function RoomPresenceBars({ ownRoom = false, size = 24 }: RoomPresenceBarsProps) {
  const isStill = useReducedMotion();
  const isDancing = useActive() && !isStill;
  useEffect(() => {
    // What the call returns becomes the effect's cleanup, so it runs when the bars stop or
    // unmount.
    if (isDancing) return registerActiveAnimation('RoomPresenceBars');
  }, [isDancing]);

  const unit = size / 24;
  // Inside the house the measures scale with the 24-unit drawing. At size 24 the bars take 3 × 2.4
  // + 2 × 1.7 = 10.6, which fits between the walls at 5.2 and 18.8. Without a house, the minimums
  // of 3 and 2 keep bars and gaps visible at small sizes.
  const bar = ownRoom
    ? { width: 2.4 * unit, height: 8 * unit, gap: 1.7 * unit, bottom: 4 * unit }
    : {
        width: Math.max(3, Math.round(size / 7)),
        height: 0.85 * size,
        gap: Math.max(2, Math.round(size / 10)),
        bottom: 0,
      };
  return (
    <View
      accessible
      accessibilityLabel={ownRoom ? 'In their own room' : 'In a room'}
      style={{ width: size, height: size }}
    >
      {ownRoom && (
        <Svg width={size} height={size} viewBox="0 0 24 24" style={StyleSheet.absoluteFill}>
          <Path
            d="M2.5 11.2L12 3L21.5 11.2M5.2 9.6V20.2H18.8V9.6"
            fill="none"
            stroke={PINK}
            strokeWidth={1.9}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </Svg>
      )}
      <View style={[styles.bars, { gap: bar.gap, bottom: bar.bottom }]}>
        {BARS.map((dance) => (
          <Bar key={dance.period} {...dance} width={bar.width} height={bar.height} isDancing={isDancing} />
        ))}
      </View>
    </View>
  );
}

interface BarProps {
  low: number;
  high: number;
  period: number;
  delay: number;
  width: number;
  height: number;
  isDancing: boolean;
}

function Bar({ low, high, period, delay, width, height, isDancing }: BarProps) {
  const share = useSharedValue(low);
  const scaled = useAnimatedStyle(() => ({ transform: [{ scaleY: share.get() }] }));
  useEffect(() => {
    // For the first bar this is (0.3 + 1) / 2 = 0.65.
    const middle = (low + high) / 2;
    if (!isDancing) {
      share.set(middle);
      return;
    }
    share.set(low);
    // The first bar takes 420 + 336 + 252 = 1008 ms a round, the others 1248 and 1128, so they
    // don't stay in step.
    const round = withSequence(
      withTiming(high, { duration: period, easing }),
      withTiming(low, { duration: period * 0.8, easing }),
      withTiming(middle, { duration: period * 0.6, easing }),
    );
    // The delay is outside the repeat, so it holds back only the first round.
    share.set(withDelay(delay, withRepeat(round, -1)));
    // A repeat count of -1 has no end, so the animation must be stopped here.
    return () => cancelAnimation(share);
  }, [isDancing, low, high, period, delay, share]);
  return <Animated.View style={[styles.bar, { width, height }, scaled]} />;
}

const styles = StyleSheet.create({
  bars: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
  bar: { borderRadius: 2, backgroundColor: PINK, transformOrigin: 'bottom' },
});
