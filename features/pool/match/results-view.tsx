/*
 * Shows the end of a match as a scrolling page: trophy and title, a row per player, a note about
 * the gold and a button for a new table. The helpers in results.ts decide texts and order from the
 * TableResult; this component only looks up what each row needs by user id. Names, payouts and
 * status come from People, the group from the last PoolState, and avatar frames from a separate
 * record. Any of these lookups may come back empty, and the row is still drawn.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { PoolState, TableResult } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import { groupWord, type People } from './people';
import { noteOf, outcomeOf, rowsOf, statusWord } from './results';

interface PoolResultsProps {
  result: TableResult;
  /**
   * May be null, in which case the rows simply carry no group word.
   */
  state: PoolState | null;
  people: People;
  /**
   * Keyed by user id. A missing record, a missing entry and null are all accepted.
   */
  frames?: Record<string, string | null | undefined>;
  myUserId: string;
  onNewTable: () => void;
}

/**
 * The user's own id serves twice: outcomeOf needs it to word the title, and the rows need it for
 * the "(You)" suffix and the thicker border.
 */
export function PoolResults({ result, state, people, frames, myUserId, onNewTable }: PoolResultsProps) {
  const { trophy, title } = outcomeOf(result, people, myUserId);
  return (
    <ScrollView contentContainerStyle={styles.page} showsVerticalScrollIndicator={false}>
      <Text style={styles.trophy}>{trophy}</Text>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {rowsOf(result, people).map(({ userId, medal, isFirst }) => {
        // Can be undefined for an id that People doesn't know; the status word is then left out
        // and the payout counts as 0.
        const player = people.playerOf(userId);
        // rowsOf returns string ids, so the id in the state is converted before it is compared.
        const group = state?.players.find((one) => String(one.userId) === userId)?.group;
        // The filter removes an undefined group and a null status. A player with a group who left
        // gets two parts joined by a dot; with neither, the line isn't rendered at all.
        const words = [group && groupWord(group), player && statusWord(player)].filter(Boolean);
        // Zero, whether paid or defaulted, shows a dash. A payout of 1500 shows as +1,500 in an
        // English locale.
        const coins = player?.payoutCoins ?? 0;
        // Later styles win: `own` changes only the border width, so a winning user keeps the gold
        // border of `first` and gets it thicker.
        return (
          <View key={userId} style={[styles.row, isFirst && styles.first, userId === myUserId && styles.own]}>
            <Text style={styles.medal}>{medal}</Text>
            <Avatar
              uri={player?.avatarUrl}
              label={people.nameOf(userId)}
              size={isFirst ? 44 : 38}
              animated={false}
              avatarFrame={frames?.[userId]}
              userId={userId}
            />
            <View style={styles.who}>
              <Text numberOfLines={1} style={styles.name}>
                {people.nameOf(userId) + (userId === myUserId ? ' (You)' : '')}
              </Text>
              {words.length > 0 && <Text style={styles.words}>{words.join(' · ')}</Text>}
            </View>
            {coins > 0 ? (
              <View style={styles.prize}>
                <CurrencyIcon type="gold" size={14} />
                <Text style={styles.coins}>{`+${coins.toLocaleString()}`}</Text>
              </View>
            ) : (
              <Text style={styles.coins}>—</Text>
            )}
          </View>
        );
      })}
      <Text style={styles.note}>{noteOf(result, people)}</Text>
      <ZefaGoldButton size="lg" title="New Table" onPress={onNewTable} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', padding: 18, gap: 10 },
  trophy: { fontSize: 60, lineHeight: 76, textAlign: 'center' },
  title: {
    marginBottom: 6,
    fontFamily: fonts.displayExtraBold,
    fontSize: 28,
    lineHeight: 38,
    letterSpacing: 1,
    color: '#FFD66B',
    textAlign: 'center',
    textShadowColor: 'rgba(255, 190, 60, 0.55)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 18,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 231, 176, 0.14)',
    backgroundColor: 'rgba(19, 9, 43, 0.8)',
  },
  first: {
    borderColor: '#FFD66B',
    backgroundColor: 'rgba(92, 52, 12, 0.8)',
    boxShadow: '0px 0px 20px rgba(255, 200, 77, 0.35)',
  },
  own: { borderWidth: 2.5 },
  medal: { minWidth: 26, fontSize: 21, lineHeight: 30, color: '#FFFFFF', textAlign: 'center' },
  who: { flex: 1, minWidth: 0 },
  name: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: '#FFFFFF' },
  words: { fontSize: 12, lineHeight: 17, color: '#D9CFF2' },
  prize: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  coins: { fontFamily: fonts.displayExtraBold, fontSize: 14, lineHeight: 20, color: '#FFD66B' },
  note: { marginVertical: 4, fontSize: 12, lineHeight: 17, color: '#D9CFF2', textAlign: 'center' },
});
