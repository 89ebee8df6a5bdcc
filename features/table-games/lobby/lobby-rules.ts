import type { TableMatch } from '@/shared/wire/table-games';

/** The house keeps a twentieth. */
const POT_SHARE = 0.95;

/** Robots bring no stake. */
const humansIn = ({ players }: Pick<TableMatch, 'players'>) => players.filter(({ isBot }) => !isBot).length;

export const entryOf = ({ coinBuyIn, buyIn }: Pick<TableMatch, 'coinBuyIn' | 'buyIn'>): number =>
  coinBuyIn || buyIn || 0;

/** Gold for the first place; null where nothing is won. A host who still waits alone will not play alone. */
export function firstPrize(match: Pick<TableMatch, 'players' | 'coinBuyIn' | 'buyIn'>): number | null {
  const entry = entryOf(match);
  const humans = match.players.length === 1 ? 2 : humansIn(match);
  if (entry === 0 || humans <= 1) return null;
  const share = humans >= 4 ? 0.75 : humans === 3 ? 2 / 3 : 1;
  return Math.round(entry * humans * POT_SHARE * share);
}

export function leastPlayers(gameType: string, maxPlayers: number, wanted?: number): number {
  if (wanted) return wanted;
  return gameType === 'pool' ? 2 : Math.min(2, maxPlayers);
}

export function modeLine(gameType: string, { gameMode, maxPlayers }: TableMatch): string {
  const mode = gameMode || (gameType === 'pool' ? 'casual' : 'standard');
  const size = gameType === 'pool' ? '1 vs 1' : `${maxPlayers} Players`;
  return `${mode.charAt(0).toUpperCase()}${mode.slice(1)} Mode • ${size}`;
}

export function waitingLine(gameType: string, least: number, { players, maxPlayers }: TableMatch): string {
  if (gameType === 'pool') return `WAITING FOR OPPONENT (${players.length}/2 JOINED)`;
  const joined = `(${players.length}/${maxPlayers} JOINED)`;
  return least > 2 ? `NEED AT LEAST ${least} PLAYERS ${joined}` : `WAITING FOR PLAYERS ${joined}`;
}
