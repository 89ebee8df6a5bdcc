// Remembers the table to which this application has sent the user, who then takes a seat automatically. Links
// can't do that, because they could name any table, at any price.
import type { RouteParameters } from './show-room';

let wishedMatchId: string | null = null;

export const noteSeatWish = ({ autoJoinSeat, matchId }: RouteParameters): void => {
  wishedMatchId = autoJoinSeat && matchId ? String(matchId) : null;
};

/** Whether the user should take a seat at this table. True only once, so that opening it again later takes no seat. */
export function takeSeatWish(matchId: string | undefined): boolean {
  const isWished = matchId !== undefined && matchId === wishedMatchId;
  if (isWished) wishedMatchId = null;
  return isWished;
}
