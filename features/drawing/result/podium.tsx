/*
 * Shows the result of a match: a podium for the best three, a scrolling list of all players, the
 * gold won and the buttons for what comes next. The modal sorts the scores once per render, and
 * both the podium and the list read from that ranking, while payouts are looked up by user id.
 * Each podium place runs its own entrance animation, timed by the delays in `PLACES`. The modal
 * holds no visible state; replaying and leaving are left to the callbacks.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, {
  FadeIn,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  ZoomIn,
} from 'react-native-reanimated';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { formatNumber } from '@/lib/formatters';
import { Confetti } from '@/ui/confetti';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Avatar } from '@/ui/identity/avatar';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { ChipStack } from '../match/chip-stack';
import { QuietButton } from './quiet-button';

/**
 * `userId` ties a score to its payout and is the React key of its row, so it must be unique within
 * a match.
 */
export interface PodiumScore {
  userId: string;
  userName: string;
  score: number;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
}

interface DrawingPodiumModalProps {
  visible: boolean;
  /** In the order of the seats. */
  scores: readonly PodiumScore[];
  /** In gold, by user id. */
  payouts: Readonly<Record<string, number>>;
  /**
   * Only displayed. The payouts are not computed from it, and at 0 the pot line is left out.
   */
  potGold: number;
  /** The stake of the next match, in gold. */
  entryFee?: number;
  /**
   * Decides which callback the Play Again button uses: `onRematch` for the host, `onRejoin` for
   * the others.
   */
  isHost: boolean;
  /**
   * Puts only the Play Again button in its loading state. Leave Table does not depend on it.
   */
  isBusy?: boolean;
  onRematch?: () => void;
  /** Set when the host has opened the table again. */
  onRejoin?: () => void;
  /**
   * Also runs when the system asks the modal to close, such as with the Android back button.
   */
  onLeave: () => void;
}

/** From left to right. The winner's step rises last. */
const PLACES = [
  { rank: 2, mark: '🥈', height: 58, color: hues.slate[400], delay: 450 },
  { rank: 1, mark: '👑', height: 80, color: '#e5a93b', delay: 850 },
  { rank: 3, mark: '🥉', height: 44, color: hues.amber[700], delay: 100 },
] as const;

export function DrawingPodiumModal({
  visible,
  scores,
  payouts,
  potGold,
  entryFee = 0,
  isHost,
  isBusy,
  onRematch,
  onRejoin,
  onLeave,
}: DrawingPodiumModalProps) {
  // Has to stay above the early return, because React needs the same hooks in each render.
  const haptics = useGameHaptics();
  if (!visible) return null;
  // Undefined when the matching callback is not set, and then there is no Play Again button. A
  // guest therefore sees it only once `onRejoin` is given.
  const playAgain = isHost ? onRematch : onRejoin;
  // Sorts a copy, since sort works in place and the scores belong to the parent. The sort is
  // stable, so equal scores keep the order of the seats: 30, 50, 50 puts the second seat first,
  // the third seat second and the first seat last. Ranks are plain positions, so tied players
  // still get different ranks.
  const ranking = [...scores].sort((a, b) => b.score - a.score);
  // Returns a handler, so that the buttons share the same haptic before their action.
  const press = (action: () => void) => () => {
    haptics.tap();
    action();
  };
  // The amounts below are tested with `!!` because a bare 0 would be rendered as a child, and
  // React Native allows text only inside a Text. A missing payout and a payout of 0 both show
  // nothing. Confetti comes after the card, so it is drawn over it, and is left out when there are
  // no scores.
  return (
    // Has no back layer of its own: opening a message would close it, and `onLeave` may give up the next match.
    <SafeModal visible transparent animationType="fade" safeTop disableBackLayer onRequestClose={onLeave}>
      <View style={styles.backdrop}>
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            🏆 Match Results
          </Text>
          {potGold > 0 && (
            <View style={styles.pot}>
              <Text style={styles.potLabel}>Total Pot:</Text>
              <ChipStack amount={potGold} currencyType="gold" size={20} />
            </View>
          )}
          <View style={styles.podium}>
            {PLACES.map((place) => (
              <Place
                key={place.rank}
                {...place}
                player={ranking[place.rank - 1]}
                payout={payouts[ranking[place.rank - 1]?.userId ?? '']}
              />
            ))}
          </View>
          <ScrollView style={styles.ranking} contentContainerStyle={styles.rows}>
            {ranking.map(({ userId, userName, score }, i) => (
              <View key={userId} style={styles.row}>
                <Text style={styles.rank}>{`#${i + 1}`}</Text>
                <Text numberOfLines={1} style={styles.name}>
                  {userName}
                </Text>
                <Text style={styles.score}>{`${score} pts`}</Text>
                {!!payouts[userId] && (
                  <Text style={styles.won}>{`+${formatNumber(payouts[userId])} 🪙`}</Text>
                )}
              </View>
            ))}
          </ScrollView>
          <View style={styles.buttons}>
            {playAgain && (
              <ZefaGoldButton
                title={entryFee > 0 ? `Play Again (${formatNumber(entryFee)} Gold)` : 'Play Again'}
                loading={isBusy}
                onPress={press(playAgain)}
                style={[styles.button, entryFee > 0 && styles.wide]}
              />
            )}
            <QuietButton title="Leave Table" onPress={press(onLeave)} />
          </View>
        </View>
        {ranking.length > 0 && <Confetti />}
      </View>
    </SafeModal>
  );
}

interface PlaceProps {
  rank: number;
  mark: string;
  height: number;
  color: string;
  delay: number;
  /**
   * Missing when the match had fewer players than places. The step still rises, but without a
   * number or a person.
   */
  player?: PodiumScore;
  payout?: number;
}

/**
 * One column of the podium: the player on top of a pedestal that grows to `height`. The parts
 * follow one another from the same delay. For the winner the pedestal starts at 850 ms, the player
 * fades in at 1000 ms and the mark zooms in at 1100 ms.
 */
function Place({ rank, mark, height, color, delay, player, payout }: PlaceProps) {
  // Progress of the pedestal, from 0 for flat to 1 for full height.
  const rise = useSharedValue(0);
  // Runs on mount, as `rise` and `delay` stay the same for a place. A damping of 11 is well below
  // the critical value of about 21 for this stiffness and mass, so the pedestal shoots past its
  // height and then settles.
  useEffect(
    () => rise.set(withDelay(delay, withSpring(1, { damping: 11, stiffness: 110, mass: 1 }))),
    [rise, delay],
  );
  // Runs on the UI thread. The lower limit of 0 keeps a swinging spring from producing a negative
  // height.
  const pedestal = useAnimatedStyle(() => ({ height: Math.max(0, height * rise.get()) }));
  // Affects size and colours only; the winner's place in the middle comes from the order of
  // `PLACES`.
  const isFirst = rank === 1;
  return (
    <View style={styles.column}>
      {player && (
        <Animated.View entering={FadeIn.delay(delay + 150)} style={styles.who}>
          <Animated.View entering={ZoomIn.delay(delay + 250).springify()}>
            <Text style={[styles.mark, isFirst && styles.crown]}>{mark}</Text>
          </Animated.View>
          <Avatar
            uri={player.avatarUrl}
            label={player.userName}
            userId={player.userId}
            avatarFrame={player.avatarFrame}
            size={isFirst ? 54 : 40}
          />
          <Text numberOfLines={1} style={[styles.winner, isFirst && styles.first]}>
            {player.userName}
          </Text>
          <Text style={[styles.points, isFirst && styles.firstPoints]}>{`${player.score} pts`}</Text>
          {!!payout && (
            <Text numberOfLines={1} style={[styles.payout, isFirst && styles.firstPayout]}>
              {`+${formatNumber(payout)} Gold`}
            </Text>
          )}
        </Animated.View>
      )}
      <Animated.View style={[styles.pedestal, { backgroundColor: color }, pedestal]}>
        {player && <Text style={styles.number}>{rank}</Text>}
      </Animated.View>
    </View>
  );
}

/**
 * The podium's `minHeight` keeps the card from growing while the steps rise. It matches the
 * winner's column without a payout: 38 for the crown, 54 for the avatar, 3 + 23 for the name, 20
 * for the points, 3 for gaps, 5 for padding and 80 for the step make 226. In the list, a row is 30
 * high with gaps of 4, so three rows take 98 and fit into 120, while a fourth makes it scroll.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 16,
    backgroundColor: 'rgba(8, 3, 22, 0.82)',
  },
  card: {
    width: '100%',
    maxWidth: 370,
    maxHeight: '100%',
    gap: 10,
    padding: 18,
    borderRadius: 26,
    borderWidth: 1.5,
    borderColor: hues.amber[500],
    backgroundColor: '#24124A',
    boxShadow: '0px 0px 40px rgba(245, 158, 11, 0.35)',
  },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 23,
    lineHeight: 32,
    color: hues.gold[200],
    textAlign: 'center',
  },
  pot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  potLabel: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: '#D5CCEB' },
  podium: { flexDirection: 'row', alignItems: 'flex-end', gap: 6, minHeight: 226 },
  column: { flex: 1, alignItems: 'center' },
  who: { alignItems: 'center', alignSelf: 'stretch', gap: 1, paddingBottom: 5 },
  mark: { fontSize: 22, lineHeight: 30 },
  crown: { fontSize: 30, lineHeight: 38 },
  winner: {
    maxWidth: '100%',
    marginTop: 3,
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '700',
    color: '#D5CCEB',
  },
  first: { fontFamily: fonts.displayExtraBold, fontSize: 16, lineHeight: 23, color: hues.white },
  points: { fontSize: 12, lineHeight: 17, color: '#B9AFD0' },
  firstPoints: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.amber[200] },
  payout: {
    maxWidth: '100%',
    paddingHorizontal: 7,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: 'rgba(245, 158, 11, 0.22)',
    fontSize: 11,
    lineHeight: 18,
    fontWeight: '800',
    color: hues.amber[400],
  },
  firstPayout: { backgroundColor: hues.amber[500], color: '#231004' },
  pedestal: {
    alignSelf: 'stretch',
    alignItems: 'center',
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    borderTopWidth: 3,
    borderTopColor: 'rgba(255, 255, 255, 0.45)',
    overflow: 'hidden',
  },
  number: { fontFamily: fonts.displayExtraBold, fontSize: 25, lineHeight: 36, color: hues.white },
  ranking: { flexGrow: 0, maxHeight: 120 },
  rows: { gap: 4 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  rank: { width: 24, fontSize: 13, lineHeight: 18, fontWeight: '800', color: hues.amber[400] },
  name: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  score: { fontSize: 13, lineHeight: 18, color: '#D5CCEB' },
  won: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: hues.green[400] },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  button: { flex: 1 },
  /** Full width, so that the price is never cut off. */
  wide: { flexBasis: '100%' },
});
