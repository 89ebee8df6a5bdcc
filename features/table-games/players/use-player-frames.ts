import { useQuery } from '@tanstack/react-query';
import { getUsersByIds } from '@/features/users/api';

const FRESH_MS = 60_000;

/** True for the id of a bot. */
export const isRobot = (userId: unknown): boolean => String(userId).startsWith('bot_');

/** Avatar frames of the players, by user id. */
export function usePlayerFrames(
  game: string,
  players: readonly { userId: unknown }[] = [],
): Record<string, string | null | undefined> | undefined {
  const ids = players
    .filter(({ userId }) => !isRobot(userId))
    .map(({ userId }) => String(userId))
    .sort();
  const { data } = useQuery({
    queryKey: [`${game}-player-frames`, ids.join(',')],
    queryFn: async () => {
      const users = await getUsersByIds(ids);
      return Object.fromEntries(users.map(({ userId, avatarFrame }) => [userId, avatarFrame]));
    },
    enabled: ids.length > 0,
    staleTime: FRESH_MS,
  });
  return data;
}
