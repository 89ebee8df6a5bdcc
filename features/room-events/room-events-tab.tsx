// The events of all rooms, and those that the user hosts or follows.
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { tapFirmly } from '@/lib/platform/haptics';
import { retryFailedLoads } from '@/lib/query-client';
import type { RoomEvent } from '@/shared/wire/room-event';
import { AppBackground } from '@/ui/app-background';
import { Icon } from '@/ui/icon';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ErrorState } from '@/ui/primitives/error-state';
import { colors, spacing } from '@/ui/theme';
import type { MineTab } from './api';
import { CreateRoomEventModal } from './create-room-event-modal';
import { RoomEventDetailModal } from './room-event-detail-modal';
import { EventList } from './tab/event-list';
import { type EventView, rowsOf } from './tab/event-rows';
import { LoadingCards } from './tab/loading-cards';
import { TypeFilters } from './tab/type-filters';
import { useEventClock, useEventLists } from './tab/use-event-lists';
import { MineToggle, ViewTabs } from './tab/view-tabs';
import { refreshEventLists, toggleSubscription } from './toggle-subscription';

interface RoomEventsTabProps {
  isFocused?: boolean;
  onJoinRoom: (roomId: string) => void;
  ownedRooms?: { id: string; roomName: string }[];
}

const NO_ROOMS: { id: string; roomName: string }[] = [];

export function RoomEventsTab({ isFocused = true, onJoinRoom, ownedRooms = NO_ROOMS }: RoomEventsTabProps) {
  const [view, setView] = useState<EventView>('explore');
  const [type, setType] = useState('');
  const [mineTab, setMineTab] = useState<MineTab>('hosting');
  const [isCreating, setCreating] = useState(false);
  const [selected, setSelected] = useState<RoomEvent | null>(null);
  const { lists, isLoading, isFailed, isRefetching, refetch } = useEventLists({
    isFocused,
    view,
    type,
    mineTab,
  });
  const now = useEventClock(isFocused, view, lists);

  const shown = view === 'mine' ? lists.mine : [...lists.live, ...lists.upcoming];
  const isEmpty = shown.length === 0;
  const create = () => setCreating(true);
  // The lists of the other view may be out of date.
  const listed = shown.find(({ id }) => id === selected?.id);
  // An event that leaves the lists keeps its last known state.
  if (listed && listed !== selected) setSelected(listed);
  // But if it has left the list of subscribed events, its reminder has ended.
  if (!listed && selected?.isSubscribed && view === 'mine' && mineTab === 'subscribed')
    setSelected({ ...selected, isSubscribed: false });
  return (
    <AppBackground>
      <ViewTabs view={view} onView={setView} onCreate={isEmpty ? undefined : create} />
      {view === 'mine' && <MineToggle tab={mineTab} onTab={setMineTab} />}
      {isLoading ? (
        <LoadingCards />
      ) : isEmpty ? (
        <ScrollView contentContainerStyle={styles.empty}>
          {/* Without the filters, there would be no way back from a type that has no events. */}
          {view === 'explore' && type !== '' && (
            <View style={styles.filters}>
              <TypeFilters type={type} onType={setType} />
            </View>
          )}
          {isFailed ? (
            <ErrorState onRetry={retryFailedLoads} />
          ) : (
            <NoEvents list={view === 'mine' ? mineTab : 'explore'} onCreate={create} />
          )}
        </ScrollView>
      ) : (
        <EventList
          rows={rowsOf(view, lists)}
          isFailed={isFailed}
          now={now}
          type={type}
          onType={setType}
          isRefreshing={isRefetching}
          onRefresh={refetch}
          onOpen={setSelected}
          onJoin={onJoinRoom}
          onToggleSubscribe={toggleSubscription}
        />
      )}
      <CreateRoomEventModal
        visible={isCreating}
        onClose={() => setCreating(false)}
        onCreated={refreshEventLists}
        ownedRooms={ownedRooms}
      />
      <RoomEventDetailModal
        event={selected}
        visible={selected !== null}
        onClose={() => setSelected(null)}
        onJoin={onJoinRoom}
        onToggleSubscribe={toggleSubscription}
        onEventUpdated={refreshEventLists}
      />
    </AppBackground>
  );
}

function NoEvents({ list, onCreate }: { list: 'explore' | MineTab; onCreate: () => void }) {
  const { t } = useTranslation('events');
  const texts = {
    explore: [t('noUpcomingEvents'), t('noUpcomingEventsDesc')],
    hosting: [t('noHostedEvents'), t('noMineEventsDesc')],
    subscribed: [t('noSubscribedEvents'), t('noMineEventsDesc')],
  };
  const [title = '', description] = texts[list];
  return (
    <EmptyState
      icon={<Icon name="calendar" size={30} color={colors.accent.gold} />}
      title={title}
      description={description}
      actionLabel={`+ ${t('createEvent')}`}
      onAction={() => {
        tapFirmly();
        onCreate();
      }}
    />
  );
}

const styles = StyleSheet.create({
  empty: { flexGrow: 1, paddingBottom: 100 },
  filters: { paddingHorizontal: spacing.md, paddingTop: 12 },
});
