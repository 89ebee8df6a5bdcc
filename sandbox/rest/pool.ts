/*
 * Turns requests about a pool match into calls on the world's pool game. The shot route passes a
 * callback instead of a finished stroke, so the body is judged against the match state that the
 * callback receives. Both routes find the match through playedTable with the caller's id.
 */
import { isInPocket, isValidPlacement, POCKETS, POOL_MAX_POWER } from '@/shared/pool/table';
import type { PoolState } from '@/shared/wire/table-games';
import { type Body, inRange, number, requiredNumber } from '../http/input';
import { refuse } from '../http/refusal';
import { post } from '../http/route';
import { pool } from '../world/pool';
import type { CalledStroke } from '../world/pool-rules';
import { playedTable } from '../world/table-turns';

/** Where the player puts the cue ball, if they may move it. */
function placeOf({ ballInHand, balls }: PoolState, value: unknown) {
  // Without ball in hand, a position in the body is ignored, not refused.
  if (!ballInHand) return {};
  const given = (value ?? {}) as Body;
  const [x, y] = [number(given.x), number(given.y)];
  if (x === null || y === null) {
    // A missing position is fine while the cue ball is on the table, since it can stay where it
    // lies.
    if (balls.some(({ id, isPocketed }) => id === 'cue' && !isPocketed)) return {};
    throw refuse(400, 'INVALID_MOVE', 'Place the cue ball first.');
  }
  if (!isValidPlacement({ x, y }, balls) || isInPocket({ x, y }))
    throw refuse(400, 'INVALID_MOVE', 'The cue ball cannot lie there.');
  return { cueBallPos: { x, y } };
}

function readStroke(state: PoolState, body: Body): CalledStroke {
  const called = number(body.calledPocketIndex);
  // An index outside POCKETS counts as no call.
  const isCalled = called !== null && POCKETS[called] !== undefined;
  if (state.mode === 'pro' && !isCalled) throw refuse(400, 'INVALID_MOVE', 'Call a pocket first.');
  const [x, y] = [number(body.spinX) ?? 0, number(body.spinY) ?? 0];
  // A spin is at most 1 long.
  const divisor = Math.max(1, Math.sqrt(x * x + y * y));
  // A spin of (3, 4) has length 5 and becomes (0.6, 0.8); (0.3, 0.4) is divided by 1 and stays.
  return {
    angle: requiredNumber(body.angle, 'angle'),
    power: inRange(requiredNumber(body.power, 'power'), 0.02, POOL_MAX_POWER),
    ...(x !== 0 && { spinX: x / divisor }),
    ...(y !== 0 && { spinY: y / divisor }),
    ...(isCalled && { calledPocketIndex: called }),
    ...placeOf(state, body.cueBallPos),
  };
}

export const routes = [
  post('/games/pool/:matchId/shot', ({ world, user, params, body }) =>
    pool.shoot(
      world,
      playedTable(world, params.matchId, 'pool', user.id),
      user.id,
      body.expectedSeq,
      (state) => readStroke(state, body),
    ),
  ),
  post('/games/pool/:matchId/take-control', ({ world, user, params }) =>
    pool.takeControl(world, playedTable(world, params.matchId, 'pool', user.id), user.id),
  ),
];
