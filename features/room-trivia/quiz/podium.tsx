/*
 * Shows the result of a quiz: a trophy with a burst of particles, a podium for the first three,
 * the full ranking and a button to play again. Both the podium and the list read the same
 * `rankings` array, where the position in the array is the place. The list is not sorted here, so
 * it has to arrive with the best player first. An empty array leaves out the podium and the rows.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { FadeInUp, ZoomIn } from 'react-native-reanimated';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { ParticleBurst } from '@/features/minigames/round-decor';
import { formatNumber } from '@/lib/formatters';
import type { TriviaPlace } from '@/shared/wire/party-games';
import { useAuthStore } from '@/store/auth.store';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { fonts } from '@/ui/theme';
import { Text } from './text';

/**
 * Indexed by place, starting at 0. The height is that of the podium block, and places from the
 * fourth on have no entry.
 */
const MEDALS = [
  { emoji: '🥇', color: '#fbbf24', height: 104 },
  { emoji: '🥈', color: '#cbd5e1', height: 78 },
  { emoji: '🥉', color: '#d97706', height: 60 },
];
/** From left to right: second, first and third place. */
const COLUMNS = [1, 0, 2];
/**
 * Width and height of the glow on screen. The drawing uses its own 100 by 100 box, so its radius
 * of 50 becomes 80.
 */
const GLOW = 160;

/**
 * Takes the first amount that isn't zero or missing and never adds them up. With a `coinReward` of
 * 0 and a `goldReward` of 25 the result is 25.
 */
const rewardOf = ({ coinReward, coinsReward, goldReward }: TriviaPlace): number =>
  coinReward || coinsReward || goldReward || 0;

interface TriviaPodiumProps {
  rankings: TriviaPlace[];
  /** The server has not reported the end. See `ASSUMED_END`. */
  isAssumed: boolean;
  onPlayAgain: () => void;
}

export function TriviaPodium({ rankings, isAssumed, onPlayAgain }: TriviaPodiumProps) {
  const { t } = useTranslation('games');
  const { width } = useWindowDimensions();
  const myUserId = useAuthStore((s) => s.userId);
  // Starts as true, so the burst plays when the podium mounts. `onDone` clears it, and nothing
  // here sets it again.
  const [isBursting, setBursting] = useState(true);
  // The id is turned into a string first, because a strict comparison of a number with a string is
  // never true.
  const isOwn = ({ userId }: TriviaPlace) => String(userId) === myUserId;
  // Other players appear by the last four characters of their id, so 9876543 becomes "User 6543".
  // A shorter id is shown whole.
  const nameOf = (player: TriviaPlace) => (isOwn(player) ? 'You' : `User ${String(player.userId).slice(-4)}`);

  // The line about credited rewards is left out while the end is only assumed, since the server
  // has not confirmed it.
  return (
    <ScrollView contentContainerStyle={styles.view}>
      <View style={styles.trophyPlace}>
        <ParticleBurst active={isBursting} count={32} size={width * 0.8} onDone={() => setBursting(false)} />
        <Glow />
        <Animated.View entering={ZoomIn}>
          <Text style={styles.trophy}>🏆</Text>
        </Animated.View>
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {t('trivia.roundCompleted')}
      </Text>
      {!isAssumed && <Text style={styles.line}>Rewards credited to your Coin balance</Text>}

      {rankings.length > 0 && (
        <View style={styles.podium}>
          {COLUMNS.map((place) => {
            // Undefined when fewer players took part than there are columns.
            const player = rankings[place];
            // The assertion holds because COLUMNS contains only 0, 1 and 2, and MEDALS has an
            // entry for each. Keep the two in step.
            const { emoji, color, height } = MEDALS[place]!;
            // An empty column still takes its third of the width, so the winner stays in the
            // middle.
            if (!player) return <View key={place} style={styles.column} />;
            return (
              <View key={place} style={styles.column}>
                <Text style={styles.medal}>{emoji}</Text>
                <Text numberOfLines={1} style={styles.name}>
                  {nameOf(player)}
                </Text>
                {place === 0 && <Reward player={player} />}
                <LinearGradient colors={[color, '#312e81']} style={[styles.block, { height }]}>
                  <Text style={styles.points}>{`${player.score} pts`}</Text>
                </LinearGradient>
              </View>
            );
          })}
        </View>
      )}

      {rankings.map((player, place) => {
        const medal = MEDALS[place];
        // The suffix 2e is the alpha part of an eight-digit hex colour, about 18%, so medal
        // colours must be written with six digits. Rows enter 80 ms apart: the third waits 160 ms.
        // The user id is the key and has to be unique in the list.
        return (
          <Animated.View
            key={player.userId}
            entering={FadeInUp.delay(80 * place)}
            style={[
              styles.row,
              medal && { backgroundColor: `${medal.color}2e` },
              isOwn(player) && styles.mine,
            ]}
          >
            <Text style={styles.rank}>{medal?.emoji ?? `#${place + 1}`}</Text>
            <Text numberOfLines={1} style={styles.rowName}>
              {nameOf(player)}
            </Text>
            <Text style={styles.score}>{`${player.score} pts (${player.correctCount ?? 0}/10)`}</Text>
          </Animated.View>
        );
      })}
      <ZefaGoldButton title={t('trivia.playAgain')} size="lg" onPress={onPlayAgain} />
    </ScrollView>
  );
}

function Reward({ player }: { player: TriviaPlace }) {
  const reward = rewardOf(player);
  // Zero also stands for a missing reward, so no "+0" badge appears.
  if (reward === 0) return null;
  return (
    <View style={styles.reward}>
      <CurrencyIcon type="gold" amount={reward} size={14} />
      <Text style={styles.rewardText}>{`+${formatNumber(reward)}`}</Text>
    </View>
  );
}

/**
 * The opacity falls from 0.9 in the centre to 0 at the rim, so the circle has no visible edge.
 */
const Glow = () => (
  <Svg width={GLOW} height={GLOW} viewBox="0 0 100 100" style={styles.glow}>
    <Defs>
      <RadialGradient id="triviaGlow" cx="50%" cy="50%" r="50%">
        <Stop offset="0" stopColor="#fde68a" stopOpacity={0.9} />
        <Stop offset="0.5" stopColor="#f59e0b" stopOpacity={0.35} />
        <Stop offset="1" stopColor="#f59e0b" stopOpacity={0} />
      </RadialGradient>
    </Defs>
    <Circle cx={50} cy={50} r={50} fill="url(#triviaGlow)" />
  </Svg>
);

/**
 * `flex-end` in `podium` lines the blocks up at the bottom, so their heights show as steps. `glow`
 * is absolute and lies behind the trophy without taking space. `row` has a transparent border, so
 * `mine` only colours it and the user's row keeps its size.
 */
const styles = StyleSheet.create({
  view: { gap: 10, padding: 16, paddingBottom: 32 },
  trophyPlace: { height: 130, alignItems: 'center', justifyContent: 'center' },
  glow: { position: 'absolute' },
  trophy: { fontSize: 76, lineHeight: 100 },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 25,
    lineHeight: 36,
    color: '#ffdd85',
    textAlign: 'center',
  },
  line: { fontSize: 13, lineHeight: 19, color: '#c7d2fe', textAlign: 'center' },
  podium: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, marginVertical: 6 },
  column: { flex: 1, alignItems: 'center', gap: 3 },
  medal: { fontSize: 34, lineHeight: 46 },
  name: { maxWidth: '100%', fontSize: 14, lineHeight: 20, fontWeight: '800', color: '#ffffff' },
  reward: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: 'rgba(251, 191, 36, 0.22)',
  },
  rewardText: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: '#fcd34d' },
  block: {
    alignSelf: 'stretch',
    alignItems: 'center',
    paddingTop: 10,
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
  },
  points: { fontSize: 13, lineHeight: 18, fontWeight: '900', color: '#1e1b4b' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 46,
    paddingHorizontal: 12,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'transparent',
    backgroundColor: 'rgba(49, 46, 129, 0.5)',
  },
  mine: { borderColor: '#22d3ee' },
  rank: {
    minWidth: 30,
    fontSize: 16,
    lineHeight: 23,
    fontWeight: '800',
    color: '#c7d2fe',
    textAlign: 'center',
  },
  rowName: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: '#ffffff' },
  score: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: '#c7d2fe' },
});
