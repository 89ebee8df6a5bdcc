// The drawing game: one player draws a word, and the others guess it.
import type { DrawTool, FillTap, StrokePiece } from '@/shared/wire/drawing';
import { type Body, flag, inRange, number, requiredNumber, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import {
  canvasOf,
  type DrawTable,
  drawStateFor,
  leaveDrawing,
  moveInDrawing,
  skipTurn,
} from '../world/drawing';
import type { DrawGame } from '../world/drawing-rules';
import { report } from '../world/reports';
import { createTable, joinTable, playAgain, readTable, startTable, tableById } from '../world/table-matches';
import { playedTable } from '../world/table-turns';
import type { World } from '../world/world';

const GAME = 'draw';
const LONGEST_GUESS = 32;
const MAX_POINTS = 2_000;
/**
 * A client's text is looked up in this list, which turns it into a `DrawTool` or rejects it.
 * Filling is not listed, because it has its own route.
 */
const TOOLS: DrawTool[] = ['brush', 'eraser'];

/**
 * Used where the match need not be running, such as for reading the state, joining and starting.
 */
const tableOf = (world: World, id: string): DrawTable => tableById<DrawGame>(world, id, GAME);
/**
 * Used for moves and skips within a match. It also gets the user's id, since these are for players
 * only.
 */
const runningTable = (world: World, id: string, userId: string): DrawTable =>
  playedTable<DrawGame>(world, id, GAME, userId);

/**
 * Places are fractions of the canvas, so a drawing fits any screen size. One that lies outside is
 * moved to the nearest edge: 3 becomes 1.
 */
const fraction = (value: unknown) => inRange(requiredNumber(value, 'A place'), 0, 1);

/** Checks a stroke or fill, because every client at the table draws it. */
function markOf(body: Body) {
  const id = requiredText(body.id, 'id', 40);
  const color = text(body.color);
  // Accepts just a hash and six hex digits, such as "#ff0000". Names, short forms like "#f00" and
  // CSS such as "url(x)" are refused, because the text is passed on to the other clients.
  if (!/^#[0-9a-f]{6}$/i.test(color)) throw refuse(400, 'INVALID_INPUT', 'Choose a colour.');
  return { id, color };
}

function pieceOf(body: Body): StrokePiece {
  const tool = TOOLS.find((known) => known === body.tool);
  // Anything but a list counts as no points, and is refused by the next check.
  const points = Array.isArray(body.points) ? (body.points as Partial<FillTap>[]) : [];
  // 2,000 points are still accepted, and 2,001 are refused before any of them is converted.
  if (!tool || points.length === 0 || points.length > MAX_POINTS)
    throw refuse(400, 'INVALID_INPUT', 'This stroke cannot be drawn.');
  // Built field by field, so nothing else in the body reaches the other players.
  return {
    ...markOf(body),
    tool,
    size: inRange(requiredNumber(body.size, 'size'), 1, 60),
    points: points.map((point) => ({ x: fraction(point?.x), y: fraction(point?.y) })),
  };
}

export const routes = [
  post('/api/minigames/draw/create', ({ world, user, body }) => {
    // Read once, because it also decides the payout: two players play for a single prize, and
    // three or more share it between first and second place. Without a number it is 8, so the
    // prize is split.
    const maxPlayers = number(body.maxPlayers) ?? 8;
    // Hints are on unless the client turns them off, so leaving out `hintsEnabled` gives
    // "classic". Any access mode except "invite_only" makes an open table.
    const { id } = createTable(world, user, {
      gameType: GAME,
      roomId: text(body.roomId) || null,
      buyIn: number(body.entryFee) ?? 0,
      maxPlayers,
      payoutMode: maxPlayers > 2 ? 'split_1st_2nd' : 'winner_takes_all',
      gameMode: body.hintsEnabled === undefined || flag(body.hintsEnabled) ? 'classic' : 'hard',
      isInviteOnly: body.accessMode === 'invite_only',
    });
    return { matchId: id };
  }),
  get('/api/minigames/draw/:matchId/state', ({ world, user, params }) => {
    const table = tableOf(world, params.matchId);
    readTable(world, table, user);
    // Built for one user, because the players must not all see the same: the word is kept from
    // those still guessing.
    return drawStateFor(table, user.id);
  }),
  get('/api/minigames/draw/:matchId/snapshot', ({ world, params }) =>
    canvasOf(tableOf(world, params.matchId)),
  ),
  post('/api/minigames/draw/:matchId/join', ({ world, user, params }) => {
    joinTable(world, tableOf(world, params.matchId), user);
  }),
  post('/api/minigames/draw/:matchId/leave', ({ world, user, params, body }) => {
    leaveDrawing(world, tableOf(world, params.matchId), user.id, flag(body.isWaiting));
  }),
  post('/api/minigames/draw/:matchId/start', ({ world, user, params }) => {
    const table = tableOf(world, params.matchId);
    // One route serves both cases. At a finished table it opens another game under the same match
    // id, which others have to join again.
    if (table.status === 'finished') playAgain(world, table, user);
    else startTable(world, table, user);
  }),
  post('/api/minigames/draw/:matchId/choose-word', ({ world, user, params, body }) => {
    // The index points into the words offered to the artist. Whether this user may choose is
    // decided by the game's rules, as for the other moves.
    moveInDrawing(world, runningTable(world, params.matchId, user.id), user.id, {
      type: 'choose',
      index: requiredNumber(body.wordIndex, 'wordIndex'),
    });
  }),
  post('/api/minigames/draw/:matchId/skip', ({ world, user, params }) => {
    skipTurn(world, runningTable(world, params.matchId, user.id), user.id);
  }),
  post('/api/minigames/draw/:matchId/stroke', ({ world, user, params, body }) => {
    // Checked before the table is looked up, so a malformed stroke gets a 400 whoever sends it.
    const piece = pieceOf(body);
    moveInDrawing(world, runningTable(world, params.matchId, user.id), user.id, { type: 'stroke', piece });
  }),
  post('/api/minigames/draw/:matchId/fill', ({ world, user, params, body }) => {
    const tap = { ...markOf(body), x: fraction(body.x), y: fraction(body.y) };
    moveInDrawing(world, runningTable(world, params.matchId, user.id), user.id, { type: 'fill', tap });
  }),
  post('/api/minigames/draw/:matchId/undo', ({ world, user, params }) => {
    moveInDrawing(world, runningTable(world, params.matchId, user.id), user.id, { type: 'undo' });
  }),
  post('/api/minigames/draw/:matchId/clear', ({ world, user, params }) => {
    moveInDrawing(world, runningTable(world, params.matchId, user.id), user.id, { type: 'clear' });
  }),
  post('/api/minigames/draw/:matchId/guess', ({ world, user, params, body }) => {
    // The text goes on as typed. Comparing it with the word, and telling a close guess from a
    // wrong one, is left to the game's rules.
    moveInDrawing(world, runningTable(world, params.matchId, user.id), user.id, {
      type: 'guess',
      text: requiredText(body.guess, 'A guess', LONGEST_GUESS),
    });
  }),
  post('/api/minigames/draw/:matchId/report', ({ world, user, params, body }) => {
    const { state } = tableOf(world, params.matchId);
    // A table has no state until its first game starts, so there is no artist to report.
    if (!state) throw refuse(409, 'INVALID_STATE', 'Nothing has been drawn yet.');
    // The reported person is the artist at the time of the call. It is taken from the table and
    // not from the body, so a client can't name somebody else.
    report(world, user, {
      targetType: 'drawing',
      targetId: state.artist,
      reason: requiredText(body.reason, 'The reason', 1_000),
    });
  }),
];
