// Battles ("PK") between two rooms, or two teams of a room. The side that gets more gifts
// before the time is up wins.
import { randomUUID } from 'node:crypto';
import { teamOfSeat } from '@/shared/seat-rows';
import type { PkBattle, PkState } from '@/shared/wire/room-activity';
import { refuse } from '../http/refusal';
import { countVictory } from './battle-boards';
import type { Room } from './records';
import { onRoom } from './room-happenings';
import { seatOf } from './room-seats';
import { type World, worldState } from './world';

export const ROOM_BATTLE_MS = 300_000;
const DIAMONDS_PER_COIN = 0.1;
/** How long the result is shown. */
const RESULT_MS = 15_000;

const queued = worldState(() => new Set<string>());
/** By room; both rooms of a battle hold the same record. */
const battles = worldState(() => new Map<string, PkBattle>());

const isQueued = (world: World, room: Room) => queued(world).has(room.id);

export function pkOf(world: World, room: Room): PkState {
  const battle = battles(world).get(room.id);
  if (battle) return { status: 'battle', battle };
  return { status: isQueued(world, room) ? 'queued' : 'idle' };
}

const roomsOf = (world: World, battle: PkBattle): Room[] =>
  [...battles(world)].flatMap(([roomId, held]) => {
    const room = held.battleId === battle.battleId ? world.rooms.get(roomId) : undefined;
    return room ? [room] : [];
  });

function tellAll(world: World, battle: PkBattle, type: string, payload: object = battle) {
  for (const room of roomsOf(world, battle)) world.broadcast(room.id, type, payload, { numbered: false });
}

function removeBattle(world: World, battle: PkBattle) {
  for (const room of roomsOf(world, battle)) {
    battles(world).delete(room.id);
    room.inPk = false;
  }
}

const roomFieldsOf = ({ id, name, photoUrl }: Room) => ({ roomId: id, roomName: name, photoUrl });

const NO_SCORE = { scoreA: 0, scoreB: 0, diamondsA: 0, diamondsB: 0 };

/** Creates a battle of two rooms. `begin` starts it. */
export function match(world: World, roomA: Room, roomB: Room): PkBattle {
  const battle: PkBattle = {
    battleId: randomUUID(),
    mode: 'room',
    status: 'pending',
    roomA: roomFieldsOf(roomA),
    roomB: roomFieldsOf(roomB),
    ...NO_SCORE,
    durationMs: ROOM_BATTLE_MS,
  };
  for (const room of [roomA, roomB]) {
    queued(world).delete(room.id);
    battles(world).set(room.id, battle);
    room.inPk = true;
  }
  tellAll(world, battle, 'PK_READY');
  return battle;
}

/** The result of the last battle doesn't hold up the next one. */
function freeForBattle(world: World, room: Room) {
  const battle = battles(world).get(room.id);
  if (battle && battle.status !== 'resolved')
    throw refuse(409, 'PK_RUNNING', 'This room is in a battle already.');
  battles(world).delete(room.id);
  room.inPk = false;
}

/** Finds an opponent for a room, or puts it into the queue. */
export function enterQueue(world: World, room: Room): PkBattle | null {
  freeForBattle(world, room);
  const waiting = [...queued(world)].flatMap((roomId) => world.rooms.get(roomId) ?? []);
  const opponent = waiting.find((other) => other !== room && !other.isClosed);
  if (opponent) return match(world, room, opponent);
  queued(world).add(room.id);
  world.broadcast(room.id, 'PK_QUEUED', {}, { numbered: false });
  return null;
}

export function leaveQueue(world: World, room: Room): void {
  if (queued(world).delete(room.id)) world.broadcast(room.id, 'PK_QUEUE_LEFT', {}, { numbered: false });
}

/**
 * Decides a battle. The winning host gets the points that gifts have brought. `headStart` is not part of them: only
 * battles of the demo world begin with points.
 */
function resolve(world: World, battle: PkBattle, headStart: { A: number; B: number }) {
  const { mode, scoreA, scoreB } = battle;
  const winner = scoreA === scoreB ? null : scoreA > scoreB ? 'A' : 'B';
  battle.status = 'resolved';
  if (mode === 'team') battle.winnerTeam = winner && (winner === 'A' ? 'blue' : 'pink');
  else battle.winnerRoomId = (winner && battle[`room${winner}`]?.roomId) ?? null;
  const winningRoom =
    mode === 'team' ? roomsOf(world, battle)[0] : world.rooms.get(battle.winnerRoomId ?? '');
  const points = winner ? battle[`score${winner}`] - headStart[winner] : 0;
  if (winningRoom && points > 0)
    countVictory(world, mode === 'team' ? 'team' : 'room', winningRoom.ownerId, points);
  tellAll(world, battle, 'PK_RESOLVED');
  world.clock.after(RESULT_MS, () => {
    tellAll(world, battle, 'PK_CANCELLED', {});
    removeBattle(world, battle);
  });
}

function begin(world: World, battle: PkBattle): PkBattle {
  const durationMs = battle.durationMs ?? ROOM_BATTLE_MS;
  const headStart = { A: battle.scoreA, B: battle.scoreB };
  battle.status = 'active';
  battle.endsAt = new Date(world.now() + durationMs).toISOString();
  tellAll(world, battle, 'PK_STARTED');
  world.clock.after(durationMs, () => {
    if (battle.status === 'active') resolve(world, battle, headStart);
  });
  return battle;
}

export function startBattle(world: World, room: Room): PkBattle {
  const battle = battles(world).get(room.id);
  if (battle?.status !== 'pending') throw refuse(409, 'PK_NOT_READY', 'There is no battle to start.');
  return begin(world, battle);
}

/** Makes two rooms of the demo world fight one battle after the other. */
export function keepFighting(world: World, roomA: Room, roomB: Room): void {
  const { int } = world.random(`battle:${roomA.id}:${roomB.id}`);
  const battle = match(world, roomA, roomB);
  battle.scoreA = int(20, 300) * 50;
  battle.scoreB = int(20, 300) * 50;
  begin(world, battle);
  world.clock.after(ROOM_BATTLE_MS + RESULT_MS + 1_000, () => {
    const areFree = [roomA, roomB].every((room) => !room.isClosed && !battles(world).has(room.id));
    if (battle.status === 'resolved' && areFree) keepFighting(world, roomA, roomB);
  });
}

/** Creates a battle between two teams of a room. It starts later, so that people can choose a side. */
export function matchTeams(world: World, room: Room, minutes: number): PkBattle {
  freeForBattle(world, room);
  leaveQueue(world, room);
  const battle: PkBattle = {
    battleId: randomUUID(),
    mode: 'team',
    status: 'pending',
    ...NO_SCORE,
    durationMs: minutes * 60_000,
  };
  battles(world).set(room.id, battle);
  room.inPk = true;
  tellAll(world, battle, 'PK_READY');
  return battle;
}

export function cancelBattle(world: World, room: Room): void {
  const battle = battles(world).get(room.id);
  if (!battle) return;
  battle.status = 'cancelled';
  tellAll(world, battle, 'PK_CANCELLED', {});
  removeBattle(world, battle);
}

/** The side of a user; blue is A. Gifts of users without a team don't count. */
function sideOf(room: Room, userId: string): 'A' | 'B' | null {
  const team = teamOfSeat(room.maxSeats, seatOf(room, userId)?.seatIndex ?? null);
  return team && (team === 'blue' ? 'A' : 'B');
}

onRoom('gifted', (world, room, { sender, coins }) => {
  const battle = battles(world).get(room.id);
  if (battle?.status !== 'active') return;
  const isA = battle.roomA?.roomId === room.id;
  const side = battle.mode === 'team' ? sideOf(room, sender.id) : isA ? 'A' : 'B';
  if (!side) return;
  battle[`score${side}`] += coins;
  battle[`diamonds${side}`] += Math.floor(coins * DIAMONDS_PER_COIN);
  const { battleId, scoreA, scoreB, diamondsA, diamondsB } = battle;
  tellAll(world, battle, 'PK_PROGRESS', { battleId, scoreA, scoreB, diamondsA, diamondsB });
});
