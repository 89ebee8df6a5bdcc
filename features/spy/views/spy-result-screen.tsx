/*
 * Presents the end of a game: the winning side and the reason, both words, and a row with role and
 * payout for every player. It has no state and works everything out from the final player list.
 * The two words are looked up by role, while the confetti depends on the user's own payout. The
 * buttons stay below the scrolling part, so they are in reach however long the list is.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { FadeInDown, ZoomIn } from 'react-native-reanimated';
import { formatNumber } from '@/lib/formatters';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import type { SpyPlayer } from '@/shared/wire/party-games';
import { Confetti } from '@/ui/confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { ActionButton } from './panel';

interface SpyResultScreenProps {
  /**
   * A missing side counts as a win for the civilians, and a value other than "civilians" as a win
   * for the spies.
   */
  winnerSide?: string;
  winReason?: string;
  /**
   * Must already contain the roles and words of the other players, because the two words are taken
   * from here.
   */
  players: readonly SpyPlayer[];
  currentUserId: string;
  isHost: boolean;
  /**
   * The button appears only for the host, and only if this callback is given.
   */
  onPlayAgain?: () => void;
  onLeave: () => void;
}

/**
 * Maps the reasons sent with the game state to the text in the banner.
 */
const REASONS: Record<string, string> = {
  all_spies_eliminated: 'All Spies were eliminated!',
  parity: 'Spies reached parity with Civilians!',
  last_chance_guess_correct: 'Eliminated Spy guessed the Civilian word!',
  max_rounds: 'Spies survived all 4 rounds!',
};

/**
 * An unknown reason is shown as it came, and a missing or empty one becomes "Match concluded".
 * Checking for an own property keeps a reason such as "constructor" from finding something that
 * plain objects inherit.
 */
const reasonOf = (reason?: string): string =>
  reason ? (Object.hasOwn(REASONS, reason) ? REASONS[reason]! : reason) : 'Match concluded';

/** Shows the winners and everybody's role. */
export function SpyResultScreen({
  winnerSide = 'civilians',
  winReason,
  players,
  currentUserId,
  isHost,
  onPlayAgain,
  onLeave,
}: SpyResultScreenProps) {
  const haveCiviliansWon = winnerSide === 'civilians';
  // The first civilian is enough, as the screen shows one word for the whole side. "Unknown"
  // appears if no civilian is listed or that player has no word.
  const civilianWord = players.find(({ role }) => role === 'civilian')?.word ?? 'Unknown';
  // May be missing or empty, because a spy can play without a word; the card then shows the blank
  // text in a smaller style.
  const spyWord = players.find(({ role }) => role === 'spy')?.word;
  // Goes by coins and not by the winning side, so a player on that side without a payout sees no
  // confetti.
  const hasWon = players.some(({ userId, payoutCoins = 0 }) => userId === currentUserId && payoutCoins > 0);
  // The rows come in one after another: the first after 120 ms, the second after 210 ms and the
  // third after 300 ms.
  return (
    <View style={styles.fill}>
      <ScrollView contentContainerStyle={styles.page} showsVerticalScrollIndicator={false}>
        <LinearGradient
          colors={haveCiviliansWon ? ['#065f46', '#047857', '#022c22'] : ['#991b1b', '#b91c1c', '#450a0a']}
          style={styles.banner}
        >
          <Animated.View entering={ZoomIn.springify().dampingRatio(0.45)}>
            <Icon name={haveCiviliansWon ? 'shield-checkmark' : 'skull'} size={58} />
          </Animated.View>
          <Text accessibilityRole="header" style={styles.title}>
            {haveCiviliansWon ? 'CIVILIANS WIN!' : 'SPIES WIN!'}
          </Text>
          <Text style={styles.reason}>{reasonOf(winReason)}</Text>
        </LinearGradient>
        <View style={styles.words}>
          <View style={[styles.word, styles.civilian]}>
            <Text style={styles.label}>CIVILIAN WORD</Text>
            <Text numberOfLines={2} adjustsFontSizeToFit style={styles.wordText}>
              {civilianWord}
            </Text>
          </View>
          <View style={[styles.word, styles.spy]}>
            <Text style={styles.label}>SPY WORD</Text>
            <Text numberOfLines={2} adjustsFontSizeToFit style={[styles.wordText, !spyWord && styles.blank]}>
              {spyWord || '(Blank - No Word)'}
            </Text>
          </View>
        </View>
        <Text style={styles.heading}>{'ALL ROLES & PAYOUTS'}</Text>
        {players.map((player, i) => (
          <Animated.View key={player.userId} entering={FadeInDown.delay(120 + 90 * i)}>
            <Row player={player} isMe={player.userId === currentUserId} />
          </Animated.View>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        {isHost && onPlayAgain && (
          <ActionButton
            title="PLAY AGAIN"
            icon="refresh"
            color={hues.sky[600]}
            onPress={() => {
              tapFirmly();
              // In the game modal this resets the table session.
              onPlayAgain();
            }}
          />
        )}
        <Pressable
          onPress={() => {
            tapLightly();
            // In the game modal this closes the modal.
            onLeave();
          }}
          style={styles.back}
        >
          <Text style={styles.backText}>BACK TO ROOM</Text>
        </Pressable>
      </View>
      {hasWon && <Confetti />}
    </View>
  );
}

/**
 * Draws one player. The user's own row says "You" instead of the name.
 */
function Row({ player, isMe }: { player: SpyPlayer; isMe: boolean }) {
  // The default covers a payout that was left out, so the comparisons below work with a number.
  const { userId, displayName, avatarUrl, avatarFrame, role, word, payoutCoins = 0 } = player;
  const isSpy = role === 'spy';
  // A paid row changes only the background and the user's own row only the border, so both marks
  // can show on the same row.
  return (
    <View style={[styles.row, payoutCoins > 0 && styles.paid, isMe && styles.mine]}>
      <Avatar uri={avatarUrl} label={displayName} userId={userId} avatarFrame={avatarFrame} size={38} />
      <View style={styles.who}>
        <View style={styles.nameLine}>
          <Text numberOfLines={1} style={[styles.name, isMe && styles.me]}>
            {isMe ? 'You' : displayName}
          </Text>
          <Text style={[styles.role, { backgroundColor: isSpy ? hues.red[600] : hues.emerald[600] }]}>
            {isSpy ? 'SPY' : 'CIVILIAN'}
          </Text>
        </View>
        <Text numberOfLines={1} style={styles.small}>{`Word: ${word || '(Blank)'}`}</Text>
      </View>
      {payoutCoins > 0 ? (
        <View style={styles.payout}>
          <CurrencyIcon type="coins" amount={payoutCoins} size={14} />
          <Text style={styles.coins}>{`+${formatNumber(payoutCoins)}`}</Text>
        </View>
      ) : (
        <Text style={styles.nothing}>0</Text>
      )}
    </View>
  );
}

/**
 * Rows have a transparent border from the start, so colouring it for the user does not shift the
 * content. The name may shrink, which keeps the role badge beside it visible when the name is
 * long.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { gap: 10, padding: 14 },
  banner: {
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 14,
    paddingVertical: 16,
    borderRadius: 24,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.3)',
    boxShadow: '0px 10px 34px rgba(0, 0, 0, 0.5)',
  },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 30,
    lineHeight: 41,
    color: hues.white,
    textAlign: 'center',
  },
  reason: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: '#F1F5F9', textAlign: 'center' },
  words: { flexDirection: 'row', gap: 10 },
  word: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    backgroundColor: 'rgba(15, 16, 42, 0.88)',
  },
  civilian: { borderColor: hues.emerald[500] },
  spy: { borderColor: hues.red[500] },
  label: { fontSize: 11, lineHeight: 16, fontWeight: '800', letterSpacing: 0.6, color: hues.slate[400] },
  wordText: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 20,
    lineHeight: 28,
    color: hues.white,
    textAlign: 'center',
  },
  blank: { fontSize: 15, color: hues.red[400] },
  heading: {
    fontFamily: fonts.displayBold,
    fontSize: 13,
    lineHeight: 19,
    letterSpacing: 1,
    color: hues.slate[300],
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 15,
    paddingStart: 14,
    paddingEnd: 10,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: 'rgba(15, 16, 42, 0.88)',
  },
  paid: { backgroundColor: 'rgba(6, 78, 59, 0.75)' },
  mine: { borderColor: hues.sky[400] },
  who: { flex: 1, minWidth: 0 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.white },
  me: { color: hues.sky[400] },
  role: {
    paddingHorizontal: 7,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 10,
    lineHeight: 16,
    fontWeight: '900',
    color: hues.white,
  },
  small: { fontSize: 12, lineHeight: 17, color: hues.slate[300] },
  payout: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: 'rgba(245, 158, 11, 0.24)',
  },
  coins: { fontSize: 13, lineHeight: 18, fontWeight: '900', color: hues.amber[400] },
  nothing: { paddingHorizontal: 8, fontSize: 14, lineHeight: 20, color: hues.slate[500] },
  foot: { gap: 6, paddingHorizontal: 14, paddingVertical: 8 },
  back: { minHeight: 42, alignItems: 'center', justifyContent: 'center' },
  backText: { fontFamily: fonts.displayBold, fontSize: 14, lineHeight: 20, color: hues.slate[300] },
});
