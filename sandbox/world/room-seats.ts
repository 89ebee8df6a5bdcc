// The seats of a room. Each change raises the room's seat version.
import type { WireSeat } from '@/shared/wire/room';
import { refuse } from '../http/refusal';
import { isUnseen } from './ghosts';
import { mutedUntil } from './moderation';
import { identityOf } from './people';
import type { Person, Room, SeatRecord } from './records';
import { tell } from './room-happenings';
import type { World } from './world';

export const OWNER_SEAT = 0;
/** The index of an extra seat, which the room's owner can switch on. */
export const SUPER_SEAT = 100;
/** The numbers of seats that a room can have, without the super seat. */
export const SEAT_COUNTS = [3, 5, 9, 10, 13, 16];

const emptySeat = (seatIndex: number): SeatRecord => ({
  seatIndex,
  userId: null,
  isMuted: false,
  isLocked: false,
  micMuted: true,
});

export const emptySeats = (count: number): SeatRecord[] =>
  Array.from({ length: count }, (_, index) => emptySeat(index));

/** True if a moderator has muted the seat, or the platform's staff its user. */
export const isSilenced = (world: World, { userId, isMuted }: SeatRecord): boolean =>
  isMuted || (userId !== null && mutedUntil(world, userId) !== null);

export function wireSeat(world: World, seat: SeatRecord): WireSeat {
  const person = seat.userId ? world.people.get(seat.userId) : undefined;
  const occupant = person && identityOf(world, person);
  return { ...seat, isMuted: isSilenced(world, seat), micWave: occupant?.micWave ?? null, occupant };
}

export const seatOf = (room: Room, userId: string): SeatRecord | undefined =>
  room.seats.find((seat) => seat.userId === userId);

export const seatedIds = (room: Room): string[] =>
  room.seats.flatMap(({ userId }) => (userId ? [userId] : []));

export function seatAt(room: Room, seatIndex: number): SeatRecord {
  const seat = room.seats.find((candidate) => candidate.seatIndex === seatIndex);
  if (!seat) throw refuse(404, 'SEAT_NOT_FOUND', 'This room has no such seat.');
  return seat;
}

function publish(world: World, room: Room, seat: SeatRecord) {
  room.seatVersion += 1;
  world.broadcast(room.id, 'SEAT_DELTA', { ...wireSeat(world, seat), version: room.seatVersion });
}

/** Changes a seat and tells the room. */
export function changeSeat(world: World, room: Room, seatIndex: number, change: Partial<SeatRecord>): void {
  const seat = seatAt(room, seatIndex);
  Object.assign(seat, change);
  publish(world, room, seat);
  if ('userId' in change) tell('seated', world, room);
}

export function refuseUnseen(world: World, user: Person): void {
  if (isUnseen(world, user.id))
    throw refuse(409, 'GHOST_MODE', 'Nobody sees you: switch ghost mode off to take a seat.');
}

/**
 * Seats a user, who leaves the old seat. A listener's microphone is switched on; a speaker's stays as it is.
 */
export function sit(world: World, room: Room, user: Person, seatIndex: number): void {
  const seat = seatAt(room, seatIndex);
  if (seat.userId === user.id) return;
  if (seat.userId) throw refuse(409, 'SEAT_OCCUPIED', 'This seat is already taken.');
  refuseUnseen(world, user);
  const before = seatOf(room, user.id);
  Object.assign(seat, { userId: user.id, micMuted: before?.micMuted ?? false });
  if (before) Object.assign(before, { userId: null, micMuted: true });
  // The new seat is sent first, so that the user never seems to stand.
  publish(world, room, seat);
  if (before) publish(world, room, before);
  dropRaisedHand(world, room, user.id);
  tell('seated', world, room);
}

/** Frees the user's seat; false if they had none. */
export function stand(world: World, room: Room, userId: string): boolean {
  const seat = seatOf(room, userId);
  if (seat) changeSeat(world, room, seat.seatIndex, { userId: null, micMuted: true });
  return seat !== undefined;
}

export function dropRaisedHand(world: World, room: Room, userId: string): void {
  const left = room.raisedHands.filter((hand) => hand.userId !== userId);
  if (left.length === room.raisedHands.length) return;
  room.raisedHands = left;
  world.broadcast(room.id, 'RAISE_HAND_CANCELLED', { userId });
}

/** Sends the whole list of seats, after seats were added or removed. */
function publishLayout(world: World, room: Room) {
  room.seatVersion += 1;
  world.broadcast(room.id, 'SEAT_LAYOUT_CONFIG', {
    maxSeats: room.maxSeats,
    seats: room.seats.map((seat) => wireSeat(world, seat)),
    version: room.seatVersion,
  });
  tell('seated', world, room);
}

/** Changes the number of seats. Users on seats beyond it become listeners. */
export function setSeatCount(world: World, room: Room, count: number): void {
  if (count === room.maxSeats) return;
  const superSeat = room.seats.filter((seat) => seat.seatIndex === SUPER_SEAT);
  const numbered = emptySeats(count).map(
    (seat) => room.seats.find((existing) => existing.seatIndex === seat.seatIndex) ?? seat,
  );
  room.maxSeats = count;
  room.seats = [...numbered, ...superSeat];
  publishLayout(world, room);
}

export function setSuperSeat(world: World, room: Room, isOn: boolean): void {
  const existing = room.seats.find((seat) => seat.seatIndex === SUPER_SEAT);
  if (Boolean(existing) === isOn) return;
  if (existing?.userId) world.broadcast(room.id, 'SUPER_SEAT_REVOKED', {});
  room.seats = isOn ? [...room.seats, emptySeat(SUPER_SEAT)] : room.seats.filter((seat) => seat !== existing);
  publishLayout(world, room);
}
