// A room's details, contributors, bans, moderation log, themes and emojis. Also the search for rooms and users.

export interface RoomInfo {
  roomId: string;
  displayId: string;
  roomName: string;
  description?: string;
  photoUrl: string | null;
  isFollowed: boolean;
  level: number;
  lifetimeGiftedValue: number;
  nextThreshold: number | null;
  adminCount: number;
  adminSlots: number;
  maxSeats: number;
  seatedCount: number;
  subscriberCount: number;
  owner: {
    userId: string;
    displayName: string;
    avatarUrl: string | null;
    avatarFrame: string | null;
    blueLevel: number;
    pinkLevel?: number;
    svipTier?: number;
  };
  clan?: { name: string; tag: string; level: number } | null;
}

export type ContributionPeriod = 'daily' | 'weekly' | 'all-time';

export type LeaderboardPeriod = 'today' | 'weekly' | 'monthly' | 'lifetime';

export interface RoomContributor {
  userId: string;
  username: string;
  displayName: string;
  avatarUrl: string | null;
  avatarFrame: string | null;
  level?: number;
  /** Gifted value in the period. */
  value: number;
}

export interface RoomContributions {
  podium: RoomContributor[];
  list: RoomContributor[];
}

/** A bond between two people in the room. */
export interface CpLink {
  userIdA: string;
  userIdB: string;
  level: number;
  ringAssetId: string | null;
  ringAnimationId: string | null;
}

export interface BannedUser {
  userId: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  bannedAt?: string;
}

export interface RoomChatBan {
  id?: string;
  userId: string;
  user?: Omit<BannedUser, 'bannedAt'>;
  reason?: string | null;
  /** Null for a permanent ban. */
  expiresAt?: string | null;
}

export type ModerationGroup = 'mute' | 'kick' | 'ban' | 'seat' | 'role';

export interface ModerationLogEntry {
  id: string;
  action: string;
  actorName: string;
  /** "platform_staff" for staff. */
  actorRole: string;
  targetName?: string | null;
  seatIndex?: number | null;
  durationMinutes?: number | null;
  createdAt: string;
}

export interface ModerationLogPage {
  entries: ModerationLogEntry[];
  nextCursor: string | null;
}

export interface ModerationUser {
  userId: string;
  displayId?: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  isAnonymous?: boolean;
  banStatus?: {
    isBanned: boolean;
    banType?: string | null;
    bannedUntil?: string | null;
    reason?: string | null;
  };
  mutedUntil?: string | null;
  isAdmin?: boolean;
  isGlobalModerator?: boolean;
  officialTier?: string | null;
  country?: string | null;
}

export interface ModerationWarning {
  reason: string;
  createdAt?: string;
  date?: string;
}

/** What the signed-in member of the staff may do. */
export interface OfficialBanQuota {
  /** "trial", "organizer", "helper", "bd", "supervisor", "super_admin", "manager" … */
  tier: string | null;
  isTrial: boolean;
  canAccessConsole: boolean;
  canBanDirectly: boolean;
  remainingToday: number;
}

export interface RoomTheme {
  key: string;
  name: string;
  backgroundUrl: string | null;
  /** Still picture of a video theme. */
  posterUrl?: string | null;
  videoAssetId?: string | null;
  /** "video" marks a theme that moves. */
  format?: string;
  gradient: string[];
  isVip?: boolean;
  gate?: {
    requiredVipTier?: number;
    requiresVip?: boolean;
    requiresRocket?: boolean;
    requiresNewbieTasks?: boolean;
  };
  /** For the signed-in user. */
  ownership: { state: 'owned' | 'trial' | 'locked' };
  price?: { coins30d: number };
}

export interface RoomEmoji {
  key: string;
  name?: string;
  asset?: { url: string };
  locked: boolean;
  unlock?: { kind: string; level: number } | null;
}

export interface EmojiTabs {
  tabs: Record<string, RoomEmoji[]>;
}

export interface UniversalSearchResult<Room, User> {
  rooms: Room[];
  users: User[];
  counts: { rooms: number; people: number };
  nextCursor: string | null;
}

/** A user in the results of the universal search. */
export interface FoundUser {
  _id: string;
  displayName?: string;
  username?: string;
  displayId?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  online?: boolean;
  country?: string | null;
  blueLevel?: number;
  pinkLevel?: number;
  isFollowing?: boolean;
}
