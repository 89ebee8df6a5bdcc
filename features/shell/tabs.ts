import type { IconName } from '@/ui/icon';

/** The five places of the signed-in home, in the order of the bar. */
export const TABS = [
  { route: 'friends', label: 'Social', icon: 'people' },
  { route: 'messages', label: 'Messages', icon: 'chatbubbles' },
  { route: 'index', label: 'Explore', icon: 'home' },
  { route: 'games', label: 'Games', icon: 'game-controller' },
  { route: 'profile', label: 'Me', icon: 'person' },
] as const satisfies readonly { route: string; label: string; icon: IconName }[];

export type TabRoute = (typeof TABS)[number]['route'];
