/*
 * Tells in one line what the table is waiting for and shows it in a pill in the colour of the
 * player whose turn it is. `turnLine` picks the words and `TurnBanner` the look, which is filled
 * for the user and outlined for others.
 */
import { StyleSheet, View } from 'react-native';
import { isRobot } from '@/features/table-games/use-player-frames';
import type { CarromState } from '@/shared/wire/table-games';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import type { People } from './people';

/** What the table waits for. */
export function turnLine(state: CarromState, userId: string, people: People, isPlaying: boolean): string {
  // The order of the checks is the order of importance: a running shot hides everything, and an
  // owed queen cover beats the usual turn lines.
  if (isPlaying) return '…';
  const isMine = userId === people.myUserId;
  const name = people.nameOf(userId).toUpperCase();
  // Applies just to the player who pocketed the queen; on anybody else's turn the usual lines
  // follow.
  if (state.pendingQueenCover && String(state.queenPocketedBy) === userId)
    return isMine ? 'COVER THE QUEEN · POCKET ANOTHER COIN NOW' : `${name} MUST COVER THE QUEEN`;
  if (isMine) return 'YOUR TURN · SLIDE, THEN PULL BACK TO SHOOT';
  return isRobot(userId) ? `${name} IS AIMING…` : `${name}'S TURN`;
}

interface TurnBannerProps {
  state: CarromState;
  userId: string;
  people: People;
  isPlaying: boolean;
  isCompact: boolean;
}

export function TurnBanner({ state, userId, people, isPlaying, isCompact }: TurnBannerProps) {
  const color = people.colorOf(userId);
  const isMine = userId === people.myUserId;
  return (
    <View style={[styles.row, isCompact && styles.compact]}>
      <View
        accessibilityLiveRegion="polite"
        style={[
          styles.pill,
          { borderColor: color },
          isMine && { backgroundColor: color, boxShadow: `0px 0px 16px ${color}99` },
        ]}
      >
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.2}
          style={[styles.text, { color: isMine ? '#FFFFFF' : color }]}
        >
          {turnLine(state, userId, people, isPlaying)}
        </Text>
      </View>
    </View>
  );
}

/**
 * The row's height is fixed at 46 or 32, so a longer line shrinks its text instead of moving the
 * board below.
 */
const styles = StyleSheet.create({
  row: { height: 46, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  compact: { height: 32 },
  pill: {
    maxWidth: '100%',
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 16,
    borderWidth: 1.5,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  text: { fontFamily: fonts.displayBold, fontSize: 12.5, lineHeight: 18, textAlign: 'center' },
});
