// How a user looks to others: the records that seats, chat lines, lists and profiles are drawn from.

export interface CustomTitle {
  text: string;
  color1?: string;
  color2?: string;
  effect?: string;
  /** Colour of the name; null for the default colour. */
  nicknameColor?: string | null;
}

export interface CustomFrame {
  frameId: string;
  text?: string;
}

/** The nested record that badges are drawn from. */
export interface IdentityBadges {
  vipTier?: number | null;
  svipTier?: number | null;
  blueLevel?: number | null;
  pinkLevel?: number | null;
  customTitle?: CustomTitle | null;
  isAdmin?: boolean;
  isGlobalModerator?: boolean;
  isCoinSeller?: boolean;
  officialTier?: string | null;
  avatarFrame?: string | null;
  micWave?: string | null;
  chatBubble?: string | null;
  country?: string | null;
  profileTheme?: string | null;
  displayedBadge?: unknown;
  clanId?: string | null;
  clanName?: string | null;
  clanTag?: string | null;
  clanTier?: number | string | null;
  clanRole?: string | null;
  agencyId?: string | null;
  agencyName?: string | null;
  isAgencyLeader?: boolean;
}

export type Gender = 'female' | 'male' | 'secret';

type Memberships = Pick<
  IdentityBadges,
  'clanId' | 'clanName' | 'clanTag' | 'clanTier' | 'clanRole' | 'agencyId' | 'agencyName' | 'isAgencyLeader'
>;

export interface UserIdentity extends Memberships {
  /** Ids beginning "anon_" stand for anonymous users. */
  userId: string;
  username?: string;
  displayName?: string;
  displayId?: string;
  avatarUrl?: string | null;
  avatarAnimatedUrl?: string | null;
  avatarPosterUrl?: string | null;
  avatarMode?: 'static' | 'animated';
  /** Id of the frame around the picture; null and "none" take it off. */
  avatarFrame?: string | null;
  customTitle?: CustomTitle | null;
  customFrame?: CustomFrame | null;
  chatBubble?: string | null;
  micWave?: string | null;
  isAnonymous?: boolean;
  vipTier?: number | null;
  svipTier?: number | null;
  blueLevel?: number | null;
  pinkLevel?: number | null;
  isAdmin?: boolean;
  isGlobalModerator?: boolean;
  isCoinSeller?: boolean;
  officialTier?: string | null;
  gender?: Gender;
  country?: string | null;
  bio?: string;
  isOnline?: boolean;
  lastSeenAt?: string | null;
  identity?: IdentityBadges;
  entryRide?: string | null;
  activeRide?: string | null;
  /** The backdrop of the profile. */
  profileTheme?: string | null;
  /** A short number that is shown in place of `displayId`. */
  customId?: string | null;
  isCustomId?: boolean;
  /** Null for one that is theirs for good. */
  customIdExpiresAt?: string | null;
  unlockedAssets?: { assetKey: string; expiresAt?: string | null }[];
  countryHidden?: boolean;
  /** Only in the user's own record. */
  hideLastSeen?: boolean;
  hideCountry?: boolean;
  /** Diamonds from gifts, ever. */
  totalReceivedValue?: number;
}

/** Whether one of two people has blocked the other. */
export interface BlockRelation {
  blockedByMe?: boolean;
  blockedMe?: boolean;
}

/** The greeting that somebody has spoken for their profile. */
export interface VoiceBio {
  url: string;
  durationSec: number;
}

/** GET /users/{id}: an identity with what the profile shows besides. */
export interface PublicUserProfile extends UserIdentity {
  _id?: string;
  numericId?: number;
  age?: number | null;
  location?: string | null;
  createdAt?: string;
  voiceBio?: VoiceBio | null;
  friendsCount?: number;
  followingCount?: number;
  followerCount?: number;
  pkWins?: number;
  currentRoom?: { id: string; name: string; isOwnRoom: boolean; hasPassword: boolean };
  relation?: BlockRelation;
}

/** POST /users/room-presence: by user id; who is in no room has no entry. */
export type RoomPresence = Record<string, { roomId: string; hasPassword: boolean; inOwnRoom: boolean }>;
