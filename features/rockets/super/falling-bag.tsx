/*
 * Draws one bag that falls down the screen after its own delay and bursts when it is touched.
 * Shared values carry the position, size, opacity and spark progress, so the moving frames need no
 * React render; one state flag records the catch. A press sets that flag, starts the pop
 * animations and reports the id to the parent. The popped bag stays mounted, faded out.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { springOf } from '@/ui/spring';
import { hues } from '@/ui/theme';

/**
 * The bag is 64 high, so at -70 its lower edge is 6 above the top of its parent and it enters from
 * out of sight.
 */
const ABOVE = -70;
const BELOW = 70;
const SPARK_REACH = 44;
/**
 * Degrees, one spark for each. They are also the React keys, so they must differ.
 */
const ANGLES = [0, 45, 90, 135, 180, 225, 270, 315];

export interface Bag {
  /** The server identifies the bag by this number. */
  id: number;
  x: number;
  delayMs: number;
  fallMs: number;
}

interface FallingBagProps {
  bag: Bag;
  screenHeight: number;
  onCatch: (id: number) => void;
}

/** The fall is animated on the UI thread. JavaScript only handles the tap. */
export const FallingBag = memo(function FallingBag({ bag, screenHeight, onCatch }: FallingBagProps) {
  const { id, x, delayMs, fallMs } = bag;
  const [isPopped, setPopped] = useState(false);
  const y = useSharedValue(ABOVE);
  const scale = useSharedValue(1);
  const opacity = useSharedValue(1);
  const burst = useSharedValue(0);

  // A changed dependency cancels the fall and starts the delay again from where the bag then is,
  // so the parent should keep these values steady.
  useEffect(() => {
    // Keeps falling with reduced motion: otherwise there would be nothing to catch.
    const fall = {
      duration: fallMs,
      easing: Easing.inOut(Easing.ease),
      reduceMotion: ReduceMotion.Never,
    };
    // The delay needs its own setting, as reduced motion would otherwise skip it.
    y.set(withDelay(delayMs, withTiming(screenHeight + BELOW, fall), ReduceMotion.Never));
    return () => cancelAnimation(y);
  }, [y, delayMs, fallMs, screenHeight]);

  const pop = () => {
    // One touch can call this on press-in and again on press. After the render that follows the
    // first call, the flag stops the second.
    if (isPopped) return;
    setPopped(true);
    scale.set(withSequence(withSpring(1.5, springOf(3, 120)), withTiming(0.1, { duration: 140 })));
    burst.set(withTiming(1, { duration: 380 }));
    // The fade ends at 220 + 160 = 380 ms, together with the burst.
    opacity.set(withDelay(220, withTiming(0, { duration: 160 })));
    onCatch(id);
  };

  // The shift stands before the scale so that the bag grows in place. The other way round, a y of
  // 400 at scale 1.5 would be drawn at 600.
  const place = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: y.get() }, { scale: scale.get() }],
  }));
  return (
    <Animated.View style={[styles.bag, { left: x }, place]}>
      <Pressable
        isPlain
        accessibilityLabel="Lucky bag"
        disabled={isPopped}
        hitSlop={12}
        // Catches the bag on touch, as it may have fallen further before the finger is lifted.
        onPressIn={pop}
        onPress={pop}
        style={styles.button}
      >
        <AssetImage uri="gifts/icons/gift_red_envelope_hand" width={52} height={52} animated={false} />
      </Pressable>
      {isPopped && ANGLES.map((angle) => <Spark key={angle} angle={angle} burst={burst} />)}
    </Animated.View>
  );
});

function Spark({ angle, burst }: { angle: number; burst: SharedValue<number> }) {
  const turn = (angle * Math.PI) / 180;
  const flight = useAnimatedStyle(() => {
    // Runs from 0 to 1. At 0.5 the spark for angle 0 is 22 to the right; angle 90 points down, as
    // y grows downwards.
    const share = burst.get();
    return {
      opacity: interpolate(share, [0, 0.7, 1], [1, 0.8, 0]),
      transform: [
        { translateX: Math.cos(turn) * SPARK_REACH * share },
        { translateY: Math.sin(turn) * SPARK_REACH * share },
        { scale: interpolate(share, [0, 0.4, 1], [0.4, 1.2, 0.2]) },
      ],
    };
  });
  return <Animated.View style={[styles.spark, flight]} />;
}

const styles = StyleSheet.create({
  bag: {
    position: 'absolute',
    top: 0,
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
  },
  button: { width: 60, height: 60, alignItems: 'center', justifyContent: 'center' },
  spark: {
    position: 'absolute',
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: hues.gold[600],
    boxShadow: '0px 0px 6px #ffd34e',
    pointerEvents: 'none',
  },
});
