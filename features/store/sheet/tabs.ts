import type { StoreCategory } from '@/shared/wire/store';

export type StoreTab = StoreCategory | 'custom_id' | 'rings';

/** Key of the text, and what it says where there is none. */
export const TABS: [tab: StoreTab, label: string, otherwise: string][] = [
  ['frame', 'Frames', 'Frames'],
  ['chat_bubble_skin', 'tabBubbles', 'Chat Bubbles'],
  ['entrance_animation', 'Rides', 'Rides'],
  ['room_theme', 'roomThemes', 'Room Themes'],
  ['mic_theme', 'waves', 'Waves'],
  ['custom_id', '', 'Custom ID'],
  ['rings', 'rings', 'Rings'],
  ['profile_theme', 'profileThemes', 'Profile Themes'],
];
