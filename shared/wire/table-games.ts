// Matches that people sit down to, as REST answers and events carry them.
import type { Piece } from '../carrom/board';
import type { CarromStroke } from '../carrom/simulation';
import type { LudoColor, LudoMode } from '../ludo-moves';
import type { PoolStroke } from '../pool/simulation';
import type { Ball } from '../pool/table';
import type { Keyframe, Kfz, ShotEvent } from '../shots/record';

/** The games whose matches all go by the same calls. */
export type TableGame = 'viru' | 'teen-patti' | 'who-is-the-spy' | 'carrom' | 'pool';

/** Words of a date, or server milliseconds. */
export type ServerTime = string | number;

export type PayoutMode = 'winner_takes_all' | 'split_1st_2nd';

export interface TablePlayer {
  /** Those of robots begin with "bot_". */
  userId: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  isBot?: boolean;
  /** In games where each has one. */
  color?: string;
  /** The server plays for somebody who missed turns. */
  isAutoPlaying?: boolean;
  /** "disqualified" after too many missed turns. */
  status?: string;
  hasQuit?: boolean;
  /** Gold, when the match has ended. */
  payoutCoins?: number;
}

export interface TableMatch {
  _id: string;
  gameType: TableGame | 'ludo' | 'guess-my-drawing' | 'draw';
  /** A cancelled match has paid every stake back. */
  status: 'waiting' | 'active' | 'finished' | 'cancelled';
  hostUserId: string;
  /** In the order of the seats. */
  players: TablePlayer[];
  maxPlayers: number;
  /** The stake in gold goes by either name; none means a free table. */
  coinBuyIn?: number;
  buyIn?: number;
  /** How the pot is shared; games without places have a way of their own. */
  payoutMode?: PayoutMode;
  gameMode?: string;
  spectators?: Pick<TablePlayer, 'userId' | 'displayName' | 'avatarUrl' | 'avatarFrame'>[];
  /** The winner first. */
  winnerUserIds?: string[];
  /** Null outside the rooms. */
  roomId?: string | null;
  /** Waits for invited people, and whoever reads this is none of them. */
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

/** GET /games/:gameType/:matchId. Without a match the table is gone. */
export interface TableAnswer<State = unknown> {
  match?: TableMatch;
  state?: State;
  turnExpiresAt?: ServerTime | null;
  result?: TableResult;
}

/** GET /games/table/active: the one match that the user sits at, of any game. */
export interface ActiveTable {
  /** `roomId` is where it stands; some tables stand in no room. Older servers don't tell the status. */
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
  /** When the invitation declines itself. */
  expiresAt?: ServerTime;
}

// Ludo

export interface LudoPlayer extends TablePlayer {
  color: LudoColor;
  /** Four positions. */
  tokens: number[];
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
  /** As of every table. */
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
    /** Also what tells one event from the next. */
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

  /** How new this state is. */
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

/** What both games tell of a match besides its pieces. */
export interface ShotState {
  /** The next shot that the server accepts. */
  expectedSeq: number;
  players: { userId: string }[];
  currentTurnIndex: number;
  /** Counts from the end of the last shot's motion. */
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
  /** Coins still to be given back for fouls. */
  due?: number;
}

/** Places are as the player to shoot sees them. */
export interface CarromState extends ShotState {
  pieces: CarromPiece[];
  players: CarromPlayer[];
  /** The queen is down and needs a coin with the next shot. */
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

/** The answer of a shot, and with the match's id the payload of CARROM_SHOT_RESULT and POOL_SHOT_RESULT. */
export interface ShotAnswer<State = unknown, Stroke = unknown> {
  state: State;
  players?: TablePlayer[];
  events?: ShotEvent[];
  rulings?: ShotRuling[];
  /** The motion comes in one of two forms, or not at all. */
  kfz?: Kfz;
  keyframes?: Keyframe[];
  input?: Stroke;
  shooterUserId?: string;
  slim?: boolean;
}
