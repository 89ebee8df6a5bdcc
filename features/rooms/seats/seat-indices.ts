import { OWNER_SEAT_INDEX } from '@/shared/seat-rows';
import type { Seat } from '@/shared/wire/room';

export { OWNER_SEAT_INDEX };
/** The super seat is an extra one beside the owner's, who can switch it on. The room's seat count leaves it out. */
export const SUPER_SEAT_INDEX = 100;

export const isSpecialSeatIndex = (index: number): boolean =>
  index === OWNER_SEAT_INDEX || index === SUPER_SEAT_INDEX;

/** The seat's name within a sentence. */
export function seatName(index: number): string {
  if (index === OWNER_SEAT_INDEX) return 'the Owner Seat';
  return index === SUPER_SEAT_INDEX ? 'the Host seat' : `Seat #${index + 1}`;
}

/** Separates the seats of the grid from the super seat. */
export function splitSuperSeat<S extends Pick<Seat, 'seatIndex'>>(
  seats: readonly S[],
): { layoutSeats: S[]; superSeat: S | null } {
  return {
    layoutSeats: seats.filter(({ seatIndex }) => seatIndex !== SUPER_SEAT_INDEX),
    superSeat: seats.findLast(({ seatIndex }) => seatIndex === SUPER_SEAT_INDEX) ?? null,
  };
}
