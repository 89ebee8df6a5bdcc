// Calls that all games at tables share. The moves of each game are in a file of its own.
import type { ActiveTable, OpenTable, PayoutMode } from '@/shared/wire/table-games';
import { flag, number, requiredText, text } from '../http/input';
import { get, post } from '../http/route';
import { shownTo } from '../world/anonymity';
import { personById } from '../world/room-roles';
import { invitable, inviteToTable } from '../world/table-invitations';
import {
  activeTableOf,
  addRobot,
  createTable,
  joinableTableFor,
  joinTable,
  kickPlayer,
  leaveTable,
  matchOf,
  quitTable,
  readTable,
  startTable,
  tableById,
  viewOf,
} from '../world/table-matches';
import { STRENGTHS } from '../world/table-turns';

const payoutMode = (value: unknown): PayoutMode =>
  value === 'split_1st_2nd' ? 'split_1st_2nd' : 'winner_takes_all';

export const routes = [
  get('/games/table/active', ({ world, user }): ActiveTable => {
    const table = activeTableOf(world, user.id);
    if (!table) return { match: null };
    const { _id, gameType, roomId, status } = matchOf(world, table);
    return { match: { _id, gameType, roomId, status } };
  }),
  get('/games/find-match', ({ world, user, query }): OpenTable => {
    // The form for a new table uses another name for the drawing game.
    const gameType = query.gameType === 'guess-my-drawing' ? 'draw' : (query.gameType ?? '');
    const table = joinableTableFor(world, gameType, user);
    const room = table?.roomId ? world.rooms.get(table.roomId) : undefined;
    if (!table || !room) return { status: 'none' };
    const host = shownTo(personById(world, table.hostUserId));
    return {
      status: 'found',
      roomId: room.id,
      matchId: table.id,
      roomName: room.name,
      hostName: host.displayName,
      hostAvatar: host.avatarUrl,
      buyIn: table.buyIn,
    };
  }),
  post('/games/:gameType/create', ({ world, user, params, body }) => {
    const table = createTable(world, user, {
      gameType: params.gameType,
      roomId: text(body.roomId) || null,
      buyIn: number(body.buyIn) ?? number(body.coinBuyIn) ?? 0,
      maxPlayers: number(body.maxPlayers) ?? 2,
      payoutMode: payoutMode(body.payoutMode),
      gameMode: text(body.gameMode) || 'classic',
      isInviteOnly: flag(body.isInviteOnly),
    });
    return matchOf(world, table);
  }),
  get('/games/:gameType/:matchId', ({ world, user, params }) =>
    readTable(world, tableById(world, params.matchId, params.gameType), user),
  ),
  get('/games/:gameType/:matchId/invitable', ({ world, user, params }) => ({
    users: invitable(world, tableById(world, params.matchId, params.gameType), user),
  })),
  post('/games/:gameType/:matchId/join', ({ world, user, params }) => {
    joinTable(world, tableById(world, params.matchId, params.gameType), user);
  }),
  post('/games/:gameType/:matchId/start', ({ world, user, params }) => {
    const table = tableById(world, params.matchId, params.gameType);
    startTable(world, table, user);
    return { state: viewOf(table, user.id), match: matchOf(world, table) };
  }),
  post('/games/:gameType/:matchId/leave', ({ world, user, params }) => {
    leaveTable(world, tableById(world, params.matchId, params.gameType), user.id);
  }),
  post('/games/:gameType/:matchId/quit', ({ world, user, params }) => {
    quitTable(world, tableById(world, params.matchId, params.gameType), user.id);
  }),
  post('/games/:gameType/:matchId/kick', ({ world, user, params, body }) => {
    const table = tableById(world, params.matchId, params.gameType);
    kickPlayer(world, table, user, requiredText(body.targetUserId, 'targetUserId'));
    return matchOf(world, table);
  }),
  post('/games/:gameType/:matchId/bot', ({ world, user, params, body }) => {
    const table = tableById(world, params.matchId, params.gameType);
    addRobot(world, table, user, STRENGTHS.find((strength) => strength === body.difficulty) ?? 'normal');
    return matchOf(world, table);
  }),
  post('/games/:gameType/:matchId/invite', ({ world, user, params, body }) => {
    const table = tableById(world, params.matchId, params.gameType);
    inviteToTable(world, table, user, requiredText(body.inviteeUserId, 'inviteeUserId'));
  }),
];
