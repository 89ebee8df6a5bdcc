export interface RankedPerson {
  userId: string;
  username?: string;
  displayName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
}

/** One ranked person, room or couple. */
export interface LeaderboardEntry extends RankedPerson {
  level?: number;
  value?: number;
  /** The user has chosen to be listed without a name. */
  isAnonymous?: boolean;
  /** 1 to 6. */
  vipTier?: number;
  svipTier?: number;
  /** How long the Royal Patent has been held. */
  seniorityMonths?: number;
  roomId?: string;
  isRoom?: boolean;
  /** The partners of a couple. */
  userA?: RankedPerson;
  userB?: RankedPerson;
}

export interface Leaderboard<Entry = LeaderboardEntry> {
  entries?: Entry[];
}

export interface RankedRoom {
  ownerId: string;
  roomId: string;
  ownerName: string;
  roomName: string;
  roomCover?: string | null;
  ownerAvatar?: string | null;
  value?: number;
}

export interface RankedCouple {
  userA: RankedPerson;
  userB: RankedPerson;
  cpLevel?: number;
  intimacyXp?: number;
}

export interface RankedNoble extends RankedPerson {
  svipTier?: number;
}

export interface RankedHost extends RankedPerson {
  pkWins?: number;
  points?: number;
}

/** GET /leaderboards/aristocracy: holders of a Royal Patent, page by page. */
export interface AristocracyPage extends Leaderboard {
  nextCursor?: string | null;
  myPosition?: { rank: number; entry: LeaderboardEntry } | null;
}

/** GET /me/levels */
export interface MyLevels {
  blue: { level: number; total?: number };
  pink: { level: number; total?: number };
}
