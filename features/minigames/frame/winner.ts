import { FIRST_COMBO, outcomeNamed, type RoundOutcome, type TileGame } from '@/shared/round-rules';
import type { RoundWinner } from '@/shared/wire/minigames';

/** Sectors of the combos. The server may use their name from another skin. */
const WHEEL_COMBOS: Record<string, string> = { salad: '8', herbivores: '8', pizza: '9', carnivores: '9' };

const isWheel = (game: TileGame): boolean => game !== 'fruit-slot' && game !== 'spin77';

export const symbolOf = ({ winningTarget, winningSymbol, symbol, outcome }: RoundWinner) =>
  winningTarget ?? winningSymbol ?? symbol ?? outcome;

/** The winner from the first source that has one. Wheels name it by the sector's number, other games by a name. */
export function winnerOf(
  game: TileGame,
  ...sources: (RoundWinner | null | undefined)[]
): RoundOutcome | undefined {
  for (const source of sources.filter((one) => !!one)) {
    const { winningSector } = source;
    const isNumbered = isWheel(game) && typeof winningSector === 'number';
    const name = isNumbered ? String(winningSector) : symbolOf(source);
    if (name === undefined || name === null) continue;
    const winner =
      outcomeNamed(game, name) ??
      (isWheel(game) ? outcomeNamed(game, WHEEL_COMBOS[name] ?? name) : undefined);
    if (winner) return winner;
  }
  return undefined;
}

/** Whether the tile wins: directly, or as one of the four tiles of a combo. */
export const isPaidBy = ({ sector }: RoundOutcome, tile: number): boolean =>
  sector < FIRST_COMBO ? sector === tile : Math.floor(tile / 4) === sector - FIRST_COMBO;
