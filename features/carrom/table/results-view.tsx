/*
 * Shows how a match ended: a trophy and title for the user, the reason, a row per player, a note
 * about the money and a button for a new table. The wording and the order of the rows come from
 * the functions in `./results`; the component joins each row with the player's data by user id.
 * Confetti falls over the page if the user has won.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import type { CarromState, TableResult } from '@/shared/wire/table-games';
import confetti from '@/ui/celebration-confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { LottieView } from '@/ui/media/lottie-view';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import type { People } from './people';
import { noteOf, outcomeOf, reasonOf, recordOf, rowsOf } from './results';

interface CarromResultsProps {
  result: TableResult;
  /**
   * May be null; the rows then show no points and the reason falls back to a general phrase.
   */
  state: CarromState | null;
  people: People;
  onNewTable: () => void;
}

export function CarromResults({ result, state, people, onNewTable }: CarromResultsProps) {
  // The trophy also serves as the signal for the confetti, which compares it with '🏆'. Changing
  // that emoji in `outcomeOf` alone would silently end the confetti.
  const { trophy, title } = outcomeOf(result, people);
  // Null for a cancelled match, which then has no line under the title.
  const reason = reasonOf(result, state);
  // Keeps the confetti away from people who have asked their device for less motion.
  const isStill = useReducedMotion();
  return (
    <View style={styles.fill}>
      <ScrollView contentContainerStyle={styles.page} showsVerticalScrollIndicator={false}>
        <Text style={styles.trophy}>{trophy}</Text>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {reason && <Text style={styles.reason}>{reason}</Text>}
        {rowsOf(result, people).map(({ userId, medal, isFirst }) => {
          // Can be undefined, for instance for somebody missing from the player list. The row is
          // still drawn, with the fallback name and a dash for the prize.
          const player = people.playerOf(userId);
          // Row ids are strings, so the state's id is converted before comparing. A missing player
          // gives undefined rather than 0, and `recordOf` then leaves the points out.
          const score = state?.players.find((one) => String(one.userId) === userId)?.score;
          const words = recordOf(player, score);
          // Accepts a number or numeric text. Nothing, 0 and unreadable text all end up as a dash,
          // because `NaN > 0` is false too; 1500 is shown as a plus sign and the number in the
          // device's format.
          const coins = Number(player?.payoutCoins ?? 0);
          // Adds '(You)' and a thicker border. The style for the own row comes last and sets just
          // the width, so a user in first place keeps the gold border colour.
          const isOwn = userId === people.myUserId;
          return (
            <View key={userId} style={[styles.row, isFirst && styles.first, isOwn && styles.own]}>
              <Text style={styles.medal}>{medal}</Text>
              <Avatar
                uri={player?.avatarUrl}
                label={people.nameOf(userId)}
                size={isFirst ? 44 : 38}
                animated={false}
                avatarFrame={people.frames?.[userId]}
                userId={userId}
              />
              <View style={styles.who}>
                <Text numberOfLines={1} style={styles.name}>
                  {people.nameOf(userId) + (isOwn ? ' (You)' : '')}
                </Text>
                {words !== '' && <Text style={styles.words}>{words}</Text>}
              </View>
              <View style={styles.prize}>
                {coins > 0 && <CurrencyIcon type="gold" size={14} />}
                <Text style={styles.coins}>{coins > 0 ? `+${coins.toLocaleString()}` : '—'}</Text>
              </View>
            </View>
          );
        })}
        <Text style={styles.note}>{noteOf(result, people)}</Text>
        <ZefaGoldButton size="lg" title="New Table" onPress={onNewTable} />
      </ScrollView>
      {trophy === '🏆' && !isStill && <LottieView source={confetti} style={styles.confetti} />}
    </View>
  );
}

/**
 * `flexGrow: 1` centres a short page and still lets a long one scroll. The confetti covers the
 * page but ignores touches, so the button beneath it can be pressed.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  confetti: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  page: { flexGrow: 1, justifyContent: 'center', padding: 18, gap: 10 },
  trophy: { fontSize: 60, lineHeight: 76, textAlign: 'center' },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 28,
    lineHeight: 38,
    letterSpacing: 1,
    color: '#FFD66B',
    textAlign: 'center',
    textShadowColor: 'rgba(255, 170, 60, 0.55)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 18,
  },
  reason: { marginBottom: 4, fontSize: 13, lineHeight: 19, color: '#F3DFCB', textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 231, 176, 0.16)',
    backgroundColor: 'rgba(32, 10, 16, 0.82)',
  },
  first: {
    borderColor: '#FACC15',
    backgroundColor: 'rgba(98, 52, 12, 0.84)',
    boxShadow: '0px 0px 20px rgba(255, 200, 77, 0.35)',
  },
  own: { borderWidth: 2.5 },
  medal: { minWidth: 28, fontSize: 21, lineHeight: 30, color: '#FFFFFF', textAlign: 'center' },
  who: { flex: 1, minWidth: 0 },
  name: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: '#FFFFFF' },
  words: { fontSize: 12, lineHeight: 17, color: '#E3CFC6' },
  prize: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  coins: { fontFamily: fonts.displayExtraBold, fontSize: 14, lineHeight: 20, color: '#FFD66B' },
  note: { marginVertical: 4, fontSize: 12, lineHeight: 17, color: '#E3CFC6', textAlign: 'center' },
});
