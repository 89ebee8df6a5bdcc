/*
 * Turns a table result into plain display values: the user's own outcome, the ordered rows with
 * medals, the reason for an early exit and a note about the gold. The functions keep no state and
 * can be called in any order. Where the result's status matters, a cancelled match is handled
 * apart and overrides its winners and ranks.
 */
import type { TablePlayer, TableResult } from '@/shared/wire/table-games';
import type { People } from './people';

/** Spectators see neither "won" nor "lost". */
export function outcomeOf({ status, winnerUserIds = [] }: TableResult, { ids, myUserId }: People) {
  if (status === 'cancelled') return 'cancelled';
  if (String(winnerUserIds[0]) === myUserId) return 'won';
  return ids.includes(myUserId) ? 'lost' : 'watched';
}

/** Winners first, then the others by rank or seat. */
export function rowsOf(
  { status, winnerUserIds = [], ranks = [] }: TableResult,
  { ids }: Pick<People, 'ids'>,
) {
  const isCancelled = status === 'cancelled';
  // A winner may be listed in the ranks and among the ids as well; the Set keeps the first place
  // of each id. Winner b, ranks b, c and ids a, b, c give b, c, a.
  const ranked = [...winnerUserIds, ...ranks.map(({ userId }) => userId)].map(String);
  const order = isCancelled ? ids : [...new Set([...ranked, ...ids])];
  return order.map((userId, i) => ({
    userId,
    medal: isCancelled ? '•' : (['🥇', '🥈', '🥉'][i] ?? String(i + 1)),
    isFirst: !isCancelled && i === 0,
  }));
}

/** Why a player left before the end, or null. */
export const exitOf = (player: Pick<TablePlayer, 'status' | 'hasQuit'> | undefined): string | null =>
  player?.status === 'disqualified' ? 'Missed too many turns' : player?.hasQuit ? 'Left the match' : null;

export function noteOf({ status }: TableResult, { isPractice, isFree }: People): string {
  if (status === 'cancelled') return 'Every buy-in was refunded';
  if (isPractice) return 'Practice match vs bots: no gold was staked or won';
  return isFree ? 'Free match: no gold was staked' : 'Pot paid by the server after a 5% platform fee';
}
