/*
 * Draws the dialog that closes a hand: an emoji and title, the winner's avatar, hand name and
 * cards, the amount won, and two buttons. It keeps no state; the caller controls it through the
 * visible flag and receives the user's choice through two callbacks. One flag, isMeWinner,
 * switches the gradient, emoji, title and avatar ring together, so the look stays consistent. The
 * hand name and the cards are optional, and the rest of the column closes up when they are
 * missing.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { formatCompact } from '@/lib/format-compact';
import type { PlayingCard } from '@/shared/wire/party-games';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { TeenPattiCard } from '../cards/teen-patti-card';

interface TeenPattiResultModalProps {
  visible: boolean;
  /**
   * Upper-cased in the title when somebody else has won. If the viewer has won, the title is
   * "VICTORY!" instead, but the avatar still takes this name as its label.
   */
  winnerName: string;
  winnerAvatar?: string | null;
  winningHandName?: string;
  /**
   * Drawn just when there are exactly three cards; with undefined or another length the row is
   * left out. The fan comes from the index: (i - 1) * 6 gives -6, 0 and 6 degrees, and the outer
   * two cards sit 3 lower than the middle one. Rank plus suit is the React key, so a hand must not
   * contain the same card twice.
   */
  winnerCards?: readonly PlayingCard[];
  /**
   * Display only: it is shortened by formatCompact and gets a plus sign, so the caller has to pass
   * the final amount.
   */
  potWon: number;
  /**
   * Decided by the caller. Nothing here compares user ids, so it has to agree with winnerName and
   * the other winner fields.
   */
  isMeWinner: boolean;
  onPlayAgain: () => void;
  /**
   * Serves both the Leave button and the close request of the modal itself, so dismissing the
   * dialog means leaving, not playing again.
   */
  onLeave: () => void;
}

/** The winner of the hand, with cards and amount. */
export function TeenPattiResultModal(props: TeenPattiResultModalProps) {
  const { visible, winnerName, winnerAvatar, winningHandName, winnerCards, potWon, isMeWinner } = props;
  const { onPlayAgain, onLeave } = props;
  return (
    <AppModal
      visible={visible}
      onClose={onLeave}
      backdropColor="rgba(0, 0, 0, 0.75)"
      contentStyle={styles.center}
    >
      <LinearGradient
        colors={isMeWinner ? ['#78350f', '#451a03', '#0b0f19'] : ['#1e293b', hues.slate[900], '#0b0f19']}
        style={styles.card}
      >
        <Text style={styles.trophy}>{isMeWinner ? '👑' : '🏆'}</Text>
        <Text accessibilityRole="header" numberOfLines={2} adjustsFontSizeToFit style={styles.title}>
          {isMeWinner ? 'VICTORY!' : `${winnerName.toUpperCase()} WON`}
        </Text>
        <View style={[styles.ring, isMeWinner && styles.golden]}>
          <Avatar uri={winnerAvatar} label={winnerName} size={64} animated={false} />
        </View>
        {winningHandName && <Text style={styles.hand}>{`✨ ${winningHandName}`}</Text>}
        {winnerCards?.length === 3 && (
          <View style={[styles.cards, leftToRight]}>
            {winnerCards.map((card, i) => (
              <View
                key={`${card.rank}${card.suit}`}
                style={[
                  { transform: [{ rotate: `${(i - 1) * 6}deg` }, { translateY: i === 1 ? 0 : 3 }] },
                  i > 0 && styles.next,
                ]}
              >
                <TeenPattiCard card={card} width={48} highlightWinning />
              </View>
            ))}
          </View>
        )}
        <View style={styles.pot}>
          <Text style={styles.potLabel}>POT WON</Text>
          <CurrencyIcon type="coins" amount={potWon} size={22} />
          <Text numberOfLines={1} style={styles.coins}>{`+${formatCompact(potWon)}`}</Text>
        </View>
        <View style={styles.row}>
          <Pressable hitSlop={8} onPress={onLeave} style={styles.leave}>
            <Text numberOfLines={1} style={styles.leaveText}>
              Leave
            </Text>
          </Pressable>
          <Pressable hitSlop={8} onPress={onPlayAgain} style={styles.again}>
            <LinearGradient colors={[hues.gold[300], '#E59A12']} style={styles.gold}>
              <Text numberOfLines={1} style={styles.againText}>
                Play Again
              </Text>
            </LinearGradient>
          </Pressable>
        </View>
      </LinearGradient>
    </AppModal>
  );
}

/**
 * The ring is 70 wide, the avatar's 64 plus a border of 3 on both sides, so a radius of 40 is more
 * than half and gives a full circle. The buttons share their row 1 to 1.5: of 310 units, 10 go to
 * the gap, 120 to Leave and 180 to Play Again. The gradient inside Play Again sets its own height
 * of 48, which must match Leave to keep the buttons level.
 */
const styles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: {
    width: '92%',
    maxWidth: 360,
    alignItems: 'center',
    gap: 8,
    padding: 20,
    borderRadius: 28,
    borderWidth: 1.5,
    borderColor: '#E9AE3A',
    boxShadow: '0px 0px 40px rgba(245, 184, 46, 0.45)',
  },
  trophy: { fontSize: 50, lineHeight: 66 },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 27,
    lineHeight: 36,
    letterSpacing: 1,
    textAlign: 'center',
    color: hues.gold[300],
  },
  ring: { borderWidth: 3, borderRadius: 40, borderColor: hues.slate[400] },
  golden: { borderColor: hues.gold[700], boxShadow: '0px 0px 22px rgba(255, 201, 60, 0.85)' },
  hand: {
    paddingHorizontal: 14,
    borderRadius: 13,
    overflow: 'hidden',
    backgroundColor: '#F5B82E',
    fontFamily: fonts.displayExtraBold,
    fontSize: 14,
    lineHeight: 25,
    color: colors.onGold,
  },
  cards: { flexDirection: 'row', marginVertical: 6 },
  next: { marginLeft: -10 },
  pot: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 9,
    borderRadius: 18,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  potLabel: { fontFamily: fonts.displayBold, fontSize: 13, lineHeight: 19, color: '#E5DAF7' },
  coins: { fontFamily: fonts.displayExtraBold, fontSize: 24, lineHeight: 32, color: hues.emerald[400] },
  row: { alignSelf: 'stretch', flexDirection: 'row', gap: 10, marginTop: 4 },
  leave: {
    flex: 1,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.3)',
  },
  leaveText: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: '#E5DAF7' },
  again: { flex: 1.5 },
  gold: { height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  againText: { fontFamily: fonts.displayExtraBold, fontSize: 16, lineHeight: 23, color: colors.onGold },
});
