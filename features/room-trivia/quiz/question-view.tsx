/*
 * Shows one question with its progress, timer and answers, and marks the answers once the result
 * is known. The pick, the countdown and the reveal all come from `game`, and a tap only reports
 * the position of the option to it. `optionStateOf` turns pick and reveal into one state for each
 * option, and that state selects the style and the icon. The view keeps no state, so a new
 * question only needs new props.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeInUp } from 'react-native-reanimated';
import type { TriviaQuestion } from '@/shared/wire/party-games';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { fonts, hues } from '@/ui/theme';
import type { Trivia } from './state';
import { Text } from './text';
import { TriviaTimerRing } from './timer-ring';
import type { TriviaGame } from './use-trivia';

/**
 * Used for the "OF 10" text and the number of segments. It doesn't limit the quiz itself.
 */
const QUESTIONS = 10;
/**
 * Indexed by position with a modulo, so a fifth option would be red again.
 */
const LETTER_COLORS = [hues.red[500], hues.blue[500], hues.amber[500], hues.green[500]];

/**
 * The names are also keys of `styles`, so a new state needs a style of the same name.
 */
type OptionState = 'correct' | 'wrong' | 'dimmed' | 'picked' | 'normal';

/**
 * Example: the user picked position 2 and the right answer is at 0. Before the reveal, 2 is
 * 'picked' and the others are 'normal'. Afterwards 0 is 'correct', 2 is 'wrong', and 1 and 3 are
 * 'dimmed'.
 */
function optionStateOf(
  { pick, reveal }: Pick<Trivia, 'pick' | 'reveal'>,
  option: string,
  place: number,
): OptionState {
  if (!reveal) return pick === place ? 'picked' : 'normal';
  // Compares the text, not the position. This comes before the check of the pick, so a right pick
  // turns 'correct' and never 'wrong'.
  if (option === reveal.correctText) return 'correct';
  // Without a pick, no option is 'wrong': all but the right one are dimmed.
  return pick === place ? 'wrong' : 'dimmed';
}

interface TriviaQuestionViewProps {
  game: TriviaGame;
  question: TriviaQuestion;
}

export function TriviaQuestionView({ game, question }: TriviaQuestionViewProps) {
  const { countdown, pick, reveal, isCorrect } = game;
  // A question without an index counts as the first.
  const { questionIndex = 0, text, options, category, difficulty } = question;
  // Answers close at the first pick, at the reveal or when the countdown reaches 0, whichever
  // comes first. A pick can't be changed afterwards.
  const isClosed = pick !== null || reveal !== null || countdown === 0;
  // Changes with each question and each round. React then mounts the card and the options anew,
  // which replays their entrance. With a constant key they would only swap their text.
  const key = `${question.roundId}:${questionIndex}`;
  // With an index of 3 the heading says "QUESTION 4 OF 10", segments 0 to 2 are done, 3 is current
  // and the rest stay plain. The options fade in one after another, the fourth after 60 + 150 =
  // 210 ms.
  return (
    <ScrollView contentContainerStyle={styles.view}>
      <View style={styles.line}>
        <Text style={styles.place}>{`QUESTION ${questionIndex + 1} OF ${QUESTIONS}`}</Text>
        <Text style={styles.difficulty}>{(difficulty || 'medium').toUpperCase()}</Text>
      </View>
      <View style={styles.segments}>
        {Array.from({ length: QUESTIONS }, (_, place) => (
          <View
            key={place}
            style={[
              styles.segment,
              place < questionIndex && styles.done,
              place === questionIndex && styles.current,
            ]}
          />
        ))}
      </View>
      <View style={styles.line}>
        <Text style={styles.category}>{(category || 'General').toUpperCase()}</Text>
        <TriviaTimerRing countdown={countdown} />
      </View>

      <Animated.View key={key} entering={FadeInUp.duration(260)}>
        <LinearGradient colors={['#4338ca', '#312e81']} style={styles.card}>
          <Text accessibilityRole="header" style={styles.question}>
            {text}
          </Text>
        </LinearGradient>
      </Animated.View>

      {reveal && (
        <View accessibilityLiveRegion="polite" style={[styles.banner, isCorrect && styles.goodBanner]}>
          <Icon
            name={isCorrect ? 'checkmark-circle' : 'close-circle'}
            size={18}
            color={isCorrect ? hues.green[400] : hues.red[400]}
          />
          <Text style={styles.bannerText}>
            {isCorrect ? 'CORRECT! Speed bonus added' : `Answer: ${reveal.correctText}`}
          </Text>
        </View>
      )}

      {options.map((option, place) => (
        <Animated.View key={`${key}:${place}`} entering={FadeIn.delay(60 + 50 * place)}>
          <Option
            text={option}
            place={place}
            state={optionStateOf(game, option, place)}
            disabled={isClosed}
            shrinks={pick === null}
            onPress={() => game.answer(place)}
          />
        </Animated.View>
      ))}
    </ScrollView>
  );
}

interface OptionProps {
  text: string;
  /**
   * Position in the list, from 0. It decides the letter and its colour.
   */
  place: number;
  state: OptionState;
  disabled: boolean;
  /**
   * True until there is a pick. It is separate from `disabled` and controls only the slight
   * shrinking under the finger.
   */
  shrinks: boolean;
  onPress: () => void;
}

function Option({ text, place, state, disabled, shrinks, onPress }: OptionProps) {
  // 65 is the character code of "A", so position 2 gives "C".
  const letter = String.fromCharCode(65 + place);
  // The order of the styles matters: the state comes after the shared look, and `judged` comes
  // after the letter's own colour, which it has to replace.
  return (
    <Pressable
      accessibilityLabel={`${letter}: ${text}`}
      accessibilityState={{ disabled, selected: state === 'picked' }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.option,
        styles[state],
        pressed && shrinks && { transform: [{ scale: 0.98 }] },
      ]}
    >
      <View
        style={[
          styles.letter,
          { backgroundColor: LETTER_COLORS[place % LETTER_COLORS.length] },
          (state === 'correct' || state === 'wrong') && styles.judged,
        ]}
      >
        <Text style={styles.letterText}>{letter}</Text>
      </View>
      <Text style={styles.optionText}>{text}</Text>
      {state === 'correct' && <Icon name="checkmark-circle" size={22} color={hues.white} />}
      {state === 'wrong' && <Icon name="close-circle" size={22} color={hues.white} />}
    </Pressable>
  );
}

/**
 * `option` sets the border width but no colours, which come from the five state styles. These
 * change no sizes, so the list doesn't jump at the reveal. `overflow: 'hidden'` lets the rounded
 * corners clip the background of the text badges.
 */
const styles = StyleSheet.create({
  // Compact, so that four answers fit above the chat on small phones.
  view: { gap: 10, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  place: { fontSize: 13, lineHeight: 18, fontWeight: '800', letterSpacing: 0.8, color: '#c7d2fe' },
  difficulty: {
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(251, 191, 36, 0.2)',
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '800',
    color: hues.amber[300],
  },
  segments: { flexDirection: 'row', gap: 4 },
  segment: { flex: 1, height: 5, borderRadius: 3, backgroundColor: 'rgba(255, 255, 255, 0.14)' },
  done: { backgroundColor: '#818cf8' },
  current: { backgroundColor: '#22d3ee', boxShadow: '0px 0px 8px rgba(34, 211, 238, 0.8)' },
  category: {
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: 'rgba(34, 211, 238, 0.16)',
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '800',
    letterSpacing: 0.8,
    color: hues.cyan[300],
  },
  card: {
    minHeight: 92,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(165, 180, 252, 0.45)',
    boxShadow: '0px 8px 26px rgba(49, 46, 129, 0.7)',
  },
  question: {
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 28,
    color: hues.white,
    textAlign: 'center',
  },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'rgba(239, 68, 68, 0.2)',
  },
  goodBanner: { backgroundColor: 'rgba(34, 197, 94, 0.22)' },
  bannerText: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.white },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 18,
    borderWidth: 1.5,
  },
  normal: { borderColor: 'rgba(165, 180, 252, 0.28)', backgroundColor: 'rgba(30, 27, 75, 0.85)' },
  picked: { borderColor: '#c7d2fe', backgroundColor: '#818cf8' },
  correct: { borderColor: hues.green[300], backgroundColor: hues.green[500] },
  wrong: { borderColor: hues.red[300], backgroundColor: hues.red[500] },
  dimmed: { borderColor: 'transparent', backgroundColor: 'rgba(30, 27, 75, 0.85)', opacity: 0.45 },
  letter: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 11 },
  // Contrasts with the option, which is coloured once the answer is known.
  judged: { backgroundColor: 'rgba(0, 0, 0, 0.25)' },
  letterText: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 23, color: hues.white },
  optionText: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: hues.white },
});
