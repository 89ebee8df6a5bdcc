/*
 * Turns a player's requests to play or draw a card into moves for `moveInViru`, at the table that
 * `playedTable` gives for this match and user. If `text` yields an empty `chosenWildColor`, the
 * move carries `undefined` as its colour.
 */
import type { ViruColor } from '@/shared/wire/party-games';
import { requiredText, text } from '../http/input';
import { post } from '../http/route';
import { playedTable } from '../world/table-turns';
import { moveInViru } from '../world/viru';
import type { ViruGame } from '../world/viru-rules';

export const routes = [
  post('/games/viru/:matchId/play', ({ world, user, params, body }) =>
    moveInViru(world, playedTable<ViruGame>(world, params.matchId, 'viru', user.id), user.id, {
      type: 'play',
      cardId: requiredText(body.cardId, 'cardId'),
      color: (text(body.chosenWildColor) || undefined) as ViruColor | undefined,
    }),
  ),
  post('/games/viru/:matchId/draw', ({ world, user, params }) =>
    moveInViru(world, playedTable<ViruGame>(world, params.matchId, 'viru', user.id), user.id, {
      type: 'draw',
    }),
  ),
];
