import { get } from '../../http/route';
import { tablesOf } from '../../world/room-tables';
import { roomById } from '../../world/rooms';

export const routes = [
  get('/rooms/:id/games', ({ world, params }) => ({ games: tablesOf(world, roomById(world, params.id)) })),
];
