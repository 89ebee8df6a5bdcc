// What stands on the shelves of the store, what it costs, and what the user has of it already.
import { withoutPerm } from '@/shared/equip-slots';
import type { RoomTheme } from '@/shared/wire/room-administration';
import type { InventoryItem, RentalDays, StoreCategory, StoreItem, UserInventory } from '@/shared/wire/store';
import { FALLBACK_PROFILE_THEMES } from './fallback-profile-themes';

/** Room themes that the catalogue lists among the rides. */
const SCENERY = /alley|forest|aerial|waterfall|pagoda/i;

function isForRent({ assetKey = '', category, durationDays, name }: StoreItem): boolean {
  if (assetKey.endsWith('_perm')) return false;
  if (category === 'room_theme' || category === 'mic_theme') return durationDays != null;
  return category !== 'entrance_animation' || !(assetKey.startsWith('zefa_theme_') || SCENERY.test(name));
}

/** What can be rented; a catalogue without profile themes gets those that the application has pictures of. */
export function forRent(catalogue: readonly StoreItem[], withProfileThemes: boolean): StoreItem[] {
  const lacksThemes = withProfileThemes && !catalogue.some(({ category }) => category === 'profile_theme');
  return [...catalogue, ...(lacksThemes ? FALLBACK_PROFILE_THEMES : [])].filter(isForRent);
}

const SVIP_RIDES =
  /^svip|maserati|superbike|sheikh_limousine|fire_horse|red_carpet_car|fire_tiger|ice_qilin|jade_elephant|white_phoenix|red_supercar_flames/;
const VIP_RIDES = /^vip|crystal_ice_tiger|crystal_pegasus|golden_lion|pink_phoenix|golden_eagle|pirate_ship/;

const classOf = ({ assetKey }: StoreItem) =>
  SVIP_RIDES.test(assetKey) ? 1 : VIP_RIDES.test(assetKey) ? 2 : 3;

/** One shelf of the sheet. The noblest rides stand in front. */
export function shelfOf(catalogue: readonly StoreItem[], category: StoreCategory): StoreItem[] {
  const shelf = forRent(catalogue, category === 'profile_theme').filter((item) => item.category === category);
  if (category !== 'entrance_animation') return shelf;
  return shelf.sort((a, b) => classOf(a) - classOf(b) || (a.sortOrder ?? 0) - (b.sortOrder ?? 0));
}

/** A month costs as much as three weeks. */
const timesAWeek = (days: RentalDays): number => (days === 30 ? 3 : 1);

export function priceOf({ coinCost = 0, superCoinCost }: StoreItem, days: RentalDays = 7) {
  const times = timesAWeek(days);
  return { gold: coinCost * times, superCoins: (superCoinCost ?? Math.ceil(coinCost / 2)) * times };
}

export const hasEnded = ({ trialEndsOn }: InventoryItem, now: number): boolean =>
  !!trialEndsOn && Date.parse(trialEndsOn) <= now;

interface Possessions {
  inventory?: UserInventory;
  roomThemes?: RoomTheme[];
  /** Ids and keys that this phone remembers. */
  remembered: readonly string[];
}

/** Tells what need not be rented now, and what of it ends. What has ended can be rented again. */
export function ownershipOf({ inventory, roomThemes = [], remembered }: Possessions, now: number) {
  const running = Object.values(inventory ?? {})
    .flat()
    .filter((item: InventoryItem) => !hasEnded(item, now));
  const owned = new Set([
    ...running.map(({ assetKey }) => assetKey),
    ...roomThemes.filter(({ ownership }) => ownership.state !== 'locked').map(({ key }) => key),
  ]);
  const rented = new Set([
    ...running.filter(({ trialEndsOn }) => trialEndsOn).map(({ assetKey }) => assetKey),
    ...roomThemes.filter(({ ownership }) => ownership.state === 'trial').map(({ key }) => key),
  ]);
  const own = new Set(remembered);
  // The phone's memory counts only where the server says nothing.
  const isUntold = (category: string) =>
    (category === 'mic_theme' && !inventory?.micWaves) ||
    (category === 'profile_theme' && !inventory?.profileThemes);
  return {
    isOwned: ({ assetKey, category }: Pick<StoreItem, 'assetKey' | 'category'>): boolean =>
      [assetKey, withoutPerm(assetKey)].some((key) => owned.has(key) || (isUntold(category) && own.has(key))),
    isRented: ({ assetKey }: Pick<StoreItem, 'assetKey'>): boolean => rented.has(assetKey),
  };
}
