// Turns at a table: how long robots and simulated people think, and players who miss too many turns.
import { refuse } from '../http/refusal';
import { seededRandom } from './random';
import { realPeople } from './real-people';
import {
  changePlayer,
  isRobot,
  quitTable,
  type Strength,
  type Table,
  tableById,
  tellTable,
  viewOf,
} from './table-matches';
import type { World } from './world';

const MAX_MISSED_TURNS = 5;
export const STRENGTHS: readonly Strength[] = ['easy', 'normal', 'hard'];

interface Turns {
  /** Increases with every turn, so that timers of earlier turns do nothing. */
  number: number;
  missed: Map<string, number>;
}

const turns = new WeakMap<object, Turns>();

function turnsOf(table: object): Turns {
  const held = turns.get(table) ?? { number: 0, missed: new Map() };
  turns.set(table, held);
  return held;
}

/** True if the server makes the moves: for robots, and for simulated people. */
export const playsByItself = (world: World, userId: string): boolean =>
  isRobot({ userId }) || !realPeople(world).has(userId);

export const beginTurn = (table: object): void => void turnsOf(table).number++;

/** How well the server plays for somebody. A simulated person always has the same strength. */
export const strengthOf = (world: World, table: Pick<Table, 'strengths'>, userId: string): Strength =>
  table.strengths.get(userId) ??
  (playsByItself(world, userId) ? seededRandom(`strength:${userId}`).pick(STRENGTHS) : 'normal');

/** Calls `run` after `ms`, unless the turn has ended by then. */
export function inThisTurn(world: World, table: Pick<Table, 'status'>, ms: number, run: () => void): void {
  const { number } = turnsOf(table);
  world.clock.after(ms, () => {
    if (table.status === 'active' && turnsOf(table).number === number) run();
  });
}

/** A plausible time to think. `label` must contain a secret of the game, or clients could compute it. */
export const thinkingMs = (label: string, least = 1_600, most = 3_800): number =>
  seededRandom(`pace:${label}`).int(least, most);

/** Counts a turn that a real player has missed. False if it was one too many and the player is out. */
export function missTurn(world: World, table: Table, userId: string): boolean {
  const { missed } = turnsOf(table);
  const count = (missed.get(userId) ?? 0) + 1;
  missed.set(userId, count);
  if (count < MAX_MISSED_TURNS) return true;
  changePlayer(table, userId, { status: 'disqualified', isAutoPlaying: false });
  quitTable(world, table, userId);
  return false;
}

/** Sets whether the server plays for somebody. It does so after a missed turn, until they move themselves. */
export function setAutoPlaying(world: World, table: Table, userId: string, isAutoPlaying: boolean): void {
  const player = table.players.find((one) => one.userId === userId);
  if (!player || Boolean(player.isAutoPlaying) === isAutoPlaying) return;
  changePlayer(table, userId, { isAutoPlaying });
  tellTable(world, table, 'TABLE_GAME_LOBBY_UPDATED', () => ({ players: table.players }));
}

/** The running match, if the user still plays in it; else throws. */
export function playedTable<State>(world: World, id: string, gameType: string, userId: string): Table<State> {
  const table = tableById<State>(world, id, gameType);
  const player = table.players.find((one) => one.userId === userId);
  if (!player || player.hasQuit) throw refuse(403, 'FORBIDDEN', 'You do not play at this table.');
  if (table.status !== 'active') throw refuse(409, 'INVALID_STATE', 'This game is not running.');
  return table;
}

/** Sends the players the new state after a turn has ended without their doing. */
export const tellTimeout = (world: World, table: Table): void =>
  tellTable(world, table, 'TABLE_GAME_TURN_TIMEOUT', (userId) => {
    const state = viewOf(table, userId) as { turnExpiresAt?: number } | undefined;
    return { state, players: table.players, turnExpiresAt: state?.turnExpiresAt ?? null };
  });
