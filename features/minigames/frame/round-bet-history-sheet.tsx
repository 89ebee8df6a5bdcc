/*
 * Shows a player's latest rounds with a bet in a sheet, with the winner, the stakes and the amount
 * won or lost for each. The query runs only while the sheet is mounted, which is only while it is
 * visible. Its rounds go to one row each, and the row asks the caller's resolver for names and
 * pictures, so nothing here knows the tiles of a game. The game decides whether a row shows the
 * payout or the profit.
 */
import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { formatNumber, formatTime } from '@/lib/formatters';
import type { RoundBets, RoundGame } from '@/shared/wire/minigames';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { getRoundBetHistory } from '../api';
import { MAX_FONT_SCALE_MULTIPLIER, useGameScale } from '../game-scale';
import { GameSheetShell } from '../game-sheet-shell';
import { ArtImage, type ArtSource } from './art-image';

/**
 * How a tile looks in the list. The name also serves to match a stake with the winner, so
 * different tiles of a game need different names.
 */
export interface TileLook {
  name: string;
  glyph: string;
  art?: ArtSource | null;
}

/** Returns the name and picture for the key of a tile or winner. */
export type ResolveTile = (key: string) => TileLook;

interface RoundBetHistorySheetProps {
  game: RoundGame;
  visible: boolean;
  onClose: () => void;
  /**
   * Gets the keys of the stakes as well as the key of the winner, which may be a symbol or a
   * sector number as text.
   */
  resolveTile: ResolveTile;
  /** A change reloads the history. */
  refreshKey?: string;
}

/**
 * Used for the request and again to cut the response, in case it holds more rows. The title and
 * the text for an empty list spell out 10, so change them together with this.
 */
const MAX_ROWS = 10;
/** These games show the payout, others the profit or loss. */
const PAYOUT_GAMES: readonly RoundGame[] = ['greedy', 'animal-rush'];
const fontProps = { maxFontSizeMultiplier: MAX_FONT_SCALE_MULTIPLIER };

/**
 * Hooks can't be skipped, so the check for visible sits in a component of its own. A closed sheet
 * sends no request, and each opening mounts the query anew.
 */
export const RoundBetHistorySheet = memo(({ visible, ...props }: RoundBetHistorySheetProps) =>
  visible ? <OpenHistory {...props} /> : null,
);

function OpenHistory({
  game,
  onClose,
  resolveTile,
  refreshKey = '',
}: Omit<RoundBetHistorySheetProps, 'visible'>) {
  const { fs } = useGameScale();
  // The game and refreshKey are part of the key, so a new value of either has its own cache entry
  // and starts with the spinner. With a staleTime of 0, opening the sheet again shows the cached
  // rows at once and reloads them. isPending means that there is no data yet, while isFetching is
  // also true during a reload, so the old rows stay in place while the button shows dots. If that
  // reload fails, the error text takes the place of the rows.
  const { data, isPending, isFetching, isError, refetch } = useQuery({
    queryKey: ['round-bet-history', game, refreshKey],
    queryFn: () => getRoundBetHistory(game, MAX_ROWS),
    staleTime: 0,
  });
  const rounds = listOf(data?.rounds);
  const text = [styles.note, { fontSize: fs(13) }];
  return (
    <GameSheetShell
      visible
      onClose={onClose}
      title="My last 10 bets"
      subtitle="Rounds · Stakes · Outcomes"
      maxHeight="85%"
      headerRight={
        <Pressable
          isPlain
          accessibilityLabel="Refresh bet history"
          disabled={isFetching}
          hitSlop={8}
          onPress={() => void refetch()}
          style={styles.refresh}
        >
          <Text {...fontProps} style={styles.refreshText}>
            {isFetching ? '…' : 'Refresh'}
          </Text>
        </Pressable>
      }
    >
      {isPending ? (
        <ActivityIndicator size="large" color={hues.gold[600]} style={styles.wait} />
      ) : isError ? (
        <Text {...fontProps} style={text}>
          Couldn't load your bets. Tap Refresh to try again.
        </Text>
      ) : rounds.length === 0 ? (
        <Text {...fontProps} style={text}>
          No bets yet. Your last 10 rounds with a bet show up here.
        </Text>
      ) : (
        rounds
          .slice(0, MAX_ROWS)
          .map((row) => (
            <HistoryRow
              key={row.roundId}
              row={row}
              resolveTile={resolveTile}
              showsPayout={PAYOUT_GAMES.includes(game)}
            />
          ))
      )}
    </GameSheetShell>
  );
}

interface HistoryRowProps {
  row: RoundBets;
  resolveTile: ResolveTile;
  /**
   * True selects the payout for the amount, false the profit or loss.
   */
  showsPayout: boolean;
}

/** Decides the colour of an amount. */
type Tone = 'win' | 'loss' | 'neutral';

/** The amount to show for a round, and its tone. */
export function amountOf(
  { pending, payout = 0, profit = 0 }: RoundBets,
  showsPayout: boolean,
): [Tone, string] {
  // Comes first, so that figures already present in an open round don't show: a payout of 9 still
  // gives dots.
  if (pending) return ['neutral', '…'];
  // The stake plays no part here. A payout of 4,500 on a stake of 5,000 is a win of +4,500, and a
  // payout of 0 is neutral, never a loss.
  if (showsPayout) return payout > 0 ? ['win', `+${formatNumber(payout)}`] : ['neutral', '0'];
  // The sign is added by hand below, so the number is formatted without one: -500 becomes 500,
  // then -500 with the tone loss. A profit of 0 gets no sign.
  const amount = formatNumber(Math.abs(profit));
  if (profit > 0) return ['win', `+${amount}`];
  return profit < 0 ? ['loss', `-${amount}`] : ['neutral', amount];
}

const COLORS: Record<Tone, string> = { win: hues.green[300], loss: '#ff9fb0', neutral: hues.white };

const HistoryRow = memo(({ row, resolveTile, showsPayout }: HistoryRowProps) => {
  const { s, fs } = useGameScale();
  const { pending = false, bets = {}, multiplier, totalBet = 0, payout = 0 } = row;
  const [tone, figure] = amountOf(row, showsPayout);
  // The symbol has priority over the sector. Sector 0 becomes the text '0', which is truthy, so
  // the check on the next line keeps it. An open round has no key, and so neither a winner nor a
  // marked stake.
  const winningKey = pending ? undefined : (row.winningSymbol ?? row.winningSector?.toString());
  const winner = winningKey ? resolveTile(winningKey) : undefined;
  return (
    <View style={styles.row}>
      <View style={styles.line}>
        <Text {...fontProps} style={[styles.time, { fontSize: fs(12) }]}>
          {formatTime(row.at)}
        </Text>
        {pending ? (
          <View style={[styles.pill, styles.inPlay]}>
            <Text {...fontProps} numberOfLines={1} style={[styles.inPlayText, { fontSize: fs(11) }]}>
              IN PLAY · waiting for spin
            </Text>
          </View>
        ) : (
          winner && (
            <View style={styles.pill}>
              <ArtImage source={winner.art} glyph={winner.glyph} size={s(18)} glyphScale={0.85} />
              <Text {...fontProps} numberOfLines={1} style={[styles.winner, { fontSize: fs(12) }]}>
                {winner.name}
                {multiplier ? ` ×${multiplier}` : ''}
              </Text>
            </View>
          )
        )}
        <Text {...fontProps} style={[styles.figure, { fontSize: fs(15), color: COLORS[tone] }]}>
          {figure}
        </Text>
      </View>
      <View style={styles.stakes}>
        {Object.entries(bets)
          .filter(([, coins]) => coins > 0)
          .map(([key, coins]) => {
            const tile = resolveTile(key);
            // A stake may be stored under a number while the winner comes as a symbol, so equal
            // keys are not enough. Bet key '2' and winner 'corn' match if the resolver gives both
            // the same name.
            const hasWon = winner !== undefined && (key === winningKey || tile.name === winner.name);
            return (
              <View key={key} style={[styles.stake, hasWon && styles.hit]}>
                <ArtImage source={tile.art} glyph={tile.glyph} size={s(16)} glyphScale={0.85} />
                <Text {...fontProps} style={[styles.coins, { fontSize: fs(11) }]}>
                  {formatNumber(coins)}
                </Text>
              </View>
            );
          })}
      </View>
      <Text {...fontProps} style={[styles.total, { fontSize: fs(12) }]}>
        {pending ? 'Staked ' : 'Won '}
        <Text style={styles.heavy}>{formatNumber(pending ? totalBet : payout)}</Text>
      </Text>
    </View>
  );
});

/**
 * Two details hold the layout together. A stake has a transparent border, so that marking it as a
 * hit changes the colour but not the size. The auto margin of the figure pushes the amount to the
 * end of the line, even if there is no winner pill.
 */
const styles = StyleSheet.create({
  refresh: {
    minHeight: 30,
    minWidth: 64,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 15,
    backgroundColor: 'rgba(255, 210, 74, 0.18)',
  },
  refreshText: { fontSize: 12, fontWeight: '800', color: hues.gold[600] },
  wait: { marginVertical: 48 },
  note: { marginVertical: 40, textAlign: 'center', color: '#cfc6f4' },
  row: {
    gap: 8,
    marginBottom: 10,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  time: { fontVariant: ['tabular-nums'], color: hues.lilac[500] },
  pill: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 210, 74, 0.16)',
  },
  inPlay: { backgroundColor: 'rgba(56, 189, 248, 0.18)' },
  inPlayText: { flexShrink: 1, fontWeight: '800', color: hues.sky[300] },
  winner: { flexShrink: 1, fontWeight: '700', color: hues.gold[200] },
  figure: { marginStart: 'auto', fontWeight: '900', fontVariant: ['tabular-nums'] },
  stakes: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  stake: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  hit: { borderColor: hues.green[400], backgroundColor: 'rgba(74, 222, 128, 0.18)' },
  coins: { fontWeight: '700', color: hues.white },
  total: { color: hues.lilac[500] },
  heavy: { fontWeight: '900', color: hues.white },
});
