// Guess My Drawing: the match as each player sees it, and what its artist puts on the canvas.

export type DrawTool = 'brush' | 'eraser';

/** Parts of the canvas's width and height, from 0 to 1. */
export interface DrawPoint {
  x: number;
  y: number;
}

export interface StrokePiece {
  /** The stroke's own name, ":" and the number of the piece. */
  id: string;
  tool: DrawTool;
  /** "#RRGGBB". An eraser has one, too. */
  color: string;
  /** In layout units, on every screen. */
  size: number;
  points: DrawPoint[];
}

export interface FillTap extends DrawPoint {
  id: string;
  color: string;
}

export type StrokeAction = StrokePiece & { type: 'stroke'; seq: number };
export type FillAction = FillTap & { type: 'fill'; seq: number };
/** `seq` counts what happens on the canvas in a turn, undoing and clearing included. */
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
  /** Within the match. */
  turnNumber: number;
  artistUserId: string;
  /** The artist's while drawing, everybody's afterwards. */
  word?: string;
  /** Only the artist's. */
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
  /** Waits for invited people, and whoever reads this is none of them. */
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
