import { useEffect, useRef } from 'react';
import { useRoomStore } from '@/store/room.store';
import { openGameOnArrival } from '../../modals/games';

interface Wish {
  autoGame?: string;
  matchId?: string;
  /** The time of the request. A new one opens a game again that was closed. */
  asked?: string;
}

/** Opens the game for which the user has come to the room. The return from another room doesn't open it again. */
export function useGameOnArrival(roomId: string, { autoGame, matchId, asked }: Wish): void {
  const isInAnother = useRoomStore((s) => s.activeRoomId !== null && s.activeRoomId !== roomId);
  const wish = `${autoGame} ${matchId} ${asked}`;
  const fulfilled = useRef('');
  useEffect(() => {
    // Leaving the other room closes all sheets, so the game opens only after that.
    if (isInAnother || fulfilled.current === wish) return;
    fulfilled.current = wish;
    openGameOnArrival(autoGame, matchId);
  }, [autoGame, matchId, wish, isInAnother]);
}
