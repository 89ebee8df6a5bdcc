// The sheet of an empty seat. It closes before it calls these, so they go by the seat of the latest drawing: nothing
// may be awaited between the two.
import { AppAlert } from '@/lib/alert';
import { failureText } from '@/lib/server-error';
import { setSeatLock, setSeatMute } from '../api';
import type { LatestInteractions } from './interaction-params';
import { takeSeatAtOnce } from './seat-take';

export type EmptySeatHandlers = ReturnType<typeof createEmptySeatActions>;

export function createEmptySeatActions(latest: LatestInteractions) {
  // One flag for this whole set of handlers: while a request for a seat runs, another press does
  // nothing.
  let isTaking = false;

  // Reads the sheet's seat at the moment of the press. Seat index 0 is a real seat, so only null
  // means that no sheet is open. A seat that is not in the list counts as neither locked nor
  // muted.
  const sheetSeat = () => {
    const { room, emptySeatModalIndex: seatIndex } = latest.current;
    if (!room || seatIndex === null) return null;
    const seat = room.seatsArray.find((one) => one.seatIndex === seatIndex);
    return { roomId: room._id, seatIndex, isLocked: !!seat?.isLocked, isMuted: !!seat?.isMuted };
  };

  const tryTo = async (action: () => Promise<unknown>, fallback: string) => {
    try {
      await action();
    } catch (error) {
      AppAlert.alert('Action Failed', failureText(error, fallback));
    }
  };

  return {
    async handleTakeEmptySeat(): Promise<void> {
      const seat = sheetSeat();
      if (!seat || isTaking) return;
      const { canSitOnLockedSeat, myUserId } = latest.current;
      // Refused before isTaking is set, so the next press is not blocked.
      if (seat.isLocked && !canSitOnLockedSeat) {
        const message = 'Only room host, room admins, or official staff can take a locked seat.';
        return AppAlert.alert('Seat Locked', message);
      }
      isTaking = true;
      await takeSeatAtOnce({ roomId: seat.roomId, seatIndex: seat.seatIndex, myUserId: myUserId ?? '' });
      isTaking = false;
    },

    async handleToggleEmptySeatLock(): Promise<void> {
      const seat = sheetSeat();
      if (!seat) return;
      // Asks for the opposite of what was drawn last: a locked seat sends false. The seat was
      // copied before the request, so closing the sheet meanwhile does not matter.
      const lock = () => setSeatLock(seat.roomId, seat.seatIndex, !seat.isLocked);
      await tryTo(lock, 'Could not toggle seat lock.');
    },

    async handleToggleEmptySeatMute(): Promise<void> {
      const seat = sheetSeat();
      if (!seat) return;
      const mute = () => setSeatMute(seat.roomId, seat.seatIndex, !seat.isMuted);
      await tryTo(mute, 'Could not toggle seat mute.');
    },
  };
}
