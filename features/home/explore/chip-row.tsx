/*
 * Draws a sideways scrolling row of chips, and a section title with an optional counter. The row
 * keeps no selection of its own: a press reports the chip's id, and the highlight moves once the
 * caller passes a new `selected`. To bring the selected chip into view, the row waits for that
 * chip's layout event, because its position isn't known earlier.
 */
import { useRef } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useGrowingList } from '@/hooks/use-growing-list';
import { tapLightly } from '@/lib/platform/haptics';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, tint, ZefaTokens } from '@/ui/theme';

const SEEN_AT_ONCE = 5;

export interface Chip {
  /**
   * Serves as the React key and is compared with `selected`, so it must be unique within a row.
   */
  id: string;
  label: string;
  /** An emoji. */
  sign: string;
}

interface ChipRowProps {
  chips: readonly Chip[];
  /**
   * If no chip has this id, none is highlighted and the row stays at its start.
   */
  selected: string;
  /** Called for each pressed chip, even if it is already selected. */
  onPress: (id: string) => void;
  /** The list's side margin. The row scrolls across it to the edges of the screen. */
  bleed: number;
}

export function ChipRow({ chips, selected, onPress, bleed }: ChipRowProps) {
  const shown = useGrowingList(chips, SEEN_AT_ONCE);
  const { width } = useWindowDimensions();
  const row = useRef<ScrollView>(null);
  // Stays true after the first layout of a selected chip. Without it, pressing another chip, which
  // then gets the layout handler, could make the row jump under the user's finger. It is a ref
  // because changing it needs no new render.
  const isPlaced = useRef(false);
  /**
   * Scrolls to the selected chip if it would be out of view. After each visit to a room, the row is mounted again and
   * would otherwise show its first chips.
   */
  const showSelected = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (isPlaced.current) return;
    isPlaced.current = true;
    // Puts the chip's centre in the middle of the window, as the row reaches from edge to edge.
    // With a window of 400, a chip at 500 that is 100 wide gives 500 + 50 - 200 = 350.
    const x = layout.x + layout.width / 2 - width / 2;
    // Zero or less means that the chip's centre already lies in the first half of the window, so
    // the row can stay where it is.
    if (x > 0) row.current?.scrollTo({ x, animated: false });
  };
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ marginHorizontal: -bleed }}
      contentContainerStyle={[styles.row, { paddingHorizontal: bleed }]}
    >
      {shown.map(({ id, label, sign }) => {
        const isSelected = id === selected;
        return (
          <Pressable
            key={id}
            accessibilityLabel={label}
            accessibilityState={{ selected: isSelected }}
            hitSlop={4}
            onLayout={isSelected ? showSelected : undefined}
            onPress={() => {
              // Pressing the selected chip again gives no haptic feedback, since the selection
              // doesn't change.
              if (!isSelected) tapLightly();
              onPress(id);
            }}
            style={[styles.chip, isSelected && styles.selected]}
          >
            <Text allowFontScaling={false} style={styles.sign}>
              {sign}
            </Text>
            <Text maxFontSizeMultiplier={1.2} style={[styles.label, isSelected && styles.selectedLabel]}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

interface SectionTitleProps {
  sign: string;
  text: string;
  /** A green counter; 0 is not shown. */
  count?: number;
}

/**
 * `count > 0` yields a boolean; a plain `count &&` would put a bare 0 inside the view, which React
 * Native refuses outside a text. A long title shrinks and is cut to one line, which leaves room
 * for the counter.
 */
export const SectionTitle = ({ sign, text, count = 0 }: SectionTitleProps) => (
  <View style={styles.title}>
    <Text allowFontScaling={false} style={styles.titleSign}>
      {sign}
    </Text>
    <Text accessibilityRole="header" numberOfLines={1} style={styles.titleText}>
      {text}
    </Text>
    {count > 0 && (
      <View style={styles.counter}>
        <Text allowFontScaling={false} style={styles.count}>
          {count}
        </Text>
      </View>
    )}
  </View>
);

/**
 * A chip's radius is half its height, for round ends. Its label may grow by 1.2 at most, to a line
 * of 24, which still fits into the 36.
 */
const styles = StyleSheet.create({
  row: { gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 36,
    paddingHorizontal: 13,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: colors.border.mist,
    backgroundColor: colors.surface.mist,
  },
  selected: {
    borderColor: ZefaTokens.colors.purpleGlow,
    backgroundColor: colors.accent.deepPurple,
    boxShadow: `0px 2px 12px ${tint(colors.accent.purple, 0.5)}`,
  },
  sign: { fontSize: 15, lineHeight: 20 },
  label: { fontSize: 13.5, lineHeight: 20, fontWeight: '600', color: colors.text.soft },
  selectedLabel: { fontWeight: '800', color: colors.text.bright },
  title: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  titleSign: { fontSize: 16, lineHeight: 22 },
  titleText: {
    flexShrink: 1,
    fontFamily: fonts.displaySemiBold,
    fontSize: 17,
    lineHeight: 24,
    color: colors.text.primary,
  },
  counter: {
    minWidth: 20,
    alignItems: 'center',
    paddingHorizontal: 6,
    borderRadius: 10,
    backgroundColor: colors.status.successFill,
  },
  count: { fontSize: 12, lineHeight: 20, fontWeight: '800', color: colors.text.bright },
});
