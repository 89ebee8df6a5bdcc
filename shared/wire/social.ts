// Moments and what people say about them, couples, and closest friends.
import type { UserIdentity } from './identity';

/** What lists tell of somebody. */
export type PersonSummary = Pick<
  UserIdentity,
  'userId' | 'username' | 'displayName' | 'avatarUrl' | 'avatarFrame' | 'officialTier'
>;

export interface MomentAuthor extends Partial<PersonSummary> {
  isOnline?: boolean;
  activeRoom?: { roomId: string; roomName: string } | null;
}

/** Counters and the like carry two names, as different answers send them. */
export interface Moment {
  _id: string;
  id?: string;
  authorId: string;
  /** "post", or a kind that the card names. */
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
  /** Takes the file in one PUT. */
  uploadUrl: string;
  key: string;
  publicUrl: string;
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
  showcasedRing?: CpRing | null;
  perks?: unknown[];
}

export interface IntimacyEntry extends Partial<PersonSummary> {
  friendId?: string;
  intimacyXp: number;
  friendshipLevel?: number;
  progressXp?: number;
  canRequestCp?: boolean;
  isPending?: boolean;
  isPendingOutgoing?: boolean;
  hasActiveCpWithUser?: boolean;
  isCp?: boolean;
}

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
