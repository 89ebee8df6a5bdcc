/*
 * Builds the page of standings from a match result and its players. The outcome for this user
 * selects the title, the emoji and whether confetti appears. The ranking then decides the order of
 * the rows, and each row looks up its name, avatar and payout by user id. Everything is derived
 * from the props on each render.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInDown, ZoomIn } from 'react-native-reanimated';
import { formatNumber } from '@/lib/formatters';
import type { TableResult } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { Face } from './face';
import type { People } from './people';
import { exitOf, noteOf, outcomeOf, rowsOf } from './results';
import { ResultsPage } from './results-page';

interface MatchResultsProps {
  result: TableResult;
  people: People;
  /** Why the match has ended. */
  reason?: string | null;
  /** Text below a player's name, such as their score. */
  recordOf: (userId: string) => string | undefined;
  look: {
    /** Emoji above the title for everybody except the winner. */
    sign: string;
    /**
     * Background of each row, except the first-placed ones, whose own background covers it.
     */
    row: string;
    /**
     * Colour of the small line below a name and of the closing note.
     */
    softText: string;
  };
  /**
   * Runs for the bottom button and also for the cross, there just before `onClose`.
   */
  onNewTable: () => void;
  /** Closes the window. */
  onClose: () => void;
}

export function MatchResults(props: MatchResultsProps) {
  const { result, people, reason, recordOf, look, onNewTable, onClose } = props;
  const outcome = outcomeOf(result, people);
  // Every outcome needs an entry here, since the lookup is destructured at once. Losing and
  // watching share the game's emoji and differ only in the title.
  const { trophy, title } = {
    cancelled: { trophy: '🤝', title: 'MATCH CANCELLED' },
    won: { trophy: '🏆', title: 'YOU WON!' },
    lost: { trophy: look.sign, title: 'YOU LOST' },
    watched: { trophy: look.sign, title: 'MATCH OVER' },
  }[outcome];
  const softText = { color: look.softText };
  // The reason is left out if it only repeats the title: "Match cancelled" in capitals equals
  // "MATCH CANCELLED".
  return (
    <ResultsPage hasWon={outcome === 'won'} title="New Table" onNewTable={onNewTable} onClose={onClose}>
      <Animated.View entering={ZoomIn.springify().dampingRatio(0.55)}>
        <Text style={styles.trophy}>{trophy}</Text>
      </Animated.View>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {reason && reason.toUpperCase() !== title && <Text style={styles.reason}>{reason}</Text>}
      {rowsOf(result, people).map(({ userId, medal, isFirst }, place) => {
        // May be undefined if the ranking names somebody who isn't in the player list. The row
        // still appears, with the fallback name and no payout.
        const player = people.playerOf(userId);
        // Empty parts are dropped before joining, so the dot appears only between two texts. With
        // neither, the string is empty and the line isn't rendered.
        const words = [recordOf(userId), exitOf(player)].filter(Boolean).join(' · ');
        // A missing payout counts as 0. Zero shows a dash without the coin icon.
        const coins = Number(player?.payoutCoins ?? 0);
        const isOwn = userId === people.myUserId;
        // Rows enter one after another: the third has `place` 2 and waits 120 + 2 * 90 = 300 ms.
        // Later styles win, so `first` must follow the game's row colour to replace it. `own` only
        // widens the border, so a winner's own row keeps its highlight.
        return (
          <Animated.View
            key={userId}
            entering={FadeInDown.delay(120 + place * 90)}
            style={[styles.row, { backgroundColor: look.row }, isFirst && styles.first, isOwn && styles.own]}
          >
            <Text style={styles.medal}>{medal}</Text>
            <Face people={people} userId={userId} size={isFirst ? 44 : 38} />
            <View style={styles.who}>
              <Text numberOfLines={1} style={styles.name}>
                {people.nameOf(userId) + (isOwn ? ' (You)' : '')}
              </Text>
              {words !== '' && <Text style={[styles.small, softText]}>{words}</Text>}
            </View>
            <View style={styles.prize}>
              {coins > 0 && <CurrencyIcon type="gold" amount={coins} size={12} />}
              <Text style={styles.coins}>{coins > 0 ? `+${formatNumber(coins)}` : '—'}</Text>
            </View>
          </Animated.View>
        );
      })}
      <Text style={[styles.small, styles.note, softText]}>{noteOf(result, people)}</Text>
    </ResultsPage>
  );
}

/**
 * `minWidth: 0` with `flex: 1` lets a long name shrink and be cut off instead of pushing the prize
 * out of the row.
 */
const styles = StyleSheet.create({
  trophy: { fontSize: 60, lineHeight: 76, textAlign: 'center' },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 28,
    lineHeight: 38,
    letterSpacing: 1,
    color: hues.gold[500],
    textAlign: 'center',
    textShadowColor: 'rgba(255, 170, 60, 0.55)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 18,
  },
  reason: { marginBottom: 4, fontSize: 13, lineHeight: 19, color: '#F3DFCB', textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    // Leaves room for avatar frames, which are larger than the avatars.
    gap: 18,
    paddingHorizontal: 12,
    paddingVertical: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 231, 176, 0.16)',
  },
  first: {
    borderColor: hues.yellow[400],
    backgroundColor: 'rgba(98, 52, 12, 0.84)',
    boxShadow: '0px 0px 20px rgba(255, 200, 77, 0.35)',
  },
  own: { borderWidth: 2.5 },
  medal: { minWidth: 28, fontSize: 21, lineHeight: 30, color: hues.white, textAlign: 'center' },
  who: { flex: 1, minWidth: 0 },
  name: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: hues.white },
  small: { fontSize: 12, lineHeight: 17 },
  prize: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  coins: { fontFamily: fonts.displayExtraBold, fontSize: 14, lineHeight: 20, color: hues.gold[500] },
  note: { marginVertical: 4, textAlign: 'center' },
});
