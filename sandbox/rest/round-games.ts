// The lucky games, in which everybody bets on the same rounds.

import { LUCKY_DAY_PRIZES } from '@/shared/board-prizes';
import type { TileGame } from '@/shared/round-rules';
import type { TileBets } from '@/shared/wire/minigames';
import { number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { type Call, get, post } from '../http/route';
import type { Person } from '../world/records';
import {
  bet,
  isTileGame,
  luckiestToday,
  outcomeOfRound,
  playedRounds,
  resultOf,
  snapshotOf,
  subscribe,
  unsubscribe,
} from '../world/round-games';

const MAX_ROWS = 50;

function gameNamed(name: string): TileGame {
  if (!isTileGame(name)) throw refuse(404, 'GAME_NOT_FOUND', 'There is no such game.');
  return name;
}

function betsIn(value: unknown): TileBets {
  const entries = Object.entries((value ?? {}) as Record<string, unknown>);
  return Object.fromEntries(entries.map(([tile, coins]) => [tile, Math.floor(number(coins) ?? 0)]));
}

const stake = ({ world, user, body }: Pick<Call<string, Person>, 'world' | 'user' | 'body'>, game: string) =>
  bet(world, gameNamed(game), user.id, {
    roundId: text(body.roundId) || undefined,
    betId: text(body.betRequestId) || text(body.betId) || undefined,
    bets: betsIn(body.sectorBets ?? body.bets),
  });

export const routes = [
  post('/games/:game/round/subscribe', (call) => {
    subscribe(call.world, gameNamed(call.params.game), call.user.id);
  }),
  post('/games/:game/round/unsubscribe', (call) => {
    unsubscribe(call.world, gameNamed(call.params.game), call.user.id);
  }),
  get('/games/:game/round', (call) => snapshotOf(call.world, gameNamed(call.params.game), call.user.id)),
  get('/games/:game/round/:roundId/result', (call) =>
    resultOf(call.world, gameNamed(call.params.game), call.params.roundId, call.user.id),
  ),
  get('/games/:game/history/me', (call) => {
    const game = gameNamed(call.params.game);
    const limit = Math.min(number(call.query.limit) ?? 10, MAX_ROWS);
    const rounds = playedRounds(call.world, game, call.user.id).slice(0, limit);
    return {
      rounds: rounds.map(({ isOver, at, ...row }) => {
        const { symbol, sector, multiplier } = outcomeOfRound(call.world, game, row.roundId);
        return {
          ...row,
          at: new Date(at).toISOString(),
          profit: row.payout - row.totalBet,
          pending: !isOver,
          ...(isOver && { winningSymbol: symbol, winningSector: sector, multiplier }),
        };
      }),
    };
  }),

  post('/games/fruit-slot/spin', (call) => stake(call, 'fruit-slot')),
  post('/games/77-spin/spin', (call) => stake(call, 'spin77')),
  post('/games/:game/bet', (call) => stake(call, call.params.game)),

  get('/games/77-spin/ranking', ({ world }) => luckiestToday(world, 'spin77')),
  get('/games/77-spin/status', () => ({
    // The sum of the prizes for the first three places on the day's board.
    dailyRankingJackpot: LUCKY_DAY_PRIZES.reduce((sum, prize) => sum + prize, 0),
  })),
];
