// Sorts and describes the user's items for the backpack.
import type { InventoryItem, UserInventory } from '@/shared/wire/store';
import { FALLBACK_PROFILE_THEMES } from '../fallback-profile-themes';
import { PLACES, type WardrobeTab } from './tabs';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

interface Remembered {
  /** Themes that this phone remembers, because the server doesn't list them. */
  ownedItemIds: readonly string[];
  activeProfileTheme: string | null;
  /** From the user's own record. */
  profileTheme?: string | null;
}

const rememberedThemes = ({ ownedItemIds, activeProfileTheme, profileTheme }: Remembered): InventoryItem[] =>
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

/** Sorts SVIP items first, then VIP items, equipped ones, those of a role, and the rest. */
function rankOf({ source, assetKey, isEquipped }: InventoryItem): number {
  if (source === 'svip' || assetKey.startsWith('svip')) return 1;
  if (source === 'vip' || assetKey.startsWith('vip')) return 2;
  if (isEquipped) return 3;
  return source === 'role' ? 4 : 5;
}

export function itemsOf(
  inventory: UserInventory | undefined,
  tab: WardrobeTab,
  remembered: Remembered,
): InventoryItem[] {
  if (!inventory) return [];
  const isOfThemes = tab === 'themes';
  const held = inventory[PLACES[tab][1]] ?? (isOfThemes ? rememberedThemes(remembered) : []);
  const isWorn = ({ isEquipped, assetKey }: InventoryItem) =>
    isEquipped || assetKey === remembered.activeProfileTheme;
  const items = isOfThemes ? held.map((item) => ({ ...item, isEquipped: isWorn(item) })) : held;
  return [...items].sort(
    (a, b) => rankOf(a) - rankOf(b) || a.name.localeCompare(b.name, undefined, { numeric: true }),
  );
}

/** How long the user has an item, as a text. */
export function termOf({ locked, source, trialEndsOn }: InventoryItem, now: number): string {
  if (locked) return '🔒 Locked';
  if (source === 'svip') return 'While SVIP lasts';
  if (source === 'vip') return 'While VIP lasts';
  if (!trialEndsOn) return 'Permanent';
  const left = Date.parse(trialEndsOn) - now;
  if (left <= 0) return 'Expired';
  return left >= DAY_MS ? `${Math.floor(left / DAY_MS)}d left` : `${Math.ceil(left / HOUR_MS)}h left`;
}

export const hasTerm = ({ source, trialEndsOn }: InventoryItem): boolean =>
  !!trialEndsOn || source === 'vip' || source === 'svip';
