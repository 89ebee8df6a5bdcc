// Records of the administrators' console about people, money, reports and versions of the application.
import type { ConsolePerson } from './admin-content';

export interface AppVersionRecord {
  appVersion?: string | null;
  appBuild?: string | number | null;
  /** "unsupported", "update_required", "update_available"; anything else is up to date. */
  appUpdateStatus?: string | null;
  latestAppVersion?: string | null;
}

export interface AdminUser extends AppVersionRecord {
  _id: string;
  userId?: string;
  displayName?: string;
  username?: string;
  displayId?: string;
  email?: string | null;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  country?: string | null;
  isAdmin?: boolean;
  officialTier?: string | null;
  isGlobalModerator?: boolean;
  isCoinSeller?: boolean;
  banStatus?: { isBanned?: boolean } | null;
  blueLevel?: number;
  pinkLevel?: number;
  /** Older servers send `coins` instead of `goldCoins`. */
  wallet?: { goldCoins?: number; coins?: number; superCoins?: number; diamonds?: number } | null;
  /** Rupees recharged this month. */
  monthlyRechargeInr?: number;
  vipTier?: number;
}

export interface AdminUserPage {
  users?: AdminUser[];
  total?: number;
  page?: number;
  pageSize?: number;
}

export interface RoomMinutes {
  roomMinutes?: number;
  micMinutes?: number;
  hostMinutes?: number;
}

export interface AdminUserActivity {
  online?: boolean;
  user?: AppVersionRecord & {
    lastLoginAt?: string | null;
    /** Time of the last activity. */
    updatedAt?: string | null;
    createdAt?: string | null;
    appVersionSeenAt?: string | null;
    blueLevel?: number;
    pinkLevel?: number;
    vipTier?: number;
    svipTier?: number;
    email?: string | null;
  };
  followers?: number;
  following?: number;
  today?: RoomMinutes & { date: string; chatMessages: number; paidGifts: number; tableGames: number };
  periodDays?: number;
  periodTotals?: RoomMinutes;
  /** One entry per day, by Indian time. */
  daily?: (RoomMinutes & { date: string })[];
}

/** Amounts to add to a wallet, or to take if negative, and rupees that were paid in cash. */
export interface WalletAdjustment {
  coins: number;
  diamonds: number;
  superCoins: number;
  rechargeInr: number;
}

export interface WalletAdjusted {
  monthlyRechargeInr?: number;
  vipTier?: number;
}

export interface FinancialSummary {
  byType?: { _id: string; count: number; coinsDelta?: number }[];
}

export interface WithdrawalRequest {
  _id: string;
  /** "pending", "approved"; anything else has been settled. */
  status?: string;
  /** Super diamonds. */
  diamondsAmount?: number;
  cashAmountInr: number;
  upiId?: string | null;
  userId?: string;
  displayName?: string;
  username?: string;
  banned?: boolean;
  createdAt?: string;
}

export interface ContentReport {
  _id: string;
  targetType?: string;
  targetId?: string;
  /** The reported user, or the owner or author of what was reported. */
  target?: ConsolePerson;
  /** The reported text or name, as it was at the time of the report. */
  words?: string;
  pictures?: string[];
  reporter?: ConsolePerson;
  reason?: string;
  createdAt?: string;
}

export interface AppUpdatePolicy {
  /** Android version codes. */
  latestBuild?: number;
  minSupportedBuild?: number;
  message?: string;
  updateUrl?: string;
}
