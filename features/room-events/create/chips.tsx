import type { ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useChosenInSight } from '@/hooks/use-chosen-in-sight';
import { tapLightly } from '@/lib/platform/haptics';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface Chip<Value> {
  value: Value;
  label: string;
  below?: string;
}

interface ChipsProps<Value> {
  chips: readonly Chip<Value>[];
  chosen: Value;
  onChoose: (value: Value) => void;
  /** Puts the chips into a scrolling row. Otherwise they share the width. */
  scrolls?: boolean;
}

/** A few options, of which one is selected. */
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
  label: { color: hues.lilac[200], fontSize: 13.5, fontWeight: '700' },
  below: { color: hues.lilac[800], fontSize: 11, marginTop: 1 },
  chosenLabel: { color: hues.gold[300] },
});
