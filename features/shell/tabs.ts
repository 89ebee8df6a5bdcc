import type { ComponentType } from 'react';
import {
  ExploreCenterpieceIcon,
  GamesTabIcon,
  MessagesTabIcon,
  MeTabIcon,
  SocialTabIcon,
  type TabIconProps,
} from './tab-bar/tab-icons';

export interface Tab {
  route: string;
  label: string;
  icon: ComponentType<TabIconProps>;
  /** Drawn larger, in the middle of the bar. */
  isCenterpiece?: boolean;
  hasUnreadBadge?: boolean;
}

/** The tabs of the signed-in home, in the order of the bar. */
export const TABS: readonly Tab[] = [
  { route: 'friends', label: 'Social', icon: SocialTabIcon },
  { route: 'messages', label: 'Messages', icon: MessagesTabIcon, hasUnreadBadge: true },
  { route: 'index', label: 'Explore', icon: ExploreCenterpieceIcon, isCenterpiece: true },
  { route: 'games', label: 'Games', icon: GamesTabIcon },
  { route: 'profile', label: 'Me', icon: MeTabIcon },
];
