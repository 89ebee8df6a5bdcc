import { useCached } from '@/hooks/use-cached';
import type { BootstrapRecord } from '@/shared/wire/account';
import { BOOTSTRAP_KEY } from './bootstrap';

/** The cards and tiles of the games have names of their own. */
const TILES: Record<string, string> = { 'hot-greedy': 'hotgreedy', 'fruit-slot': 'luckyfruit' };

/** Tiles of the lucky games that nobody can play at present. */
export function usePausedGames(): ReadonlySet<string> {
  const games = useCached<BootstrapRecord>(BOOTSTRAP_KEY)?.pausedGames ?? [];
  return new Set(games.map((game) => TILES[game] ?? game));
}
