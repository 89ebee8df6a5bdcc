// Guess My Drawing: the match as each player sees it, and what its artist puts on the canvas.

export type DrawTool = 'brush' | 'eraser';

/** Relative to the canvas's width and height, from 0 to 1. */
export interface DrawPoint {
  x: number;
  y: number;
}

export interface StrokePiece {
  /** Id of the stroke, ":" and the number of the piece. */
  id: string;
  tool: DrawTool;
  /** "#RRGGBB". An eraser has one, too. */
  color: string;
  /** In layout units, the same on every screen. */
  size: number;
  points: DrawPoint[];
}

export interface FillTap extends DrawPoint {
  id: string;
  color: string;
}

export type StrokeAction = StrokePiece & { type: 'stroke'; seq: number };
export type FillAction = FillTap & { type: 'fill'; seq: number };
/** `seq` numbers the actions of a turn, including undo and clear. */
export type CanvasAction = StrokeAction | FillAction;

export interface CanvasSnapshot {
  actions: CanvasAction[];
  canvasSeq: number;
}

export interface DrawPlayer {
  userId: string;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  score?: number;
  turnScore?: number;
  hasGuessedThisTurn?: boolean;
  hasQuit?: boolean;
  payoutCoins?: number;
}

export interface DrawTurn {
  roundNumber: number;
  /** Counted within the match, not the round. */
  turnNumber: number;
  artistUserId: string;
  /** Only the artist gets it during the turn, everybody afterwards. */
  word?: string;
  /** Only for the artist. */
  wordChoices?: { word: string }[];
  /** The word as guessers see it. */
  blanks?: string;
  wordLength?: number;
  revealedIndices?: number[];
  startedAtMs?: number;
  deadlineAtMs?: number;
}

export interface DrawMatchState {
  matchId: string;
  stateSeq?: number;
  status: 'waiting' | 'word_choice' | 'drawing' | 'turn_end' | 'finished' | 'cancelled';
  hostUserId?: string;
  /** The table is waiting for invited players, and the signed-in user is not one of them. */
  isClosed?: boolean;
  config?: { entryFee?: number; maxPlayers?: number; drawDurationSec?: number; totalRounds?: number };
  /** In the order of the seats. */
  players?: DrawPlayer[];
  turn?: DrawTurn;
}

export interface DrawOptions {
  roomId: string;
  entryFee: number;
  maxPlayers: number;
  hintsEnabled: boolean;
  accessMode: 'open' | 'invite_only';
}
