// Lucky games and single-player games, in REST responses and events. Times are server milliseconds.

/** The games in which everybody bets on the same rounds. */
export type RoundGame = 'greedy' | 'hot-greedy' | 'animal-rush' | 'fruit-slot' | 'spin77' | 'crash-rocket';

export type RoundPhase = 'betting' | 'calculating' | 'result';

/** Gold coins by tile: a sector's or symbol's key, or an index written as text. */
export type TileBets = Record<string, number>;

/** The tile that pays more in this round. */
export interface HotTarget {
  id?: string;
  index?: number;
}

export interface TopEarner {
  rank?: number;
  userId?: string | null;
  displayName?: string;
  avatarUrl?: string | null;
  anonymous?: boolean;
  profit?: number;
}

/** The winning tile: a number in sector games, a text in symbol games, under one of several names. */
export interface RoundWinner {
  roundId?: string;
  winningSector?: number;
  winningSymbol?: string;
  winningTarget?: string;
  symbol?: string;
  outcome?: string;
}

/** What one round paid one user. Several fields are names for the same amount. */
export interface RoundSettlement extends RoundWinner {
  /** The whole payout of the round, including the stake. */
  netPayout?: number;
  net?: number;
  totalPayout?: number;
  totalBet?: number;
  bet?: number;
  totalStake?: number;
  multiplier?: number;
  balance?: number;
  newBalanceCoins?: number;
  balanceVersion?: number;
  leaderboard?: TopEarner[];
  todayWinnings?: number;
}

/** The payload of GAME_ROUND_RESULT. */
export interface RoundResult extends RoundWinner {
  game?: string;
  multiplier?: number;
  /** The latest winners, newest first, including this round's. */
  history?: (number | string)[];
  leaderboard?: TopEarner[];
  userResult?: RoundSettlement;
}

/** GET /games/:game/round */
export interface RoundSnapshot {
  roundId?: string;
  phase?: RoundPhase;
  startsAt?: number;
  endsAt?: number;
  serverNow?: number;
  serverTime?: number;
  balance?: number;
  myBets?: TileBets;
  myTotalBet?: number;
  lastResult?: RoundResult;
  lastSettlement?: RoundSettlement;
  previousRoundId?: string;
  todayWinnings?: number;
  todayTotalWagered?: number;
  hotTarget?: HotTarget;
  recentHistory?: RoundHistoryEntry[];
  history?: RoundHistoryEntry[];
}

/** For the rocket, `lastResult` may be just the multiplier at which it burst. */
export type RocketSnapshot = Omit<RoundSnapshot, 'lastResult'> & { lastResult?: RoundResult | number };

/** A past winner. For the rocket, a multiplier: a number, a text like "2.4x", or a record. */
export type RoundHistoryEntry = number | string | { multiplier?: number };

/** The payload of GAME_ROUND_PHASE. */
export interface RoundPhaseEvent {
  game?: string;
  roundId?: string;
  phase?: RoundPhase;
  startsAt?: number;
  endsAt?: number;
  serverNow?: number;
  serverTime?: number;
  todayTotalWagered?: number;
  hotTarget?: HotTarget;
  /** The result of the spin that begins now. */
  outcome?: RoundWinner;
}

/** The payload of GAME_BET_CONFIRMED. */
export interface BetConfirmedEvent {
  game?: string;
  roundId?: string;
  /** All bets of the user in this round. */
  userBets?: TileBets;
  confirmedBets?: TileBets;
  newBalanceCoins?: number;
  balanceVersion?: number;
}

/** GET /games/:game/round/:roundId/result. The user's settlement may also be at the top level. */
export interface RoundResultAnswer extends RoundSettlement {
  userSettlement?: RoundSettlement;
  userResult?: RoundSettlement;
  settlement?: RoundSettlement;
  /** Another name of the winning sector. */
  winner?: number | string;
}

/** The response to a bet. */
export interface BetAnswer {
  /** All bets of the round, by tile. */
  confirmedBets?: TileBets;
  /** The accepted part of this request. Smaller than requested if the user had too few coins. */
  totalBet?: number;
  newBalanceCoins?: number;
  balanceVersion?: number;
}

export interface RocketBetAnswer {
  success: boolean;
  actualTotalBet?: number;
  newBalanceCoins?: number;
  balanceVersion?: number;
}

export interface CashOutAnswer {
  success: boolean;
  multiplier?: number;
  payout?: number;
  profit?: number;
  newBalanceCoins?: number;
}

export interface OddsTarget {
  id: string;
  index: number;
  multiplier?: number;
  /** The multiplier that is paid, after the fee. */
  netMultiplier?: number;
}

export interface RewardRow {
  name: string;
  /** The chance, as it is shown: "19.48%". */
  percentage?: string;
  multiplier?: number;
}

/** GET /games/:key/odds */
export interface GameOdds {
  targets?: OddsTarget[];
  maxPayoutPerRound?: number;
  rewardTable?: RewardRow[];
  /** The share of all stakes that is paid out again. */
  rtp?: number;
  /** For the key "pk". */
  pk?: { durationSec?: number };
}

export interface RoundBets {
  roundId: string;
  at: string | number;
  bets?: TileBets;
  totalBet?: number;
  payout?: number;
  /** Payout minus stake. */
  profit?: number;
  /** Not decided yet. */
  pending?: boolean;
  winningSymbol?: string;
  winningSector?: number;
  multiplier?: number;
}

export interface SpinRank {
  userId: string;
  rank: number;
  username?: string;
  netWin?: number;
}

export type ChestTier = 'blue' | 'green' | 'purple';

export interface ChestPrize {
  isWin: boolean;
  multiplier: number;
  netPayout: number;
  newBalanceCoins?: number;
  trialItem?: { name: string; durationDays: number };
}

export interface ChestOpening {
  at: string | number;
  tier: ChestTier;
  multiplier: number;
  cost: number;
  payout: number;
  profit: number;
  trialItem?: ChestPrize['trialItem'];
}

export interface SvipVoucher {
  tier: number;
  days: number;
  obtainedAt?: string;
}

export type GameBoardPeriod = 'weekly' | 'daily';

export interface GameBoardEntry {
  userId: string;
  /** Rank among all players, including those that the application doesn't show. */
  rank: number;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  accountLevel?: number;
  wins?: number;
  matchesPlayed?: number;
  /** Experience won in the period. */
  points?: number;
}

/** GET /games/leaderboard, for one table game. */
export interface GameBoard {
  leaderboard?: GameBoardEntry[];
  myRank?: { rank: number; points?: number; wins?: number } | null;
}

export type LuckyBoardWindow = 'today' | '7d';

export interface LuckyBoardEntry {
  userId: string;
  rank: number;
  username?: string;
  avatar?: string | null;
  frame?: string | null;
  /** Gold staked in the window. */
  totalBet?: number;
}

/** GET /games/lucky-leaderboard */
export interface LuckyBoard {
  entries?: LuckyBoardEntry[];
  myRank?: number | null;
  myScore?: number;
}
