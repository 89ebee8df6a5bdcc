// Voice rights in party rooms: people on a seat may talk, unless it is muted.
import { keptId } from '../world/anonymity';
import { isUnseen } from '../world/ghosts';
import type { Person, Room } from '../world/records';
import { onRoom } from '../world/room-happenings';
import { isSilenced, seatOf } from '../world/room-seats';
import { requireAdmission } from '../world/rooms';
import type { World } from '../world/world';
import { voiceRooms } from './serve';
import type { Ticket } from './tickets';

const nameOf = (room: Room) => `room:${room.id}`;

function removal(world: World, room: Room, user: Person): ReturnType<Ticket['removal']> {
  if (world.rooms.get(room.id) !== room || room.isClosed) return 'ROOM_DELETED';
  try {
    requireAdmission(world, room, user, room.pin ?? '');
    return null;
  } catch {
    return 'PARTICIPANT_REMOVED';
  }
}

export const roomTicket = (world: World, room: Room, user: Person): Ticket => ({
  room: nameOf(room),
  userId: user.id,
  shownId: () => (isUnseen(world, user.id) ? null : keptId(user)),
  mayPublish: () => {
    const seat = seatOf(room, user.id);
    return seat !== undefined && !isSilenced(world, seat);
  },
  removal: () => removal(world, room, user),
});

/** Updates the rights of everybody in the room after seats have changed. */
export const refreshVoiceRights = (world: World, room: Room): void =>
  voiceRooms(world).get(nameOf(room))?.refreshRights();

onRoom('seated', refreshVoiceRights);
