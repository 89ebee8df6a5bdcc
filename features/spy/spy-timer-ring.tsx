import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedProps,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { serverNow } from '@/lib/time/server-clock';
import { Text } from '@/ui/text';

const URGENT_PART = 0.3;
const URGENT_SECONDS = 5;
const Arc = Animated.createAnimatedComponent(Circle);

/**
 * Rounds to half a point. Each change draws the ring anew, and sixty a second for as long as a turn lasts would make phones
 * warm.
 */
function inSteps(length: number): number {
  'worklet';
  return Math.round(2 * length) / 2;
}

interface SpyTimerRingProps {
  /** In server time (ms). Without it, the ring stays full. */
  deadlineAt?: number;
  /** The duration of a full ring. */
  durationMs: number;
  size?: number;
  strokeWidth?: number;
  color?: string;
  urgentColor?: string;
}

/** A ring that shows the time left. */
export const SpyTimerRing = memo(function SpyTimerRing({
  deadlineAt,
  durationMs,
  size = 64,
  strokeWidth = 4,
  color = '#38bdf8',
  urgentColor = '#ef4444',
}: SpyTimerRingProps) {
  const full = Math.ceil(durationMs / 1000);
  const [seconds, setSeconds] = useState(full);
  const fill = useSharedValue(1);

  useEffect(() => {
    if (!deadlineAt) {
      fill.set(1);
      setSeconds(full);
      return;
    }
    let timer: ReturnType<typeof setTimeout>;
    const count = () => {
      const left = Math.max(0, deadlineAt - serverNow());
      setSeconds(Math.ceil(left / 1000));
      // Updates exactly when the displayed second changes.
      if (left > 0) timer = setTimeout(count, left % 1000 || 1000);
      return left;
    };
    const left = count();
    fill.set(Math.min(1, left / durationMs));
    if (left > 0) fill.set(withTiming(0, { duration: left, easing: Easing.linear }));
    return () => {
      clearTimeout(timer);
      cancelAnimation(fill);
    };
  }, [deadlineAt, durationMs, full, fill]);

  const radius = (size - strokeWidth) / 2;
  const length = 2 * Math.PI * radius;
  // The colour of an arc can't be animated, so one of two arcs is visible.
  const calm = useAnimatedProps(() => ({
    strokeDashoffset: inSteps(length * (1 - fill.get())),
    strokeOpacity: fill.get() >= URGENT_PART ? 1 : 0,
  }));
  const urgent = useAnimatedProps(() => ({
    strokeDashoffset: inSteps(length * (1 - fill.get())),
    strokeOpacity: fill.get() < URGENT_PART && fill.get() > 0 ? 1 : 0,
  }));
  const circle = { cx: size / 2, cy: size / 2, r: radius, strokeWidth, fill: 'none' } as const;
  const arc = { ...circle, strokeLinecap: 'round', strokeDasharray: `${length} ${length}` } as const;
  return (
    <View
      accessible
      accessibilityRole="timer"
      accessibilityLabel={`${seconds} seconds left`}
      style={{ width: size, height: size, alignItems: 'center', justifyContent: 'center' }}
    >
      <Svg width={size} height={size} style={styles.ring}>
        <Circle {...circle} stroke="rgba(255, 255, 255, 0.15)" />
        <Arc {...arc} stroke={color} animatedProps={calm} />
        <Arc {...arc} stroke={urgentColor} animatedProps={urgent} />
      </Svg>
      <Text style={[styles.seconds, seconds <= URGENT_SECONDS && { color: urgentColor }]}>
        {`${seconds}s`}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  ring: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
  seconds: {
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
    color: '#FFFFFF',
  },
});
