import { useCached } from '@/hooks/use-cached';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { BootstrapRecord } from '@/shared/wire/account';

/** Some games have another id on the games tab. */
const TILES: Record<string, string> = { 'hot-greedy': 'hotgreedy', 'fruit-slot': 'luckyfruit' };

/** The ids of the lucky games that can't be played at the moment. */
export function usePausedGames(): ReadonlySet<string> {
  const games = useCached<BootstrapRecord>(APP_QUERY_KEYS.bootstrap)?.pausedGames ?? [];
  return new Set(games.map((game) => TILES[game] ?? game));
}
