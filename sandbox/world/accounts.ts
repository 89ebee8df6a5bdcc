// Deletes accounts, with everything that others could still see of them.
import { pushTokens, trustedDevices } from './devices';
import { part } from './partings';
import { roomOf } from './people';
import type { Person } from './records';
import { closeRoom, exitRoom } from './rooms';
import type { World } from './world';

/** Time for the phone to sign out by itself before its sockets are closed. */
const FAREWELL_MS = 3_000;

function leaveRooms(world: World, { id }: Person): void {
  const room = roomOf(world, id);
  if (room) exitRoom(world, room, id);
  for (const one of world.rooms.values()) if (one.ownerId === id) closeRoom(world, one);
}

function forgetPhones(world: World, { id }: Person): void {
  for (const [key, { userId }] of trustedDevices(world)) if (userId === id) trustedDevices(world).delete(key);
  for (const [token, userId] of pushTokens(world)) if (userId === id) pushTokens(world).delete(token);
}

export function deleteAccount(world: World, person: Person): void {
  part('deleted', world, person);
  leaveRooms(world, person);
  forgetPhones(world, person);
  world.people.delete(person.id);
  world.sessions.closeAllOf(person.id);
  world.clock.after(FAREWELL_MS, () =>
    world.connections.refuse(({ userId }) => userId === person.id, 'This account was deleted.'),
  );
}
