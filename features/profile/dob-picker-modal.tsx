/*
 * Shows year, month and day columns and hands a date to the parent only when Done is pressed and
 * `dobError` has nothing against it. Until then the choice lives in one state object of three
 * numbers, which each column replaces with its own part changed. The day on screen is derived from
 * that state at each render, so it fits the chosen month. Opening is noticed during render, by
 * comparing the given value with the one last started from. Each column reads its start row once,
 * when it mounts, so remounting is what scrolls it again.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { dobError, MIN_AGE } from '@/lib/time/date-of-birth';
import { twoDigits } from '@/lib/time/duration';
import { serverNow } from '@/lib/time/server-clock';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Pressable } from '@/ui/pressable';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';

const FIRST_YEAR = 1930;
const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
/**
 * The row style and the scroll offset in `Column` both use this height, so that whole rows line up
 * on opening.
 */
const ROW = 44;
/**
 * Five rows of 44 make the columns 220 high. The odd number leaves a middle row with two on either
 * side, which the `start - 2` in `Column` relies on.
 */
const ROWS_SHOWN = 5;

const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);
/**
 * `month` counts from 1 but `Date.UTC` counts from 0, so this names the following month, and its
 * day 0 is the last day of the wanted one: `daysIn(2024, 2)` gives 29. UTC on both sides keeps the
 * device's time zone out.
 */
const daysIn = (year: number, month: number) => new Date(Date.UTC(year, month, 0)).getUTCDate();

interface DobPickerModalProps {
  visible: boolean;
  /** "YYYY-MM-DD". With any other value the picker keeps its last date. */
  value: string;
  /**
   * Called on Cancel, on a close request from the system, and after `onConfirm`, so the parent
   * needs to hide the picker only here.
   */
  onClose: () => void;
  /**
   * Gets a "YYYY-MM-DD" date that `dobError` has accepted.
   */
  onConfirm: (date: string) => void;
}

/** Picks a date of birth from three columns, and tells users if they are too young. */
export function DobPickerModal({ visible, value, onClose, onConfirm }: DobPickerModalProps) {
  // The latest year offered. Some of its dates can still be too late, so `confirm` checks the full
  // date.
  const lastYear = new Date(serverNow()).getFullYear() - MIN_AGE;
  // Two years before the last puts the year at index 2, the middle row without any scrolling.
  const [chosen, setChosen] = useState({ year: lastYear - 2, month: 1, day: 1 });
  const [error, setError] = useState<string>();
  // Null while closed, so opening again with the same value still counts as a change.
  const [startedFrom, setStartedFrom] = useState<string | null>(null);

  // Starts again from the given date, without an error, whenever the picker opens.
  const shownValue = visible ? value : null;
  // Setting state while rendering makes React render again at once, and the condition is then
  // false, so this can't loop.
  if (startedFrom !== shownValue) {
    setStartedFrom(shownValue);
    setError(undefined);
    // Tests the shape only. The defaults below satisfy the type checker, as a matching text has
    // three parts.
    if (shownValue && /^\d{4}-\d{2}-\d{2}$/.test(shownValue)) {
      const [year = lastYear, month = 1, day = 1] = shownValue.split('-').map(Number);
      setChosen({ year, month, day });
    }
  }
  // Being closed also unmounts the columns, so they find their start rows afresh at the next
  // opening.
  if (!visible || startedFrom !== shownValue) return null;

  const { year, month } = chosen;
  const days = upTo(daysIn(year, month));
  // `chosen.day` itself stays as it was: 31 January shows as 28 after a tap on Feb in 2023, and as
  // 31 again after one on Mar.
  const day = Math.min(chosen.day, days.length);
  // Newest first: `back` 1 gives `lastYear`, and the last one gives `FIRST_YEAR`.
  const years = upTo(lastYear - FIRST_YEAR + 1).map((back) => lastYear + 1 - back);
  const confirm = () => {
    const date = `${year}-${twoDigits(month)}-${twoDigits(day)}`;
    const refusal = dobError(date);
    // Also clears an earlier error once the date is accepted. A refusal leaves the picker open
    // with the choice intact.
    setError(refusal);
    if (refusal) return;
    onConfirm(date);
    onClose();
  };
  return (
    <SafeModal visible transparent statusBarTranslucent animationType="fade" onRequestClose={onClose}>
      <View style={styles.screen}>
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            Date of birth
          </Text>
          <View style={styles.columns}>
            <Column
              name="Year"
              items={years.map((item) => ({ value: item, label: String(item) }))}
              selected={year}
              onSelect={(next) => setChosen({ ...chosen, year: next })}
            />
            <Column
              name="Month"
              items={MONTHS.map((label, index) => ({ value: index + 1, label }))}
              selected={month}
              onSelect={(next) => setChosen({ ...chosen, month: next })}
            />
            <Column
              // A month of another length gets a new column, which scrolls to the selected day.
              key={days.length}
              name="Day"
              items={days.map((item) => ({ value: item, label: String(item) }))}
              selected={day}
              onSelect={(next) => setChosen({ ...chosen, day: next })}
            />
          </View>
          {error && (
            <Text accessibilityLiveRegion="polite" style={styles.error}>
              {error}
            </Text>
          )}
          <View style={styles.buttons}>
            <Pressable onPress={onClose} style={styles.cancel}>
              <Text style={styles.cancelText}>Cancel</Text>
            </Pressable>
            <ZefaGoldButton title="Done" onPress={confirm} style={styles.done} />
          </View>
        </View>
      </View>
    </SafeModal>
  );
}

interface ColumnProps {
  name: string;
  items: { value: number; label: string }[];
  selected: number;
  onSelect: (value: number) => void;
}

/** Only a tap selects a row, scrolling doesn't. Opens with the selected row in the middle. */
function Column({ name, items, selected, onSelect }: ColumnProps) {
  const list = useRef<ScrollView>(null);
  // Fixed at mounting, so a tap marks another row without moving the list under the finger.
  const [start] = useState(() => items.findIndex(({ value }) => value === selected));
  useEffect(() => {
    // Leaves two rows above the selected one: index 10 scrolls to 8 * 44 = 352. The first rows,
    // and -1 for a value not in the list, give 0.
    list.current?.scrollTo({ y: Math.max(0, start - 2) * ROW, animated: false });
  }, [start]);
  return (
    <ScrollView ref={list} showsVerticalScrollIndicator={false} style={styles.column}>
      {items.map(({ value, label }) => (
        <Pressable
          key={value}
          accessibilityLabel={`${name} ${label}`}
          accessibilityState={{ selected: value === selected }}
          onPress={() => onSelect(value)}
          style={[styles.row, value === selected && styles.selectedRow]}
        >
          <Text style={[styles.label, value === selected && styles.selectedLabel]}>{label}</Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: 'rgba(0, 0, 0, 0.65)',
  },
  card: {
    width: '100%',
    maxWidth: 360,
    gap: 14,
    padding: 18,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.sheet,
  },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 29,
    textAlign: 'center',
    color: colors.text.bright,
  },
  columns: { flexDirection: 'row', gap: 8, height: ROW * ROWS_SHOWN },
  column: { flex: 1, borderRadius: 16, backgroundColor: colors.surface.sunken },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  selectedRow: { backgroundColor: colors.surface.gold },
  label: { fontSize: 16, lineHeight: 23, color: colors.text.quiet },
  selectedLabel: { fontWeight: '800', color: colors.accent.gold },
  error: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: colors.status.dangerText },
  buttons: { flexDirection: 'row', gap: 12 },
  cancel: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    borderWidth: 1,
    borderColor: colors.border.bright,
  },
  cancelText: { fontSize: 15, lineHeight: 22, fontWeight: '700', color: colors.text.soft },
  done: { flex: 1 },
});
