// The end of an account: nothing of it stays where others could meet it.
import { trustedDevices } from './devices';
import type { Person } from './records';
import { closeRoom, exitRoom, roomOf } from './rooms';
import type { World } from './world';

/** Time for the phone to leave by itself before its sockets are closed. */
const FAREWELL_MS = 3_000;

export function deleteAccount(world: World, person: Person): void {
  const room = roomOf(world, person.id);
  if (room) exitRoom(world, room, person.id);
  for (const own of world.rooms.values()) if (own.ownerId === person.id) closeRoom(world, own);
  for (const other of world.people.values()) {
    for (const bonds of [other.follows, other.friends, other.blocked]) bonds.delete(person.id);
  }
  for (const [id, device] of trustedDevices(world)) {
    if (device.userId === person.id) trustedDevices(world).delete(id);
  }
  world.people.delete(person.id);
  world.sessions.closeAllOf(person.id);
  world.clock.after(FAREWELL_MS, () =>
    world.connections.refuse(({ userId }) => userId === person.id, 'This account was deleted.'),
  );
}
