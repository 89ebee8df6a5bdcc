/*
 * Covers the game while an eliminated spy has one last guess. The spy gets a text field and a
 * button, and everyone else a waiting message, both under the same countdown. Sending a guess does
 * not close the modal: it stays until the parent reports another phase through the visible
 * property.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tapHeavily } from '@/lib/platform/haptics';
import { FirstField } from '@/ui/first-field';
import { Icon } from '@/ui/icon';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { SpyTimerRing } from '../spy-timer-ring';
import { ActionButton } from './panel';

/**
 * The length of a full ring, not a limit enforced here. With 6 seconds left until the deadline the
 * ring is at 6 / 15 = 0.4, and it turns to its urgent colour below 0.3, which is under 4.5
 * seconds.
 */
const GUESS_MS = 15_000;

interface SpyGuessModalProps {
  visible: boolean;
  /**
   * Chooses between the field and the waiting message, so only the spy who was voted out can type.
   */
  isMeEliminatedSpy: boolean;
  spyDisplayName?: string;
  /**
   * Without a deadline the ring stays full and shows 15 seconds.
   */
  deadlineAt?: number;
  /**
   * Receives a trimmed word that is never empty.
   */
  onSubmitGuess: (word: string) => void;
}

/** An eliminated spy can still win by guessing the word. */
export function SpyGuessModal({
  visible,
  isMeEliminatedSpy,
  spyDisplayName = 'The Spy',
  deadlineAt,
  onSubmitGuess,
}: SpyGuessModalProps) {
  // The parent keeps this component mounted in other phases too, so the text outlives the closing
  // of the modal unless it is cleared.
  const [text, setText] = useState('');
  // Both the button and the submit function use the trimmed word, so they agree that spaces alone
  // are no guess.
  const word = text.trim();
  const submit = () => {
    // The keyboard's done key also ends up here and knows nothing of the disabled button, so the
    // check has to be repeated.
    if (!word) return;
    tapHeavily();
    onSubmitGuess(word);
    // Emptying the text also disables the button, so another guess needs new typing.
    setText('');
  };
  // The modal offers no way to close it, since its end belongs to the phase of the game and not to
  // the player.
  return (
    <SafeModal visible={visible} transparent animationType="fade" mustNotDismiss>
      <View style={styles.backdrop}>
        <View style={styles.card}>
          <SpyTimerRing
            deadlineAt={deadlineAt}
            durationMs={GUESS_MS}
            size={54}
            strokeWidth={4}
            color={hues.amber[500]}
          />
          <Text accessibilityRole="header" style={styles.title}>
            LAST CHANCE GUESS
          </Text>
          {isMeEliminatedSpy ? (
            <>
              <Text style={styles.line}>
                You were eliminated! Guess the Civilian secret word to STEAL THE WIN!
              </Text>
              <FirstField
                autoComplete="off"
                value={text}
                onChangeText={setText}
                onSubmitEditing={submit}
                autoCapitalize="none"
                returnKeyType="done"
                accessibilityLabel="Enter the Civilian word..."
                placeholder="Enter the Civilian word..."
                placeholderTextColor="#8A93A8"
                style={styles.input}
              />
              <View style={styles.button}>
                <ActionButton
                  title="SUBMIT GUESS"
                  icon="key"
                  color={hues.amber[600]}
                  disabled={!word}
                  onPress={submit}
                />
              </View>
            </>
          ) : (
            <>
              <Text style={styles.line}>
                {`${spyDisplayName} was eliminated and is guessing the Civilian word!`}
              </Text>
              <Icon name="hourglass-outline" size={38} color={hues.amber[400]} />
              <Text style={styles.note}>If the Spy guesses correctly, Spies win the entire match pot!</Text>
            </>
          )}
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * The card fills narrow screens and stops growing at 340 points. The field and the button stretch
 * to its width, because the card centres its children and would otherwise shrink them.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 18,
    backgroundColor: 'rgba(0, 0, 0, 0.8)',
  },
  card: {
    width: '100%',
    maxWidth: 340,
    alignItems: 'center',
    gap: 12,
    padding: 20,
    borderRadius: 26,
    borderWidth: 2,
    borderColor: hues.amber[500],
    backgroundColor: '#1B1236',
    boxShadow: '0px 0px 40px rgba(245, 158, 11, 0.4)',
  },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 23,
    lineHeight: 32,
    color: hues.amber[400],
    textAlign: 'center',
  },
  line: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: hues.white, textAlign: 'center' },
  note: { fontSize: 13, lineHeight: 18, color: hues.slate[300], textAlign: 'center' },
  input: {
    alignSelf: 'stretch',
    height: 50,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'rgba(245, 158, 11, 0.6)',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
    fontSize: 18,
    color: hues.white,
    textAlign: 'center',
  },
  button: { alignSelf: 'stretch' },
});
