// Ranks: the six of the Royal Patent, bought for a month, and the ten SVIP tiers, reached by recharging.

/** GET /vip/status. A tier above 0 that is not active has been reached, but is not paid for at the moment. */
export interface VipStatus {
  /** 0 or absent for users without a rank. */
  vipTier?: number;
  svipTier?: number;
  isVipActive?: boolean;
  isSvipActive?: boolean;
  vipPaidUntil?: string;
  monthlyRechargeExp?: number;
  nextTargetExp?: number;
  /** Super coins for a month, by rank. */
  vipPricesScTable?: Record<string, number>;
  /** The Exp that each tier needs, by tier. */
  svipExpThresholdsTable?: Record<string, number>;
  /** The gold of a day. If missing, `svipDailyGold` or `vipDailyGold` applies. */
  dailyGoldAmount?: number;
  svipDailyGold?: number;
  vipDailyGold?: number;
  dailyClaimedToday?: boolean;
  /** True if SVIP tiers can't be bought, only reached by recharging. */
  swapActive?: boolean;
  walletSuperCoins?: number;
  isAnonymous?: boolean;
  /** May be anonymous, whatever the tiers. */
  hasAnonymous?: boolean;
}

export interface VipTierPrice {
  rank: number;
  /** Super coins for a month. */
  coinPrice: number;
}

/** GET /vip/tiers */
export interface VipTiers {
  vip?: VipTierPrice[];
  svip?: VipTierPrice[];
}

/** GET /vip/perks: what the server allows the user now. */
export interface ResolvedPerks {
  vipTier?: number;
  svipTier?: number;
  customIdDiscountPercent?: number;
  /** Ids with at least this many digits are free. 0 or missing: none. */
  customIdFreeChars?: number;
  perks?: {
    customTitleLetters?: number;
    /** The strongest effect that is allowed. */
    customTitleEffect?: 'none' | 'shimmer' | 'glow' | 'glow/pulse';
    hasColorNickname?: boolean;
    hasAnimatedAvatar?: boolean;
    canCustomRoomTheme?: boolean;
    canAnimatedRoomTheme?: boolean;
  };
}

export interface Voucher {
  id: string;
  /** "custom_id_permanent", "custom_id_lease", others beginning "custom_id", some containing "trial", … */
  kind: string;
  /** For custom ids: number of digits and days, such as "4:30d" or "4-6:15d". */
  param?: string;
  expiresAt?: string;
}

/** GET /vouchers */
export interface VoucherPage {
  items: Voucher[];
  nextCursor?: string | null;
}
