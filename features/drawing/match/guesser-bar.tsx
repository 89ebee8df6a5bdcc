/*
 * Shows the remaining time, the masked word and, for those who may still guess, a text field with
 * a button. The field and the button share one `send`, which clears the text at once and restores
 * it only after certain failures. A near miss arrives as the `soClose` flag, which triggers the
 * haptics, the shake and the badge. Artists, players who have guessed and spectators get a note in
 * place of the field.
 */
import { memo, useEffect } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
  ZoomIn,
} from 'react-native-reanimated';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { useTypedText } from '@/hooks/use-typed-text';
import { isOutcomeUnknown, wasTurnedAway } from '@/lib/api/server-error';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/**
 * Limits typing in the field only; `send` does not check the length itself.
 */
const LONGEST_GUESS = 32;

interface DrawingGuesserBarProps {
  /** The word with its revealed letters, as the server sends it. */
  hintMask: string;
  /**
   * When it is 0, the length in brackets is hidden and an empty mask is replaced by four blanks,
   * "_ _ _ _". With a mask present, it affects only the brackets.
   */
  wordLength: number;
  /** In seconds. */
  timeLeft: number;
  /**
   * In seconds like `timeLeft`, since the bar shows the ratio of the two.
   */
  totalTime: number;
  /**
   * Replaces the field with the awarded points. The notes are chosen in a fixed order: artist
   * first, then this flag, then `isWatching`.
   */
  hasGuessed: boolean;
  scoreAwarded: number;
  isArtist: boolean;
  /** The viewer has no seat at the table. */
  isWatching?: boolean;
  /**
   * Has to go back to false before a further near miss can shake the field again, because the
   * effect reacts to changes of the flag.
   */
  soClose?: boolean;
  /** Rejects if the guess could not be sent. */
  onSendGuess: (text: string) => Promise<unknown> | undefined;
}

/**
 * Turns the time into a fill width and a color. The ratio is clamped, so 90 of 60 seconds gives
 * 100 percent, and a total of 0 gives an empty bar instead of a division by zero.
 */
export function timeBar(timeLeft: number, totalTime: number): { percent: number; color: string } {
  const part = totalTime > 0 ? Math.min(1, Math.max(0, timeLeft / totalTime)) : 0;
  // Both limits are exclusive: 30 of 60 seconds already has the middle color, and 15 of 60 the
  // last one. The unrounded ratio decides, not the percentage.
  const color = part > 0.5 ? '#48bb78' : part > 0.25 ? '#ed8936' : '#f56565';
  return { percent: Math.round(part * 100), color };
}

/** The hidden word, and the field for guesses. */
export const DrawingGuesserBar = memo(function DrawingGuesserBar({
  hintMask,
  wordLength,
  timeLeft,
  totalTime,
  hasGuessed,
  scoreAwarded,
  isArtist,
  isWatching = false,
  soClose = false,
  onSendGuess,
}: DrawingGuesserBarProps) {
  // `text` belongs to the render that created a callback, so it can be outdated when a request
  // fails later. `send` and its error handler therefore call `newestText()`.
  const [text, setText, newestText] = useTypedText();
  const haptics = useGameHaptics();
  const offset = useSharedValue(0);
  // Runs the feedback for a near miss. Nothing happens on the way back to false except the cleanup
  // of the previous run.
  useEffect(() => {
    if (!soClose) return;
    haptics.error();
    // Four steps of 50 ms each, 200 ms in total. The last target must be 0, or the field would
    // rest beside its place.
    offset.set(withSequence(...[6, -6, 4, 0].map((to) => withTiming(to, { duration: 50 }))));
    // If the flag is cleared or the bar unmounts in the middle of the shake, the offset would
    // otherwise keep an intermediate value and the next shake would start from there.
    return () => {
      cancelAnimation(offset);
      offset.set(0);
    };
  }, [soClose, offset, haptics]);
  const shake = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));

  // Only disables the button. The keyboard's send key is not affected by it, which is why `send`
  // checks for an empty guess again.
  const isEmpty = text.trim() === '';
  // Shared by the button and the keyboard. With `submitBehavior="submit"` the field keeps its
  // focus, so the player can type the next guess straight away.
  const send = () => {
    const guess = newestText().trim();
    // Guesses made of spaces are empty after trimming and end here, without clearing the field or
    // giving haptic feedback.
    if (!guess || hasGuessed || isArtist) return;
    // `onSendGuess` may return undefined, in which case the optional chaining skips the handler
    // too. The final check on `newestText()` protects what the player has typed since: the lost
    // guess comes back only into an empty field.
    onSendGuess(guess)?.catch((error) => {
      // If the server may not have seen the guess, the user can send it again. Other refusals mean that it is too late.
      if ((isOutcomeUnknown(error) || wasTurnedAway(error)) && !newestText()) setText(guess);
    });
    // Does not wait for the answer. Even a promise that has already been rejected calls its
    // handler after this line, so the handler finds the field cleared and can restore the guess.
    setText('');
    haptics.tap();
  };
  // Calculated for every role, since the bar and the word stay visible above the notes as well.
  const { percent, color } = timeBar(timeLeft, totalTime);
  return (
    <View style={styles.bar}>
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${percent}%`, backgroundColor: color }]} />
      </View>
      <View style={styles.row}>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.word}>
          {hintMask ||
            Array(wordLength || 4)
              .fill('_')
              .join(' ')}
        </Text>
        {wordLength > 0 && <Text style={styles.length}>{`(${wordLength})`}</Text>}
        {soClose && (
          <Animated.View entering={ZoomIn.springify()} style={styles.close}>
            <Text style={styles.closeText}>So close!</Text>
          </Animated.View>
        )}
      </View>
      {isArtist ? (
        <Text style={[styles.note, styles.artist]}>🎨 You are the artist! Draw your word.</Text>
      ) : hasGuessed ? (
        <Text style={[styles.note, styles.correct]}>{`✨ Correct! +${scoreAwarded} pts awarded`}</Text>
      ) : isWatching ? (
        <Text style={styles.note}>👀 You are watching this table.</Text>
      ) : (
        <Animated.View style={[styles.entry, shake]}>
          <TextInput
            autoComplete="off"
            value={text}
            onChangeText={setText}
            onSubmitEditing={send}
            submitBehavior="submit"
            accessibilityLabel="Type your guess here..."
            placeholder="Type your guess here..."
            placeholderTextColor={hues.lilac[800]}
            maxLength={LONGEST_GUESS}
            autoCapitalize="none"
            autoCorrect={false}
            returnKeyType="send"
            style={styles.input}
          />
          <Pressable
            disabled={isEmpty}
            onPress={send}
            style={({ pressed }) => [styles.send, isEmpty && styles.disabled, pressed && styles.pressed]}
          >
            <Text style={styles.sendText}>Guess</Text>
          </Pressable>
        </Animated.View>
      )}
    </View>
  );
});

/**
 * The bar clips its children, which gives the time track the rounded upper corners. The near-miss
 * badge is positioned absolutely, so its appearance doesn't shift the word.
 */
const styles = StyleSheet.create({
  bar: {
    alignSelf: 'stretch',
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.28)',
    backgroundColor: 'rgba(20, 9, 44, 0.92)',
    overflow: 'hidden',
  },
  track: { height: 4, backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  fill: { height: 4, borderRadius: 2 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 34,
    paddingHorizontal: 12,
  },
  word: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 22,
    lineHeight: 30,
    letterSpacing: 3,
    color: hues.white,
  },
  length: { fontSize: 13, lineHeight: 18, color: '#B9AFD0' },
  close: {
    position: 'absolute',
    right: 10,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 11,
    backgroundColor: hues.amber[600],
  },
  closeText: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: hues.white },
  note: {
    margin: 8,
    marginTop: 2,
    paddingVertical: 9,
    paddingHorizontal: 10,
    borderRadius: 13,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '800',
    color: '#D5CCEB',
    textAlign: 'center',
  },
  artist: { color: hues.amber[400], backgroundColor: 'rgba(251, 191, 36, 0.14)' },
  correct: { color: hues.green[400], backgroundColor: 'rgba(34, 197, 94, 0.16)' },
  entry: { flexDirection: 'row', gap: 8, padding: 8, paddingTop: 2 },
  input: {
    flex: 1,
    minWidth: 0,
    height: 42,
    paddingHorizontal: 14,
    borderRadius: 21,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.18)',
    backgroundColor: 'rgba(255, 255, 255, 0.09)',
    fontSize: 15,
    color: hues.white,
  },
  send: {
    height: 42,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: 21,
    backgroundColor: hues.amber[500],
    boxShadow: '0px 3px 10px rgba(245, 158, 11, 0.4)',
  },
  disabled: { opacity: 0.4 },
  pressed: { transform: [{ scale: 0.95 }] },
  sendText: { fontFamily: fonts.displayExtraBold, fontSize: 15, lineHeight: 21, color: '#231004' },
});
