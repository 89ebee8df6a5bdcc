/*
 * Chooses the buttons for an event from its status, from whether the viewer hosts it and from
 * whether they are subscribed. Once the event is over, nothing is shown. Until then the host can
 * end or cancel it, and a live event can be joined, by the host as well. Before the start, other
 * viewers get a reminder button or, once subscribed, a quieter one that calls the same handler.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { RoomEvent } from '@/shared/wire/room-event';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { isOver } from '../card/event-times';

interface DetailActionsProps {
  event: RoomEvent;
  isHost: boolean;
  /**
   * Blocks only the host's button, on which it also shows a spinner. Joining and the reminder stay
   * available.
   */
  isBusy: boolean;
  onCancelOrEnd: () => void;
  onJoin: () => void;
  /**
   * Serves both reminder buttons and takes no argument, so the direction has to follow from the
   * event's current state.
   */
  onToggleSubscribe: () => void;
}

/** The actions that the viewer can take now. */
export function DetailActions({ event, isHost, isBusy, ...on }: DetailActionsProps) {
  const { t } = useTranslation('events');
  if (isOver(event)) return null;
  const isLive = event.status === 'live';
  return (
    <View style={styles.row}>
      {isHost && (
        <Pressable
          accessibilityState={{ disabled: isBusy, busy: isBusy }}
          disabled={isBusy}
          onPress={on.onCancelOrEnd}
          style={[styles.button, styles.danger]}
        >
          {isBusy && <ActivityIndicator size="small" color={hues.red[300]} />}
          <Text numberOfLines={1} style={styles.dangerText}>
            {isLive ? t('endEvent') : t('cancelEvent')}
          </Text>
        </Pressable>
      )}
      {isLive && <ZefaGoldButton title={t('join')} size="lg" onPress={on.onJoin} style={styles.wide} />}
      {!isLive && !isHost && !event.isSubscribed && (
        <ZefaGoldButton title={t('remindMe')} size="lg" onPress={on.onToggleSubscribe} style={styles.wide} />
      )}
      {!isLive && !isHost && event.isSubscribed && (
        <Pressable
          accessibilityState={{ selected: true }}
          onPress={on.onToggleSubscribe}
          style={[styles.button, styles.muted]}
        >
          <Text numberOfLines={1} style={styles.mutedText}>
            {t('subscribed')}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * With `flex: 1`, a single button fills the row, and the two that a host sees during a live event
 * share it equally. The radius of 25 is half of the minimum height of 50, which makes the ends
 * round.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingTop: 12 },
  wide: { flex: 1 },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 50,
    paddingHorizontal: 12,
    borderRadius: 25,
    borderWidth: 1.5,
  },
  danger: { borderColor: hues.red[400], backgroundColor: 'rgba(239, 68, 68, 0.1)' },
  dangerText: { flexShrink: 1, color: hues.red[300], fontSize: 15, fontWeight: '800' },
  muted: { borderColor: 'rgba(255, 255, 255, 0.16)', backgroundColor: 'rgba(255, 255, 255, 0.07)' },
  mutedText: { color: '#b9b3cb', fontSize: 15, fontWeight: '800' },
});
