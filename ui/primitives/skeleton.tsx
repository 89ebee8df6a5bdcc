import { useEffect } from 'react';
import { type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { registerActiveAnimation } from '@/lib/perf-counters';
import { colors, radii } from '../theme';
import { useActive } from '../use-active';

const PULSE_FROM = 0.3;
const PULSE_TO = 0.75;
const AT_REST = 0.4;
const pulse = { duration: 800, easing: Easing.inOut(Easing.ease) };

interface SkeletonProps {
  width?: DimensionValue;
  height?: DimensionValue;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
}

/** A pulsing placeholder for content that is still loading. */
export function Skeleton({ width = '100%', height = 16, borderRadius = radii.sm, style }: SkeletonProps) {
  const prefersReducedMotion = useReducedMotion();
  const isActive = useActive({ allowWithSheet: true });
  const isPulsing = isActive && !prefersReducedMotion;
  const opacity = useSharedValue(PULSE_FROM);

  useEffect(() => {
    if (!isPulsing) {
      cancelAnimation(opacity);
      opacity.set(AT_REST);
      return;
    }
    opacity.set(withRepeat(withTiming(PULSE_TO, pulse), -1, true));
    const release = registerActiveAnimation('Skeleton:pulse');
    return () => {
      cancelAnimation(opacity);
      release();
    };
  }, [isPulsing, opacity]);

  const light = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <View style={[styles.block, { width, height, borderRadius }, style]}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.light, { borderRadius }, light]} />
    </View>
  );
}

interface SkeletonCircleProps {
  size?: number;
  style?: StyleProp<ViewStyle>;
}

export const SkeletonCircle = ({ size = 44, style }: SkeletonCircleProps) => (
  <Skeleton width={size} height={size} borderRadius={size / 2} style={style} />
);

export const SkeletonText = ({
  width = '75%',
  height = 14,
  style,
}: Pick<SkeletonProps, 'width' | 'height' | 'style'>) => (
  <Skeleton width={width} height={height} style={style} />
);

const styles = StyleSheet.create({
  block: { backgroundColor: colors.background.elevated, overflow: 'hidden' },
  light: { backgroundColor: 'rgba(255, 255, 255, 0.12)' },
});
