// Sorts and describes the user's items for the backpack.
import type { InventoryItem, UserInventory } from '@/shared/wire/store';
import { FALLBACK_PROFILE_THEMES } from '../fallback-profile-themes';
import { PLACES, type WardrobeTab } from './tabs';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/** Themes that this phone or the profile knows. Some servers leave them out of the inventory. */
interface KnownThemes {
  /** Ids and asset keys of the items that the user has according to this phone. */
  ownedItemIds: readonly string[];
  /** Asset key of the theme that is equipped according to this phone. */
  activeProfileTheme: string | null;
  /** Asset key of the theme that is equipped according to the user's profile. */
  profileTheme?: string | null;
}

const themesOf = ({ ownedItemIds, activeProfileTheme, profileTheme }: KnownThemes): InventoryItem[] =>
  FALLBACK_PROFILE_THEMES.filter(
    ({ id, assetKey }) =>
      ownedItemIds.includes(assetKey) || ownedItemIds.includes(id) || assetKey === activeProfileTheme,
  ).map(({ id, name, assetKey }) => ({
    id,
    name,
    assetKey,
    category: 'profile_theme',
    previewUrl: '',
    asset: null,
    bubbleStyleId: null,
    isEquipped: assetKey === activeProfileTheme || assetKey === profileTheme,
    isPermanentlyOwned: false,
    trialEndsOn: null,
    expiresAt: null,
    source: 'store',
    locked: false,
  }));

/** The order of the groups: SVIP items, VIP items, equipped ones, those that come with a role, the rest. */
function groupOf({ source, assetKey, isEquipped }: InventoryItem): number {
  if (source === 'svip' || assetKey.startsWith('svip')) return 1;
  if (source === 'vip' || assetKey.startsWith('vip')) return 2;
  if (isEquipped) return 3;
  return source === 'role' ? 4 : 5;
}

export function itemsOf(
  inventory: UserInventory | undefined,
  tab: WardrobeTab,
  knownThemes: KnownThemes,
): InventoryItem[] {
  if (!inventory) return [];
  const isThemesTab = tab === 'themes';
  const [, listName] = PLACES[tab];
  const owned = inventory[listName] ?? (isThemesTab ? themesOf(knownThemes) : []);
  const isEquippedTheme = ({ isEquipped, assetKey }: InventoryItem) =>
    isEquipped || assetKey === knownThemes.activeProfileTheme;
  const items = isThemesTab ? owned.map((item) => ({ ...item, isEquipped: isEquippedTheme(item) })) : owned;
  return [...items].sort(
    (a, b) => groupOf(a) - groupOf(b) || a.name.localeCompare(b.name, undefined, { numeric: true }),
  );
}

/** The text that says how long the user can still use an item. */
export function termOf({ locked, source, trialEndsOn }: InventoryItem, now: number): string {
  if (locked) return '🔒 Locked';
  if (source === 'svip') return 'While SVIP lasts';
  if (source === 'vip') return 'While VIP lasts';
  if (!trialEndsOn) return 'Permanent';
  const left = Date.parse(trialEndsOn) - now;
  if (left <= 0) return 'Expired';
  return left >= DAY_MS ? `${Math.floor(left / DAY_MS)}d left` : `${Math.ceil(left / HOUR_MS)}h left`;
}

/** Whether the item is lost at some time: on a date, or together with the rank. */
export const hasTerm = ({ source, trialEndsOn }: InventoryItem): boolean =>
  !!trialEndsOn || source === 'vip' || source === 'svip';
