import { othersTurn, type People } from '@/features/table-games/shot-match';
import type { CarromState } from '@/shared/wire/table-games';

/** Says whose turn it is, and whether they must cover the queen. Only shows "…" while a shot is running. */
export function turnLine(state: CarromState, userId: string, people: People, isPlaying: boolean): string {
  if (isPlaying) return '…';
  const isMine = userId === people.myUserId;
  if (state.pendingQueenCover && String(state.queenPocketedBy) === userId)
    return isMine
      ? 'COVER THE QUEEN · POCKET ANOTHER COIN NOW'
      : `${people.nameOf(userId).toUpperCase()} MUST COVER THE QUEEN`;
  return isMine ? 'YOUR TURN · SLIDE, THEN PULL BACK TO SHOOT' : othersTurn(userId, people);
}
