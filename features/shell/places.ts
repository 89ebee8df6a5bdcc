// Places that the application leads to while their own screens are still being built.
import type { IconName } from '@/ui/icon';

interface Place {
  title: string;
  icon: IconName;
  line: string;
}

export const places = {
  chat: { title: 'Chat', icon: 'chatbubble-ellipses', line: 'Your conversation will open here soon.' },
  ludo: { title: 'Ludo', icon: 'game-controller', line: 'The board is being set up.' },
  room: { title: 'Voice Room', icon: 'mic', line: 'The room is being prepared for its guests.' },
  roomCreate: { title: 'My Room', icon: 'home', line: 'Soon you can open a room of your own here.' },
  settings: { title: 'Settings', icon: 'settings', line: 'Your settings will be found here soon.' },
  support: { title: 'Help & Support', icon: 'help-circle', line: 'Soon you can write to us from here.' },
} as const satisfies Record<string, Place>;

export type PlaceName = keyof typeof places;
