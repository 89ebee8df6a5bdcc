// Gifts, as the catalogue lists them and as they are sent.

export interface Gift {
  _id: string;
  name: string;
  displayName?: string;
  /** In gold; 0 for the free gift. */
  coinCost: number;
  superCoinCost?: number;
  /** "super_coin", else gold. */
  currency?: string;
  category:
    | 'basic'
    | 'lucky'
    | 'luxury'
    | 'broadcast'
    | 'super_coin'
    | 'customization'
    | 'rings'
    | (string & {});
  /** Only for couples. */
  cpExclusive?: boolean;
  iconUrl?: string;
  assetKey?: string;
  animationAssetUrl?: string;
  /** Only for gifts that were made for one customer. */
  customizationMeta?: { displayName?: string; profileId?: string; sortOrder?: number };
  profileId?: string;
  sortOrder?: number;
}

export interface LuckyDraw {
  /** 0 when the draw won nothing. */
  multiplier: number;
  winCoins: number;
}

/** What a lucky gift won for its sender. */
export interface LuckyGiftResult {
  giftName: string;
  draws: LuckyDraw[];
  totalWinCoins: number;
  isBigWin: boolean;
}

export type LuckyOutcome = Omit<LuckyGiftResult, 'giftName'>;

/** What a chat shows of a gift: the `giftPayload` of its message. */
export interface GiftCardPayload {
  giftId: string;
  giftName: string;
  iconUrl?: string;
  assetKey?: string;
  animationAssetUrl?: string;
  animationFormat?: string;
  category?: string;
  /** Number per recipient. */
  quantity: number;
  currency: 'gold' | 'super_coin';
  totalCost: number;
  senderId: string;
  senderName: string;
  recipients: { userId: string; name: string; avatarUrl: string | null }[];
  lucky: LuckyOutcome | null;
}

export interface GiftSendResult {
  luckyResult?: Partial<LuckyOutcome> | null;
  /** Only for gifts that were sent in a chat. */
  messageId?: string;
  giftCard?: GiftCardPayload;
  createdAt?: string;
}

export interface BackpackGift extends Gift {
  quantity: number;
}

/** One kind of gift that somebody has received. */
export interface GiftWallEntry {
  giftId: string;
  name: string;
  iconUrl?: string;
  assetKey?: string;
  coinCost?: number;
  count: number;
  rarity?: 'common' | 'rare' | 'epic' | 'legendary';
}

export interface GiftWallSummary {
  collected: number;
  catalogTotal: number;
  totalValue: number;
}

export interface GiftTopGifter {
  topGifter: { name: string; count: number } | null;
}

/** A gift that was just sent and can be sent again with one tap. */
export interface GiftComboSeed {
  /** New for every combo. */
  id: string;
  gift: Gift;
  recipientIds: string[];
  /** Number per recipient. */
  quantity: number;
  isSuperCoin: boolean;
  roomId: string;
}
