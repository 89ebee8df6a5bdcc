// Ludo. Every call answers with the current state of the match.
import type { LudoOptions } from '@/shared/wire/table-games';
import { flag, number, requiredNumber, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import {
  extrasOf,
  type LudoTable,
  ludoMatchOf,
  moveInLudo,
  playOverdueTurn,
  rollInLudo,
  takeControl,
} from '../world/ludo';
import {
  activeTableOf,
  createTable,
  joinTable,
  leaveOrQuit,
  readTable,
  startTable,
  tableById,
} from '../world/table-matches';
import { playedTable } from '../world/table-turns';
import type { World } from '../world/world';

const ITEM_MODES = ['both', 'power', 'magic', 'none'] as const;
/**
 * An unknown or missing mode becomes 'none' and is not refused. `as const` above is what gives
 * `find` the exact union to return.
 */
const itemModeOf = (value: unknown): NonNullable<LudoOptions['itemMode']> =>
  ITEM_MODES.find((mode) => mode === value) ?? 'none';

const tableOf = (world: World, id: string): LudoTable => tableById(world, id, 'ludo');
/**
 * Used by the calls that act in a running match. It takes the user's id as well, whereas `tableOf`
 * looks a table up by id and game alone, which is all that reading, joining, starting and leaving
 * need at first.
 */
const runningTable = (world: World, id: string, userId: string): LudoTable =>
  playedTable(world, id, 'ludo', userId);

/**
 * The calls that change a match share one pattern: find the table, let the world's function change
 * it in place or refuse by throwing, then build the answer from the same object for this user.
 * `/games/ludo/active` also fits the pattern `/games/ludo/:matchId`, so keep it ahead of that
 * route.
 */
export const routes = [
  get('/games/ludo/active', ({ world, user }) => {
    // The user's active table may belong to another game. That counts as no ludo match, and the
    // check is also what justifies the cast.
    const table = activeTableOf(world, user.id);
    return {
      activeMatch: table?.gameType === 'ludo' ? ludoMatchOf(world, table as LudoTable, user.id) : null,
    };
  }),
  post('/games/ludo/create', ({ world, user, body }) => {
    // Missing options fall back to a table outside any room, without a stake, for four players.
    // Unknown payout and game modes become 'winner_takes_all' and 'classic' without a refusal.
    const table = createTable(world, user, {
      gameType: 'ludo',
      roomId: text(body.roomId) || null,
      buyIn: number(body.coinBuyIn) ?? 0,
      maxPlayers: number(body.maxPlayers) ?? 4,
      payoutMode: body.payoutMode === 'split_1st_2nd' ? 'split_1st_2nd' : 'winner_takes_all',
      gameMode: body.gameMode === 'quick' ? 'quick' : 'classic',
      isInviteOnly: flag(body.isInviteOnly),
    }) as LudoTable;
    // The item mode is kept in the table's extras, apart from the options given to `createTable`.
    // It has to be set before the answer is built, or the creator would not see the chosen mode.
    extrasOf(table).itemMode = itemModeOf(body.itemMode);
    return ludoMatchOf(world, table, user.id);
  }),
  get('/games/ludo/:matchId', ({ world, user, params }) => {
    const table = tableOf(world, params.matchId);
    // Someone who quit is shut out while the match is active, and can read it again once it isn't.
    // The check stands before `readTable`, so a refused reader doesn't get that far.
    if (
      table.players.some(({ userId, hasQuit }) => userId === user.id && hasQuit) &&
      table.status === 'active'
    )
      throw refuse(403, 'FORBIDDEN', 'You have left this game.');
    readTable(world, table, user);
    return ludoMatchOf(world, table, user.id);
  }),
  post('/games/ludo/:matchId/join', ({ world, user, params }) => {
    const table = tableOf(world, params.matchId);
    joinTable(world, table, user);
    return ludoMatchOf(world, table, user.id);
  }),
  post('/games/ludo/:matchId/start', ({ world, user, params }) => {
    const table = tableOf(world, params.matchId);
    startTable(world, table, user);
    return ludoMatchOf(world, table, user.id);
  }),
  post('/games/ludo/:matchId/leave', ({ world, user, params, body }) => {
    // Works on a table in any state, so it uses `tableOf`. The handler returns nothing, as the
    // user has no further need of the match's state.
    leaveOrQuit(world, tableOf(world, params.matchId), user.id, flag(body.isWaiting));
  }),
  post('/games/ludo/:matchId/spectate/leave', ({ world, user, params }) => {
    // Deleting an id that isn't in the set does nothing, so a repeated call does no harm.
    tableOf(world, params.matchId).watchers.delete(user.id);
  }),
  post('/games/ludo/:matchId/roll', ({ world, user, params }) => {
    const table = runningTable(world, params.matchId, user.id);
    rollInLudo(world, table, user.id);
    return ludoMatchOf(world, table, user.id);
  }),
  post('/games/ludo/:matchId/move', ({ world, user, params, body }) => {
    const table = runningTable(world, params.matchId, user.id);
    // Unlike the options of a new table, the index has no default: a missing one must not silently
    // move token 0.
    moveInLudo(world, table, user.id, requiredNumber(body.tokenIndex, 'tokenIndex'));
    return ludoMatchOf(world, table, user.id);
  }),
  post('/games/ludo/:matchId/item', () => {
    // Refuses whatever is sent, without looking up the table.
    throw refuse(409, 'ITEM_NOT_OWNED', 'Items work when a token lands on them.');
  }),
  post('/games/ludo/:matchId/auto-play', ({ world, user, params }) => {
    const table = runningTable(world, params.matchId, user.id);
    playOverdueTurn(world, table, user.id);
    return ludoMatchOf(world, table, user.id);
  }),
  post('/games/ludo/:matchId/take-control', ({ world, user, params }) => {
    const table = runningTable(world, params.matchId, user.id);
    takeControl(world, table, user.id);
    return ludoMatchOf(world, table, user.id);
  }),
];
