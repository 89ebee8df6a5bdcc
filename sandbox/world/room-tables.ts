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

/** Lists a match that is played at this room's tables, as it is now. */
export function noteTable(world: World, room: Room, game: RoomGame): void {
  const others = tablesOf(world, room).filter(({ matchId }) => matchId !== game.matchId);
  const isKnown = others.length < tablesOf(world, room).length;
  const isGone = game.status === 'cancelled';
  tables(world).set(room.id, isGone ? others : [...others, game]);
  tell(world, room, 'ROOM_GAMES_DELTA', { action: isGone ? 'remove' : isKnown ? 'update' : 'add', game });
}

/** Clears a table whose match is over. */
export function clearTable(world: World, room: Room, { matchId }: RoomGame): void {
  tables(world).set(
    room.id,
    tablesOf(world, room).filter((table) => table.matchId !== matchId),
  );
}
