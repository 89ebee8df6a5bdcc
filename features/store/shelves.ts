// What the store offers in each category, what it costs, and what the user already has.
import { withoutPerm } from '@/shared/equip-slots';
import type { RoomTheme } from '@/shared/wire/room-administration';
import type { InventoryItem, RentalDays, StoreCategory, StoreItem, UserInventory } from '@/shared/wire/store';
import { FALLBACK_PROFILE_THEMES } from './fallback-profile-themes';

/** Names of room themes that the catalogue wrongly lists as rides. */
const SCENERY = /alley|forest|aerial|waterfall|pagoda/i;

function isForRent({ assetKey = '', category, durationDays, name }: StoreItem): boolean {
  if (assetKey.endsWith('_perm')) return false;
  if (category === 'room_theme' || category === 'mic_theme') return durationDays != null;
  return category !== 'entrance_animation' || !(assetKey.startsWith('zefa_theme_') || SCENERY.test(name));
}

/** Items that can be rented. `withProfileThemes` adds the built-in profile themes if the catalogue has none. */
export function forRent(catalogue: readonly StoreItem[], withProfileThemes: boolean): StoreItem[] {
  const lacksThemes = withProfileThemes && !catalogue.some(({ category }) => category === 'profile_theme');
  return [...catalogue, ...(lacksThemes ? FALLBACK_PROFILE_THEMES : [])].filter(isForRent);
}

const SVIP_RIDES =
  /^svip|maserati|superbike|sheikh_limousine|fire_horse|red_carpet_car|fire_tiger|ice_qilin|jade_elephant|white_phoenix|red_supercar_flames/;
const VIP_RIDES = /^vip|crystal_ice_tiger|crystal_pegasus|golden_lion|pink_phoenix|golden_eagle|pirate_ship/;

const classOf = ({ assetKey }: StoreItem) =>
  SVIP_RIDES.test(assetKey) ? 1 : VIP_RIDES.test(assetKey) ? 2 : 3;

/** The items of one tab. SVIP rides come first, then VIP rides. */
export function shelfOf(catalogue: readonly StoreItem[], category: StoreCategory): StoreItem[] {
  const shelf = forRent(catalogue, category === 'profile_theme').filter((item) => item.category === category);
  if (category !== 'entrance_animation') return shelf;
  return shelf.sort((a, b) => classOf(a) - classOf(b) || (a.sortOrder ?? 0) - (b.sortOrder ?? 0));
}

/** A month costs as much as three weeks. */
const weeksCharged = (days: RentalDays): number => (days === 30 ? 3 : 1);

export function priceOf({ coinCost = 0, superCoinCost }: StoreItem, days: RentalDays = 7) {
  const weeks = weeksCharged(days);
  return { gold: coinCost * weeks, superCoins: (superCoinCost ?? Math.ceil(coinCost / 2)) * weeks };
}

const hasEnded = ({ trialEndsOn }: InventoryItem, now: number): boolean =>
  !!trialEndsOn && Date.parse(trialEndsOn) <= now;

type KeyedItem = Pick<StoreItem, 'assetKey' | 'category'>;

interface Possessions {
  inventory?: UserInventory;
  roomThemes?: RoomTheme[];
  /** Ids and asset keys that this phone remembers. */
  remembered: readonly string[];
}

/** Tells which items the user already has. Expired ones don't count. */
export function ownershipOf({ inventory, roomThemes = [], remembered }: Possessions, now: number) {
  const running = Object.values(inventory ?? {})
    .flat()
    .filter((item: InventoryItem) => !hasEnded(item, now));
  const owned = new Set([
    ...running.map(({ assetKey }) => assetKey),
    ...roomThemes.filter(({ ownership }) => ownership.state !== 'locked').map(({ key }) => key),
  ]);
  const rememberedKeys = new Set(remembered);
  // The phone's memory only counts for categories that the server doesn't list.
  const isUnlisted = (category: string) =>
    (category === 'mic_theme' && !inventory?.micWaves) ||
    (category === 'profile_theme' && !inventory?.profileThemes);
  /**
   * The user's asset key for an item. Permanent items have their own key, which ends in "_perm". Undefined if the user
   * doesn't have the item.
   */
  const ownKeyOf = ({ assetKey, category }: KeyedItem): string | undefined => {
    // Without an asset key, items can't be told apart.
    const keys = assetKey ? [assetKey, withoutPerm(assetKey), `${assetKey}_perm`] : [];
    return keys.find((key) => owned.has(key) || (isUnlisted(category) && rememberedKeys.has(key)));
  };
  return { ownKeyOf, isOwned: (item: KeyedItem): boolean => ownKeyOf(item) !== undefined };
}
