// Records of the console for a country's staff: people, rooms and requests.
import type { WalletBalances } from './wallet';

export interface RegionMeta {
  /** ISO 3166-1 alpha-2. */
  country?: string;
  countryName?: string;
  flagEmoji?: string;
  /** The signed-in user may ban without a daily limit. */
  isAdmin?: boolean;
  dailyBans?: { remaining?: number };
  dailyBansRemaining?: number;
  canSelectCountry?: boolean;
  allowedCountries?: { code: string; name: string; flagEmoji: string }[];
}

export interface Whale {
  _id: string;
  rank: number;
  avatarUrl?: string | null;
  displayName?: string;
  username?: string;
  displayId?: string;
  monthlyRechargeExp?: number;
}

export interface RegionStats {
  totalCitizens?: number;
  activeToday?: number;
  staffCount?: number;
  circulationSample?: { superCoins?: number };
  /** The users who have recharged most this month. */
  whales?: Whale[];
}

export interface Citizen {
  _id: string;
  username?: string;
  displayName?: string;
  displayId?: string;
  avatarUrl?: string | null;
  country?: string | null;
  officialTier?: string | null;
  vipTier?: number;
  svipTier?: number;
  isBanned?: boolean;
  wallet?: Partial<WalletBalances>;
  monthlyRechargeExp?: number;
  createdAt?: string;
}

export interface CitizensPage {
  items?: Citizen[];
  users?: Citizen[];
  page?: number;
  totalPages?: number;
  total?: number;
}

export interface RecentRecharge {
  amountInr?: number;
  inrAmount?: number;
  superCoins?: number;
  coinsCredited?: number;
  createdAt?: string;
}

export interface LedgerLine {
  id?: string;
  type?: string;
  deltaSign?: string;
  amount?: number;
  currency?: string;
  balanceAfter?: number;
  createdAt?: string;
}

export interface ModerationDeed {
  id?: string;
  action?: string;
  reason?: string;
  createdAt?: string;
}

export interface CitizenProfile extends Omit<Citizen, 'wallet' | 'isBanned' | '_id'> {
  _id?: string;
  banStatus?: { isBanned?: boolean; banType?: string | null; reason?: string | null };
  warnings?: { reason?: string; issuedAt?: string }[];
}

export interface CitizenDossier {
  profile?: CitizenProfile;
  user?: CitizenProfile;
  wallet?: Partial<WalletBalances>;
  finances?: {
    wallet?: Partial<WalletBalances>;
    lifetimeRechargedInr?: number;
    monthlyRechargeExp?: number;
    rechargeCount?: number;
    recentRecharges?: RecentRecharge[];
  };
  recentActivity?: LedgerLine[];
  moderationHistory?: ModerationDeed[];
}

export interface RegionalOfficial {
  _id: string;
  avatarUrl?: string | null;
  displayName?: string;
  username?: string;
  displayId?: string;
  officialTier?: string | null;
  vipTier?: number;
  svipTier?: number;
  moderationActionsCount?: number;
  warningsCount?: number;
  joinedAt?: string;
  createdAt?: string;
}

export interface RegionalRoom {
  _id?: string;
  title?: string;
  topic?: string;
  listenerCount?: number;
  activeSpeakers?: number;
  ownerAvatarUrl?: string | null;
  ownerDisplayName?: string;
  ownerUsername?: string;
}

export interface BanEscalation {
  id?: string;
  _id?: string;
  targetUserId?: string;
  targetUser?: { displayName?: string };
  /** "pending", "approved" or "rejected". */
  status?: string;
  reason?: string;
  /** 999 means a permanent ban. */
  durationDays?: number;
  /** Whether the phone is banned, too. */
  deviceBan?: boolean;
  reviewNotes?: string | null;
  createdAt?: string;
}

export interface RegionalFoundingRequest {
  id: string;
  name: string;
  avatarUrl?: string | null;
  status: string;
  displayName?: string;
  username?: string;
  contact?: string | null;
  description?: string | null;
  createdAt?: string;
}

export interface TrialCosmetic {
  assetKey: string;
  name: string;
  category: string;
  slot?: string;
  previewUrl?: string | null;
}

export interface ActionReply {
  message?: string;
  remainingToday?: number;
}

/** The members that a user has invited. */
export interface RecruitedMembers {
  inviter?: { displayName?: string; displayId?: string };
  totalRecruits?: number;
  totalGoldEarned?: number;
  recruits?: Recruit[];
}

export interface Recruit {
  inviteId: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  displayName?: string;
  displayId?: string;
  username?: string;
  joinedAt?: string;
  totalGoldEarned?: number;
  deviceId?: string;
  blueLevel?: number;
  pinkLevel?: number;
  hasRecharged?: boolean;
  bindRewarded?: boolean;
  roomJoinRewarded?: boolean;
  level5Rewarded?: boolean;
  level10Rewarded?: boolean;
  level20Rewarded?: boolean;
  rechargeRewarded?: boolean;
}
