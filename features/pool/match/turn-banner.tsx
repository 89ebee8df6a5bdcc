/*
 * Words the turn line and draws it in a pill. turnLine picks one text from the state of the turn,
 * and TurnBanner shows whatever line it is given, coloured by whose turn it is.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import { isRobot } from './people';

interface TurnLineInput {
  userId: string;
  name: string;
  isMine: boolean;
  isPlaying: boolean;
  /** The cue ball is still to be placed, or a pocket to be called. */
  mustPlace: boolean;
  mustCall: boolean;
}

/**
 * The order of the checks is the priority: rolling balls hide everything, another player's turn
 * comes before the user's own duties, and placing the cue ball comes before calling a pocket.
 */
export function turnLine({ userId, name, isMine, isPlaying, mustPlace, mustCall }: TurnLineInput): string {
  if (isPlaying) return '…';
  if (!isMine) return isRobot(userId) ? `${name.toUpperCase()} IS AIMING…` : `${name.toUpperCase()}'S TURN`;
  if (mustPlace) return 'BALL IN HAND · TAP WHERE YOU WANT TO PLACE IT';
  return mustCall ? 'TAP A POCKET TO CALL IT, THEN PULL POWER' : 'YOUR TURN · AIM, THEN PULL THE POWER DOWN';
}

/**
 * The accent must be #RRGGBB, since 88 is appended as an opacity of about 53%. On the user's own
 * turn the pill is filled and its text white; otherwise the text takes the accent.
 */
export function TurnBanner({ line, accent, isMine }: { line: string; accent: string; isMine: boolean }) {
  return (
    <View style={styles.row}>
      <View
        accessibilityLiveRegion="polite"
        style={[
          styles.pill,
          { borderColor: accent },
          isMine && [styles.mine, { boxShadow: `0px 0px 16px ${accent}88` }],
        ]}
      >
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.2}
          style={[styles.text, !isMine && { color: accent }]}
        >
          {line}
        </Text>
      </View>
    </View>
  );
}

/**
 * The fixed row height keeps the content below from shifting when the text shrinks to fit.
 */
const styles = StyleSheet.create({
  row: { height: 42, alignItems: 'center', justifyContent: 'center' },
  pill: {
    maxWidth: '94%',
    paddingHorizontal: 14,
    paddingVertical: 5,
    borderRadius: 16,
    borderWidth: 1.5,
    backgroundColor: 'rgba(9, 4, 24, 0.62)',
  },
  mine: { backgroundColor: '#5B2FC4' },
  text: {
    fontFamily: fonts.displayBold,
    fontSize: 13,
    lineHeight: 18,
    color: '#FFFFFF',
    textAlign: 'center',
  },
});
