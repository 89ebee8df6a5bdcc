import type { StoreCategory } from '@/shared/wire/store';

export type StoreTab = StoreCategory | 'custom_id' | 'rings';

/** Each tab with its translation key and fallback text. */
export const TABS: [tab: StoreTab, labelKey: string, fallback: string][] = [
  ['frame', 'Frames', 'Frames'],
  ['chat_bubble_skin', 'tabBubbles', 'Chat Bubbles'],
  ['entrance_animation', 'Rides', 'Rides'],
  ['room_theme', 'roomThemes', 'Room Themes'],
  ['mic_theme', 'waves', 'Waves'],
  ['custom_id', '', 'Custom ID'],
  ['rings', 'rings', 'Rings'],
  ['profile_theme', 'profileThemes', 'Profile Themes'],
];
