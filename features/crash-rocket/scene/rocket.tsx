/*
 * Moves the rocket along the flight path by reading `progress` in an animated style, so it follows
 * the flight without rendering again. The flame is mounted only during the flight, while the body
 * stays mounted in all phases and is hidden by its scale.
 */
import { Image } from 'expo-image';
import { memo, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { placeAt } from './flight-path';
import type { Flight } from './use-flight';

const FLICKER_MS = 80;
/** Distance from the end of the trail to the centre of the rocket. */
const AHEAD = 24;

interface RocketProps {
  u: (units: number) => number;
  progress: Flight['progress'];
  phase: string;
  /** The rocket has burst, now or before the game was opened. */
  isGone: boolean;
}

export const Rocket = memo(({ u, progress, phase, isGone }: RocketProps) => {
  const size = useSharedValue(isGone ? 0 : 1);
  // On a burst the rocket swells to 1.3 and then shrinks to nothing, 550 ms in all. The component
  // survives into the next round, so the size has to be set back to 1 there.
  useEffect(() => {
    if (isGone) size.set(withSequence(withTiming(1.3, { duration: 150 }), withTiming(0, { duration: 400 })));
    else size.set(1);
  }, [isGone, size]);
  const unit = u(1);
  // The order of the transforms matters. The box is centred on the path point and turned there,
  // and the second `translateX` then acts along the heading, so the rocket sits 24 units ahead of
  // the trail in whichever direction it flies. Scaling comes last, so it doesn't shrink that
  // distance.
  const flight = useAnimatedStyle(() => {
    const { x, y, heading } = placeAt(progress.get());
    return {
      transform: [
        { translateX: unit * x },
        { translateY: unit * y },
        { rotate: `${heading}deg` },
        { translateX: unit * AHEAD },
        { scale: size.get() },
      ],
    };
  });
  return (
    <Animated.View style={[styles.box, { left: u(-60), top: u(-30), width: u(120), height: u(60) }, flight]}>
      {phase === 'calculating' && <Flame u={u} />}
      <Image
        source={require('@/assets/games/crash_rocket/rocket_authentic_body.webp')}
        contentFit="contain"
        style={{ position: 'absolute', left: u(12), top: u(2), width: u(95), height: u(55) }}
      />
    </Animated.View>
  );
});

function Flame({ u }: Pick<RocketProps, 'u'>) {
  const strength = useSharedValue(1);
  useEffect(() => {
    // Repeats without end and runs backwards each second time: 1 to 0.4 and back takes 160 ms.
    strength.set(withRepeat(withTiming(0.4, { duration: FLICKER_MS }), -1, true));
    // An endless animation doesn't finish by itself, so it's cancelled when the flame is removed.
    return () => cancelAnimation(strength);
  }, [strength]);
  const flicker = useAnimatedStyle(() => ({
    opacity: strength.get(),
    transform: [{ scaleX: 0.9 + 0.2 * strength.get() }],
  }));
  return (
    <Animated.View
      style={[{ position: 'absolute', left: u(-34), top: u(10), width: u(55), height: u(38) }, flicker]}
    >
      <Image
        source={require('@/assets/games/crash_rocket/rocket_authentic_flame.webp')}
        contentFit="fill"
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ box: { position: 'absolute' } });
