/*
 * Shows a pressable banner for a live event, with its picture, type, title and a countdown. The
 * outer component filters out events that are absent or not live, and the inner one does the
 * drawing. The countdown compares the event's end with the server's time, and lives in a component
 * of its own.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useServerTime } from '@/hooks/use-server-time';
import { getEventThumbnailUrl } from '@/lib/assets/manifest';
import { tapLightly } from '@/lib/platform/haptics';
import { minutesAndSeconds } from '@/lib/time/duration';
import type { ActiveRoomEvent } from '@/shared/wire/room';
import { Icon } from '@/ui/icon';
import { across, gradient } from '@/ui/identity/gradient';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues, radii, spacing } from '@/ui/theme';

interface RoomEventBannerProps {
  activeEvent?: ActiveRoomEvent | null;
  onPress?: (event: ActiveRoomEvent) => void;
}

/** Announces the event that this room is having right now. */
export const RoomEventBanner = memo(function RoomEventBanner({ activeEvent, onPress }: RoomEventBannerProps) {
  // Covers null, undefined and any status other than 'live'. The hooks are in `LiveEvent`, so this
  // early return can't disturb their order.
  if (activeEvent?.status !== 'live') return null;
  return <LiveEvent event={activeEvent} onPress={onPress} />;
});

interface LiveEventProps {
  event: ActiveRoomEvent;
  onPress?: (event: ActiveRoomEvent) => void;
}

function LiveEvent({ event, onPress }: LiveEventProps) {
  const { t } = useTranslation('events');
  // The default type applies only when the field is undefined. It picks both the label and the
  // thumbnail that is used when `imageUrl` is empty.
  const { type = 'other', title, imageUrl, endsAt } = event;
  // Gives haptic feedback first, then hands the whole event to the caller, if there is a handler.
  const press = () => {
    tapLightly();
    onPress?.(event);
  };
  // The picture has two fallbacks: the thumbnail of the event's type replaces a missing URL, and
  // the sparkles icon is the fallback of `SafeImage`. An unknown type has no translation, so its
  // raw name is shown.
  return (
    <Pressable accessibilityRole={onPress && 'button'} onPress={press} style={styles.banner}>
      <SafeImage
        source={imageUrl || getEventThumbnailUrl(type)}
        contentFit="cover"
        transition={150}
        fallback={
          <View style={[styles.picture, styles.noPicture]}>
            <Icon name="sparkles" size={20} color={hues.gold.pure} />
          </View>
        }
        style={styles.picture}
      />
      <View style={styles.texts}>
        <View style={styles.marks}>
          <View style={styles.dot} />
          <Text numberOfLines={1} style={styles.live}>
            {t('liveNow')}
          </Text>
          <Text numberOfLines={1} style={styles.type}>
            {`• ${t(`type_${type}`, type)}`}
          </Text>
        </View>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
      </View>
      <View style={styles.timer}>
        <TimeLeft endsAt={endsAt} />
      </View>
    </Pressable>
  );
}

/** Minutes and seconds; an event of two hours begins at 120:00. */
function timeLeftText(endsAt: string | null | undefined, now: number): string {
  // Both sides are in milliseconds: an end at 12:02:05 seen at 12:00:00 leaves 125000. A missing
  // end is parsed as an empty string, which gives NaN.
  const left = Date.parse(endsAt ?? '') - now;
  // NaN, from a missing or malformed date, leaves the timer empty. After the end the difference is
  // negative and is still passed on.
  return Number.isNaN(left) ? '' : minutesAndSeconds(left);
}

/**
 * Calls the clock hook here, so that its updates redraw this text and not the whole banner with
 * its picture.
 */
const TimeLeft = ({ endsAt }: { endsAt?: string | null }) => (
  <Text style={styles.time}>{timeLeftText(endsAt, useServerTime())}</Text>
);

/**
 * The minimum width and tabular digits of `time` keep the timer from changing width as the digits
 * change.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: spacing.sm,
    marginVertical: 4,
    padding: 6,
    borderRadius: radii.md,
    borderWidth: 1,
    borderColor: 'rgba(239, 68, 68, 0.4)',
    boxShadow: '0px 4px 14px rgba(127, 29, 29, 0.45)',
    ...gradient(across(['#7f1d1d', '#450a0a'])),
  },
  picture: { width: 36, height: 36, borderRadius: radii.sm, backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  noPicture: { alignItems: 'center', justifyContent: 'center' },
  // Aligned at the start, even if the title's direction differs from the application's.
  texts: { flex: 1, alignItems: 'flex-start' },
  marks: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: hues.white },
  live: {
    fontSize: 9,
    lineHeight: 13,
    fontWeight: '800',
    letterSpacing: 0.5,
    color: hues.white,
    textTransform: 'uppercase',
  },
  type: { flexShrink: 1, fontSize: 9, lineHeight: 13, color: 'rgba(255, 255, 255, 0.75)' },
  title: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: hues.white },
  timer: {
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: radii.sm,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.3)',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  time: {
    minWidth: 34,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    color: hues.gold.pure,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
});
