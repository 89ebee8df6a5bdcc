// Applies room events to the list of matches in the room.
import type { RoomGame } from '@/shared/wire/table-games';

type Fields = Record<string, unknown>;

export interface GamesAfterEvent {
  /** The same array as before if nothing has changed. */
  nextGames: RoomGame[];
  /** The match that has ended, even if it isn't in the list. */
  finishedMatchId?: string;
}

/**
 * Both types are handled alike: they mark the match as finished and report its id.
 */
const FINISHES = ['TABLE_GAME_FINISHED', 'LUDO_MATCH_FINISHED'];

/**
 * Never modifies `games` or the matches in it; changed matches are copies. Events without a match
 * id and unknown types give back the same array.
 */
export function reduceRoomGameEvent(
  games: RoomGame[],
  type: string,
  payload?: Fields | null,
): GamesAfterEvent {
  if (type === 'ROOM_GAMES_DELTA') return withDelta(games, payload ?? {});
  const event = (payload ?? {}) as Partial<RoomGame>;
  const { matchId } = event;
  if (!matchId) return { nextGames: games };
  const changed = (change: (game: RoomGame) => Partial<RoomGame>) =>
    games.map((game) => (game.matchId === matchId ? { ...game, ...change(game) } : game));

  if (type === 'TABLE_GAME_LOBBY_UPDATED') {
    // Without this check, `map` would make a new array even though no match has changed.
    if (!games.some((game) => game.matchId === matchId)) return { nextGames: games };
    // Null counts as missing here, so `maxPlayers: null` keeps an old value of 4.
    return {
      nextGames: changed((game) => ({
        status: event.status ?? game.status,
        players: event.players ?? game.players,
        maxPlayers: event.maxPlayers ?? game.maxPlayers,
      })),
    };
  }
  if (type === 'TABLE_GAME_STARTED')
    return { nextGames: changed((game) => ({ status: 'active', players: event.players ?? game.players })) };
  // Old winners are overwritten even if the event names none, because they may belong to an
  // earlier match at the same table. The id is returned without looking at the list, so a caller
  // may pass an empty list just to learn which match has ended.
  if (FINISHES.includes(type))
    return {
      nextGames: changed(() => ({ status: 'finished', winnerUserIds: event.winnerUserIds ?? undefined })),
      finishedMatchId: matchId,
    };
  return { nextGames: games };
}

function withDelta(games: RoomGame[], payload: Fields): GamesAfterEvent {
  const { action, game } = payload as { action?: string; game?: RoomGame | null };
  if (!game?.matchId) return { nextGames: games };
  const { matchId } = game;
  // Returns before the status is looked at, so a removed match isn't reported as finished.
  if (action === 'remove') return { nextGames: games.filter((one) => one.matchId !== matchId) };
  // Unlike in the events above, a null in the delta replaces the old value; only fields that are
  // absent are kept.
  const nextGames = games.some((one) => one.matchId === matchId)
    ? games.map((one) => (one.matchId === matchId ? { ...one, ...game } : one))
    : [...games, game];
  // Looks at the delta and not at the merged match, so a later delta without a status doesn't
  // report the same end again.
  return game.status === 'finished' ? { nextGames, finishedMatchId: matchId } : { nextGames };
}
