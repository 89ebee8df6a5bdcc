/*
 * Shows rows of chips for the day, hour, minute and half of the day, which together make up one
 * picked time. It keeps nothing itself: a tap hands over just the field that changed, and the
 * owner merges it into the rest. Whether the combination is too early isn't checked here, so hours
 * of today that have passed can be chosen too.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { twoDigits } from '@/lib/time/duration';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { dateText } from '../card/event-times';
import { Chips } from './chips';
import { DAY_OFFSETS, HALVES, HOURS, MINUTES, type PickedTime } from './schedule';

interface TimePickerProps {
  picked: PickedTime;
  onPick: (changes: Partial<PickedTime>) => void;
  /**
   * Milliseconds that decide which day counts as today. The start has to be computed from the same
   * instant, or the day labels could be one off around midnight.
   */
  now: number;
}

/** Picks a day of the next week, and a time in steps of five minutes. */
export function TimePicker({ picked, onPick, now }: TimePickerProps) {
  const { t } = useTranslation('events');
  const days = DAY_OFFSETS.map((offset) => {
    const day = new Date(now);
    // `setDate` carries over into the next month: on 31 January, offset 1 asks for day 32, which
    // becomes 1 February.
    day.setDate(day.getDate() + offset);
    // Only offsets 0 and 1 have a name. From 2 on, the lookup gives undefined and the label falls
    // back to the short weekday.
    const names = [t('today'), t('tomorrow')];
    return {
      value: offset as number,
      label: names[offset] ?? day.toLocaleDateString(undefined, { weekday: 'short' }),
      below: dateText(day),
    };
  });
  return (
    <View style={styles.panel}>
      <Text style={styles.label}>{t('date')}</Text>
      <Chips scrolls chips={days} chosen={picked.dayOffset} onChoose={(dayOffset) => onPick({ dayOffset })} />
      <Text style={styles.label}>{t('time')}</Text>
      <View style={leftToRight}>
        <Chips
          scrolls
          chips={HOURS.map((hour) => ({ value: hour as number, label: String(hour) }))}
          chosen={picked.hour12}
          onChoose={(hour12) => onPick({ hour12 })}
        />
      </View>
      <View style={[styles.minutes, leftToRight]}>
        <View style={styles.minuteChips}>
          <Chips
            scrolls
            chips={MINUTES.map((minute) => ({
              value: minute as number,
              label: twoDigits(minute),
            }))}
            chosen={picked.minute}
            onChoose={(minute) => onPick({ minute })}
          />
        </View>
        <View style={styles.halves}>
          <Chips
            chips={HALVES.map((half) => ({ value: half, label: half }))}
            chosen={picked.amPm}
            onChoose={(amPm) => onPick({ amPm })}
          />
        </View>
      </View>
    </View>
  );
}

/**
 * In `minuteChips`, the margin of -16 widens the clipped area by the panel's padding, and the
 * padding of 16 moves the first chip back in line with the labels, so these values must change
 * together.
 */
const styles = StyleSheet.create({
  panel: {
    gap: 10,
    marginTop: 10,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.25)',
    backgroundColor: 'rgba(139, 92, 246, 0.08)',
    overflow: 'hidden',
  },
  label: { alignSelf: 'flex-start', color: hues.lilac[600], fontSize: 12, fontWeight: '700' },
  minutes: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  minuteChips: { flex: 1, marginStart: -16, paddingStart: 16, overflow: 'hidden' },
  halves: { width: 108 },
});
