// Matches at tables, in REST responses and events.
import type { Piece } from '../carrom/board';
import type { CarromStroke } from '../carrom/simulation';
import type { LudoColor, LudoMode } from '../ludo-moves';
import type { PoolStroke } from '../pool/simulation';
import type { Ball } from '../pool/table';
import type { Keyframe, Kfz, ShotEvent } from '../shots/record';

/** The games whose matches share the same endpoints. */
export type TableGame = 'viru' | 'teen-patti' | 'who-is-the-spy' | 'carrom' | 'pool';

/** A date as text, or server milliseconds. */
export type ServerTime = string | number;

export type PayoutMode = 'winner_takes_all' | 'split_1st_2nd';

export interface TablePlayer {
  /** Ids of robots begin with "bot_". */
  userId: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  isBot?: boolean;
  /** Only in games in which each player has one. */
  color?: string;
  /** The server plays for somebody who missed turns. */
  isAutoPlaying?: boolean;
  /** "disqualified" after too many missed turns. */
  status?: string;
  hasQuit?: boolean;
  /** Gold that the player has won, once the match has ended. */
  payoutCoins?: number;
}

export interface TableMatch {
  _id: string;
  gameType: TableGame | 'ludo' | 'guess-my-drawing' | 'draw';
  /** "cancelled" means that all stakes have been paid back. */
  status: 'waiting' | 'active' | 'finished' | 'cancelled';
  hostUserId: string;
  /** In the order of the seats. */
  players: TablePlayer[];
  maxPlayers: number;
  /** The stake in gold, under one of two names. Missing for a free table. */
  coinBuyIn?: number;
  buyIn?: number;
  /** How the pot is shared. Has no effect in games that a single hand or side wins. */
  payoutMode?: PayoutMode;
  gameMode?: string;
  spectators?: Pick<TablePlayer, 'userId' | 'displayName' | 'avatarUrl' | 'avatarFrame'>[];
  /** The winner first. */
  winnerUserIds?: string[];
  /** Null if the table is in no room. */
  roomId?: string | null;
  /** The table is waiting for invited players, and the signed-in user is not one of them. */
  isClosed?: boolean;
}

export interface TableOptions {
  roomId?: string;
  buyIn: number;
  maxPlayers: number;
  payoutMode: PayoutMode;
  gameMode: string;
  isInviteOnly?: boolean;
}

export interface TableRank {
  userId: string;
  displayName?: string;
  avatarUrl?: string | null;
  rewardCoins?: number;
}

export interface TableResult {
  status: string;
  winnerUserIds: string[];
  /** First place first. */
  ranks?: TableRank[];
  /** Gold by user. */
  rewards?: Record<string, number>;
  /** What the winner got, in gold. */
  payoutCoins?: number;
}

/** GET /games/:gameType/:matchId. Without `match` the table no longer exists. */
export interface TableAnswer<State = unknown> {
  match?: TableMatch;
  state?: State;
  turnExpiresAt?: ServerTime | null;
  result?: TableResult;
}

/** GET /games/table/active: the one match in which the user takes part, of any game. */
export interface ActiveTable {
  /** Some tables are in no room. Older servers don't send the status. */
  match?: (Pick<TableMatch, '_id' | 'gameType'> & Partial<Pick<TableMatch, 'roomId' | 'status'>>) | null;
}

/** One of GET /rooms/:id/games */
export interface RoomGame {
  matchId: string;
  gameType: string;
  status: TableMatch['status'];
  players?: TablePlayer[];
  maxPlayers?: number;
  spectatorCount?: number;
  winnerUserIds?: string[];
}

export type InvitableUser = Pick<TablePlayer, 'userId' | 'displayName' | 'avatarUrl' | 'avatarFrame'>;

/** GET /games/find-match: an open table with a free seat in a live room. */
export interface OpenTable {
  /** "found", else there is none. */
  status: string;
  roomId?: string;
  matchId?: string;
  roomName?: string;
  hostName?: string;
  hostAvatar?: string | null;
  /** What a seat costs, in gold. */
  buyIn?: number;
}

/** The payload of GAME_INVITE_RECEIVED: a host calls somebody to a table. */
export interface GameInvite {
  gameType: string;
  matchId: string;
  hostName: string;
  hostAvatarUrl?: string | null;
  gameMode?: string;
  buyIn?: number;
  maxPlayers?: number;
  /** When the invitation counts as declined. */
  expiresAt?: ServerTime;
}

// Ludo

export interface LudoPlayer extends TablePlayer {
  color: LudoColor;
  /** Four positions. */
  tokens: number[];
  /** Servers use either name for `isAutoPlaying`. */
  isRobot?: boolean;
  isAutoPlay?: boolean;
  isShielded?: boolean;
  shieldTurns?: number;
  /** Has captured a token, which opens the way home in the quick game. */
  hasCrashedOpponent?: boolean;
}

export interface LudoMatch {
  _id: string;
  status?: 'waiting' | 'in_progress' | 'finished' | 'abandoned';
  roomId?: string | null;
  hostUserId?: string;
  players?: LudoPlayer[];
  maxPlayers?: number;
  spectators?: { userId: string }[];
  isClosed?: boolean;
  gameMode?: LudoMode;
  payoutMode?: PayoutMode;
  coinBuyIn?: number;
  totalPot?: number;
  surviveRound?: number;

  currentTurnUserId?: string;
  canRoll?: boolean;
  canMove?: boolean;
  eligibleTokenIndices?: number[];
  lastDiceValue?: number | null;
  turnStartedAt?: string;
  turnDurationSeconds?: number;
  boardItems?: { pos: number; type: string }[];
  lastItemEvent?: {
    /** Time of the event. Also tells whether it is a new one. */
    at: number;
    type: string;
    pos: number;
    targetPos?: number;
    blocked?: boolean;
    targetUserId?: string;
    targetTokenIndex?: number;
  };

  winnerUserId?: string;
  runnerUpUserId?: string;
  gameResult?: LudoResult;

  /** Number of this state: a higher one is newer. */
  stateSeq?: number;
  lastActionAt?: string;
  updatedAt?: string;
}

/** The payload of GAME_RESULT and LUDO_MATCH_FINISHED. */
export interface LudoResult extends Partial<TableResult> {
  matchId?: string;
  gameType?: string;
}

export interface LudoOptions {
  roomId?: string;
  coinBuyIn: number;
  gameMode: LudoMode;
  payoutMode: PayoutMode;
  maxPlayers: number;
  itemMode?: 'both' | 'power' | 'magic' | 'none';
  accessMode?: 'open_to_anyone' | 'open_to_room' | 'invite_only';
  isInviteOnly?: boolean;
}

// Carrom and pool

export interface CarromShot extends CarromStroke {
  /** The number of the shot that the server waits for. */
  expectedSeq: number;
}

export interface PoolShot extends PoolStroke {
  calledPocketIndex?: number;
  expectedSeq: number;
}

/** The state of a match in both games, apart from its pieces. */
export interface ShotState {
  /** The next shot that the server accepts. */
  expectedSeq: number;
  players: { userId: string }[];
  currentTurnIndex: number;
  /** The turn's time only starts when the pieces of the last shot have come to rest. */
  turnExpiresAt?: ServerTime | null;
}

export interface CarromPiece extends Piece {
  type: 'white' | 'black' | 'queen';
}

export interface CarromPlayer {
  userId: string;
  /** Quarter turns from the first seat's side of the board. */
  side: number;
  score: number;
  /** How many pocketed pieces the player still has to put back on the board for fouls. */
  due?: number;
}

/** Positions are from the view of the player to shoot. */
export interface CarromState extends ShotState {
  pieces: CarromPiece[];
  players: CarromPlayer[];
  /** The queen has been pocketed and must be covered with the next shot. */
  pendingQueenCover: boolean;
  queenPocketedBy: string | null;
  targetScore: number;
}

export type PoolGroup = 'solids' | 'stripes';

export interface PoolBall extends Ball {
  num: number;
  type: 'solid' | 'stripe' | 'eight' | 'cue';
}

export interface PoolState extends ShotState {
  balls: PoolBall[];
  players: { userId: string; group?: PoolGroup }[];
  ballInHand: boolean;
  mode: string;
  phase: 'break' | 'play';
}

export interface ShotRuling {
  type: string;
  userId?: string;
  reason?: string;
  pieceId?: string;
}

/**
 * The response to a shot. CARROM_SHOT_RESULT and POOL_SHOT_RESULT have the same payload, and the match's id.
 */
export interface ShotAnswer<State = unknown, Stroke = unknown> {
  state: State;
  players?: TablePlayer[];
  events?: ShotEvent[];
  rulings?: ShotRuling[];
  /** The motion, in one of two formats or missing. */
  kfz?: Kfz;
  keyframes?: Keyframe[];
  input?: Stroke;
  shooterUserId?: string;
  slim?: boolean;
}
