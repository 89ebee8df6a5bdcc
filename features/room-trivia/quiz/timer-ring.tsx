/*
 * Draws the remaining seconds as an arc over a faint full circle, with the number in the middle.
 * The ring has no timer or state of its own: the caller counts, and each render computes color and
 * length from the props.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { fonts } from '@/ui/theme';
import { QUESTION_SECONDS } from './state';
import { Text } from './text';

const HURRY_SECONDS = 5;
const STROKE = 4;
/** One degree of the circle always stays visible. */
const MIN_SHARE = 1 / 360;

interface TriviaTimerRingProps {
  countdown: number;
  /** How many seconds a full circle stands for. */
  total?: number;
  size?: number;
}

/** The time left, as an arc that starts at the top. */
export function TriviaTimerRing({ countdown, total = QUESTION_SECONDS, size = 54 }: TriviaTimerRingProps) {
  const color = countdown <= HURRY_SECONDS ? '#ef4444' : '#22d3ee';
  // Stays between one degree and a full circle: 20 of 15 seconds gives 1, and 0 gives 1/360.
  const share = Math.min(1, Math.max(MIN_SHARE, countdown / total));
  const middle = size / 2;
  // Leaves 4 units between the path and the edge. Half the stroke needs 2 of them, so the ring
  // isn't cut off. A size of 54 gives a radius of 23.
  const radius = (size - 8) / 2;
  const circumference = 2 * Math.PI * radius;
  const ring = { cx: middle, cy: middle, r: radius, fill: 'none', strokeWidth: STROKE };
  return (
    <View
      accessible
      accessibilityRole="timer"
      accessibilityLabel={`${countdown}s`}
      style={{ width: size, height: size }}
    >
      <Svg width={size} height={size}>
        <Circle {...ring} stroke="#ffffff" strokeOpacity={0.12} />
        <Circle
          {...ring}
          stroke={color}
          strokeLinecap="round"
          strokeDasharray={[share * circumference, circumference]}
          transform={`rotate(-90 ${middle} ${middle})`}
        />
      </Svg>
      <View style={[StyleSheet.absoluteFill, styles.middle]}>
        <Text style={[styles.text, { color }]}>{`${countdown}s`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  text: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 23 },
});
