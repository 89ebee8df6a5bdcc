// Changes that are shown before the server has confirmed them, and how they are undone if it refuses.
import type { Seat } from '@/shared/wire/room';
import { ownMic, standing } from './own-audio';
import { withChanges } from './same';
import { eachSeat, emptySeat, SUPER_SEAT, seatAt, seated, seatOf, vacated, withoutHand } from './seats';
import type { HeldRoom, Moment, RoomState } from './state';

type Changes = Partial<RoomState> | undefined;

const withSeats = (room: HeldRoom, seatsArray: Seat[], maxSeats = room.maxSeats) => ({
  room: withChanges(room, { seatsArray, maxSeats }),
  optimisticSeats: seatsArray,
});

/** Puts the user on a seat. This turns on the microphone if the sound is on, but a change of seats leaves it as it is. */
export function takenSeat(state: RoomState, seatIndex: number, userId: string, { now }: Moment): Changes {
  const { room, isSeated, isSpeakerMuted } = state;
  if (!room) return;
  return {
    ...withSeats(room, seated(room.seatsArray, seatIndex, userId)),
    ...ownMic(state.mutedUsers, userId, isSeated ? state.isMicMuted : isSpeakerMuted),
    isMicMutedWithSound: isSeated ? state.isMicMutedWithSound : isSpeakerMuted,
    isSeated: true,
    seatIndex,
    activeSeatTransition: { targetSeatIndex: seatIndex, startedAt: now },
  };
}

export function vacatedSeat({ room, mutedUsers }: RoomState, userId: string): Changes {
  if (!room) return;
  const seats = eachSeat(room.seatsArray, (seat) => (seat.userId === userId ? vacated(seat) : seat));
  // A hand that is still raised would turn the microphone on when the server gives the seat to a user who has left it.
  return { ...withSeats(withoutHand(room, userId), seats), ...standing, ...ownMic(mutedUsers, userId, true) };
}

/**
 * The seats as before a refused change, except those that have changed since. Null if nothing was changed in
 * this visit: then the refusal is from an earlier room.
 */
function restored(state: RoomState, saved: Seat[]): Seat[] | null {
  const { room, optimisticSeats } = state;
  if (!room || !optimisticSeats) return null;
  return eachSeat(room.seatsArray, (seat) => {
    const isUntouched = optimisticSeats.includes(seat);
    return (isUntouched && seatAt(saved, seat.seatIndex)) || seat;
  });
}

/**
 * Undoes a refused change of the user's own seat. Never turns the microphone on: a user who wanted to leave the seat
 * doesn't expect to be heard.
 */
export function seatChangeUndone(state: RoomState, saved: Seat[], { myUserId }: Moment): Changes {
  const seats = restored(state, saved);
  if (!seats || !state.room) return;
  const seat = seatOf(seats, myUserId);
  const changes = { room: withChanges(state.room, { seatsArray: seats }), optimisticSeats: null };
  return seat
    ? { ...changes, isSeated: true, seatIndex: seat.seatIndex, activeSeatTransition: null }
    : { ...changes, ...standing, ...ownMic(state.mutedUsers, myUserId, true) };
}

export function resized({ room }: RoomState, count: number): Changes {
  if (!room) return;
  const numbered = Array.from({ length: count }, (_, i) => seatAt(room.seatsArray, i) ?? emptySeat(i));
  const superSeat = seatAt(room.seatsArray, SUPER_SEAT);
  return withSeats(room, superSeat ? [...numbered, superSeat] : numbered, count);
}

/** Brings back the seats that a refused smaller layout had removed. */
export function resizeUndone(state: RoomState, count: number, saved: Seat[]): Changes {
  if (!state.room || !state.optimisticSeats) return;
  const { seatsArray } = state.room;
  const seats = saved.map((seat) => seatAt(seatsArray, seat.seatIndex) ?? seat);
  return { room: withChanges(state.room, { seatsArray: seats, maxSeats: count }), optimisticSeats: null };
}
