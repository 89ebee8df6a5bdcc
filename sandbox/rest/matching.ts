// Searching for opponents. A user can only have one search, for a game or a blind date.
import type { ActiveSearch } from '@/shared/wire/matching';
import { expectPartner } from '../guests/partners';
import { number, requiredText, text } from '../http/input';
import { get, post } from '../http/route';
import { acceptOffer, declineOffer, matchStateOf, searchOpponent } from '../world/game-offers';
import { cancelSearch, keepSearching, searchOf } from '../world/searches';

export const routes = [
  post('/games/match/join', ({ world, user, body }) => {
    // The stake becomes a whole number of at least 0: 12.9 turns into 12, and -5 or a missing
    // value into 0.
    const ticket = searchOpponent(world, user, {
      game: requiredText(body.game, 'game'),
      mode: text(body.mode) || 'standard',
      buyIn: Math.max(0, Math.floor(number(body.buyIn) ?? 0)),
    });
    // Comes after the search, so a wish that is refused with an error doesn't lead to a partner
    // being expected.
    expectPartner(world, user.id);
    return { ticket };
  }),
  get('/games/match/state', ({ world, user }) => matchStateOf(world, user.id)),
  post('/games/match/heartbeat', ({ world, user }) => ({ inQueue: keepSearching(world, user.id, 'game') })),
  post('/games/match/cancel', ({ world, user }) => {
    // Names the kind 'game', as the heartbeat does. `/matching/cancel` names none, because it
    // serves games and dates alike.
    cancelSearch(world, user.id, 'user_cancelled', 'game');
  }),
  post('/games/match/:matchId/accept', ({ world, user, params }) => acceptOffer(world, params.matchId, user)),
  post('/games/match/:matchId/decline', ({ world, user, params }) =>
    declineOffer(world, params.matchId, user),
  ),

  get('/matching/active', ({ world, user }): { active: ActiveSearch | null } => {
    const search = searchOf(world, user.id);
    if (!search) return { active: null };
    // Picks the fields one by one, so that others the search may hold stay on the server.
    // `ticketId` goes out as `ticket`.
    const { kind, game, mode, buyIn, ticketId: ticket, joinedAt } = search;
    return { active: { kind, game, mode, buyIn, ticket, joinedAt } };
  }),
  post('/matching/cancel', ({ world, user }) => {
    cancelSearch(world, user.id, 'user_cancelled');
  }),
];
