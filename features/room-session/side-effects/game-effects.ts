// Forwards events to the listeners of the games, after the room has handled them.

import {
  emitBlindDateEvent,
  emitGameMatchEvent,
  emitGameResult,
  emitLudoState,
  emitTableGameEvent,
} from '@/lib/event-buses';
import { formatNumber } from '@/lib/formatters';
import { logger } from '@/lib/logger';
import type { EventEnvelope } from '@/shared/wire/event';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import type { RoomGame } from '@/shared/wire/table-games';
import { useRoomStore } from '@/store/room.store';
import { say } from './chat-effects';
import type { SideEffects } from './scene';

/**
 * Each alternative matches the start of a type, except `GAME_INVITE_RECEIVED`, which the `$` makes
 * match as a whole.
 */
const TABLE_GAMES =
  /^(VIRU_|CARROM_|POOL_|TRIVIA_|TABLE_GAME_|ROOM_GAMES_|LUDO_|DRAW_|TEEN_PATTI_|SPY_|GAME_INVITE_RECEIVED$)/;

interface GameResult {
  matchId?: string;
  gameType?: string;
  ranks?: { displayName?: string }[];
  winnerUserIds?: string[];
  totalPot?: number;
  rewards?: Record<string, number | string>;
}

/** Calls the listeners after the current event, so that their errors can't disturb the room. */
function later(deliver: () => void): void {
  // The resolved promise puts `deliver` in a microtask, so it runs once the current synchronous
  // code has finished, and whatever it throws becomes a rejection that ends in the log. Deliveries
  // run in the order in which they were queued.
  Promise.resolve()
    .then(deliver)
    .catch((error) => logger.warn('[WS:games] Guarded error in a listener:', error));
}

const notifyTableGames = ({ type, payload, id, _id }: EventEnvelope): void =>
  later(() => emitTableGameEvent(type, payload, id ?? _id));

const announceResult: SideEffects[string] = (result: GameResult, { event, services }) => {
  later(() => emitGameResult(event.payload));
  notifyTableGames(event);
  // `runSideEffects` passes `{}` in place of a missing payload, so the event itself has to tell
  // whether there is a result to report. The listeners are already queued by now and hear of the
  // event either way.
  if (!event.payload) return;
  const { matchId, gameType, ranks, winnerUserIds, rewards } = result;
  const winner = ranks?.[0]?.displayName || (winnerUserIds?.length ? 'Player' : '');
  const game = gameType?.toUpperCase() || 'LUDO';
  // An explicit total wins, even 0. Otherwise the rewards are added up, with strings converted: `{
  // a: 100, b: '50' }` gives 150. A pot of 0 or NaN is falsy, so the text then leaves it out.
  const pot = result.totalPot ?? Object.values(rewards ?? {}).reduce<number>((sum, n) => sum + Number(n), 0);
  const outcome = winner ? `🏆 ${winner} won the ${game} match!` : `🎲 ${game} match finished!`;
  say({
    id: `result-notice-${matchId || services.now()}`,
    userName: 'System',
    text: pot ? `${outcome} (Pot: ${formatNumber(pot)} Gold)` : outcome,
    isSystem: true,
  });
};

const tableOf = (line: RoomChatLine) => line.tableCard ?? line.ludoCard;

/** Updates a table's invitation in the chat: who is playing, and whether the match is over. */
const updateTableInvite: SideEffects[string] = ({ action, game }: { action?: string; game?: RoomGame }) => {
  const { chatMessages, updateActiveRoom } = useRoomStore.getState();
  // Without the check of `matchId`, a game that has none would match ordinary chat lines, since
  // both sides would be undefined.
  const isOfTable = (line: RoomChatLine) => !!game?.matchId && tableOf(line)?.matchId === game.matchId;
  if (!chatMessages.some(isOfTable)) return;
  const isOver = action === 'remove' || game?.status === 'finished';
  const players = game?.players;
  // A change without `players` leaves the old list and count on the card, while an empty list sets
  // the count to 0.
  const changed = { isOver, ...(players && { players, playerCount: players.length }) };
  updateActiveRoom({
    chatMessages: chatMessages.map((line) =>
      isOfTable(line) ? { ...line, tableCard: { ...tableOf(line), ...changed } } : line,
    ),
  });
};

/** Events that need more than `forwardToGames`. */
export const gameEffects: SideEffects = {
  ROOM_GAMES_DELTA: updateTableInvite,
  GAME_RESULT: announceResult,
  LUDO_MATCH_FINISHED: announceResult,
  LUDO_MATCH_UPDATE: (_payload, { event }) => notifyTableGames(event),
  LUDO_STATE: ({ match }: { match?: unknown }) => later(() => emitLudoState(match)),
};

/** `gameEffects` forwards these, and only if they are about this room. */
const ALREADY_FORWARDED = ['LUDO_MATCH_FINISHED', 'LUDO_MATCH_UPDATE'];

export function forwardToGames(event: EventEnvelope): void {
  const { type } = event;
  if (TABLE_GAMES.test(type) && !ALREADY_FORWARDED.includes(type)) notifyTableGames(event);
  // `MATCHING_` is in both patterns, so such an event goes to the match listeners and then to the
  // blind date listeners.
  if (/^(GAME_MATCH_|MATCHING_)/.test(type)) later(() => emitGameMatchEvent(event as never));
  if (/^(BLIND_DATE_|MATCHING_)/.test(type)) later(() => emitBlindDateEvent(event as never));
}
