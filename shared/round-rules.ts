// How the rounds of the lucky games go: their length, what can win, and what a winner pays.
import { COMBO_CHANCE_PERCENT, ROUND_PRIZES } from './game-odds';

export type SectorGame = 'greedy' | 'hot-greedy' | 'animal-rush';
export type TurningGame = keyof typeof ROUND_PRIZES;

interface RoundRules {
  bettingMs: number;
  calculatingMs: number;
  resultMs: number;
  /** Tiles that one player may stake on. */
  mostTiles: number;
}

const SLOW: RoundRules = { bettingMs: 30_000, calculatingMs: 10_000, resultMs: 5_000, mostTiles: 8 };

export const ROUND_RULES: Record<TurningGame, RoundRules> = {
  greedy: SLOW,
  'hot-greedy': SLOW,
  'animal-rush': SLOW,
  'fruit-slot': { ...SLOW, bettingMs: 15_000 },
  spin77: { ...SLOW, mostTiles: 2 },
};

/** Pay four tiles at once: the first those numbered 0 to 3, the second 4 to 7. */
const COMBOS: Partial<Record<TurningGame, readonly [right: string, left: string]>> = {
  greedy: ['salad', 'pizza'],
  'hot-greedy': ['fiesta', 'inferno'],
  'animal-rush': ['herbivores', 'carnivores'],
  'fruit-slot': ['star_lucky', 'gold_lucky'],
};

export interface RoundOutcome {
  /** The tile's id, or a combo's. */
  symbol: string;
  /** 0 to 7, and 8 and 9 for the combos. */
  sector: number;
  /** Nothing for a combo: each tile pays its own. */
  multiplier: number;
}

const outcomesOf = (game: TurningGame): RoundOutcome[] => [
  ...ROUND_PRIZES[game].map(({ id, multiplier }, sector) => ({ symbol: id, sector, multiplier })),
  ...(COMBOS[game] ?? []).map((symbol, place) => ({ symbol, sector: 8 + place, multiplier: 0 })),
];

/** The tile or combo of that id or number. */
export const outcomeNamed = (game: TurningGame, name: string): RoundOutcome | undefined =>
  outcomesOf(game).find(({ symbol, sector }) => symbol === name || String(sector) === name);

/** `luck` from 0 up to 1. */
export function drawOutcome(game: TurningGame, luck: number): RoundOutcome {
  const outcomes = outcomesOf(game);
  const chances = outcomes.map(({ sector }) => ROUND_PRIZES[game][sector]?.chance ?? COMBO_CHANCE_PERCENT);
  let left = luck * chances.reduce((sum, chance) => sum + chance, 0);
  for (const [place, outcome] of outcomes.entries()) {
    left -= chances[place]!;
    if (left < 0) return outcome;
  }
  return outcomes[0]!;
}

/** The key under which a stake on a tile is sent: wheels and reels number them, 77 Deza names them. */
export const tileKey = (game: TurningGame, place: number): string =>
  game === 'spin77' ? ROUND_PRIZES[game][place]!.id : String(place);

/** All that the stakes bring, themselves included. */
export function payoutOf(game: TurningGame, bets: Record<string, number>, { sector }: RoundOutcome): number {
  const paid = sector < 8 ? [sector] : [0, 1, 2, 3].map((place) => place + (sector - 8) * 4);
  return paid.reduce((sum, place) => {
    const stake = bets[tileKey(game, place)] ?? 0;
    return sum + Math.round(stake * 100 * ROUND_PRIZES[game][place]!.multiplier) / 100;
  }, 0);
}
