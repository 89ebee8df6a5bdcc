import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { goBackOrParent } from '@/lib/navigation';
import { AppBackground } from '@/ui/app-background';
import { colors } from '@/ui/theme';
import { getRoomEventById, ROOM_EVENT_KEYS, untilNextChange } from './api';
import { RoomEventDetailModal } from './room-event-detail-modal';
import { refreshEventLists, toggleSubscription } from './toggle-subscription';

const leave = () => goBackOrParent('/(tabs)');

/** Links to an event open this screen. */
export function RoomEventScreen({ eventId = '' }: { eventId: string | undefined }) {
  const { data: event, error } = useQuery({
    queryKey: ROOM_EVENT_KEYS.one(eventId),
    queryFn: () => getRoomEventById(eventId),
    enabled: eventId !== '',
    refetchInterval: ({ state }) => (state.data ? untilNextChange([state.data], state.dataUpdatedAt) : false),
  });
  const isMissing = !event && (error !== null || eventId === '');
  useEffect(() => {
    if (isMissing) leave();
  }, [isMissing]);

  return (
    <AppBackground style={styles.screen}>
      {!event && <ActivityIndicator size="large" color={colors.accent.gold} />}
      <RoomEventDetailModal
        event={event}
        visible={event !== undefined}
        onClose={leave}
        onJoin={openRoom}
        onToggleSubscribe={toggleSubscription}
        onEventUpdated={refreshEventLists}
      />
    </AppBackground>
  );
}

const styles = StyleSheet.create({ screen: { alignItems: 'center', justifyContent: 'center' } });
