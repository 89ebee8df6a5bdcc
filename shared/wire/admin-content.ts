// Records of the administrators' console about rooms, agencies, events, gifts, bans and the staff.
import type { CampaignReward } from './campaign';
import type { SharePlatform } from './share-promo';

export interface AdminRoom {
  _id: string;
  roomName: string;
  maxSeats?: number;
  isClosed?: boolean;
  /** Position among the rooms that are pinned to the top of Explore. */
  adminPinRank?: number | null;
}

export interface AdminAgency {
  _id: string;
  name: string;
  memberCount: number;
  /** In super diamonds. */
  sdContribution?: number;
}

export interface AdminClan {
  _id: string;
  name: string;
  memberCount: number;
  clanXP: number;
}

export interface AgencyFoundingRequest {
  id: string;
  userId: string;
  /** Name of the agency, not of a person. */
  name: string;
  displayName?: string;
  username?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  description?: string | null;
  contact?: string | null;
  createdAt: string;
}

/** A host's month. Super coins ("Sc") are received as gifts, super diamonds ("Sd") are paid out for them. */
export interface AgencyTargetRow {
  id: string;
  hostId: string;
  host?: ConsolePerson;
  giftValueSc: number;
  baseSdPaid: number;
  settledAt?: string | null;
  /** JSON text of a settlement. */
  settlement?: string | null;
}

export interface AgencyTargetMonth {
  monthKey?: string;
  rows?: AgencyTargetRow[];
}

export interface BanAppeal {
  _id: string;
  userId: string;
  reason: string;
  createdAt: string;
  user?: ConsolePerson;
  /** The ban that the user appeals against. Null once it has ended. */
  ban?: { reason: string; until: string | null } | null;
}

export interface ConsolePerson {
  userId?: string;
  displayName?: string;
  username?: string;
  displayId?: string;
  customId?: string | null;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  officialTier?: string | null;
  country?: string | null;
}

export interface OfficialBanRequest {
  _id: string;
  /** "pending", "approved" or "rejected". */
  status: string;
  createdAt: string;
  requesterId: string;
  requester?: ConsolePerson;
  targetUserId: string;
  targetUser?: ConsolePerson;
  reason: string;
  /** 999 or more means a permanent ban. */
  durationDays: number;
  durationMinutes?: number;
  /** Whether the phone is banned, too. */
  deviceBan?: boolean;
  reviewedAt?: string | null;
  reviewNote?: string | null;
}

export interface OfficialSummary {
  userId: string;
  displayName?: string;
  username?: string;
  email?: string | null;
  officialTier?: string | null;
  country?: string | null;
  totalActions: number;
  bans: number;
  kicks: number;
  gifts: number;
}

export interface OfficialsPage {
  officials?: OfficialSummary[];
  total?: number;
}

export interface AuditEntry {
  id: string;
  action: string;
  createdAt: string;
  actorId: string;
  actorRole?: string | null;
  actor?: ConsolePerson;
  targetId?: string | null;
  target?: ConsolePerson;
  details?: object | string | null;
}

export interface AuditPage {
  entries?: AuditEntry[];
  total?: number;
}

export interface BannedDevice {
  _id: string;
  deviceId?: string | null;
  pushToken?: string | null;
  userId?: string | null;
  username?: string | null;
  email?: string | null;
  reason: string;
  createdAt: string;
  /** Null for a permanent ban. */
  until?: string | null;
}

export interface AdminChatBan {
  id: string;
  userId: string;
  user?: ConsolePerson;
  /** "global", else a ban in one room. */
  scope: string;
  roomId?: string | null;
  roomName?: string;
  reason?: string | null;
  /** Missing for a permanent ban. */
  expiresAt?: string | null;
  bannedBy?: string | null;
  bannedByName?: string;
}

export interface SocialDeletion {
  id: string;
  /** "moment"; anything else is a comment. */
  targetType: string;
  category: string;
  createdAt: string;
  /** Kept for about 90 days. */
  snapshot?: { text?: string | null; imageUrls?: string[]; videoKey?: string | null } | null;
  note?: string | null;
  authorId: string;
  authorName?: string | null;
  moderatorId: string;
  moderatorName?: string | null;
  moderatorTier?: string | null;
}

export interface AdminEvent {
  id: string;
  title: string;
  /** "draft", "scheduled", "active", "ended" or "cancelled". */
  phase: string;
  startsAt: string;
  endsAt: string;
  bannerUrl?: string | null;
  /** Keyed by board. */
  rewards?: Record<string, CampaignReward[]>;
  /** The winners have been paid. */
  locked?: boolean;
  slug?: string;
  warning?: string | null;
}

export interface AdminEventPayload {
  title: string;
  startsAt: string;
  endsAt: string;
  bannerUrl: string | null;
  rewards: Record<string, CampaignReward[]>;
}

export interface AdminEventAssets {
  /** Frames that the application draws itself have no preview. */
  frames: { key: string; name: string; previewUrl?: string | null }[];
  themes: { key: string; name: string; previewUrl?: string | null; uploaded?: boolean }[];
}

export interface CustomizationGift {
  _id: string;
  name: string;
  coinCost?: number;
  iconUrl?: string | null;
  isActive: boolean;
  animationAssetUrl?: string;
  assetKey?: string;
  meta?: { profileId?: string; displayName?: string; userId?: string | null; iconUrl?: string | null };
}

export interface CustomizationGiftBody {
  name: string;
  displayName: string;
  userId?: string;
  profileId: string;
  coinCost: number;
  iconUrl?: string;
  animationAssetUrl?: string;
  assetKey?: string;
  isActive: boolean;
}

export interface AdminShareSubmission {
  id: string;
  userId: string;
  user?: { displayName?: string; username?: string; banned?: boolean };
  platform: SharePlatform | (string & {});
  url: string;
  /** "pending", "approved" or "rejected". */
  status: string;
  views: number;
  createdAt: string;
  rejectReason?: string;
}

export interface ShareReview {
  id: string;
  status: 'approved' | 'rejected';
  rejectReason?: string;
  views: number;
}

/** The amounts that were taken back from a transfer, and those that were already spent. */
export interface TransferReversal {
  clawedBack: { gold: number; sc: number };
  shortfall: { gold: number; sc: number };
}
