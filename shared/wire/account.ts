import type { TopUpPack } from '../top-up-packs';
import type { PublicUserProfile } from './identity';

/** The response to signing in, registering, resetting the password and refreshing the session. */
export interface SessionRecord {
  userId: string;
  /** A JWT with an `exp`. The client refreshes any other token at each start and connection. */
  accessToken: string;
  refreshToken: string;
  language?: string;
  /** Lets this phone reset the password without a code. */
  deviceToken?: string;
  phone?: string;
}

/** The body of every error response. */
export interface ErrorBody {
  message?: string;
  code?: string;
  suggestions?: string[];
  nextAllowedDate?: string;
  daysRemaining?: number;
}

export interface OnboardingRecord {
  needsLanguage: boolean;
  needsDateOfBirth: boolean;
  needsProfile?: boolean | null;
  needsInterests?: boolean;
  language?: string | null;
  gender?: 'female' | 'male' | null;
  displayName?: string;
  avatarUrl?: string | null;
  /** "YYYY-MM-DD"; absent until it is known. */
  dateOfBirth?: string;
}

export interface TrustedDeviceRecord {
  id: string;
  deviceId: string;
  label?: string;
  isCurrent?: boolean;
  createdAt: string;
  lastUsedAt: string;
}

export type UpdateStatus = 'up_to_date' | 'update_available' | 'update_blocking';

export interface VersionPolicy {
  updateStatus?: UpdateStatus;
  /** Older servers send this instead: "update_required", "update_available" or another. */
  status?: string;
  releaseId?: string;
  deadlineAt?: string;
  targetVersion?: string;
  latestVersion?: string;
  releaseNotes?: string[];
  storeUrls?: { android?: string };
  storeUrl?: string;
  updateUrl?: string;
  downloadWebsiteUrl?: string;
}

/** GET /api/v1/bootstrap: settings that many screens need. */
export interface BootstrapRecord {
  authenticated?: boolean;
  user?: PublicUserProfile & {
    inviteCode?: string;
    wallet?: { goldCoins: number; superCoins: number };
    monthlyRechargeExp?: number;
  };
  unread?: { notifications: number; messages: number };
  packs?: TopUpPack[];
  packsVersion?: string;
  seatLayouts?: { allowed: number[]; default: number };
  clanCreationCost?: { goldCoins: number; superCoins: number };
  /** Lucky games that are paused. The application hides them. */
  pausedGames?: string[];
  cashoutConfig?: {
    minSuperDiamonds: number;
    minWithdrawalInr: number;
    rate: number;
    packages: { sd: number; inr: number }[];
  };
  firstRecharge?: {
    /** Letters of the offers that are used up. */
    claimed: string[];
    tiers?: Record<string, { itemsValueInr?: number }>;
    nextModalAt?: string | null;
  };
}
