import { type Team, teamOfSeat } from '@/shared/seat-rows';
import type { RoomState } from './state';

/** Which team a seat plays for, null for neither; undefined while the seats don't play against each other. */
export function teamInBattle(
  { pk, room }: Pick<RoomState, 'pk' | 'room'>,
  seatIndex: number | null,
): Team | null | undefined {
  if (pk.status !== 'battle' || pk.battle.mode !== 'team' || pk.battle.status !== 'active') return undefined;
  return teamOfSeat(room?.maxSeats ?? 0, seatIndex);
}
