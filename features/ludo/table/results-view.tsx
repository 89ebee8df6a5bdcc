import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { ResultsPage } from '@/features/table-games/shot-match';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import type { LudoMatch, LudoPlayer } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { knownColor, LUDO_COLORS } from '../board/geometry';

const payoutSuffix = (coins?: number) => (coins ? ` (+${formatNumber(coins)} Gold)` : '');

/** What the result means for the viewer. */
function outcomeOf(match: LudoMatch, myUserId: string): { title: string; line: string } {
  const { players = [], winnerUserId, runnerUpUserId } = match;
  const coinsOf = (id?: string) => players.find(({ userId }) => String(userId) === id)?.payoutCoins;
  if (myUserId && myUserId === winnerUserId)
    return {
      title: '🎉 YOU WON!',
      line: `Congratulations! You took 1st place${payoutSuffix(coinsOf(winnerUserId))}.`,
    };
  if (myUserId && myUserId === runnerUpUserId)
    return {
      title: '🥈 RUNNER UP!',
      line: `Well played! You finished 2nd${payoutSuffix(coinsOf(runnerUpUserId))}.`,
    };
  if (players.some(({ userId }) => String(userId) === myUserId))
    return { title: 'MATCH FINISHED', line: 'Better luck next time!' };
  const winner = players.find(({ userId }) => String(userId) === winnerUserId);
  return { title: 'SPECTATOR VIEW', line: `Winner: ${winner?.displayName || 'Winner'}` };
}

interface Rank {
  player?: LudoPlayer;
  medal: string;
  place: string;
  /** For the avatar of a player without a name. */
  label: string;
  /** Shown if the player has no name. */
  name: string;
  size: number;
}

const placeName = (rank: number) => ['1st', '2nd', '3rd'][rank - 1] ?? `${rank}th`;

function ranksOf({ players = [], winnerUserId, runnerUpUserId }: LudoMatch): Rank[] {
  const find = (id?: string) => players.find(({ userId }) => String(userId) === id);
  const [first, second] = [find(winnerUserId), find(runnerUpUserId)];
  const top: Rank[] = [
    { player: first, medal: '🥇', place: '1st Place', label: '1st', name: 'Winner', size: 42 },
  ];
  if (second)
    top.push({ player: second, medal: '🥈', place: '2nd Place', label: '2nd', name: 'Runner Up', size: 36 });
  const others = players
    .filter((player) => player !== first && player !== second)
    .map((player, i): Rank => {
      const rank = top.length + 1 + i;
      return {
        player,
        medal: rank === 3 ? '🥉' : '🎖️',
        place: `${placeName(rank)} Place`,
        label: `P${rank}`,
        name: `Player ${rank}`,
        size: 32,
      };
    });
  return [...top, ...others];
}

interface LudoResultsProps {
  match: LudoMatch;
  myUserId: string;
  frames?: Record<string, string | null | undefined>;
  onNewTable: () => void;
  onClose: () => void;
}

export function LudoResults({ match, myUserId, frames, onNewTable, onClose }: LudoResultsProps) {
  const { title, line } = outcomeOf(match, myUserId);
  const humans = listOf(match.players).filter(({ isBot }) => !isBot).length;
  // If only the result of a match is known, its stake is missing, but the payouts are there.
  const wasPaid = listOf(match.players).some(({ payoutCoins }) => payoutCoins);
  const note =
    wasPaid || (humans > 1 && match.coinBuyIn)
      ? 'Pot paid after a 5% platform fee'
      : humans > 1
        ? 'Free match: no gold was staked'
        : 'Practice match vs bots: no gold was staked or won';
  const hasWon = myUserId !== '' && myUserId === match.winnerUserId;
  return (
    <ResultsPage
      hasWon={hasWon}
      title="Create or Join Another Table"
      onNewTable={onNewTable}
      onClose={onClose}
    >
      <Text style={styles.cup}>🏆</Text>
      <Text accessibilityRole="header" style={styles.heading}>
        MATCH RESULTS
      </Text>
      <View style={[styles.outcome, hasWon && styles.won]}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.line}>{line}</Text>
      </View>
      {ranksOf(match).map(({ player, medal, place, label, name, size }, i) => (
        <View key={player?.userId ?? place} style={[styles.rank, i === 0 && styles.first]}>
          <Text style={styles.medal}>{medal}</Text>
          <Avatar
            uri={player?.avatarUrl}
            label={player?.displayName || label}
            size={size}
            avatarFrame={player && (player.avatarFrame ?? frames?.[player.userId])}
            userId={player?.userId}
          />
          <View style={styles.who}>
            <Text numberOfLines={1} style={styles.name}>
              {player?.displayName || name}
            </Text>
            <Text style={styles.place}>{place}</Text>
          </View>
          {player?.color && (
            <Image source={LUDO_COLORS[knownColor(player.color)].large} style={styles.pawn} />
          )}
          <View style={styles.prize}>
            <CurrencyIcon type="gold" amount={player?.payoutCoins} size={18} />
            <Text numberOfLines={1} style={styles.coins}>
              {player?.payoutCoins ? `+${formatNumber(player.payoutCoins)} Gold` : '—'}
            </Text>
          </View>
        </View>
      ))}
      <Text style={styles.note}>{note}</Text>
    </ResultsPage>
  );
}

const styles = StyleSheet.create({
  cup: { fontSize: 58, lineHeight: 74, textAlign: 'center' },
  heading: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 24,
    lineHeight: 32,
    letterSpacing: 1,
    color: hues.gold[500],
    textAlign: 'center',
  },
  outcome: {
    alignItems: 'center',
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.2)',
    backgroundColor: 'rgba(20, 9, 46, 0.8)',
  },
  won: {
    borderColor: hues.gold[500],
    backgroundColor: 'rgba(122, 76, 14, 0.86)',
    boxShadow: '0px 0px 24px rgba(255, 200, 77, 0.5)',
  },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 20, lineHeight: 28, color: hues.white },
  line: { fontSize: 14, lineHeight: 20, color: '#EFE6FF', textAlign: 'center' },
  rank: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 16,
    backgroundColor: 'rgba(20, 9, 46, 0.76)',
  },
  first: { borderWidth: 1, borderColor: 'rgba(255, 214, 107, 0.6)' },
  medal: { fontSize: 22, lineHeight: 30 },
  who: { flex: 1, minWidth: 0 },
  name: { fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: hues.white },
  place: { fontSize: 12, lineHeight: 16, color: '#C9BEE4' },
  pawn: { width: 28, height: 28 },
  prize: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  coins: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: hues.gold[500] },
  note: { fontSize: 12, lineHeight: 17, color: '#C9BEE4', textAlign: 'center' },
});
