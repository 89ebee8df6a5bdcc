import { type ReactNode, type Ref, useEffect, useRef } from 'react';
import { type LayoutChangeEvent, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { scrollRowTo } from '@/lib/platform/scroll-row';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

/** So much of the chips before the chosen one stays in sight. */
const SEEN_BEFORE = 70;

interface Chip<Value> {
  value: Value;
  label: string;
  below?: string;
}

interface ChipsProps<Value> {
  chips: readonly Chip<Value>[];
  chosen: Value;
  onChoose: (value: Value) => void;
  /** One row that scrolls; else the chips share the width. */
  scrolls?: boolean;
}

/** Scrolls a row to what is chosen in it: a time or type that was suggested may lie beyond the edge. */
export function useChosenInSight<Value>(chosen: Value) {
  const row = useRef<ScrollView>(null);
  const places = useRef(new Map<Value, number>());

  useEffect(() => {
    const x = places.current.get(chosen);
    if (x !== undefined) scrollRowTo(row.current, x - SEEN_BEFORE);
  }, [chosen]);

  const notePlace = (value: Value, { nativeEvent: { layout } }: LayoutChangeEvent) => {
    const isNew = !places.current.has(value);
    places.current.set(value, layout.x);
    if (isNew && value === chosen) scrollRowTo(row.current, layout.x - SEEN_BEFORE, false);
  };
  return { row, notePlace };
}

/** One choice out of a few, all in sight. */
export function Chips<Value extends string | number | boolean>({
  chips,
  chosen,
  onChoose,
  scrolls = false,
}: ChipsProps<Value>) {
  const { row, notePlace } = useChosenInSight(chosen);
  const drawn = chips.map(({ value, label, below }) => (
    <Pressable
      key={String(value)}
      onLayout={(event) => notePlace(value, event)}
      accessibilityRole="button"
      accessibilityState={{ selected: value === chosen }}
      onPress={() => {
        tapLightly();
        onChoose(value);
      }}
      style={[styles.chip, !scrolls && styles.sharing, value === chosen && styles.chosen]}
    >
      <Text numberOfLines={1} style={[styles.label, value === chosen && styles.chosenLabel]}>
        {label}
      </Text>
      {below ? (
        <Text numberOfLines={1} style={[styles.below, value === chosen && styles.chosenLabel]}>
          {below}
        </Text>
      ) : null}
    </Pressable>
  ));
  return scrolls ? <SidewaysRow ref={row}>{drawn}</SidewaysRow> : <View style={styles.row}>{drawn}</View>;
}

interface SidewaysRowProps {
  ref?: Ref<ScrollView>;
  children: ReactNode;
}

export const SidewaysRow = ({ ref, children }: SidewaysRowProps) => (
  <ScrollView
    ref={ref}
    horizontal
    showsHorizontalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    style={styles.scroll}
    contentContainerStyle={styles.sideways}
  >
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  scroll: { flexGrow: 0, marginHorizontal: -16 },
  sideways: { gap: 8, paddingHorizontal: 16 },
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 44,
    minHeight: 40,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  sharing: { flex: 1, paddingHorizontal: 4 },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.18)' },
  label: { color: '#d9d3ec', fontSize: 13.5, fontWeight: '700' },
  below: { color: '#9a93b2', fontSize: 11, marginTop: 1 },
  chosenLabel: { color: '#ffdd85' },
});
