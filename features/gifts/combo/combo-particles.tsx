import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const COUNT = 12;
const REACH = 44;
const BURST = { duration: 600, easing: Easing.out(Easing.quad) };
const ANGLES = Array.from({ length: COUNT }, (_, index) => (index * 2 * Math.PI) / COUNT);

function Dot({ angle, color, progress }: { angle: number; color: string; progress: SharedValue<number> }) {
  const flight = useAnimatedStyle(() => {
    const p = progress.get();
    return {
      opacity: Math.max(0, 1 - p),
      transform: [
        { translateX: Math.cos(angle) * REACH * p },
        { translateY: Math.sin(angle) * REACH * p },
        { scale: Math.max(0, 1 - 0.45 * p) },
      ],
    };
  });
  return <Animated.View style={[styles.dot, { backgroundColor: color }, flight]} />;
}

/** Sparks around the combo button. */
export function ComboParticles({ onDone }: { onDone: () => void }) {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(
      withTiming(1, BURST, (isComplete) => {
        'worklet';
        if (isComplete) scheduleOnRN(onDone);
      }),
    );
    return () => cancelAnimation(progress);
  }, [onDone, progress]);
  return (
    <View style={styles.place}>
      {ANGLES.map((angle, index) => (
        <Dot key={angle} angle={angle} color={index % 2 === 0 ? '#FFD54A' : '#FF3D71'} progress={progress} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  dot: { position: 'absolute', width: 6, height: 6, borderRadius: 3 },
});
