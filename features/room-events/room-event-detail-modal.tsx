// Details and actions of one event.

import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useServerTime } from '@/hooks/use-server-time';
import type { RoomEvent } from '@/shared/wire/room-event';
import { useAuthStore } from '@/store/auth.store';
import { AppModal } from '@/ui/app-modal';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { EventPicture } from './card/event-picture';
import { EventTimeBadge } from './card/event-time-badge';
import { isOver } from './card/event-times';
import { HostFace } from './card/host-face';
import { DetailActions } from './detail/detail-actions';
import { linkOf, useEventActions } from './detail/use-event-actions';

/**
 * The owner keeps the event and the visibility apart, and the sheet needs both: a missing event
 * shows nothing even if `visible` is true.
 */
interface RoomEventDetailModalProps {
  event: RoomEvent | null | undefined;
  visible: boolean;
  onClose: () => void;
  /**
   * Gets the id of the room, not that of the event, and is called after `onClose`.
   */
  onJoin: (roomId: string) => void;
  /**
   * Gets the whole event, because the same callback serves viewers with and without a subscription
   * and `isSubscribed` tells them apart.
   */
  onToggleSubscribe: (event: RoomEvent) => void;
  /** Called when the event may have changed: after a report, a cancellation or an early end. */
  onEventUpdated?: () => void;
}

/**
 * The sheet is mounted only while it is shown, so closing it drops its state, such as a notice or
 * the busy flag. The key does the same when another event takes the place of the open one; without
 * it, a notice about the first event could appear over the second. New data for the same event
 * keeps the id, and so the state.
 */
export const RoomEventDetailModal = ({ event, visible, ...callbacks }: RoomEventDetailModalProps) =>
  event && visible ? <EventSheet key={event.id} event={event} {...callbacks} /> : null;

/**
 * Inside the sheet the event is known to exist, so its type loses null and undefined, and
 * `visible` is no longer needed.
 */
type EventSheetProps = Omit<RoomEventDetailModalProps, 'event' | 'visible'> & { event: RoomEvent };

function EventSheet({ event, onClose, onJoin, onToggleSubscribe, onEventUpdated }: EventSheetProps) {
  const { t } = useTranslation('events');
  // Applied as padding of the gradient itself, so that the background continues below the buttons
  // down to the edge of the sheet.
  const bottom = useBottomInset(16);
  // The selector takes just the user id, so other changes in the store don't render the sheet
  // again. A host isn't offered the report link.
  const isHost = useAuthStore((s) => s.userId) === event.hostId;
  // Called here rather than in the buttons, because its notice is drawn over the picture while its
  // busy flag goes to the row at the bottom.
  const actions = useEventActions(event, { onClose, onEventUpdated });
  const join = () => {
    // Closing comes first, so that the sheet has been dismissed before the parent reacts to the
    // join.
    onClose();
    onJoin(event.roomId);
  };
  // Only the middle part scrolls. The picture and the buttons stay in place, so a long description
  // can't push the actions out of reach. The notice lies over the picture and takes no room, so
  // nothing moves when it comes and goes. An event without a subscriber count shows 0, and an
  // empty description leaves no box behind.
  return (
    <AppModal
      visible
      onClose={onClose}
      animationType="slide"
      backdropColor="rgba(0, 0, 0, 0.75)"
      contentStyle={styles.atBottom}
    >
      <LinearGradient colors={['#2b1353', '#150829']} style={[styles.sheet, { paddingBottom: bottom }]}>
        <View style={styles.top}>
          <EventPicture event={event} style={styles.picture} />
          <View style={styles.badge}>
            <LiveTimeBadge event={event} />
          </View>
          <CloseButton onPress={onClose} style={styles.close} />
          {actions.notice && (
            <View accessibilityLiveRegion="polite" style={styles.notice}>
              <Text numberOfLines={1} style={styles.noticeText}>
                {actions.notice}
              </Text>
            </View>
          )}
        </View>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
          <View style={styles.type}>
            <Text style={styles.typeText}>{t(`type_${event.type}`, event.type)}</Text>
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {event.title}
          </Text>
          <View style={styles.host}>
            <HostFace event={event} size={44} />
            <View style={styles.hostTexts}>
              <Text numberOfLines={1} style={styles.hostName}>
                {event.hostName}
              </Text>
              <Text style={styles.interested}>{`${event.subscriberCount ?? 0} ${t('interested')}`}</Text>
            </View>
          </View>
          {event.description ? <Text style={styles.description}>{event.description}</Text> : null}
          <Pressable accessibilityLabel="Share" onPress={actions.handleShare} style={styles.share}>
            <Icon name="link" size={16} color={hues.violet[400]} />
            <Text numberOfLines={1} style={styles.link}>
              {linkOf(event)}
            </Text>
            <View style={styles.shareBadge}>
              <Text style={styles.shareText}>Share</Text>
            </View>
          </Pressable>
          {!isHost && !isOver(event) && (
            <Pressable hitSlop={6} onPress={actions.handleReport} style={styles.report}>
              <Text style={styles.reportText}>{t('reportEvent')}</Text>
            </Pressable>
          )}
        </ScrollView>
        <DetailActions
          event={event}
          isHost={isHost}
          isBusy={actions.isBusy}
          onCancelOrEnd={actions.handleCancelOrEnd}
          onJoin={join}
          onToggleSubscribe={() => onToggleSubscribe(event)}
        />
      </LinearGradient>
    </AppModal>
  );
}

/** A component of its own, so that nothing else renders every second. */
function LiveTimeBadge({ event }: { event: RoomEvent }) {
  const { t } = useTranslation('events');
  const now = useServerTime();
  // `isLive` and `now` stand after the spread, so they win over fields of the same name in the
  // event. `isLive` follows the status alone: an event whose start time has passed doesn't count
  // as live until its status says so.
  return <EventTimeBadge {...event} isLive={event.status === 'live'} now={now} t={t} />;
}

/**
 * `top` is as high as the picture, 170, so the badge, the close button and the notice are
 * positioned relative to the picture. The body gets at most 280 and may shrink below that, which
 * keeps the buttons visible when the sheet reaches its limit of 88%. Hiding the overflow makes the
 * picture follow the rounded corners.
 */
const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '88%',
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.4)',
    overflow: 'hidden',
  },
  top: { height: 170 },
  picture: { height: 170 },
  badge: { position: 'absolute', top: 14, left: 14 },
  close: {
    position: 'absolute',
    top: 12,
    right: 12,
    backgroundColor: 'rgba(12, 5, 26, 0.7)',
  },
  notice: {
    position: 'absolute',
    bottom: 12,
    alignSelf: 'center',
    maxWidth: '92%',
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 16,
    backgroundColor: 'rgba(12, 5, 26, 0.9)',
  },
  noticeText: { color: hues.gold[500], fontSize: 12.5, fontWeight: '700' },
  scroll: { flexShrink: 1, maxHeight: 280 },
  body: { padding: 16, paddingBottom: 4 },
  type: {
    alignSelf: 'flex-start',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: 'rgba(139, 92, 246, 0.35)',
  },
  typeText: { color: hues.lilac[100], fontSize: 11.5, fontWeight: '800' },
  title: {
    alignSelf: 'flex-start',
    marginTop: 8,
    color: hues.white,
    fontFamily: fonts.displayBold,
    fontSize: 21,
    lineHeight: 29,
  },
  host: { flexDirection: 'row', alignItems: 'center', gap: 11, marginTop: 12 },
  hostTexts: { flex: 1, alignItems: 'flex-start' },
  hostName: { color: hues.white, fontSize: 15, fontWeight: '700' },
  interested: { marginTop: 2, color: '#b3a9cc', fontSize: 12.5 },
  description: {
    marginTop: 14,
    padding: 12,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
    color: '#dcd6ec',
    fontSize: 14,
    lineHeight: 21,
  },
  share: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    marginTop: 14,
    minHeight: 46,
    paddingHorizontal: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(167, 139, 250, 0.45)',
  },
  link: { flex: 1, color: hues.lilac[600], fontSize: 12.5 },
  shareBadge: {
    paddingHorizontal: 11,
    paddingVertical: 5,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 200, 77, 0.18)',
  },
  shareText: { color: hues.gold[500], fontSize: 12, fontWeight: '800' },
  report: { alignSelf: 'center', marginTop: 14, padding: 4 },
  reportText: { color: '#8f87a6', fontSize: 12.5, textDecorationLine: 'underline' },
});
