// Moments with their comments, couples, and closest friends.
import type { UserIdentity } from './identity';

/** The fields of a user that lists contain. */
export type PersonSummary = Pick<
  UserIdentity,
  'userId' | 'username' | 'displayName' | 'avatarUrl' | 'avatarFrame' | 'officialTier'
>;

export interface MomentAuthor extends Partial<PersonSummary> {
  isOnline?: boolean;
  activeRoom?: { roomId: string; roomName: string } | null;
}

/** Some fields have two names, because responses differ. */
export interface Moment {
  _id: string;
  id?: string;
  authorId: string;
  /** "post". The moment's own screen shows any other type as a label. */
  type?: string;
  text?: string;
  imageUrls?: string[];
  videoUrl?: string | null;
  videoKey?: string | null;
  videoPosterUrl?: string | null;
  videoDurationMs?: number | null;
  privacy?: 'public' | 'friends';
  createdAt: string;
  author?: MomentAuthor;
  authorCountry?: string | null;
  liked?: boolean;
  likedByMe?: boolean;
  likeCount?: number;
  likesCount?: number;
  commentCount?: number;
  commentsCount?: number;
  previewComments?: MomentComment[];
  comments?: MomentComment[];
  likeUserIds?: string[];
}

export interface MomentComment {
  _id: string;
  id?: string;
  momentId?: string;
  userId?: string;
  authorId?: string;
  /** The comment that a reply belongs to. */
  parentId?: string | null;
  text: string;
  likeCount?: number;
  liked?: boolean;
  replyCount?: number;
  createdAt: string;
  user?: Partial<PersonSummary>;
}

export interface LikeResult {
  liked: boolean;
  likeCount: number;
}

export interface MomentVideoTicket {
  /** Send the file here, in one PUT. */
  uploadUrl: string;
  key: string;
  publicUrl: string;
}

/** A wedding that is announced to everybody. */
export interface ActiveWedding {
  weddingId: string;
  roomId?: string | null;
  level?: number;
  couple?: Partial<Record<'userA' | 'userB', Partial<PersonSummary>>>;
  /** Background of the announcement. */
  headlineBg?: string | null;
  countdownSeconds?: number;
  totalGold?: number;
}

/** A ring that one partner has given the other. */
export interface RingGift {
  id: string;
  senderId: string;
  receiverId: string;
  ringName: string;
  iconUrl?: string | null;
  /** In super coins. */
  ringCost: number;
  sentAt?: string;
  isShowcased: boolean;
}

/** The ring that a profile shows. */
export interface ShowcasedRing {
  ringName: string;
  iconUrl?: string | null;
  animationAssetUrl?: string | null;
}

/** What a couple gets at a level. */
export interface CpPerk {
  level: number;
  title: string;
  description: string;
  perks?: string[];
  assets?: { preview?: string; icon?: string; effect?: string };
  previews?: { kind: string; id: string }[];
}

export interface CpRing {
  id?: string;
  _id?: string;
  name?: string;
  iconUrl?: string | null;
  animationAssetUrl?: string | null;
  /** In super coins. */
  coinCost?: number;
  sortOrder?: number;
  [field: string]: unknown;
}

/** POST /cp/unbind/request: the response to a request to end a couple. */
export interface CpParting {
  /** The partner can't answer, so the couple has already ended, without a fee. */
  hasEnded?: boolean;
}

export interface CpBondStatus {
  hasCp: boolean;
  partner: (Partial<PersonSummary> & { id?: string }) | null;
  cpLevel?: number;
  intimacyXp?: number;
  progressXp?: number;
  nextLevelXp?: number;
  confirmedAt?: string;
  linkRingAssetId?: string | null;
  linkRingAnimationId?: string | null;
  showcasedRing?: ShowcasedRing | null;
  perks?: CpPerk[];
}

/** A user and the intimacy with them, which grows with gifts. */
export interface IntimacyEntry extends Partial<PersonSummary> {
  friendId?: string;
  intimacyXp: number;
  friendshipLevel?: number;
  progressXp?: number;
  nextLevelXp?: number;
  canRequestCp?: boolean;
  isPending?: boolean;
  isPendingOutgoing?: boolean;
  hasActiveCpWithUser?: boolean;
  isCp?: boolean;
}

/** The signed-in user's own proposal to become a couple. */
export interface CpProposal {
  proposalId: string;
  proposerId?: string;
  proposerName?: string;
  targetId?: string;
  targetName?: string;
  ringId?: string;
  superCoins: number;
  status?: string;
  expiresAt?: string;
  isIncoming: false;
  ring?: CpRing | null;
}

export type KinshipRole = 'bestie' | 'soulmate' | 'brother' | 'sister' | 'buddy' | 'friend';

/** A user who has received enough gifts to be asked for a bond. */
export interface EligiblePerson extends PersonSummary {
  giftedCoins?: number;
}

export interface BondPartner extends Partial<PersonSummary> {
  id: string;
  intimacyLevel?: number;
}

export interface KinBond {
  bondId: string;
  /** A `KinshipRole`, or one that this version does not know. */
  role: string;
  /** Number of this bond among those of the same role. */
  roleNumber?: number;
  daysActive?: number;
  partner: BondPartner;
}

export interface KinshipProfile {
  bonds?: KinBond[];
  unlockedSlots?: number;
  freeSlots?: number;
  /** In super coins. */
  unlockPriceSc?: number;
  canUnlock?: boolean | null;
}

/** One of the six places for closest friends. */
export interface FriendCpSlot {
  /** From 0. */
  slotIndex: number;
  /** "occupied", "unlocked_empty"; anything else is locked. */
  status: string;
  partner?: BondPartner | null;
  bondId?: string;
  daysActive?: number;
  /** In super coins. */
  cost?: number;
}
