import { useQuery } from '@tanstack/react-query';
import { apiFetch } from '@/lib/api/client';
import { apiPath } from '@/lib/api/path';
import type { OpenTable } from '@/shared/wire/table-games';

const FRESH_MS = 5_000;
const REFRESH_MS = 8_000;

/** A table of this game that waits for players, in any active room; undefined if there is none. */
export function useOpenTable(gameType: string) {
  const { data } = useQuery({
    queryKey: ['games-find-match', gameType],
    queryFn: () => apiFetch<OpenTable>(apiPath`/games/find-match?gameType=${gameType}`),
    staleTime: FRESH_MS,
    refetchInterval: REFRESH_MS,
  });
  const { status, roomId, matchId } = data ?? {};
  return status === 'found' && roomId && matchId ? { ...data, roomId, matchId } : undefined;
}
