// Who stands where when a match has ended.
import { exitOf, rowsOf } from '@/features/table-games/shot-match';
import type { TablePlayer, TableResult } from '@/shared/wire/table-games';

/**
 * Ids are compared as strings on both sides. `player` is undefined if no player has the id of the
 * row.
 */
export const podiumRows = (result: TableResult, players: readonly TablePlayer[]) =>
  rowsOf(result, { ids: players.map(({ userId }) => String(userId)) }).map((row) => ({
    ...row,
    player: players.find(({ userId }) => String(userId) === row.userId),
  }));

export function outcomeOf({ status, winnerUserIds }: TableResult, userId: string) {
  // Checked first, so that a cancelled match names no winner, whatever `winnerUserIds` contains.
  if (status === 'cancelled') return { emblem: '🤝', title: 'MATCH CANCELLED' };
  return winnerUserIds[0] === userId
    ? { emblem: '🏆', title: 'YOU WON!' }
    : { emblem: '🃏', title: 'YOU LOST' };
}

/** What there is to say about somebody's match. */
export function storyOf(player: TablePlayer | undefined, cards: number | undefined): string {
  // A count of 0 is kept as "0 cards left". An unknown count becomes null and is filtered out, as
  // is an empty exit, so no separator is left over.
  const left = cards === undefined ? null : `${cards} card${cards === 1 ? '' : 's'} left`;
  return [left, exitOf(player)].filter(Boolean).join(' · ');
}
