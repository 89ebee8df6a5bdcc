import type { EquipSlot } from './wire/store';

const SLOTS: Record<string, EquipSlot | undefined> = {
  frame: 'frame',
  chat_bubble_skin: 'bubble',
  entrance_animation: 'ride',
  mic_theme: 'micWave',
  profile_theme: 'profileTheme',
} satisfies Partial<Record<string, EquipSlot>>;

/** Where an item of this category is worn. A room theme is worn by a room, not by its owner. */
export const equipSlotForCategory = (category: string): EquipSlot | null =>
  (Object.hasOwn(SLOTS, category) && SLOTS[category]) || null;

/** The key of a cosmetic without the mark of its lasting form. */
export const withoutPerm = (assetKey: string): string => assetKey.replace(/_perm$/, '');
