// Carrom: shots, and taking over again from the server, which plays for users who let a turn pass.
import { CARROM_MAX_POWER, STRIKER_MAX_X, STRIKER_MIN_X } from '@/shared/carrom/board';
import { inRange, requiredNumber } from '../http/input';
import { post } from '../http/route';
import { carrom } from '../world/carrom';
import { playedTable } from '../world/table-turns';

const MIN_POWER = 0.03;

export const routes = [
  post('/games/carrom/:matchId/shot', ({ world, user, params, body }) =>
    carrom.shoot(
      world,
      playedTable(world, params.matchId, 'carrom', user.id),
      user.id,
      body.expectedSeq,
      () => ({
        angle: requiredNumber(body.angle, 'angle'),
        power: inRange(requiredNumber(body.power, 'power'), MIN_POWER, CARROM_MAX_POWER),
        strikerX: inRange(requiredNumber(body.strikerX, 'strikerX'), STRIKER_MIN_X, STRIKER_MAX_X),
      }),
    ),
  ),
  post('/games/carrom/:matchId/take-control', ({ world, user, params }) =>
    carrom.takeControl(world, playedTable(world, params.matchId, 'carrom', user.id), user.id),
  ),
];
