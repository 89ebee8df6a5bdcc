// Tables that the people of a room sit down to, as far as everybody in the room can see them.
import { randomUUID } from 'node:crypto';
import type { RoomGame, TablePlayer } from '@/shared/wire/table-games';
import { shownTo } from './anonymity';
import type { Person, Room } from './records';
import { type World, worldState } from './world';

const tables = worldState(() => new Map<string, RoomGame[]>());

/** How many sit down to each game. */
const SEATS: Record<string, number> = {
  ludo: 4,
  carrom: 2,
  viru: 4,
  pool: 2,
  'teen-patti': 5,
  'who-is-the-spy': 6,
  draw: 6,
};

export const TABLE_GAMES = Object.keys(SEATS);

const playerOf = (person: Person): TablePlayer => {
  const { id, displayName, avatarUrl } = shownTo(person);
  return { userId: id, displayName, avatarUrl };
};

const peopleOf = (world: World, room: Room): Person[] =>
  [...room.occupants].flatMap((id) => world.people.get(id) ?? []);

export function tablesOf(world: World, room: Room): RoomGame[] {
  const held = tables(world).get(room.id) ?? [];
  tables(world).set(room.id, held);
  return held;
}

const newTable = (gameType: string, host: Person): RoomGame => ({
  matchId: randomUUID(),
  gameType,
  status: 'waiting',
  players: [playerOf(host)],
  maxPlayers: SEATS[gameType] ?? 4,
  spectatorCount: 0,
});

const tell = (world: World, room: Room, type: string, payload: object) =>
  world.broadcast(room.id, type, payload, { numbered: false });

export function openTable(world: World, room: Room, gameType: string, host: Person): RoomGame {
  const table = newTable(gameType, host);
  tablesOf(world, room).push(table);
  tell(world, room, 'ROOM_GAMES_DELTA', { action: 'add', game: table });
  return table;
}

/** Lists a match that is played at this room's tables, as it is now. */
export function noteTable(world: World, room: Room, game: RoomGame): void {
  const others = tablesOf(world, room).filter(({ matchId }) => matchId !== game.matchId);
  const isKnown = others.length < tablesOf(world, room).length;
  const isGone = game.status === 'cancelled';
  tables(world).set(room.id, isGone ? others : [...others, game]);
  tell(world, room, 'ROOM_GAMES_DELTA', { action: isGone ? 'remove' : isKnown ? 'update' : 'add', game });
}

/** The next thing that happens at a table: somebody sits down, the game begins, the game ends, the table goes. */
export function moveTable(world: World, room: Room, table: RoomGame): void {
  const { matchId, players = [], maxPlayers = 0 } = table;
  if (table.status === 'finished') {
    tables(world).set(
      room.id,
      tablesOf(world, room).filter((one) => one !== table),
    );
  } else if (table.status === 'active') {
    table.status = 'finished';
    table.winnerUserIds = players.slice(0, 1).map(({ userId }) => userId);
    tell(world, room, 'TABLE_GAME_FINISHED', { matchId, winnerUserIds: table.winnerUserIds });
  } else if (players.length < maxPlayers) {
    const next = peopleOf(world, room).find(({ id }) => players.every(({ userId }) => userId !== id));
    if (!next) return;
    table.players = [...players, playerOf(next)];
    tell(world, room, 'TABLE_GAME_LOBBY_UPDATED', { matchId, players: table.players, maxPlayers });
  } else {
    table.status = 'active';
    table.spectatorCount = Math.max(0, room.occupants.size - players.length);
    tell(world, room, 'TABLE_GAME_STARTED', { matchId, players });
  }
}
