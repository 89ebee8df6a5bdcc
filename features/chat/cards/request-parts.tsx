/*
 * Holds the pieces that request cards have in common: their props, the box with the outcome, the
 * pair of answer buttons and the basic styles. Nothing here keeps state or sends an answer. The
 * caller passes in the texts, the handlers and the busy flag, and decides when to show the buttons
 * or the outcome.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { ChatMessage } from '@/shared/wire/chat';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

export interface RequestCardProps {
  message: ChatMessage;
  isMine: boolean;
  /** Time and status. */
  footer: ReactNode;
}

/** Shows how a request was answered. */
export const Outcome = ({ text }: { text: string }) => (
  <View style={styles.outcome}>
    <Text style={styles.outcomeText}>{text}</Text>
  </View>
);

interface AnswerButtonsProps {
  no: string;
  yes: string;
  yesColor: string;
  /**
   * While this is true, both buttons are disabled, so a second tap can't send another or an
   * opposite answer. The spinner replaces only the label of the "yes" button, whichever answer was
   * given.
   */
  isBusy: boolean;
  onNo: () => void;
  onYes: () => void;
}

export const AnswerButtons = ({ no, yes, yesColor, isBusy, onNo, onYes }: AnswerButtonsProps) => (
  <View style={styles.buttons}>
    <Pressable disabled={isBusy} onPress={onNo} style={[styles.button, styles.no]}>
      <Text style={styles.buttonText}>{no}</Text>
    </Pressable>
    <Pressable disabled={isBusy} onPress={onYes} style={[styles.button, { backgroundColor: yesColor }]}>
      {isBusy ? (
        <ActivityIndicator size="small" color={colors.text.bright} />
      ) : (
        <Text style={styles.buttonText}>{yes}</Text>
      )}
    </Pressable>
  </View>
);

/**
 * The width of 290 gives way to 88% of the parent on narrow screens: in a parent 320 wide, the
 * card is about 282. No background or border colour is set here, so a card has to add its own.
 */
export const cardStyles = StyleSheet.create({
  mine: { alignSelf: 'flex-end' },
  theirs: { alignSelf: 'flex-start' },
  card: {
    width: 290,
    maxWidth: '88%',
    gap: 10,
    marginVertical: 4,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1.5,
  },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '800', color: colors.text.bright },
  body: { fontSize: 14, lineHeight: 20, color: colors.text.primary },
  footer: { flexDirection: 'row', alignSelf: 'flex-end', gap: 4 },
});

/**
 * The minimum height keeps the buttons from shrinking when the spinner takes the label's place.
 */
const styles = StyleSheet.create({
  outcome: {
    alignItems: 'center',
    paddingVertical: 8,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: colors.surface.shade,
  },
  outcomeText: {
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    color: colors.text.bright,
    textAlign: 'center',
  },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1, minHeight: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  no: { backgroundColor: 'rgba(255, 255, 255, 0.16)' },
  buttonText: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: colors.text.bright },
});
