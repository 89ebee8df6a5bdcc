// Opponents for games at tables, and the one search of either kind that a user can have.
import type { ActiveSearch } from '@/shared/wire/matching';
import { expectPartner, type Mood, sendPartner } from '../guests/partners';
import { number, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, open, post, type Route } from '../http/route';
import { acceptOffer, declineOffer, matchStateOf, searchOpponent } from '../world/game-offers';
import { findAccount } from '../world/people';
import { endSearch, keepSearching, searchOf } from '../world/searches';

const MOODS = ['accepts', 'declines', 'silent'];

export const routes: Route[] = [
  post('/games/match/join', ({ world, user, body }) => {
    const ticket = searchOpponent(world, user, {
      game: requiredText(body.game, 'game'),
      mode: text(body.mode) || 'standard',
      buyIn: Math.max(0, Math.floor(number(body.buyIn) ?? 0)),
    });
    expectPartner(world, user.id);
    return { ticket };
  }),
  get('/games/match/state', ({ world, user }) => matchStateOf(world, user.id)),
  post('/games/match/heartbeat', ({ world, user }) => ({ inQueue: keepSearching(world, user.id, 'game') })),
  post('/games/match/cancel', ({ world, user }) => {
    if (searchOf(world, user.id)?.kind === 'game') endSearch(world, user.id);
  }),
  post('/games/match/:matchId/accept', ({ world, user, params }) => acceptOffer(world, params.matchId, user)),
  post('/games/match/:matchId/decline', ({ world, user, params }) =>
    declineOffer(world, params.matchId, user),
  ),

  get('/matching/active', ({ world, user }): { active: ActiveSearch | null } => {
    const search = searchOf(world, user.id);
    if (!search) return { active: null };
    const { kind, game, mode, buyIn, ticketId: ticket, joinedAt } = search;
    return { active: { kind, game, mode, buyIn, ticket, joinedAt } };
  }),
  post('/matching/cancel', ({ world, user }) => {
    endSearch(world, user.id);
  }),

  open.post('/sandbox/partners', ({ world, body }) => {
    const person = findAccount(world, requiredText(body.user, 'user'));
    if (!person) throw refuse(404, 'USER_NOT_FOUND', 'There is no such user in this world.');
    const mood = text(body.mood) || 'accepts';
    if (!MOODS.includes(mood)) throw refuse(400, 'INVALID_INPUT', `A mood is one of ${MOODS.join(', ')}.`);
    return sendPartner(world, person.id, mood as Mood);
  }),
];
