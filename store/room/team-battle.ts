import { type Team, teamOfSeat } from '@/shared/seat-rows';
import type { RoomState } from './state';

/** The team that a seat plays for, or null for neither. Undefined while there is no team battle. */
export function teamInBattle(
  { pk, room }: Pick<RoomState, 'pk' | 'room'>,
  seatIndex: number | null,
): Team | null | undefined {
  if (pk.status !== 'battle' || pk.battle.mode !== 'team' || pk.battle.status !== 'active') return undefined;
  return teamOfSeat(room?.maxSeats ?? 0, seatIndex);
}
