import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import type { RoomEvent } from '@/shared/wire/room-event';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, hues, radii } from '@/ui/theme';
import { EventPicture } from './event-picture';
import { EventTimeBadge } from './event-time-badge';
import { isOver, isTicking } from './event-times';
import { HostFace } from './host-face';

interface RoomEventCardProps {
  event: RoomEvent;
  now: number;
  onPress: (event: RoomEvent) => void;
  onJoin: (roomId: string) => void;
  onToggleSubscribe?: (event: RoomEvent) => void;
}

function isSameRecord(one: RoomEvent, other: RoomEvent): boolean {
  if (one === other) return true;
  const names = new Set([...Object.keys(one), ...Object.keys(other)]) as Set<keyof RoomEvent>;
  return [...names].every((name) => one[name] === other[name]);
}

/** Skips renders while the badge doesn't change. Checks the old time, too: a finished countdown must disappear. */
const looksTheSame = (before: RoomEventCardProps, after: RoomEventCardProps) =>
  isSameRecord(before.event, after.event) &&
  (before.now === after.now || !(isTicking(after.event, after.now) || isTicking(after.event, before.now)));

export const RoomEventCard = memo(function RoomEventCard(props: RoomEventCardProps) {
  const { event, now, onPress } = props;
  const { t } = useTranslation('events');
  const isLive = event.status === 'live';
  const press = () => {
    tapLightly();
    onPress(event);
  };
  return (
    // Without the button role, because it contains a button, and browsers don't allow nested ones.
    <Pressable
      accessibilityRole={undefined}
      accessibilityLabel={event.title}
      onPress={press}
      style={isOver(event) && styles.over}
    >
      <PremiumCard variant={isLive ? 'gold' : 'elevated'} accentHighlight={isLive} borderRadius={radii.lg}>
        <EventPicture event={event} style={styles.picture} />
        <View style={styles.badges}>
          <EventTimeBadge {...event} isLive={isLive} now={now} t={t} />
          <View style={styles.type}>
            <Text numberOfLines={1} style={styles.typeText}>
              {t(`type_${event.type}`, event.type)}
            </Text>
          </View>
        </View>
        <View style={styles.body}>
          <Text numberOfLines={1} style={styles.title}>
            {event.title}
          </Text>
          <View style={styles.row}>
            <View style={styles.facts}>
              <View style={styles.host}>
                <HostFace event={event} size={22} />
                <Text numberOfLines={1} style={styles.hostName}>
                  {event.hostName}
                </Text>
              </View>
              <View style={styles.host}>
                <Icon name="people" size={14} color={hues.violet[400]} />
                <Text numberOfLines={1} style={styles.count}>
                  {`${event.subscriberCount ?? 0} ${t('interested')}`}
                </Text>
              </View>
            </View>
            <CardAction {...props} />
          </View>
        </View>
      </PremiumCard>
    </Pressable>
  );
}, looksTheSame);

function CardAction({ event, onJoin, onToggleSubscribe }: RoomEventCardProps) {
  const { t } = useTranslation('events');
  const isOwn = useAuthStore((s) => s.userId) === event.hostId;
  const isLive = event.status === 'live';
  // There are no reminders for past events, nor for the user's own.
  if (!isLive && (isOwn || isOver(event))) return null;
  const [look, label, act] = isLive
    ? (['join', t('join'), () => onJoin(event.roomId)] as const)
    : event.isSubscribed
      ? (['subscribed', t('subscribed'), () => onToggleSubscribe?.(event)] as const)
      : (['remind', t('remindMe'), () => onToggleSubscribe?.(event)] as const);
  const press = () => {
    tapFirmly();
    act();
  };
  return (
    <Pressable
      isToggle
      accessibilityLabel={label}
      accessibilityState={look === 'subscribed' ? { selected: true } : undefined}
      hitSlop={{ top: 8, bottom: 8 }}
      onPress={press}
      style={[styles.action, styles[look]]}
    >
      {look !== 'join' && (
        <Icon
          name={look === 'subscribed' ? 'checkmark' : 'notifications'}
          size={14}
          color={look === 'subscribed' ? '#a6a6b8' : hues.gold[500]}
        />
      )}
      <Text
        numberOfLines={1}
        style={[
          styles.actionText,
          look === 'join' ? styles.ink : look === 'remind' ? styles.gold : styles.muted,
        ]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  over: { opacity: 0.6 },
  picture: { height: 130 },
  badges: {
    position: 'absolute',
    top: 10,
    left: 10,
    right: 10,
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 8,
  },
  type: {
    flexShrink: 1,
    justifyContent: 'center',
    height: 26,
    paddingHorizontal: 10,
    borderRadius: 13,
    backgroundColor: 'rgba(12, 5, 26, 0.72)',
  },
  typeText: { color: hues.white, fontSize: 11.5, fontWeight: '700' },
  body: { paddingHorizontal: 14, paddingTop: 10, paddingBottom: 14 },
  title: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    color: hues.white,
    fontFamily: fonts.displayBold,
    fontSize: 17,
    lineHeight: 24,
  },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 10 },
  facts: { flex: 1, gap: 6, marginTop: 4 },
  host: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  hostName: { flexShrink: 1, color: hues.lilac[200], fontSize: 13, fontWeight: '600' },
  count: { flexShrink: 1, color: '#a6a6b8', fontSize: 12 },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    minWidth: 88,
    height: 34,
    paddingHorizontal: 14,
    borderRadius: 17,
    borderWidth: 1,
  },
  join: {
    backgroundColor: colors.accent.gold,
    borderColor: '#ffe082',
    boxShadow: '0px 2px 12px rgba(255, 200, 77, 0.5)',
  },
  remind: { borderColor: 'rgba(255, 200, 77, 0.75)', backgroundColor: 'rgba(255, 200, 77, 0.08)' },
  subscribed: { borderColor: 'rgba(255, 255, 255, 0.14)', backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  actionText: { fontSize: 13, fontWeight: '800' },
  ink: { color: hues.brown[900], paddingHorizontal: 8 },
  gold: { color: hues.gold[500] },
  muted: { color: '#a6a6b8' },
});
