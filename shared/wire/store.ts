// What the store sells, and what people own and wear.
import type { AssetRecord } from './asset';

export type StoreCurrency = 'gold' | 'super_coins';

/** For so many days things are rented; a month costs three weeks. */
export type RentalDays = 7 | 30;

export type StoreCategory =
  'frame' | 'chat_bubble_skin' | 'entrance_animation' | 'mic_theme' | 'profile_theme' | 'room_theme';

/** Where something is worn, by the names that the server's equip call takes. */
export type EquipSlot = 'frame' | 'bubble' | 'ride' | 'micWave' | 'profileTheme';

export interface StoreItem {
  id: string;
  name: string;
  /** The cosmetic that it grants. With "_perm" at its end it is the lasting form of the one without. */
  assetKey: string;
  category: StoreCategory;
  /** "basic", "better", … */
  collection?: string;
  /** Prices are those of seven days. */
  coinCost: number;
  superCoinCost?: number;
  durationDays?: number | null;
  previewUrl: string | null;
  posterUrl: string | null;
  asset: AssetRecord | null;
  bubbleStyleId: string | null;
  sortOrder?: number;
  /** Of a theme: goes before `previewUrl`. */
  file?: string;
}

export interface InventoryItem {
  id: string;
  name: string;
  assetKey: string;
  category: string;
  previewUrl: string | null;
  asset: AssetRecord | null;
  /** Of a bubble or a mic wave. */
  bubbleStyleId: string | null;
  file?: string;
  isEquipped: boolean;
  isPermanentlyOwned: boolean;
  /** Null for what has no end. */
  trialEndsOn: string | null;
  expiresAt: string | null;
  /** "store", "vip", "svip", "role", "performer" and others. */
  source: string;
  /** Cannot be put on at present. */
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
  /** Why it is not. */
  reason?: string;
  /** Older servers send the four flat fields. */
  pricing?: {
    days7?: CustomIdPrice;
    days30?: CustomIdPrice;
    gold7d?: number;
    gold30d?: number;
    sc7d?: number;
    sc30d?: number;
  };
}
