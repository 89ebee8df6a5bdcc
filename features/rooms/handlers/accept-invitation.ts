// Accepts an invitation to a seat.
import { AppAlert } from '@/lib/alert';
import { seatUserId } from '@/shared/seat-user-id';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { OWNER_SEAT_INDEX, SUPER_SEAT_INDEX } from '../seats/seat-indices';
import { standUp, takeSeatAtOnce } from './seat-take';

/** The running request by which a listener accepts an invitation. The card stays open until the server has answered. */
let accepting: { roomId: string; taking: Promise<unknown> } | null = null;

/**
 * For the button "Decline". If the user has accepted before, they leave the seat again: the microphone is on, and they no
 * longer expect to be heard.
 */
export function declineSeatInvitation(roomId: string): void {
  useRoomStore.getState().setSeatInvitation(null);
  if (accepting?.roomId === roomId) void standUp(roomId);
  accepting = null;
}

/**
 * Takes the offered seat. If there is none, or somebody else has taken it, takes the first free one: a locked seat or the
 * super seat only if nothing else is free, because the server may refuse them.
 */
export async function acceptSeatInvitation(
  room: RoomSnapshot | null,
  myUserId: string,
  seatIndex: number | null,
): Promise<void> {
  const { seatInvitation, isSeated } = useRoomStore.getState();
  const forget = () => {
    const state = useRoomStore.getState();
    // A newer invitation may have arrived while the request was running.
    if (state.seatInvitation === seatInvitation) state.setSeatInvitation(null);
  };
  if (!room) return forget();

  const offered = room.seatsArray.find((seat) => seat.seatIndex === seatIndex);
  const isGone = offered && ![myUserId, ''].includes(seatUserId(offered));
  // Only the owner may take the first seat.
  const first = String(room.ownerId) === myUserId ? OWNER_SEAT_INDEX : OWNER_SEAT_INDEX + 1;
  const free = room.seatsArray.filter((one) => one.seatIndex >= first && !seatUserId(one));
  const open = free.find((one) => !one.isLocked && one.seatIndex !== SUPER_SEAT_INDEX);
  const seat = offered && !isGone ? offered : (open ?? free[0]);
  if (seat) {
    const taking = takeSeatAtOnce({
      roomId: room._id,
      seatIndex: seat.seatIndex,
      title: 'Could Not Take Seat',
      otherwise: 'This seat is already occupied or locked.',
    });
    // Whoever presses "Accept" twice is already shown on the seat, but still a listener.
    if (!isSeated || accepting?.roomId === room._id) accepting = { roomId: room._id, taking };
    const isSettled = await taking;
    if (accepting?.taking === taking) accepting = null;
    if (!isSettled) return;
  } else if (isGone) {
    const message = 'Sorry, that seat was just taken by another member and no other seats are available.';
    AppAlert.alert('Seat Occupied', message);
  } else AppAlert.alert('No Empty Seats', 'Sorry, all seats are currently occupied.');
  forget();
}
