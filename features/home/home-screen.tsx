import { router } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { useOwnRecord } from '@/features/users/use-own-record';
import { retryFailedLoads } from '@/lib/query-client';
import { AppBackground } from '@/ui/app-background';
import { ErrorState } from '@/ui/primitives/error-state';
import { useTopInset } from '@/ui/safe-insets';
import { spacing } from '@/ui/theme';
import { homeChildren } from './children';
import { ExploreHeader } from './explore/explore-header';
import { CardSkeletons, NoRoomsHere, NothingFollowed } from './explore/no-rooms';
import { RoomList } from './explore/room-list';
import { useExploreRooms } from './explore/use-explore-rooms';
import { useRegion } from './explore/use-region';
import { useReloadOnReturn } from './explore/use-reload-on-return';
import { MineHeader } from './mine/mine-header';
import type { OwnRoom } from './mine/studio-card';
import { reloadMine, reloadOwnRoom, useMine } from './mine/use-mine';
import { friendsOnMic, mineRows } from './rules/mine-list';
import { HomeSheets, type OpenSheets } from './sheets/home-sheets';
import { useDailyRewards } from './sheets/use-daily-rewards';
import { type HomeTab, HomeTopBar } from './top-bar/home-top-bar';
import { useExitOnDoubleBack } from './top-bar/use-exit-on-double-back';

export { shouldShowWelcomeReward } from './rules/rewards';

const SMALL_BELOW = 375;
const ALL_CLOSED: OpenSheets = { search: false, hostCenter: false, ranking: null };

/** The first tab: rooms to enter, and friends to join. */
export function HomeScreen() {
  const isSmall = useWindowDimensions().width < SMALL_BELOW;
  const margin = isSmall ? 12 : spacing.md;
  const top = useTopInset();
  const [tab, setTab] = useState<HomeTab>('explore');
  const [subFilter, setSubFilter] = useState('all');
  const [sheets, setSheets] = useState(ALL_CLOSED);
  const change = (changes: Partial<OpenSheets>) => setSheets((open) => ({ ...open, ...changes }));

  const { user } = useOwnRecord();
  const rewards = useDailyRewards(sheets.search || sheets.hostCenter || sheets.ranking !== null);
  const { regions, region, pick, isUndecided } = useRegion(user?.country);
  const explore = useExploreRooms(region, subFilter, !isUndecided);
  const isMine = tab === 'mine';
  const mine = useMine(isMine);
  const { ownRoom, subscribed, friends } = mine;
  useReloadOnReturn(tab, region, subFilter);
  useExitOnDoubleBack();

  const isFailed = explore.isFailed || (isMine && mine.isFailed);
  const isLoading = explore.isPending || (isMine && mine.isPending);
  const explored = explore.rooms ?? [];
  const rooms = isMine ? mineRows(subscribed ?? [], explored, friends ?? []) : explored;
  const open = (roomId: string) => void openRoom(roomId);

  const handleRefresh = () =>
    Promise.all([reloadOwnRoom(), isMine ? reloadMine() : explore.refetch()]).then(() => {});

  const nothing = isLoading ? (
    <CardSkeletons isSmall={isSmall} />
  ) : isFailed ? (
    <ErrorState onRetry={retryFailedLoads} />
  ) : isMine ? (
    <NothingFollowed onExplore={() => setTab('explore')} />
  ) : (
    <NoRoomsHere ownRoomId={ownRoom?._id} onOpenRoom={open} />
  );

  const header = isMine ? (
    <MineHeader
      margin={margin}
      ownRoom={ownRoom}
      subscribedCount={subscribed?.length}
      friends={friends && explore.rooms && friendsOnMic(friends, explored)}
      isLoading={isLoading}
      onOpenRoom={open}
      onOpenHostCenter={() => change({ hostCenter: true })}
    />
  ) : (
    <ExploreHeader
      margin={margin}
      regions={regions}
      region={region}
      onPickRegion={pick}
      subFilter={subFilter}
      onPickSubFilter={setSubFilter}
      onOpenRanking={(ranking) => change({ ranking })}
    />
  );

  return (
    <AppBackground>
      <View style={[styles.screen, { paddingTop: top + 6 }]}>
        <View style={{ paddingHorizontal: margin }}>
          <HomeTopBar
            tab={tab}
            onTabChange={setTab}
            onSearch={() => change({ search: true })}
            onReward={() => rewards.setOpen(true)}
            onHome={() => (ownRoom ? open(ownRoom._id) : router.push('/room-create'))}
          />
        </View>
        <HomeMainTabContent mainTab={tab} myRoom={ownRoom} onJoinRoom={open}>
          <RoomList
            listKey={tab}
            rooms={rooms}
            margin={margin}
            isLoading={isLoading}
            isLoadingMore={!isMine && explore.isLoadingMore}
            onEnd={() => {
              if (!isMine) void explore.loadMore();
            }}
            onRefresh={handleRefresh}
            nothing={nothing}
            isFailed={isMine && isFailed}
            header={header}
          />
        </HomeMainTabContent>
      </View>
      <HomeSheets open={sheets} onChange={change} rewards={rewards} />
    </AppBackground>
  );
}

interface HomeMainTabContentProps {
  mainTab: HomeTab;
  myRoom?: OwnRoom | null;
  onJoinRoom?: (roomId: string) => void;
  children: ReactNode;
}

/** Shows the events of room owners on the events tab, and the list of rooms on the others. */
export function HomeMainTabContent({
  mainTab,
  myRoom,
  onJoinRoom = () => {},
  children,
}: HomeMainTabContentProps) {
  if (mainTab !== 'events') return children;
  const { RoomEventsTab } = homeChildren;
  const ownedRooms = myRoom ? [{ id: myRoom._id, roomName: myRoom.roomName }] : [];
  return <RoomEventsTab isFocused onJoinRoom={onJoinRoom} ownedRooms={ownedRooms} />;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
