import { useEffect, useRef } from 'react';
import { openGameOnArrival } from '../../modals/games';

interface Wish {
  autoGame?: string;
  matchId?: string;
  /** The time of the request. A new one opens a game again that was closed. */
  asked?: string;
}

/** Opens the game for which the user has come to the room. The return from another room doesn't open it again. */
export function useGameOnArrival(isInAnother: boolean, { autoGame, matchId, asked }: Wish): void {
  const wish = `${autoGame} ${matchId} ${asked}`;
  const fulfilled = useRef('');
  useEffect(() => {
    // Leaving the other room closes all sheets, so the game opens only after that.
    if (isInAnother || fulfilled.current === wish) return;
    fulfilled.current = wish;
    openGameOnArrival(autoGame, matchId);
  }, [autoGame, matchId, wish, isInAnother]);
}
