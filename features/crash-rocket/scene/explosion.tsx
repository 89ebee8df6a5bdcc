/*
 * Plays the burst at the point of the flight path that `progress` gives. One shared value, `run`,
 * goes from 0 to 1 and drives the flash, the wave and the fire, so their timing is set by the
 * ranges in the styles below. It starts when the component mounts, which the arena does on
 * entering the result phase.
 */
import { Image } from 'expo-image';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { ParticleBurst } from '@/features/minigames/round-decor';
import { hues } from '@/ui/theme';
import { placeAt } from './flight-path';
import type { Flight } from './use-flight';

/**
 * The easing is fast at first: `run` passes 0.7 after about 300 of the 900 ms, so the flash is
 * over in the first third.
 */
const RUN = { duration: 900, easing: Easing.out(Easing.cubic) };

interface ExplosionProps {
  /** False if the rocket burst before the game was opened. Then only the fire is shown. */
  hasSeenFlight: boolean;
  u: (units: number) => number;
  progress: Flight['progress'];
}

/** A flash, a shock wave, and a fire that stays. */
export function Explosion({ u, progress, hasSeenFlight }: ExplosionProps) {
  // Starting at 1 skips the animation: the wave has an opacity of 0 and the fire already has its
  // final scale of 1.55.
  const run = useSharedValue(hasSeenFlight ? 0 : 1);
  useEffect(() => {
    run.set(withTiming(1, RUN));
  }, [run]);
  const unit = u(1);
  const place = useAnimatedStyle(() => {
    const { x, y } = placeAt(progress.get());
    return { transform: [{ translateX: unit * x }, { translateY: unit * y }] };
  });
  const light = useAnimatedStyle(() => ({ opacity: interpolate(run.get(), [0, 0.12, 0.7], [0.9, 0.75, 0]) }));
  const wave = useAnimatedStyle(() => ({
    opacity: interpolate(run.get(), [0, 0.3, 1], [1, 0.8, 0]),
    transform: [{ scale: 0.2 + 4.2 * run.get() }],
  }));
  // The fire overshoots to 1.9, dips to 1.5 and settles at 1.55, where it stays because nothing
  // resets `run`.
  const fire = useAnimatedStyle(() => ({
    transform: [
      { scale: interpolate(run.get(), [0, 0.45, 0.8, 1], [0.2, 1.9, 1.5, 1.55]) },
      { rotate: `${24 * run.get()}deg` },
    ],
  }));
  // The parent has no size and sits on the burst point, so half the size is subtracted: a box of
  // 90 reaches from -45 to 45 around it.
  const centeredBox = (size: number) => ({
    position: 'absolute' as const,
    left: u(-size / 2),
    top: u(-size / 2),
    width: u(size),
    height: u(size),
  });
  return (
    <View style={StyleSheet.absoluteFill}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.light, light]} />
      <Animated.View style={[styles.place, place]}>
        <Animated.View style={[centeredBox(120), styles.wave, { borderRadius: u(60) }, wave]} />
        <View style={centeredBox(300)}>
          <ParticleBurst active={hasSeenFlight} color={hues.gold[600]} count={36} size={u(300)} />
        </View>
        <Animated.View style={[centeredBox(90), fire]}>
          <Image
            source={require('@/assets/games/crash_rocket/rocket_explosion.webp')}
            contentFit="contain"
            style={StyleSheet.absoluteFill}
          />
        </Animated.View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  light: { backgroundColor: '#fff3d0' },
  place: { position: 'absolute', left: 0, top: 0, width: 0, height: 0 },
  wave: { borderWidth: 3, borderColor: hues.gold[400], boxShadow: '0px 0px 18px rgba(255, 138, 28, 0.9)' },
});
