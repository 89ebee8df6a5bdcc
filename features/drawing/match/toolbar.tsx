/*
 * Draws the drawing tools as one controlled panel: a row with tools, brush sizes and two actions,
 * and below it a scrolling strip of colours. The component keeps no state. The selected tool,
 * colour and size come in as props and a tap goes out through a callback, so a highlight moves
 * only after the parent passes the new value back. The handlers give haptic feedback first and
 * then call the parent.
 */
import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { tapFirmly, tapLightly, tapWarning } from '@/lib/platform/haptics';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { hues } from '@/ui/theme';
import type { CanvasTool } from '../canvas/drawing-canvas';
import { BRUSH_SIZES, COLOR_NAMES, DRAWING_PALETTE } from './tools';

/**
 * The selections are compared with === against the listed values, so a colour must be spelled
 * exactly as in DRAWING_PALETTE: '#ffffff' would leave the white swatch unmarked. Because the
 * component is memoised, a callback that is new on each parent render makes the toolbar render
 * again as well.
 */
interface DrawingToolbarProps {
  selectedTool: CanvasTool;
  selectedColor: string;
  selectedSize: number;
  onSelectTool: (tool: CanvasTool) => void;
  onSelectColor: (color: string) => void;
  onSelectSize: (size: number) => void;
  onUndo: () => void;
  onClear: () => void;
}

/**
 * The order here is the order on screen. The id is also the React key, so it must stay unique.
 */
const TOOLS: { id: CanvasTool; icon: IconName; label: string }[] = [
  { id: 'brush', icon: 'brush', label: 'Brush' },
  { id: 'eraser', icon: 'cut-outline', label: 'Eraser' },
  { id: 'fill', icon: 'color-fill-outline', label: 'Fill' },
];

/**
 * Marks the chosen tool icon, the chosen size dot and the ring of the chosen swatch.
 */
const AMBER = hues.amber[500];
/**
 * Turns a line width into the diameter of its preview dot, held between 4 and 18 so that it stays
 * visible and fits the 24-wide button. Width 10 gives about 6.7 and 18 gives 12, while 2 and 5
 * both end at 4, and 30 is cut from 20 to 18.
 */
const dotOf = (size: number) => Math.min(18, Math.max(4, size / 1.5));

/** The artist's tools. */
export const DrawingToolbar = memo(function DrawingToolbar({
  selectedTool,
  selectedColor,
  selectedSize,
  onSelectTool,
  onSelectColor,
  onSelectSize,
  onUndo,
  onClear,
}: DrawingToolbarProps) {
  return (
    <View style={styles.panel}>
      <View style={styles.row}>
        <View style={styles.group}>
          {TOOLS.map(({ id, icon, label }) => (
            <Pressable
              key={id}
              accessibilityRole="radio"
              accessibilityLabel={label}
              accessibilityState={{ selected: id === selectedTool, checked: id === selectedTool }}
              hitSlop={{ top: 5, bottom: 5, left: 1, right: 1 }}
              onPress={() => {
                tapLightly();
                onSelectTool(id);
              }}
              style={[styles.tool, id === selectedTool && styles.chosen]}
            >
              <Icon name={icon} size={18} color={id === selectedTool ? AMBER : '#A1A1AA'} />
            </Pressable>
          ))}
        </View>
        <View style={styles.group}>
          {BRUSH_SIZES.map((size) => {
            const dot = dotOf(size);
            // At most one size can match. A size that is not in BRUSH_SIZES leaves the whole group
            // without a highlight.
            const isChosen = size === selectedSize;
            return (
              <Pressable
                key={size}
                accessibilityRole="radio"
                accessibilityLabel={`Size ${size}`}
                accessibilityState={{ selected: isChosen, checked: isChosen }}
                hitSlop={{ top: 8, bottom: 8, left: 1, right: 1 }}
                onPress={() => {
                  tapLightly();
                  onSelectSize(size);
                }}
                style={[styles.size, isChosen && styles.chosen]}
              >
                <View
                  style={{
                    width: dot,
                    height: dot,
                    borderRadius: dot / 2,
                    backgroundColor: isChosen ? AMBER : '#71717A',
                  }}
                />
              </Pressable>
            );
          })}
        </View>
        <View style={styles.group}>
          <Pressable
            accessibilityLabel="Undo"
            onPress={() => {
              // Undo and Clear are actions and not choices, so they have no radio role and are
              // highlighted only while pressed.
              tapFirmly();
              onUndo();
            }}
            style={({ pressed }) => [styles.tool, pressed && styles.chosen]}
          >
            <Icon name="arrow-undo-outline" size={18} color="#E4E4E7" />
          </Pressable>
          <Pressable
            accessibilityLabel="Clear"
            onPress={() => {
              // There is no confirmation step here: onClear runs on the first tap, and the haptic
              // differs from the one for Undo.
              tapWarning();
              onClear();
            }}
            style={({ pressed }) => [styles.tool, pressed && styles.chosen]}
          >
            <Icon name="trash-outline" size={18} color={hues.red[500]} />
          </Pressable>
        </View>
      </View>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={styles.palette}
        contentContainerStyle={styles.colors}
      >
        {DRAWING_PALETTE.map((color) => (
          <Pressable
            key={color}
            accessibilityRole="radio"
            accessibilityLabel={COLOR_NAMES[color]}
            accessibilityState={{ selected: color === selectedColor, checked: color === selectedColor }}
            hitSlop={{ top: 6, bottom: 6, left: 3, right: 3 }}
            onPress={() => {
              tapLightly();
              // The colour goes out before the tool, so one tap with the eraser makes two
              // callbacks. With the fill tool, only the colour changes.
              onSelectColor(color);
              // Choosing a colour switches from the eraser back to the brush.
              if (selectedTool === 'eraser') onSelectTool('brush');
            }}
            style={[
              styles.swatch,
              { backgroundColor: color },
              color === '#FFFFFF' && styles.white,
              color === selectedColor && styles.picked,
            ]}
          >
            <View style={styles.shine} />
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
});

/**
 * The hitSlop values above depend on these sizes. A tool is 34 high and gains 5 on both sides,
 * which makes 44. Sideways, neighbours in a group add 1 + 1, which stays below the gap of 3, so
 * their touch areas do not overlap. Swatches add 3 + 3 within a gap of 8.
 */
const styles = StyleSheet.create({
  panel: {
    alignSelf: 'stretch',
    gap: 2,
    paddingTop: 6,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.28)',
    backgroundColor: 'rgba(20, 9, 44, 0.92)',
  },
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 7 },
  group: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  tool: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 11 },
  size: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  chosen: { backgroundColor: '#3F3F46' },
  palette: { flexGrow: 0 },
  colors: { flexGrow: 1, justifyContent: 'center', gap: 8, paddingHorizontal: 10, paddingVertical: 8 },
  swatch: {
    width: 28,
    height: 28,
    borderRadius: 14,
    boxShadow: '0px 2px 5px rgba(0, 0, 0, 0.5)',
  },
  white: { borderWidth: 1, borderColor: '#71717A' },
  picked: { borderWidth: 2, borderColor: AMBER, transform: [{ translateY: -3 }] },
  shine: {
    position: 'absolute',
    top: 4,
    left: 5,
    width: 8,
    height: 5,
    borderRadius: 4,
    backgroundColor: 'rgba(255, 255, 255, 0.45)',
  },
});
