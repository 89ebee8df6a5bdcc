/*
 * Plays a short burst over one cell: a white flash, a growing ring and eight sparks that fly
 * outwards. A single progress value from 0 to 1 drives them all, so they can't drift apart.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { hues } from '@/ui/theme';

/**
 * Eight directions, 45 degrees apart.
 */
const SPARKS = Array.from({ length: 8 }, (_, i) => (i * Math.PI) / 4);

interface CaptureBurstProps {
  /** The top left corner of the cell. */
  x: number;
  /**
   * In points and not in cells, because both coordinates are used directly as `left` and `top`.
   */
  y: number;
  size: number;
  color: string;
}

/** A flash with sparks where a pawn was captured. */
export function CaptureBurst({ x, y, size, color }: CaptureBurstProps) {
  const progress = useSharedValue(0);
  // Runs once for each mount, so another burst needs a new instance. At the end everything is
  // fully transparent but still mounted, and removing it is up to the parent.
  useEffect(() => {
    progress.set(withTiming(1, { duration: 620, easing: Easing.out(Easing.cubic) }));
  }, [progress]);
  const ring = useAnimatedStyle(() => ({
    opacity: 0.9 * (1 - progress.get()),
    transform: [{ scale: 0.4 + 2.2 * progress.get() }],
  }));
  // Fades three times as fast as the progress and is gone at about 0.28. `Math.max` keeps the
  // opacity from going negative after that.
  const flash = useAnimatedStyle(() => ({
    opacity: Math.max(0, 0.85 - 3 * progress.get()),
    transform: [{ scale: 0.6 + 1.4 * progress.get() }],
  }));
  const wide = 1.4 * size;
  return (
    <View style={[styles.place, { left: x, top: y, width: size, height: size }]}>
      <Animated.View style={[styles.flash, { width: wide, height: wide, borderRadius: wide / 2 }, flash]} />
      <Animated.View
        style={[styles.ring, { width: size, height: size, borderRadius: size / 2, borderColor: color }, ring]}
      />
      {SPARKS.map((angle, i) => (
        <BurstSpark
          key={angle}
          angle={angle}
          size={size}
          color={i % 2 ? color : hues.white}
          progress={progress}
        />
      ))}
    </View>
  );
}

interface BurstSparkProps {
  angle: number;
  size: number;
  color: string;
  progress: SharedValue<number>;
}

function BurstSpark({ angle, size, color, progress }: BurstSparkProps) {
  // The shifts come before the scale, so the shrinking doesn't shorten the path. Angle 0 flies to
  // the right and a quarter turn flies down, as y grows downwards. With a size of 40, a spark ends
  // 46 points from the centre.
  const motion = useAnimatedStyle(() => {
    const p = progress.get();
    const reach = 1.15 * size * p;
    return {
      opacity: 1 - p,
      transform: [
        { translateX: Math.cos(angle) * reach },
        { translateY: Math.sin(angle) * reach },
        { scale: 1 - 0.7 * p },
      ],
    };
  });
  const side = 0.2 * size;
  return (
    <Animated.View
      style={[
        styles.spark,
        { width: side, height: side, borderRadius: side / 2, backgroundColor: color },
        motion,
      ]}
    />
  );
}

/**
 * The flash, ring and sparks are absolute without a position of their own, so the centring of
 * `place` puts them all on the middle of the cell.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    zIndex: 20,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  flash: { position: 'absolute', backgroundColor: 'rgba(255, 255, 255, 0.9)' },
  ring: { position: 'absolute', borderWidth: 4 },
  spark: { position: 'absolute' },
});
