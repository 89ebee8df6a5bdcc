// Rooms in their first form: the snapshot, coming and going, following.
import { requiredText, text, texts } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { identityOf } from '../world/people';
import { admit, enterRoom, exitRoom, listItemOf, newRoom, roomById, snapshotOf } from '../world/rooms';

const LAYOUTS = [3, 5, 9, 10, 13, 16];

export const routes = [
  get('/rooms/mine', ({ world, user }) => {
    const room = [...world.rooms.values()].find((candidate) => candidate.ownerId === user.id);
    return { room: room ? snapshotOf(world, room, user) : null };
  }),

  get('/rooms/subscribed', ({ world, user }) => ({
    rooms: [...world.rooms.values()]
      .filter((room) => room.subscribers.has(user.id))
      .map((room) => listItemOf(room, user)),
  })),

  post('/rooms', ({ world, user, body }) => {
    if ([...world.rooms.values()].some((room) => room.ownerId === user.id)) {
      throw refuse(409, 'ALREADY_OWNED', 'You already have a room.');
    }
    const maxSeats = Number(body.maxSeats ?? 9);
    if (!LAYOUTS.includes(maxSeats)) throw refuse(400, 'INVALID_LAYOUT', 'Choose one of the seat layouts.');
    const room = newRoom(world, {
      name: requiredText(body.roomName, 'The room name', 40),
      photoUrl: text(body.photoUrl) || null,
      tags: texts(body.tags).slice(0, 5),
      ownerId: user.id,
      country: user.country,
      maxSeats,
    });
    return snapshotOf(world, room, user);
  }),

  get('/rooms/:id', ({ world, user, params, query }) => {
    const room = roomById(world, params.id);
    admit(world, room, user, query.password);
    return snapshotOf(world, room, user);
  }),

  get('/rooms/:id/resync', ({ world, user, params, query }) => {
    const room = roomById(world, params.id);
    admit(world, room, user, query.password);
    return snapshotOf(world, room, user);
  }),

  post('/rooms/:id/join', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    admit(world, room, user, text(body.password));
    enterRoom(world, room, user);
    return {};
  }),

  post('/rooms/:id/leave', ({ world, user, params }) => {
    exitRoom(world, roomById(world, params.id), user.id);
    return {};
  }),

  get('/rooms/:id/members', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    admit(world, room, user);
    return [...room.occupants].flatMap((id) => {
      const person = world.people.get(id);
      return person ? [identityOf(world, person)] : [];
    });
  }),

  post('/rooms/:id/subscribe', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    const isSubscribed = !room.subscribers.has(user.id);
    if (isSubscribed) room.subscribers.add(user.id);
    else room.subscribers.delete(user.id);
    const count = room.subscribers.size;
    world.broadcast(room.id, 'ROOM_SUBSCRIBERS_UPDATED', { count, userId: user.id, isSubscribed });
    return { subscribed: isSubscribed, subscribersCount: count };
  }),
];
