/*
 * Turns a TableResult into the words, medals and row order of the results page. The functions are
 * pure and share no state; a cancelled match is a case of its own in the title, the rows and the
 * note.
 */
import type { TablePlayer, TableResult } from '@/shared/wire/table-games';
import type { People } from './people';

export interface ResultRow {
  userId: string;
  medal: string;
  isFirst: boolean;
}

/** A player who only watched has lost nothing. */
export function outcomeOf({ status, winnerUserIds = [] }: TableResult, people: People, myUserId: string) {
  if (status === 'cancelled') return { trophy: '🤝', title: 'MATCH CANCELLED' };
  // Only the first winner counts. With an empty list this compares the text "undefined", which is
  // no ordinary user id.
  if (String(winnerUserIds[0]) === myUserId) return { trophy: '🏆', title: 'YOU WON!' };
  return { trophy: '🎱', title: people.ids.includes(myUserId) ? 'YOU LOST' : 'MATCH OVER' };
}

export function rowsOf({ status, winnerUserIds = [] }: TableResult, { ids }: People): ResultRow[] {
  const isCancelled = status === 'cancelled';
  // Winners go first, and the Set keeps the first occurrence of an id. Winners [b] and ids [a, b]
  // give [b, a], with gold for b and silver for a; a third row would show "3".
  const order = isCancelled ? ids : [...new Set([...winnerUserIds.map(String), ...ids])];
  return order.map((userId, i) => ({
    userId,
    medal: isCancelled ? '•' : (['🥇', '🥈'][i] ?? String(i + 1)),
    isFirst: !isCancelled && i === 0,
  }));
}

/**
 * Disqualification is tested first, so it hides hasQuit when both are set.
 */
export const statusWord = ({ status, hasQuit }: Pick<TablePlayer, 'status' | 'hasQuit'>): string | null =>
  status === 'disqualified' ? 'Missed too many turns' : hasQuit ? 'Left the match' : null;

export function noteOf({ status }: TableResult, { isPractice }: People): string {
  if (status === 'cancelled') return 'Every buy-in was refunded';
  return isPractice
    ? 'Practice match vs bots: no gold was staked or won'
    : 'Pot paid by the server after a 5% platform fee';
}
