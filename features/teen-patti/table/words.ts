// Texts about the course of the game.
import { formatCompact } from '@/lib/format-compact';
import type { TeenPattiMove } from '@/shared/wire/party-games';
import type { TeenPattiSeat } from '../match/seats';

/** What the status line is made from. */
export interface TableStatus {
  players: readonly TeenPattiSeat[];
  myUserId: string;
  currentTurnUserId?: string;
  currentStake: number;
  roundCount: number;
  isRoundOver: boolean;
  winnerUserIds: readonly string[];
  winningHandName?: string;
  isSideshowPending: boolean;
  lastAction?: TeenPattiMove;
}

/**
 * An empty display name counts as missing, because of ||. A player who is not in the list becomes
 * 'Player'.
 */
const nameOf = (seat: TeenPattiSeat | undefined, myUserId: string): string => {
  if (seat?.userId === myUserId) return 'You';
  return seat?.displayName || (seat?.isBot ? 'Bot' : 'Player');
};

/** By action, what follows the player's name in the status line. */
const MOVES: Record<string, (coins: string) => string> = {
  // The texts start with a space because they are joined directly to the name. The other entries
  // ignore the amount.
  chaal: (coins) => ` played Chaal (+${coins})`,
  see: () => ' saw cards 👁\uFE0F',
  pack: () => ' folded ❌',
  show: () => ' called Showdown 🎯',
  sideshow_request: () => ' requested Sideshow ⚔\uFE0F',
};

/** The status line in the middle of the table. */
export function liveText(status: TableStatus): string {
  const { players, myUserId, currentTurnUserId, winnerUserIds, winningHandName, lastAction } = status;
  const seatOf = (id?: string) => players.find(({ userId }) => userId === id);
  // The order of the checks is the priority: the end of the round, a sideshow, the last move, then
  // whose turn it is.
  if (status.isRoundOver) {
    const winner = players.find(({ userId }) => winnerUserIds.includes(userId));
    const hand = winningHandName ? ` (${winningHandName})` : '';
    return `🏆 ${winner ? nameOf(winner, myUserId) : 'Winner'} won the pot${hand}!`;
  }
  if (status.isSideshowPending) return '⚔\uFE0F Sideshow comparison in progress...';
  if (lastAction?.action === 'boot') return 'Boot collected. Match underway!';
  // The own-property check keeps inherited names such as "toString" from counting as moves. An
  // action without an entry, such as sideshow_decline, falls through to the turn.
  if (lastAction && Object.hasOwn(MOVES, lastAction.action))
    return (
      nameOf(seatOf(lastAction.userId), myUserId) +
      MOVES[lastAction.action]!(formatCompact(lastAction.amount ?? status.currentStake))
    );
  if (!currentTurnUserId) return `Round ${status.roundCount}`;
  if (currentTurnUserId === myUserId) return '⚡ Your turn to act!';
  return `Waiting for ${nameOf(seatOf(currentTurnUserId), myUserId)}...`;
}

/** By action, the text of the bubble. */
const LABELS: Record<string, string> = {
  see: 'SEEN 👁\uFE0F',
  pack: 'PACK ❌',
  show: 'SHOW 🎯',
  sideshow_request: 'SIDESHOW ⚔\uFE0F',
};

/** The bubble above a player who has just moved. */
export function bubbleText({ action, amount }: TeenPattiMove, currentStake: number): string | undefined {
  // Just a missing amount is replaced by the stake; an amount of 0 stays 0.
  const coins = formatCompact(amount ?? currentStake);
  if (action === 'chaal') return `CHAAL +${coins}`;
  if (action === 'boot') return `BOOT ${coins}`;
  // For an unknown action the result is undefined, and useActionBubbles then adds no bubble.
  return Object.hasOwn(LABELS, action) ? LABELS[action] : undefined;
}
