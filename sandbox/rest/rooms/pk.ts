// "PK" battles: between two rooms, or between two teams in one room. Whoever gets more gifts wins.
import { number } from '../../http/input';
import { refuse } from '../../http/refusal';
import { get, post } from '../../http/route';
import { cancelBattle, enterQueue, leaveQueue, matchTeams, pkOf, startBattle } from '../../world/room-pk';
import { requireRight } from '../../world/room-roles';
import { roomById } from '../../world/rooms';

/**
 * The lengths on offer for a team battle, in minutes. Any other number is refused.
 */
const TEAM_MINUTES = [3, 5, 10, 15, 30];

/**
 * Reading the state of a battle needs no role, but each route that changes one asks for
 * "mayModerate" before it touches the queue or the battle.
 */
export const routes = [
  get('/rooms/:id/pk', ({ world, params }) => pkOf(world, roomById(world, params.id))),

  post('/rooms/:id/pk/enter', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    const battle = enterQueue(world, room);
    // Without a battle from enterQueue, the room is still waiting for an opponent.
    return battle ? { status: 'matched', battle } : { status: 'queued' };
  }),

  post('/rooms/:id/pk/leave', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    leaveQueue(world, room);
    return {};
  }),

  post('/rooms/:id/pk/start', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    return { battle: startBattle(world, room) };
  }),

  post('/rooms/:id/pk/cancel', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    cancelBattle(world, room);
    return {};
  }),

  post('/rooms/:id/pk/team/start', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    // A missing length becomes 0. As 0 is not in TEAM_MINUTES, it gets the same refusal as a wrong
    // length such as 4.
    const minutes = number(body.durationMinutes) ?? 0;
    if (!TEAM_MINUTES.includes(minutes))
      throw refuse(400, 'INVALID_INPUT', 'Choose how long the battle lasts.');
    // The length has passed the check by now, so matchTeams gets only one of the listed values.
    return { battle: matchTeams(world, room, minutes) };
  }),
];
