// The rocket game: a stake grows while the rocket flies, and is lost if it bursts before the player cashes out.
import { number, text } from '../http/input';
import { get, post } from '../http/route';
import {
  cashOut,
  flightResult,
  flightsOf,
  rocketSnapshot,
  stakeOnRocket,
  stopWatchingRocket,
  watchRocket,
} from '../world/crash-rocket';

/**
 * Caps the `limit` of the history call: a limit of 200 still gives at most 50 rows, and a call
 * without a limit gets 10.
 */
const MAX_ROWS = 50;

/**
 * The handlers act on the signed-in user's own id, so a client can't name somebody else. A stake
 * is rounded down to whole coins and a missing one counts as 0. In the history, `isOver` and `at`
 * are taken out before the spread, so a row carries `pending` and an ISO date instead: a stake of
 * 100 with a payout of 150 shows a profit of 50.
 */
export const routes = [
  post('/games/crash-rocket/round/subscribe', ({ world, user }) => watchRocket(world, user.id)),
  post('/games/crash-rocket/round/unsubscribe', ({ world, user }) => stopWatchingRocket(world, user.id)),
  get('/games/crash-rocket/round', ({ world, user }) => rocketSnapshot(world, user.id)),
  get('/games/crash-rocket/round/:roundId/result', ({ world, user, params }) =>
    flightResult(world, user.id, params.roundId),
  ),
  post('/games/crash-rocket/bet', ({ world, user, body }) =>
    stakeOnRocket(world, user.id, Math.floor(number(body.bet) ?? 0), text(body.roundId) || undefined),
  ),
  post('/games/crash-rocket/cashout', ({ world, user, body }) => cashOut(world, user.id, text(body.roundId))),
  get('/games/crash-rocket/history/me', ({ world, user, query }) => ({
    rounds: flightsOf(world, user.id)
      .slice(0, Math.min(number(query.limit) ?? 10, MAX_ROWS))
      .map(({ isOver, at, ...flight }) => ({
        ...flight,
        at: new Date(at).toISOString(),
        bets: { rocket: flight.totalBet },
        profit: flight.payout - flight.totalBet,
        pending: !isOver,
      })),
  })),
];
