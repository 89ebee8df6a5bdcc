// Looking for somebody to play with, or to talk to: tickets, offers and blind dates.
import type { ServerTime } from './table-games';

export interface GameTicket {
  ticketId: string;
  game: string;
  mode?: string;
  /** Gold; 0 is a free match. */
  buyIn?: number;
  joinedAt?: number;
  /** "pending_match" when a partner was found at once. */
  status?: string;
}

export interface MatchedPlayer {
  userId: string;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  level?: number;
}

/** What GET /games/match/state tells of a match that is offered. */
export interface OfferedMatch {
  id: string;
  game: string;
  mode?: string;
  buyIn?: number;
  acceptUntil?: ServerTime | null;
  players?: MatchedPlayer[];
  tableMatchId?: string | null;
  roomId?: string | null;
}

export interface GameMatchState {
  status: 'idle' | 'searching' | 'found' | 'ready';
  ticket?: GameTicket | null;
  match?: OfferedMatch | null;
}

/** "ready" comes with both ids; "cancelled" is a match that fell through; else others have yet to accept. */
export interface MatchAcceptance {
  status: string;
  roomId?: string;
  tableMatchId?: string;
}

/** The one search that a user can have. */
export interface ActiveSearch {
  kind: 'game' | 'blind_date';
  game?: string;
  mode?: string;
  buyIn?: number;
  /** The id of the ticket. */
  ticket?: string;
  joinedAt?: number | string;
}

export interface BlindDateState {
  inQueue?: boolean;
  pause?: { paused?: boolean; pausedUntil?: ServerTime | null } | null;
  /** Of the date that is running. */
  sessionId?: string;
}

/** Whoever is unveiled. An anonymous person has no id. */
export interface DatePartner {
  userId?: string | null;
  name?: string | null;
  avatar?: string | null;
  level?: number | null;
}

export interface PastDate {
  id: string;
  createdAt?: ServerTime | null;
  wasRevealed: boolean;
  partner: DatePartner & { isAnonymous?: boolean };
}

export interface DateVoice {
  wsUrl: string;
  token: string;
  /** Of the date, unless somebody leaves it before. */
  endsAt?: ServerTime;
  /** Once both have seen each other. */
  partner?: DatePartner;
}
