// Who was sent to a table by this application sits down by themselves. A link could name any table, at any price.
import type { RouteParameters } from './show-room';

let wishedMatchId: string | null = null;

export const noteSeatWish = ({ autoJoinSeat, matchId }: RouteParameters): void => {
  wishedMatchId = autoJoinSeat && matchId ? String(matchId) : null;
};

/** Counts once: whoever opens the table again later only looks. */
export function takeSeatWish(matchId: string | undefined): boolean {
  const isWished = matchId !== undefined && matchId === wishedMatchId;
  if (isWished) wishedMatchId = null;
  return isWished;
}
