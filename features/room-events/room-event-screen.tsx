import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { openRoom } from '@/features/room-session/open-room';
import { t } from '@/lib/i18n/i18n';
import { showOutcome } from '@/lib/server-error';
import { session } from '@/lib/session';
import type { RoomEvent } from '@/shared/wire/room-event';
import { AppBackground } from '@/ui/app-background';
import { colors } from '@/ui/theme';
import { getRoomEventById } from './api';
import { RoomEventDetailModal } from './room-event-detail-modal';
import { toggleSubscription } from './toggle-subscription';

const goHome = () => router.replace(session.userId() ? '/(tabs)' : '/login');

/** Where the link to an event leads. */
export function RoomEventScreen({ eventId }: { eventId: string | undefined }) {
  const [event, setEvent] = useState<RoomEvent | null>(null);
  useEffect(() => {
    if (!eventId) return goHome();
    let isLeft = false;
    getRoomEventById(eventId).then(
      (found) => !isLeft && setEvent(found),
      (error: unknown) => {
        if (isLeft) return;
        goHome();
        if (session.userId()) showOutcome(error, t('events:eventUnavailable'));
      },
    );
    return () => {
      isLeft = true;
    };
  }, [eventId]);

  const toggle = async (pressed: RoomEvent) => setEvent(await toggleSubscription(pressed));
  return (
    <AppBackground style={styles.screen}>
      {!event && <ActivityIndicator size="large" color={colors.accent.gold} />}
      <RoomEventDetailModal
        event={event}
        visible={event !== null}
        onClose={goHome}
        onJoin={openRoom}
        onToggleSubscribe={toggle}
      />
    </AppBackground>
  );
}

const styles = StyleSheet.create({ screen: { alignItems: 'center', justifyContent: 'center' } });
