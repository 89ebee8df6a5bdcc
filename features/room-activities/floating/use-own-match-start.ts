import { useEffect } from 'react';
import { useRoomModalsStore } from '@/features/rooms/room-modals.store';
import { useKeyboardState } from '@/lib/platform/keyboard';
import { session } from '@/lib/session';
import type { RoomGame } from '@/shared/wire/table-games';
import { useRoomStore } from '@/store/room.store';

/** Matches for which the user waits. They may begin while the room is minimised. */
const awaited = new Set<string>();

const hasSeat = ({ players }: RoomGame): boolean =>
  !!players?.some(({ userId }) => String(userId) === session.userId());

/**
 * Opens the game when a match begins in which the user has a seat. They may have closed its window while they waited for
 * the host, and would lose their stake by missing turns. Waits while they are typing, or using a sheet or another screen.
 */
export function useOwnMatchStart(games: readonly RoomGame[], open: (game: RoomGame) => void): void {
  const shown = useRoomModalsStore((s) => s.game ?? s.activeSheet);
  const isInRoomScreen = useRoomStore((s) => s.isInRoomScreen);
  const isTyping = useKeyboardState((state) => state.isVisible);
  const mayOpen = shown === null && isInRoomScreen && !isTyping;

  useEffect(() => {
    for (const game of games) {
      const { matchId, gameType, status } = game;
      if (!hasSeat(game)) continue;
      if (status === 'waiting') awaited.add(matchId);
      else if (status !== 'active' || shown === gameType) awaited.delete(matchId);
      else if (mayOpen && awaited.delete(matchId)) open(game);
    }
  }, [games, shown, mayOpen, open]);
}
