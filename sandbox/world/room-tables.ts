// The list of table games and quizzes that everybody in a room sees. table-matches.ts and trivia.ts keep it up to date.
import type { RoomGame } from '@/shared/wire/table-games';
import type { Room } from './records';
import { type World, worldState } from './world';

const tables = worldState(() => new Map<string, RoomGame[]>());

export function tablesOf(world: World, room: Room): RoomGame[] {
  const held = tables(world).get(room.id) ?? [];
  tables(world).set(room.id, held);
  return held;
}

const tell = (world: World, room: Room, type: string, payload: object) =>
  world.broadcast(room.id, type, payload, { numbered: false });

/** How long the room's list still shows a match that has ended. */
const RESULTS_MS = 12_000;

/** Adds a match to the room's list or updates it there. A cancelled one is removed. */
export function noteTable(world: World, room: Room, game: RoomGame): void {
  const { matchId, status } = game;
  const others = tablesOf(world, room).filter((table) => table.matchId !== matchId);
  const isKnown = others.length < tablesOf(world, room).length;
  if (status === 'cancelled') {
    tables(world).set(room.id, others);
    tell(world, room, 'ROOM_GAMES_DELTA', { action: 'remove', game });
    return;
  }
  tables(world).set(room.id, [...others, game]);
  tell(world, room, 'ROOM_GAMES_DELTA', { action: isKnown ? 'update' : 'add', game });
  if (status === 'finished') world.clock.after(RESULTS_MS, () => clearTable(world, room, game));
}

/** Removes a finished match from the list, unless the table plays again. */
function clearTable(world: World, room: Room, game: RoomGame): void {
  if (tablesOf(world, room).includes(game)) noteTable(world, room, { ...game, status: 'cancelled' });
}
