// Sitting down and standing up: shown at once, and taken back when the server refuses.
import { ApiError } from '@/lib/api/client';
import { doOnce, stopTelling, tellUntilHeard } from '@/lib/api/deeds';
import { isOpenQuestion, showOutcome } from '@/lib/api/server-error';
import { ensureMicrophonePermission } from '@/lib/permissions';
import { session } from '@/lib/session';
import { seatUserId } from '@/shared/seat-user-id';
import type { RoomSnapshot } from '@/shared/wire/room';
import { type RoomStore, useRoomStore } from '@/store/room.store';
import { getRoom, leaveSeat, takeSeat } from '../api';
import { closeRoomSheet, showModerationNotice } from '../room-modals.store';
import { isModerationRefusal } from './moderation-messages';

let changes = 0;

/** Shows the user on another seat, or on none, before the server has agreed. */
function changeSeatAtOnce(show: (store: RoomStore) => void) {
  const before = useRoomStore.getState();
  show(before);
  changes += 1;
  const change = changes;
  return {
    /** A later change, or another room, must not be touched by what becomes of this one. */
    isOvertaken: () => change !== changes || useRoomStore.getState().roomSessionId !== before.roomSessionId,
    takeBack() {
      const seats = before.room?.seatsArray;
      if (seats) before.rollbackTakeSeat(seats, before.seatIndex, before.isSeated, before.isMicMuted);
    },
  };
}

/** An answer that was lost says nothing about the seat: the room is looked at before anybody asks again. */
function askForSeat(
  { roomId, seatIndex, after }: SeatTake,
  isOvertaken: () => boolean,
): Promise<RoomSnapshot> {
  return doOnce({
    name: `seat ${roomId} ${seatIndex}`,
    mayRepeat: 'single',
    async ask() {
      await after;
      if (isOvertaken()) throw new ApiError('Another seat was chosen', 409, 'OVERTAKEN');
      return takeSeat(roomId, seatIndex);
    },
    async look() {
      const { activeRoomId, roomPassword } = useRoomStore.getState();
      // Whoever has gone on sits there no more, and the PIN of the next room would be a wrong one.
      if (activeRoomId !== roomId) return undefined;
      const room = await getRoom(roomId, roomPassword);
      const seat = room.seatsArray.find((one) => one.seatIndex === seatIndex);
      return seat && seatUserId(seat) === session.userId() ? room : undefined;
    },
  });
}

const farewellTo = (roomId: string) => `seat ${roomId}`;

interface SeatTake {
  roomId: string;
  seatIndex: number;
  /** What the dialog says of a failure: its title, and its text where the server has none. */
  title?: string;
  otherwise?: string;
  /** Shown at once, the seat is asked for only then. */
  after?: Promise<unknown>;
}

/** A microphone that was refused is off, or the voice would ask for it once more as soon as it is connected. */
async function askForMicrophone(isOvertaken: () => boolean): Promise<void> {
  if (useRoomStore.getState().isMicMuted || (await ensureMicrophonePermission(false))) return;
  if (!isOvertaken()) useRoomStore.getState().setMicMuted(true);
}

/** Never fails: a refusal is shown to the user. False when a later take, or another room, has overtaken this one. */
export async function takeSeatAtOnce(take: SeatTake): Promise<boolean> {
  const { roomId, seatIndex, title = 'Seat Error', otherwise = 'Could not switch seat' } = take;
  const myUserId = session.userId() ?? '';
  stopTelling(farewellTo(roomId));
  const { isOvertaken, takeBack } = changeSeatAtOnce((store) =>
    store.optimisticTakeSeat(seatIndex, myUserId),
  );
  void askForMicrophone(isOvertaken);
  try {
    const snapshot = await askForSeat(take, isOvertaken);
    if (snapshot?._id && !isOvertaken()) useRoomStore.getState().setRoom(snapshot, myUserId);
    return true;
  } catch (error) {
    if (isOvertaken()) return false;
    takeBack();
    showOutcome(error, title, otherwise);
    return true;
  }
}

/** Without a network the seat is free for the user at once, and for the others as soon as the server hears of it. */
export async function standUp(roomId: string): Promise<void> {
  const myUserId = session.userId();
  if (!myUserId) return;
  closeRoomSheet('userCard');
  stopTelling(farewellTo(roomId));
  const { isOvertaken, takeBack } = changeSeatAtOnce((store) => store.optimisticVacateSeat(myUserId));
  await tellUntilHeard(farewellTo(roomId), async () => {
    if (isOvertaken()) return;
    try {
      await leaveSeat(roomId);
    } catch (error) {
      if (isOpenQuestion(error)) throw error;
      if (!isOvertaken()) takeBack();
      if (isModerationRefusal(error)) showModerationNotice(error);
    }
  });
}
