/*
 * Adds moving light to the drawn badge by passing an overlay to `BadgeFace`. Steps below 7 get no
 * overlay and so run no animation, steps from 7 get a sweeping band, and steps from 12 also get
 * blinking dots. Both effects start when `isActive` becomes true, run a fixed number of times and
 * then rest.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { hues } from '../theme';
import { useActive } from '../use-active';
import { across, gradient, white } from './gradient';
import { BadgeFace, type BadgeFaceProps, faceMeasures } from './level-badge-face';
import { getLevelTier } from './level-rules';

const SWEEPS = 4;
const BLINKS = 6;
const sweep = { duration: 900, easing: Easing.inOut(Easing.quad) };

/** The drawn badge. On the higher steps, light moves over it. */
export function AnimatedLevelBadge(props: BadgeFaceProps) {
  const stepIndex = getLevelTier(props.level) - 1;
  const { height, minWidth } = faceMeasures(props);
  const isActive = useActive({ allowWithSheet: true });
  // Step 12 has two dots, step 13 three, and later steps four.
  const twinkles = stepIndex >= 12 ? Math.min(4, stepIndex - 10) : 0;
  return (
    <BadgeFace
      {...props}
      overlay={
        stepIndex >= 7 && (
          <>
            <Sweep
              width={minWidth}
              height={height}
              strength={0.22 + (stepIndex / 18) * 0.3}
              isActive={isActive}
            />
            {Array.from({ length: twinkles }, (_, i) => (
              <Twinkle key={i} index={i} height={height} isActive={isActive} />
            ))}
          </>
        )
      }
    />
  );
}

interface SweepProps {
  width: number;
  height: number;
  strength: number;
  isActive: boolean;
}

function Sweep({ width, height, strength, isActive }: SweepProps) {
  const progress = useSharedValue(0);
  useEffect(() => {
    if (!isActive) return;
    // One pass takes 900 ms, then waits 2400 ms and jumps back to 0. Four passes last about 13
    // seconds.
    const pass = withSequence(withTiming(1, sweep), withDelay(2400, withTiming(0, { duration: 0 })));
    progress.set(withRepeat(pass, SWEEPS));
    // Going back to 0 hides the band, which would otherwise freeze halfway across the badge.
    return () => {
      cancelAnimation(progress);
      progress.set(0);
    };
  }, [isActive, progress]);

  // The band shows only strictly between the two ends, so neither the wait at 1 nor the jump back
  // is seen. With a width of 50 it travels from -20 to 55.
  const moving = useAnimatedStyle(() => {
    const p = progress.get();
    return {
      opacity: p > 0 && p < 1 ? 1 : 0,
      transform: [{ translateX: (-0.4 + p * 1.5) * width }, { skewX: '-20deg' }],
    };
  });
  const band = gradient(across([white(0), white(Number(strength.toFixed(2))), white(0)]));
  return <Animated.View style={[styles.band, { width: height * 0.8 }, band, moving]} />;
}

interface TwinkleProps {
  index: number;
  height: number;
  isActive: boolean;
}

function Twinkle({ index, height, isActive }: TwinkleProps) {
  const opacity = useSharedValue(0.2);
  useEffect(() => {
    if (!isActive) return;
    const blink = withSequence(withTiming(1, { duration: 500 }), withTiming(0.15, { duration: 700 }));
    // Each dot starts 300 ms after the previous one, so they don't blink in step. Afterwards they
    // stay faintly visible at 0.15.
    opacity.set(withDelay(300 * index, withRepeat(blink, BLINKS)));
    return () => cancelAnimation(opacity);
  }, [isActive, index, opacity]);

  const blinking = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  const isOdd = index % 2 === 1;
  const side = Math.max(2, height * 0.11) + (isOdd ? 1 : 0);
  // Dots alternate between the upper and lower part. At height 16 they sit at 6, 17, 28 and 39
  // from the left, and at 2 or 10 from the top.
  const place = {
    width: side,
    height: side,
    borderRadius: side / 2,
    left: Math.round(height * 0.4) + index * Math.round(height * 0.68),
    top: Math.round(height * (isOdd ? 0.64 : 0.14)),
  };
  return <Animated.View style={[styles.dot, place, blinking]} />;
}

const styles = StyleSheet.create({
  band: { position: 'absolute', top: -2, bottom: -2, left: 0, pointerEvents: 'none' },
  dot: { position: 'absolute', backgroundColor: hues.white, pointerEvents: 'none' },
});
