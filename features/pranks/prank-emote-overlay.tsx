import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { playEncryptedSound } from '@/lib/assets';
import { tapWarning } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import type { Prank } from '@/store/room.store';
import { SETTLING } from '@/ui/spring';
import { Text } from '@/ui/text';
import { prankLook } from './prank-table';

const FLIGHT = { duration: 650, easing: Easing.bezier(0.25, 0.1, 0.25, 1) };
const BOUNCE = { ...SETTLING, stiffness: 266, damping: 13 };
const HOLD_MS = 1_200;
const SHRINK = { duration: 300 };
/** How far the throw rises above the higher one of its two ends. */
const RISE = 50;

interface PrankEmoteOverlayProps {
  activePrank: Prank | null;
  onFinished: () => void;
  /** Ends when the prank lands, without the final burst. */
  flightOnly?: boolean;
}

/** Animates a prank that one user throws at another. */
export function PrankEmoteOverlay({ activePrank, onFinished, flightOnly = false }: PrankEmoteOverlayProps) {
  const { width, height } = useWindowDimensions();
  const progress = useSharedValue(0);
  const burst = useSharedValue(0);
  const [landed, setLanded] = useState<Prank | null>(null);

  const land = useEvent((prank: Prank) => {
    const { sound } = prankLook(prank);
    setLanded(prank);
    tapWarning();
    if (sound) void playEncryptedSound(sound).catch(() => {});
    if (flightOnly) onFinished();
  });
  const finish = useEvent(onFinished);

  useEffect(() => {
    if (!activePrank) return;
    // A callback of an interrupted throw must not end the new one.
    let isCurrent = true;
    const end = () => {
      if (isCurrent) finish();
    };
    const arrive = () => {
      if (!isCurrent) return;
      land(activePrank);
      if (flightOnly) return;
      const shrink = withTiming(0, SHRINK, (isComplete) => {
        'worklet';
        if (isComplete) scheduleOnRN(end);
      });
      // With reduced motion, the prank doesn't fly, but can still be seen where it lands.
      burst.set(withSequence(ReduceMotion.Never, withSpring(1.4, BOUNCE), withDelay(HOLD_MS, shrink)));
    };
    burst.set(0);
    progress.set(0);
    progress.set(
      withTiming(1, FLIGHT, (isComplete) => {
        'worklet';
        if (isComplete) scheduleOnRN(arrive);
      }),
    );
    return () => {
      isCurrent = false;
      cancelAnimation(progress);
      cancelAnimation(burst);
    };
  }, [activePrank, flightOnly, burst, progress]);

  const startX = activePrank?.startX ?? 0.5 * width;
  const startY = activePrank?.startY ?? 0.75 * height;
  const targetX = activePrank?.targetX ?? 0.5 * width;
  const targetY = activePrank?.targetY ?? 0.35 * height;
  // In right-to-left languages "left" is measured from the right, so positions are relative to the middle.
  const middle = width / 2;
  const flight = useAnimatedStyle(() => {
    const done = progress.get();
    const top = Math.min(startY, targetY) - RISE;
    return {
      transform: [
        // Half of the emoji's width is added: its left edge follows the path, not its middle.
        { translateX: startX + (targetX - startX) * done - middle + 25 },
        { translateY: interpolate(done, [0, 0.4, 1], [startY, top, targetY]) },
        { rotate: `${720 * done}deg` },
      ],
    };
  });
  const landing = useAnimatedStyle(() => {
    const size = burst.get();
    return {
      opacity: interpolate(size, [0, 0.2, 1, 1.4], [0, 1, 1, 0.9]),
      transform: [{ translateX: targetX - middle }, { scale: size }],
    };
  });

  if (!activePrank) return null;
  const { emoji } = prankLook(activePrank);
  return (
    <View style={styles.overlay}>
      {landed === activePrank ? (
        <Animated.View style={[styles.burst, { top: targetY - 45 }, landing]}>
          <View style={styles.disc} />
          <Text style={styles.large}>{emoji}</Text>
        </Animated.View>
      ) : (
        <Animated.View style={[styles.flying, flight]}>
          <Text style={styles.small}>{emoji}</Text>
        </Animated.View>
      )}
    </View>
  );
}

const centred = { position: 'absolute', alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, zIndex: 900, pointerEvents: 'none' },
  flying: { ...centred, left: '50%', top: 0, width: 50, height: 50, marginLeft: -25 },
  small: { fontSize: 38, lineHeight: 48 },
  burst: { ...centred, left: '50%', width: 90, height: 90, marginLeft: -45 },
  disc: { ...centred, width: 80, height: 80, borderRadius: 40, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  large: { fontSize: 54, lineHeight: 68 },
});
