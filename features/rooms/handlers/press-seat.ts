// Handles a press on a seat.
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { sleep } from '@/lib/time/sleep';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { raiseHand } from '../api';
import { openRoomSheet, useRoomModalsStore } from '../room-modals.store';
import { OWNER_SEAT_INDEX, SUPER_SEAT_INDEX, seatName } from '../seats/seat-indices';
import { PATIENCE_MS, takeSeatAtOnce } from './seat-take';
import { openUserCard } from './user-card';

interface SeatPress {
  room: RoomSnapshot;
  myUserId: string | null;
  mySeat?: WireSeat;
  isOwner: boolean;
  /** Whether the user may manage seats. */
  isModerator: boolean;
  canSitOnLockedSeat: boolean;
}

/** While any other sheet is open, presses on seats are ignored. */
const MAY_BE_OPEN = [null, 'emptySeat', 'userCard'];

/** A slow phone handles the second tap of a double tap up to this late. */
const DOUBLE_TAP_MS = 1_000;

/** The latest running request for a seat, and the visit to the room in which it was made. */
let wanted: {
  visit: string | null;
  seatIndex: number;
  pressedAt: number;
  taking: Promise<unknown>;
} | null = null;

/** Takes a seat once the previous request has finished. Otherwise, the server might handle the earlier request last. */
export async function sitDown(roomId: string, seatIndex: number): Promise<void> {
  const visit = useRoomStore.getState().roomSessionId;
  const pressedAt = performance.now();
  const after = wanted?.visit === visit ? Promise.race([wanted.taking, sleep(PATIENCE_MS)]) : undefined;
  const taking = takeSeatAtOnce({ roomId, seatIndex, after });
  wanted = { visit, seatIndex, pressedAt, taking };
  await taking;
  // A later request may have replaced this one.
  if (wanted?.taking === taking) wanted = null;
}

export async function pressSeat(by: SeatPress, seatIndex: number, userId?: string | null): Promise<void> {
  const { room, isOwner } = by;
  if (!MAY_BE_OPEN.includes(useRoomModalsStore.getState().activeSheet)) return;
  // At the second tap of a double tap, the user already has this seat. That must not open their own card. Later presses do,
  // even if the server has not answered yet: the user may want to leave the seat.
  const isDoubleTap = wanted?.seatIndex === seatIndex && performance.now() - wanted.pressedAt < DOUBLE_TAP_MS;
  if (isDoubleTap && userId === by.myUserId) return;
  if (userId) return openUserCard(userId);

  const seat = room.seatsArray.find((one) => one.seatIndex === seatIndex);
  if (!seat || (seatIndex === OWNER_SEAT_INDEX && !isOwner)) return;
  if (seat.isLocked && !by.canSitOnLockedSeat) return offerRequest(room._id, seatIndex);

  const isRestricted = seatIndex === OWNER_SEAT_INDEX || (seatIndex === SUPER_SEAT_INDEX && !isOwner);
  if (by.isModerator && !isRestricted) return void openRoomSheet('emptySeat', { seatIndex });
  if (by.mySeat?.seatIndex !== seatIndex) await sitDown(room._id, seatIndex);
}

function offerRequest(roomId: string, seatIndex: number): void {
  const label = seatName(seatIndex);
  const request = async () => {
    try {
      await raiseHand(roomId, seatIndex);
      AppAlert.alert('Request Sent', `Your request to take ${label} has been sent to the room hosts.`);
    } catch (error) {
      showOutcome(error, 'Request Failed', 'Could not send seat request.');
    }
  };
  AppAlert.alert('Seat Locked', `Would you like to request to sit in ${label}?`, [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Request Seat', onPress: () => void request() },
  ]);
}
