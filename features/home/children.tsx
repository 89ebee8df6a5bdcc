// Parts of the home tab that belong to other features, with the props that the screen gives them.
import type { ComponentType } from 'react';
import { EventsCarousel } from '@/features/campaigns/events-carousel';
import { ExploreRankingCards } from '@/features/rankings/explore-ranking-cards';
import type { UserIdentity } from '@/shared/wire/identity';
import { onDemand } from '@/ui/on-demand';

interface SheetProps {
  visible: boolean;
  onClose: () => void;
}

/** The category that the ranking boards open with. */
export type RankingCategory = 'love' | 'glory' | 'power';

interface HomeChildren {
  EventsCarousel: ComponentType<{
    /** The list's side margin. The carousel extends across it to the edges of the screen. */
    bleed: number;
  }>;
  ExploreRankingCards: ComponentType<{
    onOpenLove: () => void;
    onOpenGlory: () => void;
    onOpenPower: () => void;
  }>;
  RoomEventsTab: ComponentType<{
    isFocused: boolean;
    onJoinRoom: (roomId: string) => void;
    ownedRooms: { id: string; roomName: string }[];
  }>;
  DailyRewardsModal: ComponentType<SheetProps>;
  UniversalSearchSheet: ComponentType<SheetProps>;
  LeaderboardModal: ComponentType<SheetProps & { category: RankingCategory }>;
  HostCenterModal: ComponentType<SheetProps>;
  /** Greets the user by name. */
  WelcomeRewardModal: ComponentType<SheetProps & { user?: UserIdentity }>;
}

export const homeChildren: HomeChildren = {
  EventsCarousel,
  ExploreRankingCards,
  RoomEventsTab: onDemand(() =>
    import('@/features/room-events/room-events-tab').then((code) => code.RoomEventsTab),
  ),
  DailyRewardsModal: onDemand(() =>
    import('@/features/rewards/daily-rewards-modal').then((code) => code.DailyRewardsModal),
  ),
  LeaderboardModal: onDemand(() =>
    import('@/features/rankings/leaderboard-modal').then((code) => code.LeaderboardModal),
  ),
  UniversalSearchSheet: onDemand(() =>
    import('@/features/search/universal-search-sheet').then((code) => code.UniversalSearchSheet),
  ),
  HostCenterModal: onDemand(() =>
    import('@/features/agencies/host-center-modal').then((code) => code.HostCenterModal),
  ),
  WelcomeRewardModal: onDemand(() =>
    import('@/features/rewards/welcome-reward-modal').then((code) => code.WelcomeRewardModal),
  ),
};
