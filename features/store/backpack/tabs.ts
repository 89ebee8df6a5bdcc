import type { EquipSlot, UserInventory } from '@/shared/wire/store';
import type { IconName } from '@/ui/icon';

export type WardrobeTab = 'frames' | 'bubbles' | 'rides' | 'waves' | 'themes';
export type BackpackTab = WardrobeTab | 'vouchers';

export const TABS: { key: BackpackTab; label: string; icon: IconName }[] = [
  { key: 'frames', label: 'Frames', icon: 'sparkles' },
  { key: 'bubbles', label: 'Bubbles', icon: 'chatbubble-ellipses' },
  { key: 'rides', label: 'Rides', icon: 'rocket' },
  { key: 'waves', label: 'Waves', icon: 'pulse' },
  { key: 'themes', label: 'Themes', icon: 'color-palette' },
  { key: 'vouchers', label: 'Items', icon: 'cube' },
];

/** The slot in which a tab's items are worn, and their list in the inventory. */
export const PLACES: Record<WardrobeTab, [slot: EquipSlot, list: keyof UserInventory]> = {
  frames: ['frame', 'frames'],
  bubbles: ['bubble', 'bubbles'],
  rides: ['ride', 'rides'],
  waves: ['micWave', 'micWaves'],
  themes: ['profileTheme', 'profileThemes'],
};
