import { Image } from 'expo-image';
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { ARENA } from './flight-path';
import type { Flight } from './use-flight';

const PICTURE_HEIGHT = 2_100;
/**
 * After so many seconds of flight, this much of the picture is hidden above the arena, in units. The rocket passes a
 * town, clouds and planets on its way to deep space.
 */
const SECONDS = [0, 1.5, 6, 12, 20, 34, 66];
const HIDDEN_HEIGHTS = [1_750, 1_690, 1_400, 1_040, 720, 300, 0];

interface SkyProps {
  u: (units: number) => number;
  seconds: Flight['seconds'];
  isFlying: boolean;
}

/** The background, which moves down as the rocket climbs. */
export const Sky = memo(({ u, seconds, isFlying }: SkyProps) => {
  const unit = u(1);
  const climb = useAnimatedStyle(() => ({
    transform: [{ translateY: -unit * interpolate(seconds.get(), SECONDS, HIDDEN_HEIGHTS) }],
  }));
  return (
    <View style={styles.sky}>
      <Animated.View style={[{ width: u(ARENA.width), height: u(PICTURE_HEIGHT) }, climb]}>
        <Image
          source={require('@/assets/games/crash_rocket/rocket_sky.webp')}
          contentFit="fill"
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
      {isFlying && <SpeedLines u={u} seconds={seconds} />}
    </View>
  );
});

/** How far the lines move before the animation starts again. */
const STEP = 175;
/** An SVG path. Each row is a line: x, y, length. */
const LINES = [
  [30, 40, 46],
  [96, 128, 30],
  [150, 18, 62],
  [214, 96, 36],
  [262, 152, 50],
  [330, 60, 34],
  [392, 130, 58],
  [448, 22, 40],
  [506, 90, 48],
]
  .flatMap(([x = 0, y = 0, length = 0]) =>
    // Repeated along the direction of movement, so that the animation loops seamlessly.
    [-2, -1, 0, 1, 2, 3].map((copy) => {
      const [left, top] = [x - copy * STEP, y + copy * STEP];
      return `M${left} ${top}l${-length} ${length}`;
    }),
  )
  .join('');

function SpeedLines({ u, seconds }: Omit<SkyProps, 'isFlying'>) {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withRepeat(withTiming(1, { duration: 420, easing: Easing.linear }), -1));
    return () => cancelAnimation(progress);
  }, [progress]);
  const step = u(STEP);
  const rush = useAnimatedStyle(() => ({
    opacity: interpolate(seconds.get(), [0.6, 5, 20], [0, 0.28, 0.65], 'clamp'),
    transform: [{ translateX: -step * progress.get() }, { translateY: step * progress.get() }],
  }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { overflow: 'visible' }, rush]}>
      <Svg
        width={u(ARENA.width)}
        height={u(ARENA.height)}
        viewBox={`0 0 ${ARENA.width} ${ARENA.height}`}
        style={styles.lines}
      >
        <Path d={LINES} stroke="#ffffff" strokeWidth={1.6} strokeLinecap="round" strokeOpacity={0.8} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  sky: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  lines: { overflow: 'visible' },
});
