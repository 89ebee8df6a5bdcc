/*
 * Sets the order and labels of the store's chips; the keys are the store categories with "all" and
 * "rings" added to them.
 */
import type { StoreCategory } from '@/shared/wire/store';

export type StoreChip = 'all' | 'rings' | StoreCategory;

export const CHIPS: { key: StoreChip; label: string }[] = [
  { key: 'all', label: 'All' },
  { key: 'frame', label: 'Frames' },
  { key: 'rings', label: 'Rings' },
  { key: 'entrance_animation', label: 'Rides' },
  { key: 'chat_bubble_skin', label: 'Bubbles' },
  { key: 'profile_theme', label: 'Profile Themes' },
  { key: 'room_theme', label: 'Themes' },
  { key: 'mic_theme', label: 'Waves' },
];
