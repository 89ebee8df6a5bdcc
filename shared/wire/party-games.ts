// What one player sees of a game of cards, words or questions.
import type { ServerTime } from './table-games';

export type ViruColor = 'red' | 'blue' | 'green' | 'yellow';

export interface ViruCard {
  id: string;
  color: ViruColor | 'wild';
  /** "0" to "9", "skip", "reverse", "draw2", "wild" or "wild_draw4". */
  value: string;
}

export interface ViruState {
  seq?: number;
  topCard?: ViruCard;
  currentColor?: ViruColor;
  currentTurnUserId?: string;
  direction?: 1 | -1;
  /** Number of cards of each player. */
  cardCounts?: Record<string, number>;
  /** Missing in states that are sent to everybody. */
  myHand?: ViruCard[];
  /** How many cards the player on turn has to draw. */
  stackingPenalty?: number;
  stackingCardType?: 'draw2' | 'wild_draw4';
  mode?: 'classic' | 'stacking';
  turnExpiresAt?: ServerTime;
}

export interface PlayingCard {
  /** 2 to 14, the ace. */
  rank: number;
  suit: 'S' | 'H' | 'C' | 'D';
}

export interface TeenPattiPlayer {
  userId: string;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  /** The player has looked at their cards. */
  seen?: boolean;
  folded?: boolean;
  totalBet?: number;
  isBot?: boolean;
  cards?: PlayingCard[];
}

export interface TeenPattiMove {
  userId?: string;
  /** "boot" is the first stake, "chaal" a further one, "see" looks at the cards, "pack" gives up. */
  action: 'boot' | 'chaal' | 'see' | 'pack' | 'show' | 'sideshow_request' | string;
  amount?: number;
}

export interface TeenPattiState {
  players?: TeenPattiPlayer[];
  currentTurnUserId?: string;
  pot?: number;
  currentStake?: number;
  turnExpiresAt?: ServerTime;
  roundCount?: number;
  lastAction?: TeenPattiMove;
  history?: TeenPattiMove[];
  myCards?: PlayingCard[];
  myHandName?: string;
  canSeeCards?: boolean;
  canChaal?: boolean;
  canPack?: boolean;
  canSideshow?: boolean;
  canShow?: boolean;
  sideshowPending?: { toUserId: string };
  isRoundOver?: boolean;
  winnerUserIds?: string[];
  winningHandName?: string;
}

export type SpyRole = 'spy' | 'civilian';

export interface SpyPlayer {
  userId: string;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  seatIndex?: number;
  role?: SpyRole;
  word?: string;
  isEliminated?: boolean;
  isConnected?: boolean;
  payoutCoins?: number;
}

export interface SpyState {
  seq: number;
  serverNow?: number;
  status: 'reveal' | 'describe' | 'vote' | 'guess' | 'finished';
  round?: number;
  myRole?: SpyRole;
  /** Missing for a spy who gets no word. */
  myWord?: string;
  players?: SpyPlayer[];
  activeSpeakerUserId?: string;
  deadlineAt?: number;
  votedUserIds?: string[];
  isRevote?: boolean;
  revoteCandidateIds?: string[];
  lastEliminatedUserId?: string;
  lastEliminatedRole?: SpyRole;
  winnerSide?: string;
  winnerUserIds?: string[];
  winReason?: string;
  /** Only in responses, not in events. */
  myVote?: string;
}

export type TriviaCategory = 'all' | 'science' | 'history' | 'pop' | 'sports' | 'geo';

export interface TriviaRound {
  _id?: string;
  id?: string;
}

export interface TriviaQuestion {
  roundId?: string;
  /** From 0. */
  questionIndex?: number;
  text: string;
  options: string[];
  category?: string;
  difficulty?: string;
  deadline?: ServerTime;
}

export interface TriviaReveal {
  correctText: string;
  /** In the order in which they were shown. */
  options: string[];
}

export interface TriviaPlace {
  userId: string;
  score: number;
  correctCount?: number;
  /** Older servers have other names for it. */
  coinReward?: number;
  coinsReward?: number;
  goldReward?: number;
}

export interface TriviaEnd {
  /** The best first. */
  rankings: TriviaPlace[];
}

/** In rooms, the round may be the response itself instead of being in `round`. */
export interface TriviaResponse extends TriviaRound {
  round?: TriviaRound;
  question?: TriviaQuestion;
}
