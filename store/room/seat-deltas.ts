// Applies SEAT_DELTA events. Each carries the version of the seats after it. Once the client knows the version, it
// ignores SEAT_MOVED and SEAT_UPDATED.
import type { Seat } from '@/shared/wire/room';
import { ownMicOnSeat, standing } from './own-audio';
import { withChanges, withEntry } from './same';
import { eachSeat, idOf, isOwnStandIn, seatAt, seatOf, vacated, withoutHand } from './seats';
import type { Moment, RoomState, SeatDelta } from './state';

/** How long the server may take to confirm a seat that the user has taken. */
export const TRANSITION_MS = 3000;

/** How many deltas can wait for a snapshot. Fewer arrive until it has loaded, even if the first request fails. */
const MAX_PENDING = 100;

/** The new occupant: null empties the seat, undefined leaves it. */
const occupantOf = (delta: SeatDelta): string | null | undefined =>
  delta.occupant?.userId !== undefined
    ? idOf(delta.occupant.userId)
    : delta.userId === undefined
      ? undefined
      : idOf(delta.userId);

function withDelta(seats: Seat[], delta: SeatDelta): Seat[] {
  const occupant = occupantOf(delta);
  const change: Partial<Seat> = {};
  if (occupant !== undefined) change.userId = occupant;
  if (delta.isMuted !== undefined) change.isMuted = delta.isMuted;
  if (delta.isLocked !== undefined) change.isLocked = delta.isLocked;
  if (delta.micWave !== undefined) change.micWave = delta.micWave;
  if (delta.micMuted !== undefined) change.micMuted = delta.micMuted;
  return eachSeat(seats, (seat) => {
    if (seat.seatIndex === delta.seatIndex) return withChanges(seat, change);
    return occupant && seat.userId === occupant ? vacated(seat) : seat;
  });
}

/**
 * Compares a delta with the held seats. `next` follows directly, `gap` comes after a missing one, `seen` is
 * old and agrees with them, `conflict` is old and contradicts them.
 */
export function fitOf(state: RoomState, delta: SeatDelta): 'seen' | 'conflict' | 'gap' | 'next' {
  const { version } = delta;
  if (typeof version !== 'number' || state.seatVersion === 0 || version === state.seatVersion + 1)
    return 'next';
  if (version > state.seatVersion) return 'gap';
  const seat = state.room && seatAt(state.room.seatsArray, delta.seatIndex);
  if (!seat) return 'conflict';
  const occupant = occupantOf(delta);
  const agrees =
    (occupant === undefined || occupant === seat.userId || isOwnStandIn(state, delta.seatIndex, occupant)) &&
    (delta.isMuted === undefined || delta.isMuted === seat.isMuted) &&
    (delta.isLocked === undefined || delta.isLocked === seat.isLocked);
  return agrees ? 'seen' : 'conflict';
}

/** The user's own seat and microphone after the seats have changed. */
function ownSeatAfter(
  state: RoomState,
  seats: Seat[],
  delta: SeatDelta,
  moment: Moment,
): Partial<RoomState> | undefined {
  const { myUserId, now } = moment;
  const transition = state.activeSeatTransition;
  const seat = seatOf(seats, myUserId);
  if (seat) {
    const reportedMuted = occupantOf(delta) === myUserId ? delta.micMuted : undefined;
    return {
      ...ownMicOnSeat(state, moment, reportedMuted),
      isSeated: true,
      seatIndex: seat.seatIndex,
      activeSeatTransition: transition?.targetSeatIndex === seat.seatIndex ? null : transition,
    };
  }
  const hasLostSeat =
    state.isSeated && delta.seatIndex === state.seatIndex && occupantOf(delta) !== undefined;
  if (!hasLostSeat) return;
  // The server may have sent this before it knew that the user has taken a seat.
  if (transition && now - transition.startedAt < TRANSITION_MS)
    return { seatIndex: transition.targetSeatIndex };
  return standing;
}

export function takeSeatDelta(state: RoomState, received: SeatDelta, moment: Moment): Partial<RoomState> {
  const delta = isOwnStandIn(state, received.seatIndex, occupantOf(received))
    ? { ...received, userId: moment.myUserId, occupant: undefined }
    : received;
  const fit = fitOf(state, delta);
  if (fit === 'seen' || fit === 'conflict') return {};
  const changes: Partial<RoomState> = {};
  // A snapshot that is already loading may be older than this delta.
  if (fit === 'gap' || state.isResyncing)
    changes.pendingSeatDeltas = [...state.pendingSeatDeltas.slice(1 - MAX_PENDING), delta];
  if (fit === 'next' && typeof delta.version === 'number') changes.seatVersion = delta.version;

  const { room } = state;
  if (!room) return changes;
  const seatsArray = withDelta(room.seatsArray, delta);
  const userId = occupantOf(delta);
  if (userId && userId !== moment.myUserId && delta.micMuted !== undefined) {
    const isMuted = delta.micMuted || Boolean(state.speakerMutedUsers[userId]);
    changes.mutedUsers = withEntry(state.mutedUsers, userId, isMuted);
  }
  const sitsDown = Boolean(userId) && seatAt(room.seatsArray, delta.seatIndex)?.userId !== userId;
  return {
    ...changes,
    // Not every server reports that the request for the seat is over.
    room: withChanges(sitsDown ? withoutHand(room, userId!) : room, { seatsArray }),
    ...ownSeatAfter(state, seatsArray, delta, moment),
  };
}

/** Applies deltas that came after a gap to a snapshot. Those that it already includes are skipped. */
export function replayDeltas(seats: Seat[], seatVersion: number, deltas: SeatDelta[]) {
  for (const delta of deltas) {
    if (typeof delta.version !== 'number' || delta.version <= seatVersion) continue;
    seatVersion = delta.version;
    seats = withDelta(seats, delta);
  }
  return { seats, seatVersion };
}
