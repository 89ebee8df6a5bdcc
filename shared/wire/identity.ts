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
  countryHidden?: boolean;
  hideCountry?: boolean;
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
  /** Id of the frame around the picture. Null or "none" for no frame. */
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
  /** Null for a permanent id. */
  customIdExpiresAt?: string | null;
  unlockedAssets?: { assetKey: string; expiresAt?: string | null }[];
  countryHidden?: boolean;
  /** Only in the user's own record. */
  hideLastSeen?: boolean;
  hideCountry?: boolean;
  /** All diamonds that the user has ever received from gifts. */
  totalReceivedValue?: number;
}

/** Whether one of two people has blocked the other. */
export interface BlockRelation {
  blockedByMe?: boolean;
  blockedMe?: boolean;
}

/** The recorded greeting of a profile. */
export interface VoiceBio {
  url: string;
  durationSec: number;
}

/** POST /users/batch. Screens read the signed-in user's own data from such a record, too. */
export interface UserRecord extends UserIdentity {
  age?: number | null;
  createdAt?: string;
  voiceBio?: VoiceBio | null;
  relation?: BlockRelation;
}

/** GET /users/{id}: a record with the other fields of the profile. */
export interface PublicUserProfile extends UserRecord {
  _id?: string;
  numericId?: number;
  location?: string | null;
  friendsCount?: number;
  followingCount?: number;
  followerCount?: number;
  pkWins?: number;
  currentRoom?: { id: string; name: string; isOwnRoom: boolean; hasPassword: boolean };
}

/** POST /users/room-presence: keyed by user id. Users who are in no room have no entry. */
export type RoomPresence = Record<string, { roomId: string; hasPassword: boolean; inOwnRoom: boolean }>;
