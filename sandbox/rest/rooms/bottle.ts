/*
 * Turns requests about the bottle in a room into calls on the world, looking the room up anew each
 * time. Only the toggle tests a right and makes a decision here; the other handlers pass the user
 * along and leave the rules of a turn to the called functions.
 */
import { flag } from '../../http/input';
import { get, post } from '../../http/route';
import {
  bottleOf,
  choosePrompt,
  clap,
  finishAnswer,
  spinBottle,
  startBottle,
  stopBottle,
} from '../../world/room-bottle';
import { requireRight } from '../../world/room-roles';
import { roomById } from '../../world/rooms';

export const routes = [
  get('/rooms/:id/bottle', ({ world, params }) => ({ bottle: bottleOf(roomById(world, params.id)) })),

  post('/rooms/:id/bottle/toggle', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayModerate');
    // Without enabled in the body the request flips the current state. Switching on while a bottle
    // exists does nothing, so a repeated request does not restart the game.
    const isOn = 'enabled' in body ? flag(body.enabled) : room.bottle === null;
    if (!isOn) stopBottle(world, room);
    else if (!room.bottle) startBottle(world, room, user.id);
    return {};
  }),

  post('/rooms/:id/bottle/spin', ({ world, user, params }) => {
    spinBottle(world, roomById(world, params.id), user);
    return {};
  }),

  post('/rooms/:id/bottle/choose', ({ world, user, params, body }) => {
    choosePrompt(world, roomById(world, params.id), user, body.choice);
    return {};
  }),

  post('/rooms/:id/bottle/done', ({ world, user, params }) => {
    finishAnswer(world, roomById(world, params.id), user);
    return {};
  }),

  post('/rooms/:id/bottle/clap', ({ world, user, params }) => ({
    clapsCount: clap(world, roomById(world, params.id), user),
  })),
];
