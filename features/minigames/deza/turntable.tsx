/*
 * Draws a prize wheel: a turning picture under a still frame, with blinking lamps on the rim. A
 * new angle from the view starts a timed rotation in a shared value, and that value drives both
 * the picture's transform and the calls to `onStep` as sectors go by. Steps therefore follow what
 * is on screen, not a timer of their own. The lamps run on a separate interval whose pace depends
 * on whether the wheel is turning.
 */
import { Image } from 'expo-image';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { SECTOR_DEGREES, type TurningWheel, type WheelView } from './turning-wheel';

/** Size of the turning part, relative to the frame around it. */
const WHEEL_SHARE = 0.838;

interface TurntableProps {
  size: number;
  view: WheelView;
  onStep: TurningWheel['step'];
}

export const Turntable = memo(
  ({ size, view: { angle, durationMs, isTurning, winner }, onStep }: TurntableProps) => {
    // Starts at the current angle, so a newly mounted wheel stands there at once instead of
    // turning in from zero.
    const rotation = useSharedValue(angle);
    useEffect(() => {
      const animation = {
        duration: durationMs,
        easing: Easing.out(Easing.cubic),
        // With reduced motion, the wheel would jump to the winner at the start of the spin.
        reduceMotion: ReduceMotion.Never,
      };
      rotation.set(withTiming(angle, animation));
    }, [angle, durationMs, rotation]);
    useAnimatedReaction(
      () => Math.floor(rotation.get() / SECTOR_DEGREES),
      (sector, before) => {
        // `before` is null on the first run, which must not count as a step. A frame that skips
        // several sectors still gives one call. The reaction runs on the UI thread, so the
        // callback is handed over to the JS thread.
        if (before !== null && sector !== before) scheduleOnRN(onStep);
      },
    );
    const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${rotation.get()}deg` }] }));
    // A size of 400 gives a side of 335 (335.2 rounded) and an edge of 32.5, which centres the
    // wheel.
    const side = Math.round(size * WHEEL_SHARE);
    const edge = (size - side) / 2;
    return (
      <View style={{ width: size, height: size }}>
        <View
          style={[styles.halo, { borderRadius: size / 2 }, isTurning && styles.turning, winner && styles.won]}
        />
        <Animated.View style={[styles.wheel, { left: edge, top: edge, width: side, height: side }, turned]}>
          <Image
            source={require('@/assets/games/fruit_lucky77/bigImage/turntable_in.png')}
            style={StyleSheet.absoluteFill}
          />
        </Animated.View>
        <View style={[StyleSheet.absoluteFill, styles.frame]}>
          <Image
            source={require('@/assets/games/fruit_lucky77/bigImage/turntable_out.png')}
            style={StyleSheet.absoluteFill}
          />
        </View>
        <Lamps isFast={isTurning} />
      </View>
    );
  },
);

const LAMPS = 18;

/** The lamps on the rim. Every other lamp is lit, and they swap regularly. */
function Lamps({ isFast }: { isFast: boolean }) {
  const [litHalf, setLitHalf] = useState(0);
  useEffect(() => {
    // A change of pace restarts the interval but keeps `litHalf`, so the lamps do not jump.
    const timer = setInterval(() => setLitHalf((last) => 1 - last), isFast ? 220 : 800);
    return () => clearInterval(timer);
  }, [isFast]);
  return [0, 1].map((half) => <HalfOfLamps key={half} half={half} isLit={half === litHalf} />);
}

const HalfOfLamps = memo(({ half, isLit }: { half: number; isLit: boolean }) => (
  <View style={[StyleSheet.absoluteFill, styles.frame, !isLit && styles.dark]}>
    <Svg width="100%" height="100%" viewBox="-340 -340 680 680">
      {Array.from({ length: LAMPS / 2 }, (_, i) => {
        // Neighbouring lamps are 20° apart and the halves interleave: half 0 has 10°, 50° and so
        // on, half 1 has 30°, 70° and so on.
        const angle = ((2 * i + half + 0.5) / LAMPS) * 2 * Math.PI;
        // Angles run clockwise from the top. The glow reaches 312 + 22 = 334 units, just inside
        // the view box's 340.
        const [cx, cy] = [Math.sin(angle) * 312, -Math.cos(angle) * 312];
        return [
          <Circle key={`${i}a`} cx={cx} cy={cy} r={22} fill="#ffe07a" fillOpacity={0.35} />,
          <Circle key={`${i}b`} cx={cx} cy={cy} r={10} fill="#fffbe6" />,
        ];
      })}
    </Svg>
  </View>
));

const styles = StyleSheet.create({
  halo: { ...StyleSheet.absoluteFill, boxShadow: '0px 6px 30px rgba(255, 90, 138, 0.45)' },
  turning: { boxShadow: '0px 0px 46px rgba(255, 200, 60, 0.65)' },
  won: { boxShadow: '0px 0px 60px rgba(255, 215, 90, 0.95)' },
  wheel: { position: 'absolute' },
  frame: { pointerEvents: 'none' },
  dark: { opacity: 0 },
});
