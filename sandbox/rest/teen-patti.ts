// Moves in Teen Patti. Its players call a bet "chaal" and folding "pack".
import { flag, number } from '../http/input';
import { post } from '../http/route';
import { playedTable } from '../world/table-turns';
import { moveInTeenPatti } from '../world/teen-patti';
import type { TeenPattiAction, TeenPattiGame } from '../world/teen-patti-rules';
import type { World } from '../world/world';

const move = (world: World, matchId: string, userId: string, action: TeenPattiAction) =>
  moveInTeenPatti(world, playedTable<TeenPattiGame>(world, matchId, 'teen-patti', userId), userId, action);

const movesWithoutBody = [
  ['see-cards', 'see'],
  ['pack', 'pack'],
  ['show', 'show'],
  ['sideshow', 'sideshow'],
] as const;

export const routes = [
  ...movesWithoutBody.map(([path, type]) =>
    post(`/games/teen-patti/:matchId/${path}`, ({ world, user, params }) =>
      move(world, params.matchId, user.id, { type }),
    ),
  ),
  post('/games/teen-patti/:matchId/chaal', ({ world, user, params, body }) =>
    move(world, params.matchId, user.id, { type: 'chaal', multiplier: number(body.multiplier) ?? 0 }),
  ),
  post('/games/teen-patti/:matchId/sideshow/resolve', ({ world, user, params, body }) =>
    move(world, params.matchId, user.id, { type: 'resolve', accept: flag(body.accept) }),
  ),
];
