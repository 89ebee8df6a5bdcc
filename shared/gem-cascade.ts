// Constants and records of the gem cascade game. A board has 36 symbols, row by row from the top.

export const GRID_ROWS = 6;
export const GRID_COLS = 6;
export const GRID_SIZE = GRID_ROWS * GRID_COLS;

export const STAKE_CHIPS = [100, 500, 1_000, 5_000, 10_000, 50_000] as const;

/** Multiplier of the first fall, the second and so on. The last one applies to all further falls. */
export const MULTIPLIER_LADDER = [1, 2, 3, 5, 8] as const;

export const SYMBOLS = {
  AMETHYST: 0,
  SAPPHIRE: 1,
  EMERALD: 2,
  AMBER: 3,
  RUBY: 4,
  TOPAZ: 5,
  DIAMOND: 6,
  WILD: 7,
} as const;

export interface CascadeCluster {
  cells: number[];
  symbol: number;
}

export interface CascadeStep {
  stepMultiplier: number;
  clusters: CascadeCluster[];
  removedCells: number[];
  /** The board after gems have fallen and new ones have filled the columns. */
  boardAfter: number[];
}

/** POST /games/gem-cascade/spin */
export interface GemCascadeSpinResult {
  sequence: { initialBoard: number[]; steps?: CascadeStep[] };
  netPayout: number;
  /** Payout of the whole spin, in hundredths of the stake. */
  multiplier100: number;
}

/** GET /games/gem-cascade/odds. The first two are shares from 0 to 1. */
export interface GemCascadeOdds {
  exactRtp?: number;
  hitFrequency?: number;
  maxMultiplier?: number;
  catalogueVersion?: string;
}

/** Measured over millions of spins. */
export const GEM_ODDS = {
  exactRtp: 0.88,
  hitFrequency: 0.302,
  maxMultiplier: 500,
  catalogueVersion: 'v1.0.0',
} satisfies GemCascadeOdds;
