// Who stands where when a match has ended.
import type { TablePlayer, TableResult } from '@/shared/wire/table-games';
import { isBotId } from '../match/players';

const MEDALS = ['🥇', '🥈', '🥉'];

export interface PodiumRow {
  userId: string;
  player?: TablePlayer;
  medal: string;
  isFirst: boolean;
}

export function podiumRows(
  { status, winnerUserIds }: TableResult,
  players: readonly TablePlayer[],
): PodiumRow[] {
  const ids = players.map(({ userId }) => String(userId));
  const isCancelled = status === 'cancelled';
  const order = isCancelled ? ids : [...new Set([...winnerUserIds, ...ids])];
  return order.map((userId, place) => ({
    userId,
    player: players.find((player) => String(player.userId) === userId),
    medal: isCancelled ? '•' : (MEDALS[place] ?? String(place + 1)),
    isFirst: !isCancelled && place === 0,
  }));
}

export function outcomeOf({ status, winnerUserIds }: TableResult, userId: string) {
  if (status === 'cancelled') return { emblem: '🤝', title: 'MATCH CANCELLED' };
  return winnerUserIds[0] === userId
    ? { emblem: '🏆', title: 'YOU WON!' }
    : { emblem: '🃏', title: 'YOU LOST' };
}

/** What there is to say about somebody's match. */
export function storyOf(player: TablePlayer | undefined, cards: number | undefined): string {
  const parts = cards === undefined ? [] : [`${cards} card${cards === 1 ? '' : 's'} left`];
  if (player?.status === 'disqualified') parts.push('Missed too many turns');
  else if (player?.hasQuit) parts.push('Left the match');
  return parts.join(' · ');
}

export function noteOf({ status }: TableResult, players: readonly TablePlayer[]): string {
  if (status === 'cancelled') return 'Every buy-in was refunded';
  return players.filter(({ userId }) => !isBotId(String(userId))).length <= 1
    ? 'Practice match vs bots: no gold was staked or won'
    : 'Pot paid by the server after a 5% platform fee';
}
