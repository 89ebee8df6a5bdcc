// The items of the store, and what users own and wear.
import type { AssetRecord } from './asset';

export type StoreCurrency = 'gold' | 'super_coins';

/** Rental periods in days. 30 days cost three times as much as 7. */
export type RentalDays = 7 | 30;

export type StoreCategory =
  'frame' | 'chat_bubble_skin' | 'entrance_animation' | 'mic_theme' | 'profile_theme' | 'room_theme';

/** Where something is worn, by the names that the server's equip call takes. */
export type EquipSlot = 'frame' | 'bubble' | 'ride' | 'micWave' | 'profileTheme';

export interface StoreItem {
  id: string;
  name: string;
  /** Key of the cosmetic. The ending "_perm" marks its permanent version. */
  assetKey: string;
  category: StoreCategory;
  /** "basic", "better", … */
  collection?: string;
  /** Prices are for seven days. */
  coinCost: number;
  superCoinCost?: number;
  durationDays?: number | null;
  previewUrl: string | null;
  posterUrl: string | null;
  asset: AssetRecord | null;
  bubbleStyleId: string | null;
  sortOrder?: number;
  /** Only for themes, which use it instead of `previewUrl`. */
  file?: string;
}

export interface InventoryItem {
  id: string;
  name: string;
  assetKey: string;
  category: string;
  previewUrl: string | null;
  asset: AssetRecord | null;
  /** Only for bubbles and mic waves. */
  bubbleStyleId: string | null;
  file?: string;
  isEquipped: boolean;
  isPermanentlyOwned: boolean;
  /** Null if it never ends. */
  trialEndsOn: string | null;
  expiresAt: string | null;
  /** "store", "vip", "svip", "role", "performer" and others. */
  source: string;
  /** Can't be worn at the moment. */
  locked: boolean;
  lockedReason?: string;
}

/** GET /store/inventory */
export interface UserInventory {
  frames: InventoryItem[];
  bubbles: InventoryItem[];
  rides: InventoryItem[];
  micWaves?: InventoryItem[];
  profileThemes?: InventoryItem[];
}

export interface CustomIdPrice {
  gold: number;
  superCoins: number;
}

/** GET /store/custom-id/check */
export interface CustomIdCheckResult {
  available: boolean;
  /** Why the id is not available. */
  reason?: string;
  /** Older servers send the four numbers instead of `days7` and `days30`. */
  pricing?: {
    days7?: CustomIdPrice;
    days30?: CustomIdPrice;
    gold7d?: number;
    gold30d?: number;
    sc7d?: number;
    sc30d?: number;
  };
}
