// Rules for the rounds of the lucky games: durations, outcomes and payouts.
import { COMBO_CHANCE_PERCENT, ROUND_PRIZES } from './game-odds';

/** The games whose tiles are sectors of a wheel. */
export type SectorGame = 'greedy' | 'hot-greedy' | 'animal-rush';
/** All games in which users bet on tiles before each round. */
export type TileGame = keyof typeof ROUND_PRIZES;

interface RoundRules {
  bettingMs: number;
  calculatingMs: number;
  resultMs: number;
  /** How many tiles one player may bet on. */
  maxTiles: number;
}

const SLOW: RoundRules = { bettingMs: 30_000, calculatingMs: 10_000, resultMs: 5_000, maxTiles: 8 };

export const ROUND_RULES: Record<TileGame, RoundRules> = {
  greedy: SLOW,
  'hot-greedy': SLOW,
  'animal-rush': SLOW,
  'fruit-slot': { ...SLOW, bettingMs: 15_000 },
  spin77: { ...SLOW, maxTiles: 2 },
};

/** Combos pay four tiles at once: the first one tiles 0 to 3, the second one tiles 4 to 7. */
const COMBOS: Partial<Record<TileGame, readonly [right: string, left: string]>> = {
  greedy: ['salad', 'pizza'],
  'hot-greedy': ['fiesta', 'inferno'],
  'animal-rush': ['herbivores', 'carnivores'],
  'fruit-slot': ['star_lucky', 'gold_lucky'],
};

/** Sectors 0 to 7 are the tiles, 8 and 9 the combos. */
export const FIRST_COMBO = 8;

export interface RoundOutcome {
  /** The tile's id, or a combo's. */
  symbol: string;
  /** The tile's number, or a combo's. */
  sector: number;
  /** 0 for a combo: each of its tiles pays its own multiplier. */
  multiplier: number;
}

const outcomesOf = (game: TileGame): RoundOutcome[] => [
  ...ROUND_PRIZES[game].map(({ id, multiplier }, sector) => ({ symbol: id, sector, multiplier })),
  ...(COMBOS[game] ?? []).map((symbol, place) => ({ symbol, sector: FIRST_COMBO + place, multiplier: 0 })),
];

/** The tile or combo of that id or number. */
export const outcomeNamed = (game: TileGame, name: string): RoundOutcome | undefined =>
  outcomesOf(game).find(({ symbol, sector }) => symbol === name || String(sector) === name);

/** Draws an outcome by the games' chances. `luck` is a random number from 0 to 1. */
export function drawOutcome(game: TileGame, luck: number): RoundOutcome {
  const outcomes = outcomesOf(game);
  const chances = outcomes.map(({ sector }) => ROUND_PRIZES[game][sector]?.chance ?? COMBO_CHANCE_PERCENT);
  let left = luck * chances.reduce((sum, chance) => sum + chance, 0);
  for (const [place, outcome] of outcomes.entries()) {
    left -= chances[place]!;
    if (left < 0) return outcome;
  }
  return outcomes[0]!;
}

/** The key of a tile in bets: its id in `spin77`, its number in the other games. */
export const tileKey = (game: TileGame, place: number): string =>
  game === 'spin77' ? ROUND_PRIZES[game][place]!.id : String(place);

/** The same bets by the keys of their tiles. Servers may name a tile by its id or its number. */
export function betsByKey(game: TileGame, bets: Record<string, number>): Record<string, number> {
  const byKey: Record<string, number> = {};
  for (const [name, coins] of Object.entries(bets)) {
    const sector = outcomeNamed(game, name)?.sector ?? FIRST_COMBO;
    const key = sector < FIRST_COMBO ? tileKey(game, sector) : name;
    byKey[key] = (byKey[key] ?? 0) + Number(coins);
  }
  return byKey;
}

/** The total payout of the bets, including the stakes. */
export function payoutOf(game: TileGame, bets: Record<string, number>, { sector }: RoundOutcome): number {
  const paid =
    sector < FIRST_COMBO ? [sector] : [0, 1, 2, 3].map((place) => place + (sector - FIRST_COMBO) * 4);
  return paid.reduce((sum, place) => {
    const stake = bets[tileKey(game, place)] ?? 0;
    return sum + Math.round(stake * 100 * ROUND_PRIZES[game][place]!.multiplier) / 100;
  }, 0);
}
