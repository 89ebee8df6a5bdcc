/*
 * Draws the curve behind the rocket and the faint guide lines of the arena. The curve is a still
 * picture: during the flight only two nested views move, in opposite directions, driven by the
 * shared progress value, so React has nothing to render. Both pictures use the arena's units as
 * their viewBox and scale with their parent.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Defs, Line, LinearGradient, Path, Stop } from 'react-native-svg';
import { ARENA, FLIGHT_PATH, PAD, placeAt } from './flight-path';
import type { Flight } from './use-flight';

interface TrailProps {
  u: (units: number) => number;
  progress: Flight['progress'];
}

const { width, height } = ARENA;
const picture = { viewBox: `0 0 ${width} ${height}`, width: '100%', height: '100%' } as const;

/** Draws the whole trail once, and reveals it with a window that slides over it during the flight. */
export const Trail = memo(({ u, progress }: TrailProps) => {
  const [unit, full] = [u(1), u(width)];
  // The window's right edge ends up at the current point of the path. If the arena is 400 wide on
  // screen and that point is at 100, the window moves by -300 and shows 0 to 100, while the trail
  // moves by 300 and stays put.
  const windowStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: unit * placeAt(progress.get()).x - full }],
  }));
  // Moves against the window, so that the trail stays in its place.
  const trailStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: full - unit * placeAt(progress.get()).x }],
  }));
  return (
    <Animated.View style={[styles.window, windowStyle]}>
      <Animated.View style={[StyleSheet.absoluteFill, trailStyle]}>
        <Svg {...picture}>
          <Defs>
            <LinearGradient id="areaGradient" x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor="#38bdf8" stopOpacity={0.3} />
              <Stop offset="1" stopColor="#38bdf8" stopOpacity={0} />
            </LinearGradient>
            <LinearGradient id="curveGradient" x1="0" y1="1" x2="1" y2="0">
              <Stop offset="0" stopColor="#38bdf8" stopOpacity={0.9} />
              <Stop offset="0.6" stopColor="#fbbf24" stopOpacity={0.95} />
              <Stop offset="1" stopColor="#ef4444" />
            </LinearGradient>
          </Defs>
          <Path d={`${FLIGHT_PATH}V${PAD.y}z`} fill="url(#areaGradient)" />
          {GLOW.map(([strokeWidth, strokeOpacity]) => (
            <Path
              key={strokeWidth}
              d={FLIGHT_PATH}
              fill="none"
              stroke="#ff8a1c"
              strokeLinecap="round"
              {...{ strokeWidth, strokeOpacity }}
            />
          ))}
          <Path
            d={FLIGHT_PATH}
            fill="none"
            stroke="url(#curveGradient)"
            strokeWidth={3.5}
            strokeLinecap="round"
          />
        </Svg>
      </Animated.View>
    </Animated.View>
  );
});

/**
 * Drawn from wide to narrow under the sharp curve, so the opacities build up to about 0.41 where
 * all three overlap. The widths are also the React keys, so they must differ.
 */
const GLOW = [
  [22, 0.09],
  [14, 0.14],
  [8, 0.25],
] as const;

export const GuideLines = memo(() => (
  <View style={StyleSheet.absoluteFill}>
    <Svg {...picture}>
      {[70, 120, 170, 220].map((y) => (
        <Line
          key={y}
          x1={30}
          x2={514}
          y1={y}
          y2={y}
          stroke="#ffffff"
          strokeOpacity={0.07}
          strokeDasharray="4 4"
        />
      ))}
      <Line x1={30} x2={514} y1={PAD.y} y2={PAD.y} stroke="#ffffff" strokeOpacity={0.22} strokeWidth={1.5} />
    </Svg>
  </View>
));

/**
 * The hidden overflow cuts the trail off. Without it the two moves would cancel out and the whole
 * curve would show.
 */
const styles = StyleSheet.create({ window: { ...StyleSheet.absoluteFill, overflow: 'hidden' } });
