/*
 * Shows the end of a match as a scrolling page: the outcome for the viewer, one row per player, a
 * note and a button for a new table. The texts and the order of the rows come from the podium
 * helpers, and this component adds what depends on the viewer, such as the highlighted row and the
 * confetti. It keeps no state, so everything follows from the props.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { FadeInDown, ZoomIn } from 'react-native-reanimated';
import { isRobot } from '@/features/table-games/player-cards';
import { noteOf } from '@/features/table-games/shot-match';
import type { TablePlayer, TableResult } from '@/shared/wire/table-games';
import { Confetti } from '@/ui/confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import { nameOf } from '../match/players';
import { outcomeOf, podiumRows, storyOf } from './podium';

interface ViruPodiumProps {
  result: TableResult;
  players: readonly TablePlayer[];
  userId: string;
  /** Left in each hand. */
  cardCounts?: Record<string, number>;
  /**
   * By user id. Used for players whose own data has no avatar frame.
   */
  frames?: Record<string, string | null | undefined>;
  onNewTable: () => void;
}

export function ViruPodium({ result, players, userId, cardCounts, frames, onNewTable }: ViruPodiumProps) {
  const { emblem, title } = outcomeOf(result, userId);
  // The same condition as for the winning title in `outcomeOf`. Both have to change together, or
  // the golden title and the confetti would no longer fit the text.
  const hasWon = result.status !== 'cancelled' && result.winnerUserIds[0] === userId;
  // One person against three bots is practice, because 1 <= 1. With two people it is a real match,
  // however many bots sit with them.
  const isPractice = players.filter((player) => !isRobot(player.userId)).length <= 1;
  // The confetti comes after the ScrollView and outside it, so it is drawn over the page and does
  // not scroll away with the rows.
  return (
    <View style={styles.fill}>
      <ScrollView contentContainerStyle={styles.page} showsVerticalScrollIndicator={false}>
        <Animated.View entering={ZoomIn.springify().damping(11)}>
          <Text style={styles.emblem}>{emblem}</Text>
        </Animated.View>
        <Text accessibilityRole="header" style={[styles.title, hasWon && styles.won]}>
          {title}
        </Text>
        {podiumRows(result, players).map(({ userId: id, player, medal, isFirst }, place) => {
          // `player` can be undefined here, which is why its fields are read with `?.` below. The
          // id comes from the row and is there in any case.
          const isMe = id === userId;
          // Without `cardCounts`, or without an entry for this player, the story consists of the
          // exit alone. If that is missing too, it is an empty string and its line is left out.
          const story = storyOf(player, cardCounts?.[id]);
          const name = nameOf(player);
          // The rows appear one after the other: the first after 120 ms, the fourth after 120 + 3
          // * 90 = 390 ms. A payout of 0 is falsy and shows the dash, just like a missing one.
          return (
            <Animated.View
              key={id}
              entering={FadeInDown.delay(120 + place * 90)}
              style={[styles.row, isFirst && styles.first, isMe && styles.me]}
            >
              <Text style={styles.medal}>{medal}</Text>
              <Avatar
                uri={player?.avatarUrl}
                label={name}
                userId={id}
                size={isFirst ? 44 : 38}
                avatarFrame={player?.avatarFrame ?? frames?.[id]}
                animated={false}
              />
              <View style={styles.who}>
                <Text numberOfLines={1} style={styles.name}>
                  {isMe ? `${name} (You)` : name}
                </Text>
                {story !== '' && (
                  <Text numberOfLines={2} style={styles.story}>
                    {story}
                  </Text>
                )}
              </View>
              {player?.payoutCoins ? (
                <View style={styles.prize}>
                  <CurrencyIcon type="gold" amount={player.payoutCoins} size={20} />
                  <Text
                    numberOfLines={1}
                    style={styles.coins}
                  >{`+${player.payoutCoins.toLocaleString()}`}</Text>
                </View>
              ) : (
                <Text style={styles.story}>—</Text>
              )}
            </Animated.View>
          );
        })}
        <Text style={styles.note}>{noteOf(result, { isPractice })}</Text>
        <ZefaGoldButton size="lg" title="New Table" onPress={onNewTable} />
      </ScrollView>
      {hasWon && <Confetti />}
    </View>
  );
}

/**
 * The order in the style array of a row matters: `row`, then `first`, then `me`. As `me` changes
 * just the border width, a viewer in first place keeps the golden border. `flexGrow` on the page
 * centres a short list vertically, while a long one can still grow and scroll. `minWidth: 0` lets
 * a long name shrink instead of pushing the prize out of the row.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flexGrow: 1, justifyContent: 'center', padding: 18, gap: 10 },
  emblem: { fontSize: 66, lineHeight: 88, textAlign: 'center' },
  title: {
    marginBottom: 8,
    fontFamily: fonts.displayExtraBold,
    fontSize: 32,
    lineHeight: 42,
    letterSpacing: 1,
    textAlign: 'center',
    color: '#FFFFFF',
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowOffset: { width: 0, height: 3 },
    textShadowRadius: 8,
  },
  won: { color: '#FFE08A' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 231, 176, 0.16)',
    backgroundColor: 'rgba(19, 9, 43, 0.82)',
  },
  first: {
    borderColor: '#facc15',
    backgroundColor: 'rgba(104, 66, 10, 0.9)',
    boxShadow: '0px 0px 22px rgba(250, 204, 21, 0.35)',
  },
  me: { borderWidth: 2.5 },
  medal: { width: 32, fontSize: 23, lineHeight: 31, textAlign: 'center', color: '#FFFFFF' },
  who: { flex: 1, minWidth: 0 },
  name: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: '#FFFFFF' },
  story: { fontSize: 12, lineHeight: 16, color: '#D5CCEB' },
  prize: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  coins: { fontFamily: fonts.displayExtraBold, fontSize: 15, lineHeight: 21, color: '#FFD66B' },
  note: { marginVertical: 4, fontSize: 12, lineHeight: 17, textAlign: 'center', color: '#D5CCEB' },
});
