/*
 * Shows the latest chest openings as rows in a game sheet, with the cost, payout and profit of
 * each. The query starts by itself only while the sheet is visible, and its flags choose between a
 * spinner, an error text, an empty text and the rows. The header button runs the same query again.
 * A row takes its name and colour from the tier table and its figures from the opening.
 */
import { useQuery } from '@tanstack/react-query';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { getMysteryBoxHistory } from '@/features/minigames/api';
import { GameSheetShell } from '@/features/minigames/game-sheet-shell';
import { listOf } from '@/lib/api/json';
import { formatNumber, formatTime } from '@/lib/formatters';
import type { ChestOpening } from '@/shared/wire/minigames';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { MYSTERY_BOX_TIERS } from '../rules/tiers';

export const HISTORY_KEY = ['mystery-box-history'] as const;
/**
 * Used both for the request and for the cut below. The title and the empty text spell out the 10,
 * so they must change together with it.
 */
const SHOWN = 10;

interface HistorySheetProps {
  visible: boolean;
  onClose: () => void;
}

export function MysteryBoxHistorySheet({ visible, onClose }: HistorySheetProps) {
  // With a stale time of 0, rows from the cache appear at once on reopening while a new request
  // runs behind them. `isLoadingError` is true only if there is no earlier data, so a failed
  // refresh keeps the old rows on screen.
  const { data, isLoading, isLoadingError, isFetching, refetch } = useQuery({
    queryKey: HISTORY_KEY,
    queryFn: () => getMysteryBoxHistory(SHOWN),
    enabled: visible,
    staleTime: 0,
  });
  // `data` is undefined until the first response. The cut keeps the list at ten rows even if the
  // response holds more.
  const opens = listOf(data?.opens).slice(0, SHOWN);
  return (
    <GameSheetShell
      visible={visible}
      onClose={onClose}
      title="My last 10 opens"
      subtitle="Chests · Costs · Outcomes"
      maxHeight="85%"
      headerRight={
        <Pressable
          isPlain
          accessibilityLabel="Refresh history"
          hitSlop={10}
          disabled={isFetching}
          onPress={() => void refetch()}
        >
          <Text style={styles.refresh}>{isFetching ? '…' : 'Refresh'}</Text>
        </Pressable>
      }
    >
      {isLoading ? (
        <ActivityIndicator size="large" color="#ffd24a" style={styles.message} />
      ) : isLoadingError ? (
        <Text style={styles.message}>Couldn't load your opens. Tap Refresh to try again.</Text>
      ) : opens.length === 0 ? (
        <Text style={styles.message}>No opens yet. Your last 10 chests show up here.</Text>
      ) : (
        opens.map((open, place) => <Row key={`${open.at}-${place}`} open={open} />)
      )}
    </GameSheetShell>
  );
}

function Row({ open: { at, tier, multiplier, cost, payout, profit } }: { open: ChestOpening }) {
  // An opening whose tier is not in the table still gets a row, with a neutral name and colour.
  const { name, color } = MYSTERY_BOX_TIERS.find(({ id }) => id === tier) ?? {
    name: 'Chest',
    color: '#c9c2ff',
  };
  // The sign is separate because the number is formatted without it: a profit of -300 gives "-"
  // and then 300. Zero gets no sign.
  const sign = profit > 0 ? '+' : profit < 0 ? '-' : '';
  return (
    <View style={styles.row}>
      <View style={[styles.dot, { backgroundColor: color, boxShadow: `0px 0px 8px ${color}` }]} />
      <View style={{ flex: 1 }}>
        <Text style={styles.name}>{multiplier ? `${name}  x${multiplier}` : name}</Text>
        <Text style={styles.detail}>
          {`${formatTime(at)} · cost ${formatNumber(cost)} · paid ${formatNumber(payout)}`}
        </Text>
      </View>
      <Text
        style={[styles.profit, { color: profit > 0 ? hues.green[300] : profit < 0 ? '#ff9fb0' : hues.white }]}
      >
        {`${sign}${formatNumber(Math.abs(profit))}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  refresh: { fontSize: 13, fontWeight: '800', color: hues.gold[600] },
  message: { paddingVertical: 44, fontSize: 14, color: '#c9c2ff', textAlign: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 8,
    padding: 12,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  dot: { width: 12, height: 12, borderRadius: 6 },
  name: { fontSize: 14, fontWeight: '800', color: hues.white },
  detail: { fontSize: 12, color: hues.lilac[500] },
  profit: { fontSize: 15, fontWeight: '900' },
});
