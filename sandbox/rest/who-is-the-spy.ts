/*
 * Connects the requests of Who Is the Spy with the functions that run the game. Describing, voting
 * and guessing get their table from `playedTable`, which is also given the user's id. Reading the
 * state and leaving use `tableById`. `GAME` goes along with each lookup, so that a match id is
 * looked up for this game.
 */
import { flag, requiredText, text } from '../http/input';
import { get, post } from '../http/route';
import { describeInSpy, moveInSpy, spyStateFor } from '../world/spy';
import type { SpyGame } from '../world/spy-rules';
import { leaveOrQuit, readTable, tableById } from '../world/table-matches';
import { playedTable } from '../world/table-turns';

const GAME = 'who-is-the-spy';
/**
 * In UTF-16 units. A longer clue is cut here and not refused.
 */
const LONGEST_CLUE = 60;

export const routes = [
  get('/games/who-is-the-spy/:matchId/state', ({ world, user, params }) => {
    const table = tableById<SpyGame>(world, params.matchId, GAME);
    // Has to come before the state is made: if it throws, the user gets no state.
    readTable(world, table, user);
    // The state is made for this one user, because role and word differ from player to player.
    return spyStateFor(world, table, user.id);
  }),
  post('/games/who-is-the-spy/:matchId/describe', ({ world, user, params, body }) => {
    const table = playedTable<SpyGame>(world, params.matchId, GAME, user.id);
    describeInSpy(world, table, user, text(body.clue).slice(0, LONGEST_CLUE));
  }),
  post('/games/who-is-the-spy/:matchId/vote', ({ world, user, params, body }) => {
    moveInSpy(world, playedTable<SpyGame>(world, params.matchId, GAME, user.id), user.id, {
      type: 'vote',
      targetUserId: requiredText(body.targetUserId, 'targetUserId'),
    });
  }),
  post('/games/who-is-the-spy/:matchId/guess', ({ world, user, params, body }) => {
    moveInSpy(world, playedTable<SpyGame>(world, params.matchId, GAME, user.id), user.id, {
      type: 'guess',
      word: requiredText(body.guessedWord, 'guessedWord', 100),
    });
  }),
  // In this game, the same call also gives up a running match.
  post('/games/who-is-the-spy/:matchId/leave', ({ world, user, params, body }) => {
    leaveOrQuit(world, tableById(world, params.matchId, GAME), user.id, flag(body.isWaiting));
  }),
];
