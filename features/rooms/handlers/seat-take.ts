// Sitting down and standing up: shown at once, and taken back when the server refuses.
import { AppAlert } from '@/lib/alert';
import { ensureMicrophonePermission } from '@/lib/permissions';
import { failureText } from '@/lib/server-error';
import { type RoomStore, useRoomStore } from '@/store/room.store';
import { takeSeat } from '../api';

let takes = 0;

/** Gives the token of a new take. All ways to a seat, and off it, share the sequence. */
export const beginSeatTake = (): number => ++takes;

/** Only the newest take may still change the room or tell of its failure. */
export const isLatestSeatTake = (token: number): boolean => token === takes;

/** Shows the user on another seat, or on none, before the server has agreed. */
export function changeSeatAtOnce(show: (store: RoomStore) => void) {
  const before = useRoomStore.getState();
  show(before);
  const token = beginSeatTake();
  return {
    /** A later change, or another room, must not be touched by what becomes of this one. */
    isOvertaken: () =>
      !isLatestSeatTake(token) || useRoomStore.getState().roomSessionId !== before.roomSessionId,
    takeBack() {
      const seats = before.room?.seatsArray;
      if (seats) before.rollbackTakeSeat(seats, before.seatIndex, before.isSeated, before.isMicMuted);
    },
  };
}

interface SeatTake {
  roomId: string;
  seatIndex: number;
  myUserId: string;
  /** What the dialog says of a failure: its title and its text. */
  refusal?: (error: unknown) => [title: string, message: string];
}

const seatError = (error: unknown): [string, string] => [
  'Seat Error',
  failureText(error, 'Could not switch seat'),
];

/** Never fails: a refusal is shown to the user. False when a later take, or another room, has overtaken this one. */
export async function takeSeatAtOnce({
  roomId,
  seatIndex,
  myUserId,
  refusal = seatError,
}: SeatTake): Promise<boolean> {
  void ensureMicrophonePermission(false);
  const change = changeSeatAtOnce((store) => store.optimisticTakeSeat(seatIndex, myUserId));
  try {
    const snapshot = await takeSeat(roomId, seatIndex);
    if (snapshot?._id && !change.isOvertaken()) useRoomStore.getState().setRoom(snapshot, myUserId);
    return true;
  } catch (error) {
    if (change.isOvertaken()) return false;
    change.takeBack();
    AppAlert.alert(...refusal(error));
    return true;
  }
}
