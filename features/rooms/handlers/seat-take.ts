// Sitting down: the seat is shown as taken at once, and given back when the server refuses.
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api-client';
import { ensureMicrophonePermission } from '@/lib/permissions';
import { useRoomStore } from '@/store/room.store';
import { takeSeat } from '../api';

let takes = 0;

/** Gives the token of a new take. All ways to a seat share the sequence. */
export const beginSeatTake = (): number => ++takes;

/** Only the newest take may still change the room or tell of its failure. */
export const isLatestSeatTake = (token: number): boolean => token === takes;

interface SeatTake {
  roomId: string;
  seatIndex: number;
  myUserId: string;
  /** What the dialog says of a failure: its title and its text. */
  refusal?: (error: unknown) => [title: string, message: string];
}

const seatError = (error: unknown): [string, string] => [
  'Seat Error',
  error instanceof ApiError ? error.message : 'Could not switch seat',
];

/** Never fails: a refusal is shown to the user. False when a later take, or another room, has overtaken this one. */
export async function takeSeatAtOnce({
  roomId,
  seatIndex,
  myUserId,
  refusal = seatError,
}: SeatTake): Promise<boolean> {
  const before = useRoomStore.getState();
  void ensureMicrophonePermission(false);
  before.optimisticTakeSeat(seatIndex, myUserId);
  const token = beginSeatTake();
  const isOvertaken = () =>
    !isLatestSeatTake(token) || useRoomStore.getState().roomSessionId !== before.roomSessionId;
  try {
    const snapshot = await takeSeat(roomId, seatIndex);
    if (snapshot?._id && !isOvertaken()) useRoomStore.getState().setRoom(snapshot, myUserId);
    return true;
  } catch (error) {
    if (isOvertaken()) return false;
    const seats = before.room?.seatsArray;
    if (seats) before.rollbackTakeSeat(seats, before.seatIndex, before.isSeated, before.isMicMuted);
    AppAlert.alert(...refusal(error));
    return true;
  }
}
