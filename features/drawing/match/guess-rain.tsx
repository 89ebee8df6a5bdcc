// Guesses fall over the drawing, so that the artist sees how far off people are without looking away.
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { GuessFeedEntry } from '../session/drawing-session';

/**
 * Applied before the filter by time, so it counts the newest entries of the whole feed. With older
 * entries among those six, fewer drops are rendered.
 */
const MAX_DROPS = 6;
/**
 * Also the time that a correct guess stays up, because both kinds run on the same progress value.
 */
const FALL_MS = 2_600;

/**
 * A drop is not removed when its animation ends. It stays mounted at opacity 0 until newer guesses
 * push it out of the last six, and its key keeps it from starting again on later renders.
 */
export const GuessRain = memo(function GuessRain({ guesses }: { guesses: readonly GuessFeedEntry[] }) {
  // The time of mounting, fixed by the lazy initializer. Guesses that were already in the feed by
  // then don't all rain down at once. Timestamps have to be in epoch milliseconds for the
  // comparison to work.
  const [since] = useState(() => Date.now());
  const [height, setHeight] = useState(0);
  // This return has to stay below the other hooks, and no hook may follow it, or their number
  // would change with the setting.
  if (useReducedMotion()) return null;
  return (
    <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} style={styles.sky}>
      {guesses
        .slice(-MAX_DROPS)
        .filter(({ timestamp }) => timestamp > since)
        .map((guess) => (
          <Drop key={guess.id} guess={guess} height={height} />
        ))}
    </View>
  );
});

/** How far to the right a guess falls, from 0 to 1. Derived from its id, so that it stays the same. */
const placeOf = (id: string) => ([...id].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) * 0.618) % 1;

/**
 * Animates one guess. Both looks are driven by a single value, and `isCorrect` decides which of
 * them applies.
 */
function Drop({ guess, height }: { guess: GuessFeedEntry; height: number }) {
  const { id, text, displayName, isCorrect } = guess;
  // Progress from 0 to 1 at constant speed. The curves below turn it into position, opacity and
  // scale.
  const fall = useSharedValue(0);
  useEffect(() => fall.set(withTiming(1, { duration: FALL_MS, easing: Easing.linear })), [fall]);
  // For the id "a", 97 * 0.618 = 59.946 gives a place of about 0.946, hence a left offset of about
  // 57%. The offset stays below 60%, which leaves room for a drop's maximum width of 40%.
  const place = placeOf(id);
  // Between -8 and 8 degrees: drops on the left lean one way, those on the right the other. The
  // sine below adds a swing of up to 4 degrees.
  const tilt = (place - 0.5) * 16;
  const motion = useAnimatedStyle(() => {
    const p = fall.get();
    // A correct guess doesn't fall: it pops up over the drawing.
    if (isCorrect)
      return {
        opacity: interpolate(p, [0, 0.05, 0.75, 1], [0, 1, 1, 0]),
        transform: [
          { translateY: height * 0.36 },
          { scale: interpolate(p, [0, 0.08, 0.14, 0.2, 1], [0.3, 1.2, 0.94, 1, 1]) },
        ],
      };
    // The squared part makes the fall speed up: halfway through the time, a drop has covered 0.175
    // + 0.1625, about 34% of the way. The 26 taken off the height leaves room for the drop itself,
    // which is 23 tall.
    return {
      opacity: interpolate(p, [0, 0.08, 0.7, 1], [0, 0.92, 0.8, 0]),
      transform: [
        { translateY: (p * 0.35 + p * p * 0.65) * (height - 26) },
        { rotate: `${tilt + Math.sin(p * 9) * 4}deg` },
      ],
    };
  });
  return (
    <Animated.View style={[isCorrect ? styles.found : [styles.drop, { left: `${4 + place * 56}%` }], motion]}>
      <Text numberOfLines={1} style={isCorrect ? styles.foundText : styles.text}>
        {isCorrect ? `🎉 ${displayName} got it!` : text}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  sky: { position: 'absolute', inset: 0, overflow: 'hidden', pointerEvents: 'none', borderRadius: 14 },
  drop: {
    position: 'absolute',
    top: 0,
    maxWidth: '40%',
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 12,
    backgroundColor: 'rgba(76, 42, 140, 0.9)',
  },
  text: { fontSize: 13, lineHeight: 19, fontWeight: '800', color: hues.white },
  found: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    maxWidth: '90%',
    paddingHorizontal: 18,
    paddingVertical: 8,
    borderRadius: 24,
    borderWidth: 2,
    borderColor: hues.white,
    backgroundColor: hues.green[600],
    boxShadow: '0px 6px 20px rgba(22, 163, 74, 0.55)',
  },
  foundText: { fontFamily: fonts.displayExtraBold, fontSize: 18, lineHeight: 25, color: hues.white },
});
