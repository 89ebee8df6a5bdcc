import type { EquipSlot } from './wire/store';

const SLOTS: Record<string, EquipSlot | undefined> = {
  frame: 'frame',
  chat_bubble_skin: 'bubble',
  entrance_animation: 'ride',
  mic_theme: 'micWave',
  profile_theme: 'profileTheme',
} satisfies Partial<Record<string, EquipSlot>>;

/** The fields of user records that contain the equipped items. */
export const WORN_FIELDS = {
  frame: 'avatarFrame',
  bubble: 'chatBubble',
  ride: 'entryRide',
  micWave: 'micWave',
  profileTheme: 'profileTheme',
} as const satisfies Record<EquipSlot, string>;

/** The slot for items of this category. Null if users don't wear them, as with room themes. */
export const equipSlotForCategory = (category: string): EquipSlot | null =>
  (Object.hasOwn(SLOTS, category) && SLOTS[category]) || null;

/** The key without the ending "_perm", which marks the permanent version. */
export const withoutPerm = (assetKey: string): string => assetKey.replace(/_perm$/, '');
