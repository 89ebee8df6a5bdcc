import { useEffect, useState } from 'react';
import { getRoomGamesApi } from '@/features/minigames/api';
import { usePostJoinReady } from '@/hooks/use-post-join-ready';
import { onTableGameEvent, type TableGameEvent } from '@/lib/event-buses';
import type { RoomGame } from '@/shared/wire/table-games';
import { useRoomStore } from '@/store/room.store';
import { reduceRoomGameEvent } from './room-games';

/** How long the end of a match can be seen. */
export const ENDED_LINGER_MS = 12_000;

/** The matches of a room, as they open, fill, run and end. */
export function useRoomTableGames(roomId: string): readonly RoomGame[] {
  const [games, setGames] = useState<RoomGame[]>([]);
  const isReady = usePostJoinReady(roomId);
  // Nobody tells what happened while the socket was away.
  const isConnected = useRoomStore((state) => state.wsStatus === 'open');

  useEffect(() => {
    if (!isReady || !isConnected) return;
    let isCurrent = true;
    const meanwhile: TableGameEvent[] = [];
    const unsubscribe = onTableGameEvent((event) => meanwhile.push(event));
    getRoomGamesApi(roomId).then(
      (answer) => {
        // What was told while the answer was on its way is newer than the answer.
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
      setGames((now) => now.filter((game) => game.matchId !== matchId));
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
