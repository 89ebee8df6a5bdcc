// Events about seats, and about requests for one.
import type { RaisedHand, WireSeat } from '@/shared/wire/room';
import { ownMicOnSeat, standing } from '../own-audio';
import { withChanges, withEntry, withoutEntry } from '../same';
import { takeSeatDelta } from '../seat-deltas';
import {
  eachSeat,
  idOf,
  isOwnStandIn,
  SUPER_SEAT,
  seatAt,
  seatOf,
  takeSeatRecords,
  vacated,
  withoutHand,
} from '../seats';
import type { RoomState } from '../state';
import type { InRoom, Reducers } from './reducer';

interface SeatPayload {
  /**
   * In SEAT_UPDATED a missing `userId` keeps whoever is on the seat, while null empties it, so the
   * two must stay distinct.
   */
  userId?: string | null;
  seatIndex?: number;
  fromSeat?: number;
  toSeat?: number;
  isMuted?: boolean;
  isLocked?: boolean;
  micWave?: string | null;
  micMuted?: boolean;
  roomClosed?: boolean;
}

/** The microphone of a user who has just sat down. The next event about it applies, whatever its number. */
function microphoneOf(state: InRoom, userId: string | null, micMuted: boolean | undefined) {
  // An empty seat has no microphone to report. Spreading the empty object leaves both maps of the
  // state as they were.
  if (!userId) return {};
  return {
    userEventSeqs: withoutEntry(state.userEventSeqs, userId),
    mutedUsers:
      micMuted === undefined ? state.mutedUsers : withEntry(state.mutedUsers, userId, Boolean(micMuted)),
  };
}

/**
 * Once `seatVersion` is known, SEAT_DELTA reports every change, and SEAT_MOVED and SEAT_UPDATED are ignored. Only the
 * payload's `version` counts the changes of seats. The envelope's counts all events of the room.
 */
export const seatEvents: Reducers = {
  SEAT_DELTA: takeSeatDelta,

  SEAT_MOVED(state, payload: SeatPayload, moment) {
    const userId = idOf(payload.userId);
    if (state.seatVersion > 0 || !userId) return;
    // These defaults are only for the seat itself. `microphoneOf` gets the raw `payload.micMuted`,
    // so an unreported microphone leaves `mutedUsers` unchanged.
    const { micWave = null, micMuted = false } = payload;
    // The target is tested first, so an event with the same `fromSeat` and `toSeat` keeps the user
    // seated. Whoever was on the target seat is replaced.
    const seatsArray = eachSeat(state.room.seatsArray, (seat) => {
      if (seat.seatIndex === payload.toSeat) return withChanges(seat, { userId, micWave, micMuted });
      return seat.seatIndex === payload.fromSeat ? vacated(seat) : seat;
    });
    const changes: Partial<RoomState> = {
      room: withChanges(withoutHand(state.room, userId), { seatsArray }),
      ...microphoneOf(state, userId, payload.micMuted),
    };
    if (userId !== moment.myUserId) return changes;
    // The order of the spreads matters: where `ownMicOnSeat` returns a field that `changes` also
    // holds, its value wins. The seat has been decided by the server, so a transition that is
    // still shown ends here.
    return {
      ...changes,
      ...ownMicOnSeat(state, moment, payload.micMuted),
      isSeated: true,
      seatIndex: payload.toSeat ?? null,
      activeSeatTransition: null,
    };
  },

  SEAT_UPDATED(state, payload: SeatPayload, moment) {
    if (state.seatVersion > 0) return;
    const { myUserId } = moment;
    // Undefined means that the event doesn't say who is on the seat. The code below relies on this
    // to tell a change of the lock or the microphone from a departure.
    const named = payload.userId === undefined ? undefined : idOf(payload.userId);
    // Taken from the state before the event, because the last line has to know whether the user
    // was on this very seat.
    const isOwnSeat = state.isSeated && state.seatIndex === payload.seatIndex;
    // `userId` decides who is put on the seat, but `named` is kept for the hand and the microphone
    // maps, which should change only for a user whom the event really names.
    const userId = isOwnStandIn(state, payload.seatIndex, named) ? myUserId : named;
    const held = seatAt(state.room.seatsArray, payload.seatIndex);
    // Defaults replace only undefined, so a field that the event leaves out keeps the seat's
    // value. An explicit null passes through: `micWave: null` removes the wave.
    const { isMuted = held?.isMuted, isLocked = held?.isLocked } = payload;
    const { micWave = held?.micWave, micMuted = held?.micMuted } = payload;
    // A user has at most one seat. If ravi is on seat 1 and the event puts him on seat 3, seat 3
    // is filled and seat 1 is vacated in the same pass.
    const seatsArray = eachSeat(state.room.seatsArray, (seat) => {
      if (seat === held)
        return withChanges(seat, {
          userId: userId === undefined ? seat.userId : userId,
          isMuted: Boolean(isMuted),
          isLocked: Boolean(isLocked),
          micWave: micWave ?? null,
          micMuted: micMuted ?? true,
        });
      return userId && seat.userId === userId ? vacated(seat) : seat;
    });
    const changes: Partial<RoomState> = {
      room: withChanges(withoutHand(state.room, named ?? null), { seatsArray }),
      ...microphoneOf(state, named ?? null, payload.micMuted),
    };
    // The microphone state saved when the sound went off belongs to the time before this event. If
    // it stayed, the next SPEAKER_STATE would prefer it to `mutedUsers`.
    if (named) changes.micMutedBeforeSpeakerOff = withoutEntry(state.micMutedBeforeSpeakerOff, named);

    // Searched in the new seats rather than read from the payload, so `isSeated` and `seatIndex`
    // follow the seats even when the event is about somebody else.
    const ownSeat = seatOf(seatsArray, myUserId);
    if (ownSeat && myUserId) {
      // If the event doesn't report the microphone, it counts as on for a user who has just sat down.
      const reported = userId === myUserId ? payload.micMuted : undefined;
      // A reported value always wins. Without one, a user who was already seated gets undefined,
      // which reports nothing, and a user who was standing gets false.
      const reportedMuted = reported ?? (state.isSeated ? undefined : false);
      return {
        ...changes,
        ...ownMicOnSeat(state, moment, reportedMuted, changes.mutedUsers),
        isSeated: true,
        seatIndex: ownSeat.seatIndex,
        activeSeatTransition: userId === myUserId ? null : state.activeSeatTransition,
      };
    }
    // Here the user is on no seat. They are made to stand only if the event is about their former
    // seat and says who has it now, be it another user or nobody.
    return isOwnSeat && named !== undefined ? { ...changes, ...standing } : changes;
  },

  // Unlike SEAT_MOVED and SEAT_UPDATED, this applies whatever `seatVersion` is.
  SEAT_KICK(state, payload: SeatPayload, moment) {
    const { room, seatIndex } = state;
    // When the room closes, the seat and user in the payload don't matter: all seats are emptied
    // and the user stands.
    if (payload.roomClosed) {
      const seatsArray = eachSeat(room.seatsArray, vacated);
      return { room: withChanges(room, { seatsArray }), ...standing };
    }
    const userId = idOf(payload.userId);
    // A given seat number takes precedence over the seat that the user is known to hold. If
    // neither exists, `index` is undefined and no seat is vacated.
    const index = payload.seatIndex ?? seatOf(room.seatsArray, userId)?.seatIndex;
    const seatsArray = eachSeat(room.seatsArray, (seat) => (seat.seatIndex === index ? vacated(seat) : seat));
    // A kick may give only the seat number, so the user's own seat counts as well as their id.
    // Otherwise they would still be seated in the state after their seat had been emptied.
    const isOwn =
      moment.myUserId && (userId === moment.myUserId || (index !== undefined && index === seatIndex));
    return { room: withChanges(room, { seatsArray }), ...(isOwn ? standing : {}) };
  },

  // The payload isn't read: the event matters only to a user who is on the super seat at that
  // moment.
  SUPER_SEAT_REVOKED(state, _payload, { myUserId }) {
    if (!myUserId || state.seatIndex !== SUPER_SEAT) return;
    const seatsArray = eachSeat(state.room.seatsArray, (seat) =>
      seat.seatIndex === SUPER_SEAT ? vacated(seat) : seat,
    );
    return { room: withChanges(state.room, { seatsArray }), ...standing };
  },

  SEAT_LAYOUT_CONFIG(state, payload: { maxSeats?: number; seats?: WireSeat[]; version?: number }, moment) {
    const { room } = state;
    // `seats` may be missing or not a list, and then counts as empty. A record that `isOwnStandIn`
    // recognizes gets the user's id, so that `seatOf` finds it below.
    const seats = (Array.isArray(payload.seats) ? payload.seats : []).map((seat) =>
      isOwnStandIn(state, seat.seatIndex, idOf(seat.userId)) ? { ...seat, userId: moment.myUserId } : seat,
    );
    const seatsArray = takeSeatRecords(seats, room.seatsArray);
    const ownSeat = seatOf(seatsArray, moment.myUserId);
    // A layout without a version keeps the known one. A layout with a version above 0 also ends
    // the handling of SEAT_MOVED and SEAT_UPDATED.
    const changes: Partial<RoomState> = {
      room: withChanges(room, {
        seatsArray,
        maxSeats: payload.maxSeats ?? room.maxSeats,
      }),
      seatVersion: payload.version ?? state.seatVersion,
    };
    if (ownSeat) {
      // The microphone in the layout counts only for a user who was standing. For one who is
      // already seated, undefined is passed, so the layout doesn't report on a microphone in use.
      return {
        ...changes,
        ...ownMicOnSeat(state, moment, state.isSeated ? undefined : ownSeat.micMuted),
        isSeated: true,
        seatIndex: ownSeat.seatIndex,
      };
    }
    // The user is on none of the resulting seats, so if they were seated, they no longer are.
    return state.isSeated ? { ...changes, ...standing } : changes;
  },

  RAISE_HAND_REQUEST({ room }, payload: SeatPayload, { now }) {
    const userId = idOf(payload.userId);
    if (!userId) return;
    const hand: RaisedHand = {
      userId,
      requestedAt: new Date(now).toISOString(),
      seatIndex: payload.seatIndex ?? null,
    };
    const queue = room.raiseHandQueue ?? [];
    const isWaiting = queue.some((held) => idOf(held.userId) === userId);
    // A repeated request keeps its place in the queue and only takes the new time and seat. In a
    // queue of asha and ravi, asha stays first after asking again.
    const raiseHandQueue = isWaiting
      ? queue.map((held) => (idOf(held.userId) === userId ? { ...held, ...hand } : held))
      : [...queue, hand];
    return { room: { ...room, raiseHandQueue } };
  },

  RAISE_HAND_CANCELLED: ({ room }, payload: SeatPayload) => ({
    room: withoutHand(room, idOf(payload.userId)),
  }),

  // Without a target, the refusal is taken as meant for this user.
  SEAT_REQUEST_DECLINED: ({ room }, payload: { targetUserId?: string }, { myUserId }) => ({
    room: withoutHand(room, idOf(payload.targetUserId) ?? myUserId),
  }),

  MODERATION_MUTE({ room }, payload: { seatIndex?: number; mutedUntil?: string | number | null }, { now }) {
    const { mutedUntil } = payload;
    // Decided once, on arrival. With `now` at 1000, a `mutedUntil` of 5000 mutes the seat and 500
    // unmutes it. So do null and an unreadable date, because NaN is not greater than anything.
    const isMuted = Boolean(mutedUntil) && new Date(mutedUntil as string).getTime() > now;
    const seatsArray = eachSeat(room.seatsArray, (seat) =>
      seat.seatIndex === payload.seatIndex ? withChanges(seat, { isMuted }) : seat,
    );
    return { room: withChanges(room, { seatsArray }) };
  },
};
