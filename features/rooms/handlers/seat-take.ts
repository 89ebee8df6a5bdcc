// Sitting down and standing up. Both are shown at once, and undone if the server refuses.
import { ApiError } from '@/lib/api/client';
import { doOnce, repeatUntilAnswered, stopRepeating } from '@/lib/api/deeds';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { ensureMicrophonePermission } from '@/lib/permissions';
import { session } from '@/lib/session';
import { sleep } from '@/lib/time/sleep';
import { seatUserId } from '@/shared/seat-user-id';
import type { RoomSnapshot } from '@/shared/wire/room';
import { type RoomStore, useRoomStore } from '@/store/room.store';
import { getRoom, leaveSeat, takeSeat } from '../api';
import { closeRoomSheet, showModerationNotice } from '../room-modals.store';
import { isModerationRefusal } from './moderation-messages';

/** How long a change of seats waits for the previous one. */
export const PATIENCE_MS = 3_000;

let changes = 0;

/** The latest request for a seat. Never rejects. */
let asking: Promise<unknown> = Promise.resolve();

/** Shows the user on another seat, or on none, before the server has agreed. */
function changeSeatAtOnce(show: (store: RoomStore) => void) {
  const before = useRoomStore.getState();
  show(before);
  changes += 1;
  const change = changes;
  return {
    /** True if the user has changed seats or rooms since. The outcome of this change is then ignored. */
    isOvertaken: () => change !== changes || useRoomStore.getState().roomSessionId !== before.roomSessionId,
    takeBack() {
      const seats = before.room?.seatsArray;
      if (seats) before.rollbackTakeSeat(seats, before.seatIndex, before.isSeated, before.isMicMuted);
    },
  };
}

/** Requests the seat. If the response is lost, checks whether the user has the seat before requesting it again. */
function askForSeat(
  { roomId, seatIndex, after }: SeatTake,
  isOvertaken: () => boolean,
): Promise<RoomSnapshot | null> {
  return doOnce({
    name: `seat ${roomId} ${seatIndex}`,
    mayRepeat: 'idempotent',
    async send() {
      await after;
      if (isOvertaken()) throw new ApiError('Another seat was chosen', 409, 'OVERTAKEN');
      return takeSeat(roomId, seatIndex);
    },
    async findResult() {
      const { activeRoomId, roomPassword } = useRoomStore.getState();
      // In another room, the user has no seat here anymore, and `roomPassword` is the wrong PIN.
      if (activeRoomId !== roomId) return undefined;
      const room = await getRoom(roomId, roomPassword);
      const seat = room.seatsArray.find((one) => one.seatIndex === seatIndex);
      return seat && seatUserId(seat) === session.userId() ? room : undefined;
    },
  });
}

/** Names the request to leave a seat, so that `stopRepeating` can end its retries. */
const leavingKey = (roomId: string) => `seat ${roomId}`;

interface SeatTake {
  roomId: string;
  seatIndex: number;
  /** For the error dialog: its title, and its text if the server sends none. */
  title?: string;
  otherwise?: string;
  /** The seat is shown at once, but requested only after this promise has settled. */
  after?: Promise<unknown>;
}

/** Turns the microphone off if permission is refused. Otherwise the voice connection would ask again. */
async function askForMicrophone(isOvertaken: () => boolean): Promise<void> {
  const isAllowed = await ensureMicrophonePermission(false);
  if (!isAllowed && !isOvertaken()) useRoomStore.getState().setMicMuted(true);
}

/**
 * Never rejects: errors are shown to the user. Resolves to false if the request failed after the user had changed
 * seats or rooms again.
 */
export async function takeSeatAtOnce(take: SeatTake): Promise<boolean> {
  const { roomId, seatIndex, title = 'Seat Error', otherwise = 'Could not switch seat' } = take;
  const myUserId = session.userId() ?? '';
  stopRepeating(leavingKey(roomId));
  const { isOvertaken, takeBack } = changeSeatAtOnce((store) =>
    store.optimisticTakeSeat(seatIndex, myUserId),
  );
  void askForMicrophone(isOvertaken);
  try {
    const request = askForSeat(take, isOvertaken);
    asking = request.catch(() => {});
    const snapshot = await request;
    if (snapshot && !isOvertaken()) useRoomStore.getState().setRoom(snapshot, myUserId);
    return true;
  } catch (error) {
    if (isOvertaken()) return false;
    takeBack();
    showOutcome(error, title, otherwise);
    return true;
  }
}

/** Frees the seat on this phone at once, and for others as soon as the server can be reached. */
export async function standUp(roomId: string): Promise<void> {
  const myUserId = session.userId();
  if (!myUserId) return;
  closeRoomSheet('userCard');
  stopRepeating(leavingKey(roomId));
  const { isOvertaken, takeBack } = changeSeatAtOnce((store) => store.optimisticVacateSeat(myUserId));
  await repeatUntilAnswered(leavingKey(roomId), async () => {
    // Otherwise, a slow server might give the seat only after this.
    await Promise.race([asking, sleep(PATIENCE_MS)]);
    if (isOvertaken()) return;
    try {
      await leaveSeat(roomId);
    } catch (error) {
      if (isOutcomeUnknown(error)) throw error;
      if (!isOvertaken()) takeBack();
      if (isModerationRefusal(error)) showModerationNotice(error);
    }
  });
}
