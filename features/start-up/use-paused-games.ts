import { useCached } from '@/hooks/use-cached';
import type { BootstrapRecord } from '@/shared/wire/account';
import { BOOTSTRAP_KEY } from './bootstrap';

/** Some games have another id on the games tab. */
const TILES: Record<string, string> = { 'hot-greedy': 'hotgreedy', 'fruit-slot': 'luckyfruit' };

/** The ids of the lucky games that can't be played at the moment. */
export function usePausedGames(): ReadonlySet<string> {
  const games = useCached<BootstrapRecord>(BOOTSTRAP_KEY)?.pausedGames ?? [];
  return new Set(games.map((game) => TILES[game] ?? game));
}
