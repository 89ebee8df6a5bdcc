/*
 * Draws a ring of four arrows in one colour and keeps it turning, one round in six seconds. The
 * paths are computed once when the module loads, and the component changes just the angle and the
 * mirroring. An effect restarts the motion when the direction, the reduced motion setting or the
 * activity changes, and carries on from the current angle.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useActive } from '@/ui/use-active';

const RING_SIZE = 230;
const MIDDLE = RING_SIZE / 2;
const RADIUS = 96;
const ROUND_MS = 6_000;

/** 1 is clockwise. A boolean tells whether the direction is reversed. */
export function getDirectionRotationSign(direction: number | boolean | undefined): 1 | -1 {
  // Only -1 and true turn backwards, so a missing direction counts as clockwise.
  return direction === -1 || direction === true ? -1 : 1;
}

/** A point of the ring, as SVG text. Degrees are clockwise from the top. `along` moves the point further clockwise. */
const pointAt = (degrees: number, radius = RADIUS, along = 0) => {
  const radians = (degrees * Math.PI) / 180;
  const [sin, cos] = [Math.sin(radians), Math.cos(radians)];
  // The y axis of SVG points down, hence the minus before the cosine. For example, 0 degrees gives
  // "115.00 19.00" and 90 degrees gives "211.00 115.00".
  return `${(MIDDLE + radius * sin + along * cos).toFixed(2)} ${(MIDDLE - radius * cos + along * sin).toFixed(2)}`;
};

/**
 * A line covers 60 of its 90 degrees, and the tip reaches 16 units further, which leaves a gap
 * before the next arrow.
 */
const ARCS = [0, 90, 180, 270].map((start) => ({
  line: `M${pointAt(start + 8)}A${RADIUS} ${RADIUS} 0 0 1 ${pointAt(start + 68)}`,
  tip: `M${pointAt(start + 68, RADIUS, 16)}L${pointAt(start + 68, RADIUS + 11)}L${pointAt(start + 68, RADIUS - 11)}z`,
}));

interface DirectionRingProps {
  color: string;
  reversed: boolean;
}

/** Rotates in the direction of play, in the current colour. */
export function DirectionRing({ color, reversed }: DirectionRingProps) {
  const isStill = useReducedMotion();
  const isActive = useActive({ allowWithSheet: true });
  const angle = useSharedValue(0);
  const wasReversed = useRef(reversed);
  useEffect(() => {
    cancelAnimation(angle);
    // The effect also runs for other reasons, such as becoming active again, and those must not
    // cause the quick turn.
    const hasReversed = wasReversed.current !== reversed;
    wasReversed.current = reversed;
    if (isStill || !isActive) return angle.set(0);
    const sign = getDirectionRotationSign(reversed);
    // Brings the angle into 0 to 360 without a visible jump: -90 becomes 270.
    const from = ((angle.get() % 360) + 360) % 360;
    angle.set(from);
    // A new direction starts with a short, quick turn.
    const start = hasReversed ? from + 18 * sign : from;
    // A repetition jumps back to its start, which can't be seen because both ends are exactly one
    // round apart.
    const round = withRepeat(
      withTiming(start + 360 * sign, { duration: ROUND_MS, easing: Easing.linear }),
      -1,
    );
    angle.set(
      hasReversed
        ? withSequence(withTiming(start, { duration: 300, easing: Easing.out(Easing.quad) }), round)
        : round,
    );
  }, [angle, reversed, isStill, isActive]);
  // Mirroring makes the tips point the other way. It is applied before the rotation, so the sign
  // of the angle keeps its meaning.
  const motion = useAnimatedStyle(() => ({
    transform: [{ rotate: `${angle.get()}deg` }, { scaleX: reversed ? -1 : 1 }],
  }));
  return (
    <Animated.View style={[styles.ring, motion]}>
      <Svg width={RING_SIZE} height={RING_SIZE}>
        {ARCS.map(({ line, tip }) => [
          <Path key={line} d={line} stroke={color} strokeWidth={7} strokeLinecap="round" fill="none" />,
          <Path key={tip} d={tip} fill={color} />,
        ])}
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  ring: { width: RING_SIZE, height: RING_SIZE, opacity: 0.8, pointerEvents: 'none' },
});
