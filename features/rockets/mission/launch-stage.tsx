/*
 * Draws the decorative scene around a rocket from gradients, plain views and one image per tier.
 * The stage paints its layers from back to front and puts the rocket last, over the pedestal. The
 * rocket runs two independent loops from `useLoop`, one for hovering and one for the flame, and
 * `useAnimatedStyle` turns their values into styles, so the motion needs no React renders.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { AssetImage } from '@/ui/media/asset-image';
import { hues } from '@/ui/theme';
import { useLoop } from './use-loop';

/**
 * How far the rocket rises at the top of its hover, in layout units.
 */
const LIFT = 11;

interface RocketProps {
  /** From 1 to 5. */
  tier: number;
}

/** The rocket of a tier, hovering with running engines. */
export const FloatingRocket = memo(function FloatingRocket({ tier }: RocketProps) {
  // Each way takes 1.8 s, so a full rise and fall takes 3.6 s.
  const bob = useLoop(0, 1, 0, 1800, 'sine');
  // The start of 0.7 lies within the range of 0.65 to 1 that `burning` takes as input. If these
  // bounds change, the input ranges there must follow, because `interpolate` extrapolates by
  // default.
  const flame = useLoop(0.7, 1, 0.65, 650);
  // The translation stands before the rotation, so the rocket moves straight up and not along its
  // tilted axis. Halfway up it is 5.5 higher and tilted by 1.2 degrees, at the top 11 higher and
  // tilted by -0.9.
  const flight = useAnimatedStyle(() => ({
    transform: [
      { translateY: -LIFT * bob.get() },
      { rotate: `${interpolate(bob.get(), [0, 0.5, 1], [0, 1.2, -0.9])}deg` },
    ],
  }));
  // A brighter flame is also larger. At 0.825, the middle of the range, both scales are 1; the
  // height varies more than the width.
  const burning = useAnimatedStyle(() => ({
    opacity: flame.get(),
    transform: [
      { scaleX: interpolate(flame.get(), [0.65, 1], [0.88, 1.12]) },
      { scaleY: interpolate(flame.get(), [0.65, 1], [0.82, 1.18]) },
    ],
  }));
  // The flame is a child of the hovering view, so it moves with the rocket. It comes before the
  // image, which therefore covers its upper part.
  return (
    <Animated.View style={[styles.rocket, flight]}>
      <Animated.View style={[styles.flame, burning]}>
        <LinearGradient colors={['#bff4ff', hues.blue[500], 'rgba(59, 130, 246, 0)']} style={styles.fill} />
      </Animated.View>
      <AssetImage uri={`rocket/icons/rocket_level${tier}`} width={180} height={180} animated={false} />
    </Animated.View>
  );
});

/**
 * The `key` on the rocket mounts a new one when the tier changes, so both loops start afresh with
 * the new picture.
 */
export const CyberLaunchStage = memo(function CyberLaunchStage({ tier }: RocketProps) {
  return (
    <View style={styles.stage}>
      <View style={styles.planet}>
        <LinearGradient colors={['#ffc2f2', '#a62fd0', '#3c0a78']} style={styles.globe} />
        <View style={styles.planetRing} />
      </View>
      <LinearGradient colors={['#ff8ae2', '#8a1fb0']} style={styles.orb} />
      {STARS.map((place) => (
        <View key={place.top} style={[styles.star, place]} />
      ))}
      <LinearGradient colors={['rgba(125, 225, 255, 0)', 'rgba(125, 225, 255, 0.22)']} style={styles.light} />
      <LinearGradient colors={['#8c4df2', '#34107c']} style={styles.pedestal}>
        <View style={styles.ring}>
          <LinearGradient colors={['#1b66d8', '#0c2a7c']} style={styles.disc} />
        </View>
        {LAMPS.map((place) => (
          <View key={place.start} style={[styles.lamp, place]} />
        ))}
      </LinearGradient>
      <FloatingRocket key={tier} tier={tier} />
    </View>
  );
});

/**
 * `top` also serves as the React key, so no two stars may share it. The same holds for `start` in
 * `LAMPS`.
 */
const STARS = [
  { top: 22, start: 66 },
  { top: 84, start: 26 },
  { top: 132, start: 196 },
];
/**
 * The lamps mirror each other on the pedestal, which is 200 wide: a lamp of width 6 at 158 leaves
 * 36 at the end, as much as the first has at the start.
 */
const LAMPS = [
  { start: 36, bottom: 7 },
  { start: 75, bottom: 2 },
  { start: 119, bottom: 2 },
  { start: 158, bottom: 7 },
];

/**
 * Absolute layers without `start` or `end` are centred by the stage's `alignItems`. The rocket's
 * top is at 242 - 40 - 180 = 22, so it stays inside the stage when it rises by 11.
 */
const styles = StyleSheet.create({
  fill: { flex: 1, borderRadius: 24 },
  stage: { width: 220, height: 242, alignItems: 'center', pointerEvents: 'none' },
  rocket: { position: 'absolute', bottom: 40, width: 180, height: 180 },
  flame: {
    position: 'absolute',
    bottom: 1,
    alignSelf: 'center',
    width: 48,
    height: 18,
    borderRadius: 24,
    boxShadow: '0px 2px 14px rgba(96, 190, 255, 0.75)',
  },
  planet: {
    position: 'absolute',
    top: 18,
    end: 10,
    width: 44,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    transform: [{ rotate: '-16deg' }],
  },
  globe: { width: 24, height: 24, borderRadius: 12 },
  planetRing: {
    position: 'absolute',
    width: 44,
    height: 11,
    borderRadius: 22,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 217, 245, 0.8)',
  },
  orb: {
    position: 'absolute',
    top: 46,
    start: 14,
    width: 15,
    height: 15,
    borderRadius: 8,
    boxShadow: '0px 0px 12px rgba(255, 95, 215, 0.8)',
  },
  star: {
    position: 'absolute',
    width: 3.5,
    height: 3.5,
    borderRadius: 2,
    backgroundColor: hues.white,
    boxShadow: '0px 0px 6px #ffffff',
  },
  light: {
    position: 'absolute',
    bottom: 24,
    width: 140,
    height: 140,
    borderBottomLeftRadius: 70,
    borderBottomRightRadius: 70,
  },
  pedestal: {
    position: 'absolute',
    bottom: 0,
    width: 200,
    height: 44,
    alignItems: 'center',
    borderRadius: 100,
    boxShadow: '0px 6px 22px rgba(140, 77, 242, 0.6)',
  },
  ring: {
    width: 170,
    height: 28,
    marginTop: 5,
    padding: 4,
    borderRadius: 85,
    borderWidth: 2.5,
    borderColor: '#5be7ff',
    boxShadow: '0px 0px 12px rgba(91, 231, 255, 0.8)',
  },
  disc: { flex: 1, borderRadius: 85 },
  lamp: {
    position: 'absolute',
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: '#bdf5ff',
    boxShadow: '0px 0px 8px #5be7ff',
  },
});
