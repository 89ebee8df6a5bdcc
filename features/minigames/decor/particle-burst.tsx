import { memo, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';

const RUN = { duration: 750, easing: Easing.out(Easing.quad) };
const MAX_SPARKS = 36;

interface ParticleBurstProps {
  /** Plays the animation once when it becomes true. To play it again, set it to false first. */
  active: boolean;
  count?: number;
  color?: string;
  size?: number;
  onDone?: () => void;
}

/** Sparks for a win. Position it in the parent; touches pass through. */
export const ParticleBurst = memo(({ active, ...props }: ParticleBurstProps) =>
  active ? <Burst {...props} /> : null,
);

function Burst({ count = 32, color = '#ffd700', size = 240, onDone }: Omit<ParticleBurstProps, 'active'>) {
  const progress = useSharedValue(0);

  useEffect(() => {
    progress.set(0);
    progress.set(
      withTiming(1, RUN, (isComplete) => {
        'worklet';
        if (isComplete && onDone) scheduleOnRN(onDone);
      }),
    );
  }, [onDone, progress]);

  // The sparks fly outwards and fade at the end.
  const flight = useAnimatedStyle(() => {
    const done = progress.get();
    return { opacity: Math.min(1, (1 - done) / 0.2), transform: [{ scale: 0.35 + 0.65 * done }] };
  });

  return (
    <Animated.View style={[styles.box, { width: size, height: size }, flight]}>
      <Svg width={size} height={size}>
        {placeSparks(Math.min(count, MAX_SPARKS), size).map(({ x, y, r }, place) => (
          <Circle key={place} cx={x} cy={y} r={r} fill={color} fillOpacity={0.8} />
        ))}
      </Svg>
    </Animated.View>
  );
}

/** Positions the sparks in an uneven ring around the centre. */
const placeSparks = (count: number, size: number) =>
  Array.from({ length: count }, (_, i) => {
    const angle = (2 * Math.PI * i) / count + 0.3 * Math.sin(1.5 * i);
    const distance = 0.38 * size + 20 * Math.cos(2.3 * i);
    return {
      x: size / 2 + distance * Math.cos(angle),
      y: size / 2 + distance * Math.sin(angle),
      r: 2 + (i % 3),
    };
  });

const styles = StyleSheet.create({ box: { position: 'absolute', zIndex: 10, pointerEvents: 'none' } });
