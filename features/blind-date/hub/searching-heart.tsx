import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Icon } from '@/ui/icon';
import { useActive } from '@/ui/use-active';

const SIZE = 56;
const BEAT = { duration: 1_400, easing: Easing.out(Easing.quad) };

/** A heart that beats during the search. */
export function SearchingHeart() {
  const isActive = useActive({ allowWithSheet: true });
  const beat = useSharedValue(0);
  useEffect(() => {
    if (!isActive) return;
    beat.set(0);
    beat.set(withRepeat(withTiming(1, BEAT), -1));
    return () => cancelAnimation(beat);
  }, [isActive, beat]);
  const ring = useAnimatedStyle(() => ({
    opacity: 0.55 * (1 - beat.get()),
    transform: [{ scale: 1 + 1.1 * beat.get() }],
  }));
  const heart = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(beat.get(), [0, 0.5, 1], [1, 1.12, 1]) }],
  }));
  return (
    <View style={styles.place}>
      <Animated.View style={[styles.ring, ring]} />
      <Animated.View style={[styles.heart, heart]}>
        <Icon name="heart" size={28} />
      </Animated.View>
    </View>
  );
}

const disc = { width: SIZE, height: SIZE, borderRadius: SIZE / 2 } as const;

const styles = StyleSheet.create({
  place: { ...disc, margin: 26 },
  ring: { ...disc, position: 'absolute', backgroundColor: '#ff5fae' },
  heart: {
    ...disc,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#f0328c',
    boxShadow: '0px 0px 26px rgba(255, 61, 149, 0.9)',
  },
});
