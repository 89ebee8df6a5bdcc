/*
 * Draws a wheel of fading rays and rotates it through a shared value while `useActive` reports
 * true. The drawing itself stays the same; only the wrapping view turns.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Defs, G, Path, RadialGradient, Stop } from 'react-native-svg';
import { useActive } from '@/ui/use-active';

/**
 * Start angles in degrees, 360 / 14 or about 25.7 apart, from 0 to about 334.3.
 */
const RAYS = Array.from({ length: 14 }, (_, i) => (i * 360) / 14);
/**
 * Linear easing keeps the speed constant, so the seam between two turns can't be seen.
 */
const TURN = { duration: 26_000, easing: Easing.linear };

/** Slowly turning rays behind something special. */
export function GlowRays({ size, color }: { size: number; color: string }) {
  const isActive = useActive({ allowWithSheet: true, requireFocus: false });
  const turn = useSharedValue(0);
  useEffect(() => {
    if (!isActive) return;
    // Starts from the current angle, so the rays don't jump after a pause. Each repetition goes
    // back by exactly 360 degrees, which looks the same; -1 repeats endlessly.
    turn.set(withRepeat(withTiming(turn.get() + 360, TURN), -1));
    return () => cancelAnimation(turn);
  }, [isActive, turn]);
  const turning = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get()}deg` }] }));
  // The negative margin of half the size centers the view on the 50% position.
  return (
    <Animated.View style={[styles.rays, { width: size, height: size, margin: -size / 2 }, turning]}>
      <Svg width={size} height={size} viewBox="-100 -100 200 200">
        <Defs>
          <RadialGradient id="ray" gradientUnits="userSpaceOnUse" cx={0} cy={0} r={100}>
            <Stop offset={0} stopColor={color} stopOpacity={0.55} />
            <Stop offset={0.45} stopColor={color} stopOpacity={0.18} />
            <Stop offset={1} stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        {RAYS.map((angle) => (
          <G key={angle} rotation={angle}>
            <Path d="M0 0L-11 -100H11z" fill="url(#ray)" />
          </G>
        ))}
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  rays: { position: 'absolute', left: '50%', top: '50%', pointerEvents: 'none' },
});
