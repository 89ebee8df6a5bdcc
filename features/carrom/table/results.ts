/*
 * Turns a finished match into the words and rows of the results page. These are pure functions of
 * the result, the last state and the people, and a cancelled match takes its own path wherever
 * ranks, reasons or money are concerned.
 */
import type { CarromState, TablePlayer, TableResult } from '@/shared/wire/table-games';
import type { People } from './people';

const USUAL_TARGET = 25;

/** Who only watched has lost nothing. */
export function outcomeOf({ status, winnerUserIds }: TableResult, { ids, myUserId }: People) {
  if (status === 'cancelled') return { trophy: '🤝', title: 'MATCH CANCELLED' };
  if (winnerUserIds[0] === myUserId) return { trophy: '🏆', title: 'YOU WON!' };
  return { trophy: '🎯', title: ids.includes(myUserId) ? 'YOU LOST' : 'MATCH OVER' };
}

/** What has decided the match; null while it goes on. */
export function decisionOf(state: CarromState | null): string | null {
  // A null state leaves both lists empty, which means no decision.
  const { pieces = [], players = [], targetScore = USUAL_TARGET } = state ?? {};
  // The length check is needed because `every` is true for an empty list, which would end a match
  // before its pieces arrive.
  if (pieces.length > 0 && pieces.every(({ isPocketed }) => isPocketed))
    return 'All coins pocketed · highest score wins';
  return players.some(({ score }) => score >= targetScore) ? `First to ${targetScore} points` : null;
}

export const reasonOf = ({ status }: TableResult, state: CarromState | null): string | null =>
  status === 'cancelled' ? null : (decisionOf(state) ?? 'Match over');

/** The winners, then the others in the order of their seats. */
export function rowsOf({ status, winnerUserIds }: TableResult, { ids }: People) {
  const isCancelled = status === 'cancelled';
  // The set keeps the first occurrence: winner `ravi` with seats `asha, ravi` gives `ravi, asha`.
  // The fourth row gets the medal '4'.
  const order = isCancelled ? ids : [...new Set([...winnerUserIds, ...ids])];
  return order.map((userId, i) => ({
    userId,
    medal: isCancelled ? '•' : (['🥇', '🥈', '🥉'][i] ?? String(i + 1)),
    isFirst: !isCancelled && i === 0,
  }));
}

/** Under a player's name. */
export function recordOf(player: TablePlayer | undefined, score: number | undefined): string {
  const left =
    player?.status === 'disqualified' ? 'Missed too many turns' : player?.hasQuit && 'Left the match';
  // A score of 0 still shows as '0 pts', since the filter sees text and not the number.
  return [score !== undefined && `${score} pts`, left].filter(Boolean).join(' · ');
}

export function noteOf({ status }: TableResult, { isPractice }: People): string {
  // Checked first, so a cancelled practice match gets this note as well.
  if (status === 'cancelled') return 'Every buy-in was refunded';
  return isPractice
    ? 'Practice match vs bots: no gold was staked or won'
    : 'Pot paid by the server after a 5% platform fee';
}
