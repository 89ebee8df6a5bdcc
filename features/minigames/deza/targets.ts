// The targets of 77 Deza. The server may use a target's number instead of its key.

import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import type { GameOdds, TileBets } from '@/shared/wire/minigames';
import type { TileLook } from '../frame/round-bet-history-sheet';

/**
 * The paths must be literals, because the bundler resolves require calls at build time. That is
 * why the pictures are listed and not derived from the key.
 */
export const SPIN77_SYMBOLS = {
  watermelon: require('@/assets/games/fruit_lucky77/texture/common/img_watermelon.png'),
  77: require('@/assets/games/fruit_lucky77/texture/common/img_77.png'),
  plum: require('@/assets/games/fruit_lucky77/texture/common/img_Plum.png'),
} as const;

export type TargetKey = 'watermelon' | '77' | 'plum';

export interface Target {
  key: TargetKey;
  /**
   * The server's other name for the target. It is not the position in TARGETS: plum comes third
   * but has '1'.
   */
  number: string;
  name: string;
  glyph: string;
  caption: string;
  /** Multiplier to show until the odds have loaded. */
  multiplier: number;
  /** The actual payout factor. */
  pays: number;
  /** Indices of its sectors on the wheel, which has nine. */
  sectors: readonly number[];
}

/** From left to right. */
export const TARGETS: readonly Target[] = [
  {
    key: 'watermelon',
    number: '0',
    name: 'Watermelon',
    glyph: '🍉',
    caption: '◀ LEFT TARGET',
    multiplier: 2,
    pays: 2.3,
    sectors: [1, 3, 5, 7],
  },
  {
    key: '77',
    number: '2',
    name: 'Lucky 77',
    glyph: '✨',
    caption: '▼ BOTTOM STRAIGHT',
    multiplier: 7,
    pays: 7,
    sectors: [0],
  },
  {
    key: 'plum',
    number: '1',
    name: 'Plum',
    glyph: '🫐',
    caption: 'RIGHT TARGET ▶',
    multiplier: 2,
    pays: 2.3,
    sectors: [2, 4, 6, 8],
  },
];

/**
 * The rules sheet states this limit in words, so change both together.
 */
export const MAX_TARGETS = 2;

/**
 * Matches the key or the number exactly. No number equals a key, so a name can't fit two targets:
 * '2' and '77' both give Lucky 77. Other names give undefined, which callers must handle.
 */
export const targetNamed = (name: string): Target | undefined =>
  TARGETS.find(({ key, number }) => key === name || number === name);

export const normalizeSpin77Target = (name: string): TargetKey | undefined => targetNamed(name)?.key;

/**
 * Gives undefined for an unknown symbol, so the caller then has no picture to draw.
 */
export const symbolIcon = (symbol: string) => {
  const key = normalizeSpin77Target(symbol);
  return key && SPIN77_SYMBOLS[key];
};

/**
 * An unknown name is kept as the tile's name, without glyph or picture, so a bet on it can still
 * be listed.
 */
export function resolve77Tile(name: string): TileLook {
  const target = targetNamed(name);
  return target
    ? { name: target.name, glyph: target.glyph, art: SPIN77_SYMBOLS[target.key] }
    : { name, glyph: '' };
}

/** Sums up the stakes by target. The server may use several names for the same target. */
export function stakesOf(bets: TileBets): Record<TargetKey, number> {
  // Starts with 0 for each target, so callers can read any stake without a check for undefined.
  const stakes = { watermelon: 0, 77: 0, plum: 0 };
  for (const [name, coins] of Object.entries(bets)) {
    const key = normalizeSpin77Target(name);
    // Skips unknown names and amounts that are not positive. Adding instead of assigning is what
    // merges '0' and 'watermelon' into one sum.
    if (key && coins > 0) stakes[key] += coins;
  }
  return stakes;
}

/**
 * There are three cases, shown for watermelon: the server's multiplier if its entry has one, 2.3
 * from pays if the entry lacks it, and the provisional 2 if there is no entry or no odds yet.
 */
export function shownMultiplier({ key, multiplier, pays }: Target, odds: GameOdds | null): number {
  // Compares with the key only, so an entry whose id is the target's number is not found.
  const serverTarget = listOf(odds?.targets).find(({ id }) => id === key);
  return serverTarget ? (serverTarget.multiplier ?? pays) : multiplier;
}

/**
 * Keep the smallest chip first, because the board selects CHIPS[0] at the start. The values are
 * coins and also serve as React keys, so they must be unique.
 */
export const CHIPS = [
  {
    value: 1_000,
    label: '1K',
    art: require('@/assets/games/fruit_lucky77/sprites/atlas_13d56275/chips_0.png'),
  },
  {
    value: 10_000,
    label: '10K',
    art: require('@/assets/games/fruit_lucky77/sprites/atlas_13d56275/chips_2.png'),
  },
  {
    value: 100_000,
    label: '100K',
    art: require('@/assets/games/fruit_lucky77/sprites/atlas_13d56275/chips_4.png'),
  },
  {
    value: 500_000,
    label: '500K',
    art: require('@/assets/games/fruit_lucky77/sprites/atlas_13d56275/chips_6.png'),
  },
  {
    value: 1_000_000,
    label: '1M',
    art: require('@/assets/games/fruit_lucky77/sprites/atlas_13d56275/chips_8.png'),
  },
] as const;

/** Formats a balance: "1.5M", "12K", "9,500". */
export function walletText(coins: number): string {
  // Rounds to tenths of a million first: 1,250,000 gives 12.5, then 13, then "1.3M". toFixed keeps
  // the zero in "2.0M".
  if (coins >= 1_000_000) return `${(Math.round(coins / 100_000) / 10).toFixed(1)}M`;
  return coins >= 10_000 ? `${Math.round(coins / 1_000)}K` : formatNumber(coins);
}
