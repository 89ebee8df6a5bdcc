import type { TablePlayer, TableResult } from '@/shared/wire/table-games';
import type { People } from './people';

/** Who only watched has lost nothing. */
export function outcomeOf({ status, winnerUserIds = [] }: TableResult, { ids, myUserId }: People) {
  if (status === 'cancelled') return 'cancelled';
  if (String(winnerUserIds[0]) === myUserId) return 'won';
  return ids.includes(myUserId) ? 'lost' : 'watched';
}

/** The winners, then the others in the order of their seats. */
export function rowsOf({ status, winnerUserIds = [] }: TableResult, { ids }: Pick<People, 'ids'>) {
  const isCancelled = status === 'cancelled';
  const order = isCancelled ? ids : [...new Set([...winnerUserIds.map(String), ...ids])];
  return order.map((userId, i) => ({
    userId,
    medal: isCancelled ? '•' : (['🥇', '🥈', '🥉'][i] ?? String(i + 1)),
    isFirst: !isCancelled && i === 0,
  }));
}

/** How somebody left before the end. */
export const exitOf = (player: Pick<TablePlayer, 'status' | 'hasQuit'> | undefined): string | null =>
  player?.status === 'disqualified' ? 'Missed too many turns' : player?.hasQuit ? 'Left the match' : null;

export function noteOf({ status }: TableResult, { isPractice }: Pick<People, 'isPractice'>): string {
  if (status === 'cancelled') return 'Every buy-in was refunded';
  return isPractice
    ? 'Practice match vs bots: no gold was staked or won'
    : 'Pot paid by the server after a 5% platform fee';
}
