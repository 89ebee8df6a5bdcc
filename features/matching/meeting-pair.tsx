import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { leftToRight } from '@/ui/identity/left-to-right';
import { useActive } from '@/ui/use-active';

const START_DISTANCE = 70;
const BEAT_DISTANCE = 5;
const BEAT = { duration: 620, easing: Easing.inOut(Easing.sin) };

interface MeetingPairProps {
  left: ReactNode;
  right: ReactNode;
  /** Appears between the two. */
  spark: ReactNode;
  gap?: number;
}

/** Animates two people moving towards each other. */
export function MeetingPair({ left, right, spark, gap = 30 }: MeetingPairProps) {
  const isActive = useActive({ allowWithSheet: true, requireFocus: false });
  const distance = useSharedValue(1);
  const beat = useSharedValue(0);
  const sparkScale = useSharedValue(0);

  useEffect(() => {
    distance.set(withSpring(0, { stiffness: 70, damping: 11, mass: 1 }));
    sparkScale.set(withDelay(260, withSpring(1, { stiffness: 190, damping: 9, mass: 0.8 })));
  }, [distance, sparkScale]);
  useEffect(() => {
    if (!isActive) return;
    beat.set(withRepeat(withTiming(1, BEAT), -1, true));
    return () => cancelAnimation(beat);
  }, [isActive, beat]);

  const fromLeft = useAnimatedStyle(() => ({
    opacity: 1 - 0.7 * distance.get(),
    transform: [{ translateX: -START_DISTANCE * distance.get() + BEAT_DISTANCE * beat.get() }],
  }));
  const fromRight = useAnimatedStyle(() => ({
    opacity: 1 - 0.7 * distance.get(),
    transform: [{ translateX: START_DISTANCE * distance.get() - BEAT_DISTANCE * beat.get() }],
  }));
  const between = useAnimatedStyle(() => ({
    opacity: Math.min(1, sparkScale.get()),
    transform: [{ scale: sparkScale.get() * (1 + 0.12 * beat.get()) }],
  }));
  return (
    <View style={[styles.row, leftToRight, { gap }]}>
      <Animated.View style={[styles.person, fromLeft]}>{left}</Animated.View>
      <Animated.View style={[styles.person, fromRight]}>{right}</Animated.View>
      <View style={styles.middle}>
        <Animated.View style={between}>{spark}</Animated.View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'center' },
  person: { flex: 1, alignItems: 'center' },
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
