// Places that the application leads to while their own screens are still being built.
import type { IconName } from '@/ui/icon';

interface Place {
  title: string;
  icon: IconName;
  line: string;
}

export const places = {
  admin: { title: 'Admin', icon: 'shield', line: 'The tools of the team will be found here.' },
  agency: { title: 'Agency', icon: 'business', line: 'Agencies and their hosts will meet here.' },
  blindDate: { title: 'Blind Date', icon: 'heart', line: 'Soon somebody new will wait for you here.' },
  chat: { title: 'Chat', icon: 'chatbubble-ellipses', line: 'Your conversation will open here soon.' },
  clan: { title: 'Family', icon: 'people', line: 'Found a family or join one: soon, right here.' },
  event: { title: 'Event', icon: 'trophy', line: 'The stage for this event is being built.' },
  events: { title: 'Events', icon: 'calendar', line: 'Parties, races and prizes will be announced here.' },
  invite: { title: 'Invite Friends', icon: 'person-add', line: 'Soon you can bring your friends along.' },
  ludo: { title: 'Ludo', icon: 'game-controller', line: 'The board is being set up.' },
  moderation: { title: 'Moderation', icon: 'shield', line: 'Reports will be looked after here.' },
  powerConsole: { title: 'Power Console', icon: 'flash', line: 'Special powers are not handed out yet.' },
  room: { title: 'Voice Room', icon: 'mic', line: 'The room is being prepared for its guests.' },
  roomCreate: { title: 'My Room', icon: 'home', line: 'Soon you can open a room of your own here.' },
  settings: { title: 'Settings', icon: 'settings', line: 'Your settings will be found here soon.' },
  shareWin: { title: 'Share & Win', icon: 'gift', line: 'The prizes are still being packed.' },
  support: { title: 'Help & Support', icon: 'help-circle', line: 'Soon you can write to us from here.' },
  teenPatti: { title: 'Teen Patti', icon: 'card', line: 'The cards are being shuffled.' },
} as const satisfies Record<string, Place>;

export type PlaceName = keyof typeof places;
