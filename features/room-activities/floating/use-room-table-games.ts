import { useEffect, useState } from 'react';
import { getRoomGamesApi } from '@/features/minigames/api';
import { usePostJoinReady } from '@/hooks/use-post-join-ready';
import { onTableGameEvent, type TableGameEvent } from '@/lib/event-buses';
import type { RoomGame } from '@/shared/wire/table-games';
import { useRoomStore } from '@/store/room.store';
import { reduceRoomGameEvent } from './room-games';

/** How long an ended match stays in the list. */
export const ENDED_LINGER_MS = 12_000;

/** The matches in a room, kept up to date by events. */
export function useRoomTableGames(roomId: string): readonly RoomGame[] {
  const [games, setGames] = useState<RoomGame[]>([]);
  const isReady = usePostJoinReady(roomId);
  // Events are missed while the socket is closed, so the list is loaded again when it opens.
  const isConnected = useRoomStore((state) => state.wsStatus === 'open');

  useEffect(() => {
    if (!isReady || !isConnected) return;
    let isCurrent = true;
    const meanwhile: TableGameEvent[] = [];
    const unsubscribe = onTableGameEvent((event) => meanwhile.push(event));
    getRoomGamesApi(roomId).then(
      (answer) => {
        // Events that arrived during the request are newer than its response.
        if (isCurrent && Array.isArray(answer?.games))
          setGames(
            meanwhile.reduce(
              (games, { type, payload }) => reduceRoomGameEvent(games, type, payload).nextGames,
              answer.games,
            ),
          );
        unsubscribe();
      },
      () => unsubscribe(),
    );
    return () => {
      isCurrent = false;
      unsubscribe();
    };
  }, [roomId, isReady, isConnected]);

  useEffect(() => {
    const removals = new Map<string, ReturnType<typeof setTimeout>>();
    const remove = (matchId: string) => {
      removals.delete(matchId);
      // The host may have opened the same table for another match.
      setGames((now) => now.filter((game) => game.matchId !== matchId || game.status !== 'finished'));
    };
    const unsubscribe = onTableGameEvent(({ type, payload }) => {
      setGames((now) => reduceRoomGameEvent(now, type, payload).nextGames);
      const { finishedMatchId } = reduceRoomGameEvent([], type, payload);
      if (finishedMatchId && !removals.has(finishedMatchId))
        removals.set(
          finishedMatchId,
          setTimeout(() => remove(finishedMatchId), ENDED_LINGER_MS),
        );
    });
    return () => {
      unsubscribe();
      for (const timer of removals.values()) clearTimeout(timer);
    };
  }, []);

  return games;
}
