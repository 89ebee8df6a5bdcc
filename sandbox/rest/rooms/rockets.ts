// Rockets that gifts fuel: one in each room, and the super rocket, which all rooms share.
import { number } from '../../http/input';
import { get, post } from '../../http/route';
import { resetRocket, rocketOf } from '../../world/room-rocket';
import { openRoom, roomById } from '../../world/rooms';
import { requireAdmin } from '../../world/staff';
import { catchBag, startRain, superRocketFor } from '../../world/super-rocket';

/**
 * A missing milestone becomes 0 and a missing bag -1, and startRain and catchBag deal with them.
 * The claim route under a room does the same as the general one and doesn't use the room's id,
 * because the super rocket is shared.
 */
export const routes = [
  get('/rooms/super-rocket', ({ world, user }) => superRocketFor(world, user)),

  post('/rooms/super-rocket/start-drop', ({ world, user, body }) =>
    startRain(world, user, number(body.milestone) ?? 0),
  ),

  post('/rooms/super-rocket/claim', ({ world, user, body }) =>
    catchBag(world, user, number(body.milestone) ?? 0, number(body.bagIndex) ?? -1),
  ),

  post('/rooms/:id/super-rocket/claim', ({ world, user, body }) =>
    catchBag(world, user, number(body.milestone) ?? 0, number(body.bagIndex) ?? -1),
  ),

  post('/rooms/rocket/reset-all', ({ world, user }) => {
    requireAdmin(user);
    // Goes through the rooms without a filter, so closed ones are reset, too.
    for (const room of world.rooms.values()) resetRocket(world, room);
    return {};
  }),

  get('/rooms/:id/rocket', ({ world, user, params }) =>
    rocketOf(world, openRoom(world, params.id, user), user),
  ),

  post('/rooms/:id/rocket/reset', ({ world, user, params }) => {
    // Being the owner or an admin of the room is not what counts here: requireAdmin looks at the
    // user alone.
    requireAdmin(user);
    resetRocket(world, roomById(world, params.id));
    return {};
  }),
];
