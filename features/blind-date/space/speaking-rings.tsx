/*
 * Draws three rings that grow around a picture and fade as they grow. Each ring animates its own
 * scale and derives its opacity from it, so one shared value drives both. Whether somebody speaks
 * selects the target, the speed, the fading and the colour.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  type EasingFunction,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useActive } from '@/ui/use-active';

interface Pulse {
  /** The scale to which the ring grows. */
  to: number;
  duration: number;
  /** The ring's opacity at a given scale is `factor * (most - slope * scale)`. */
  light: [most: number, factor: number, slope: number];
}

/**
 * The first speaking ring has an opacity of 1.45 - 1 = 0.45 at scale 1 and 0 at 1.45, so it has
 * vanished before it jumps back. Keep `most` equal to `slope * to` for that.
 */
const RINGS: { speaking: Pulse; quiet: Pulse }[] = [
  {
    speaking: { to: 1.45, duration: 950, light: [1.45, 1, 1] },
    quiet: { to: 1.22, duration: 2000, light: [1.3, 1, 0.9] },
  },
  {
    speaking: { to: 1.68, duration: 1300, light: [1.68, 0.9, 1] },
    quiet: { to: 1.38, duration: 2500, light: [1.38, 0.8, 1] },
  },
  {
    speaking: { to: 1.92, duration: 1650, light: [1.92, 0.7, 1] },
    quiet: { to: 1.55, duration: 3000, light: [1.55, 0.6, 1] },
  },
];

const OUT: EasingFunction = Easing.out(Easing.ease);
const TO_AND_FRO: EasingFunction = Easing.inOut(Easing.ease);

/** Waves around the partner's picture: wide while somebody speaks, small otherwise. */
export const SpeakingRings = ({ size, isSpeaking }: { size: number; isSpeaking: boolean }) => (
  <View style={styles.rings}>
    {RINGS.map((ring) => (
      <Ring key={ring.speaking.to} size={size} isSpeaking={isSpeaking} {...ring} />
    ))}
  </View>
);

interface RingProps {
  size: number;
  isSpeaking: boolean;
  speaking: Pulse;
  quiet: Pulse;
}

function Ring({ size, isSpeaking, speaking, quiet }: RingProps) {
  const isActive = useActive();
  const scale = useSharedValue(1);
  const { to, duration, light } = isSpeaking ? speaking : quiet;
  useEffect(() => {
    if (!isActive) return;
    const easing = isSpeaking ? OUT : TO_AND_FRO;
    // Repeats without end. Speaking rings start over each time, like waves going outwards; quiet
    // ones swing back.
    scale.set(withRepeat(withTiming(to, { duration, easing }), -1, !isSpeaking));
    return () => cancelAnimation(scale);
  }, [isActive, isSpeaking, to, duration, scale]);
  const [most, factor, slope] = light;
  // After a change to quiet, a ring may still be wider than its new target: at 1.9, the third
  // would get 0.6 * (1.55 - 1.9), which is below zero.
  const pulsing = useAnimatedStyle(() => ({
    opacity: Math.max(0, factor * (most - slope * scale.get())),
    transform: [{ scale: scale.get() }],
  }));
  // Has to be a six-digit hex colour, because '40' is appended below as its alpha, about 25%.
  const color = isSpeaking ? '#ff5fae' : '#c58bff';
  return (
    <Animated.View
      style={[
        styles.ring,
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          borderColor: color,
          backgroundColor: `${color}40`,
        },
        pulsing,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  rings: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  ring: { position: 'absolute', borderWidth: 2 },
});
