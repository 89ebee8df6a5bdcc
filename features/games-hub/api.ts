import { apiFetch, apiPath } from '@/lib/api/client';
import { queryOf } from '@/lib/api/methods';
import type { GameBoard, GameBoardPeriod, LuckyBoard, LuckyBoardWindow } from '@/shared/wire/minigames';

export const getGameLeaderboard = async (game: string, period: GameBoardPeriod) =>
  apiFetch<GameBoard>(apiPath`/games/leaderboard?game=${game}&period=${period}`);

/** `game` is the name of a game or "all". */
export const getLuckyLeaderboard = async (game: string, window: LuckyBoardWindow) =>
  apiFetch<LuckyBoard>(
    `/games/lucky-leaderboard${queryOf({ game: game === 'all' ? undefined : game, window })}`,
  );
