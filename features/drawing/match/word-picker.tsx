/*
 * Asks the artist to pick one of several words and picks the first one when the countdown runs
 * out. The outer component only decides whether a picker is mounted; the inner one owns the
 * countdown, which is driven by the shared ticker. A press and a timeout both end in `onPickWord`,
 * but only a press calls `onPress` first. The picker never closes itself: it stays until the
 * parent sets `visible` to false.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { sharedTicker } from '@/lib/app-activity';
import { useEvent } from '@/lib/use-event';
import { AppModal } from '@/ui/app-modal';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

interface DrawingWordPickerModalProps {
  visible: boolean;
  /**
   * Used as React keys, so the words must differ from each other. The first one is the timeout
   * choice.
   */
  words: readonly string[];
  timeoutMs?: number;
  /** Called before `onPickWord` if the user has pressed the word. */
  onPress?: () => void;
  /** When the time is up, this is called every second until the picker closes. */
  onPickWord: (word: string) => void;
}

/** The artist chooses a word. When the time is up, it is the first one. */
export function DrawingWordPickerModal(props: DrawingWordPickerModalProps) {
  // Hiding unmounts the picker, so the next time it is shown it starts with the full time.
  const { visible, words, timeoutMs = 8_000 } = props;
  // The key restarts the countdown when the words change.
  return visible ? <Picker key={`${timeoutMs}:${words.join('|')}`} {...props} timeoutMs={timeoutMs} /> : null;
}

/**
 * Repeats after the third card: a fourth word would get the first tilt again.
 */
const TILTS = ['-1.4deg', '1.1deg', '-0.7deg'];

function Picker({
  words,
  timeoutMs,
  onPress,
  onPickWord,
}: DrawingWordPickerModalProps & { timeoutMs: number }) {
  const haptics = useGameHaptics();
  // Rounded up like the counter in the effect, so the badge and the countdown start from the same
  // number: 7500 ms shows 8s.
  const [seconds, setSeconds] = useState(() => Math.ceil(timeoutMs / 1000));
  // With an empty word list the timeout does nothing.
  const pickFirst = useEvent(() => {
    if (words[0] !== undefined) onPickWord(words[0]);
  });
  useEffect(() => {
    // A plain variable and not state, so that each tick reads the current count without
    // subscribing again. The state only mirrors it for the badge.
    let left = Math.ceil(timeoutMs / 1000);
    return sharedTicker.subscribe(() => {
      // With 8000 ms, `left` starts at 8. The first seven ticks give a haptic and bring it to 1,
      // and the eighth picks the first word and brings it to 0. It stays at 0, so every later tick
      // picks again, which lets a failed choice be retried.
      if (left > 1) haptics.tick();
      else pickFirst();
      left = Math.max(0, left - 1);
      setSeconds(left);
    });
  }, [timeoutMs, haptics]);

  return (
    <AppModal visible dismissible={false} safeBottom contentStyle={styles.middle}>
      <View style={styles.card}>
        <View style={styles.badge}>
          <Text style={styles.seconds}>{`${seconds}s`}</Text>
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          Your Turn to Draw!
        </Text>
        <Text style={styles.subtitle}>Pick a secret word for others to guess:</Text>
        {words.map((word, i) => (
          <Animated.View key={word} entering={FadeInDown.delay(90 * i).springify()}>
            <Pressable
              onPress={() => {
                // `onPress` must come before `onPickWord`: WordChoice uses it to clear its failure
                // flag, so that an error after a real press is shown again.
                haptics.tap();
                onPress?.();
                onPickWord(word);
              }}
              style={({ pressed }) => [
                styles.word,
                { transform: [{ rotate: TILTS[i % TILTS.length]! }, { scale: pressed ? 0.96 : 1 }] },
              ]}
            >
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.wordText}>
                {word}
              </Text>
            </Pressable>
          </Animated.View>
        ))}
        <Text style={styles.rules}>
          ⚠️ Rules: No writing letters or numbers on the canvas. No offensive or inappropriate drawings.
        </Text>
      </View>
    </AppModal>
  );
}

/**
 * The badge is 64 high and sits 32 above the card's edge, so its lower half reaches 32 into the
 * card. The top padding of 42 leaves 10 free above the title; change these numbers together.
 */
const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  card: {
    width: '100%',
    maxWidth: 350,
    gap: 10,
    paddingHorizontal: 20,
    paddingTop: 42,
    paddingBottom: 18,
    borderRadius: 26,
    borderWidth: 1.5,
    borderColor: hues.amber[400],
    backgroundColor: '#2A1550',
    boxShadow: '0px 14px 44px rgba(0, 0, 0, 0.6)',
  },
  badge: {
    position: 'absolute',
    top: -32,
    alignSelf: 'center',
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    borderWidth: 4,
    borderColor: '#2A1550',
    backgroundColor: hues.amber[500],
  },
  seconds: { fontFamily: fonts.displayExtraBold, fontSize: 22, lineHeight: 30, color: '#231004' },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 23,
    lineHeight: 32,
    color: hues.gold[200],
    textAlign: 'center',
  },
  subtitle: { fontSize: 14, lineHeight: 20, color: '#D5CCEB', textAlign: 'center' },
  word: {
    alignItems: 'center',
    paddingHorizontal: 14,
    paddingVertical: 11,
    borderRadius: 12,
    backgroundColor: '#FDFBF7',
    boxShadow: '0px 4px 12px rgba(0, 0, 0, 0.45)',
  },
  wordText: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 21,
    lineHeight: 29,
    color: '#3B1B73',
    textTransform: 'capitalize',
  },
  rules: { fontSize: 12, lineHeight: 17, color: '#B9AFD0', textAlign: 'center' },
});
