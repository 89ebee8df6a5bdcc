import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { Icon } from '@/ui/icon';
import { SETTLING, springOf } from '@/ui/spring';
import { colors } from '@/ui/theme';

/** The heart fades after its spring has come to rest, which takes about this long. */
const FADE_AFTER_MS = 620;
const FADE_MS = 350;

/** The heart that appears on a double tap. Calls `onEnd` when it can be removed. */
export function HeartBurst({ size, onEnd }: { size: number; onEnd: () => void }) {
  const shown = useSharedValue(0);
  const style = useAnimatedStyle(() => ({
    opacity: Math.min(1, shown.get()),
    transform: [{ scale: 0.3 + 0.9 * shown.get() }],
  }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each burst
  useEffect(() => {
    shown.set(
      withSequence(
        withSpring(1, { ...SETTLING, ...springOf(4, 120) }),
        withDelay(200, withTiming(0, { duration: FADE_MS })),
      ),
    );
    const timer = setTimeout(onEnd, FADE_AFTER_MS + FADE_MS * 2);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Animated.View style={[styles.heart, style]}>
      <Icon name="heart" size={size} color={colors.accent.heart} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  heart: { position: 'absolute', top: '35%', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
});
