import type { TFunction } from 'i18next';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { type BadgeTimes, timeBadgeOf } from './event-times';

interface EventTimeBadgeProps extends BadgeTimes {
  t: TFunction<'events'>;
}

/** Shows the time left of a live event, a countdown, or the date. Past events show how they ended. */
export function EventTimeBadge({ t, ...times }: EventTimeBadgeProps) {
  const { kind, text } = timeBadgeOf(times, {
    liveNow: t('liveNow'),
    today: t('today'),
    ended: t('ended'),
    cancelled: t('cancelled'),
  });
  return (
    <View style={[styles.pill, styles[kind]]}>
      {kind === 'live' && <View style={styles.dot} />}
      <Text
        numberOfLines={1}
        style={[styles.text, kind === 'live' && styles.capitals, kind === 'date' && styles.gold]}
      >
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 26,
    paddingHorizontal: 10,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.18)',
  },
  live: { backgroundColor: hues.red[600], boxShadow: '0px 2px 12px rgba(239, 68, 68, 0.6)' },
  soon: { backgroundColor: hues.violet[600], boxShadow: '0px 2px 12px rgba(139, 92, 246, 0.55)' },
  date: { backgroundColor: 'rgba(12, 5, 26, 0.78)', borderColor: 'rgba(255, 215, 0, 0.35)' },
  over: { backgroundColor: 'rgba(12, 5, 26, 0.78)' },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: hues.white },
  text: { color: hues.white, fontSize: 11.5, fontWeight: '800', fontVariant: ['tabular-nums'] },
  capitals: { textTransform: 'uppercase', letterSpacing: 0.4 },
  gold: { color: hues.gold[500] },
});
