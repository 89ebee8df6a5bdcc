import { get } from '../../http/route';
import { tablesOf } from '../../world/room-tables';
import { openRoom } from '../../world/rooms';

export const routes = [
  get('/rooms/:id/games', ({ world, user, params }) => ({
    games: tablesOf(world, openRoom(world, params.id, user)),
  })),
];
