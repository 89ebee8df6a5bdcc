// Matchmaking for games and for talks: tickets, offers and blind dates.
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

/** An offered match, as GET /games/match/state returns it. */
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

/** "ready" comes with both ids. "cancelled" means that the match failed. Else others still have to accept. */
export interface MatchAcceptance {
  status: string;
  roomId?: string;
  tableMatchId?: string;
}

/** The current search of a user, who can have only one. */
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
  /** Id of the running date. */
  sessionId?: string;
}

/** The partner, once revealed. An anonymous partner has no id. */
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
  /** When the date ends, unless somebody leaves earlier. */
  endsAt?: ServerTime;
  /** Only after both have agreed to be revealed. */
  partner?: DatePartner;
}
