/*
 * Draws a single tab button without state of its own: the parent sets `isOn` and decides what a
 * press changes.
 */
import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

interface HalfTabProps {
  label: string;
  isOn: boolean;
  /** One of four. */
  isSmall?: boolean;
  /**
   * Also called when the tab is already on.
   */
  onPress: () => void;
}

/** One of a few tabs that share the width of a sheet. */
export const HalfTab = ({ label, isOn, isSmall, onPress }: HalfTabProps) => (
  <Pressable
    accessibilityRole="tab"
    aria-selected={isOn}
    onPress={onPress}
    style={[styles.tab, isSmall && styles.small, isOn && styles.chosen]}
  >
    <Text numberOfLines={1} style={[styles.text, isSmall && styles.smallText, isOn && styles.chosenText]}>
      {label}
    </Text>
  </Pressable>
);

/**
 * `flex: 1` gives tabs in the same row equal widths. The small variant drops the side padding and
 * goes from 13 to 11.5 points, which leaves more room for the label. `chosen` comes last in the
 * style arrays, so its colours win.
 */
const styles = StyleSheet.create({
  tab: {
    flex: 1,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 21,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  small: { paddingHorizontal: 0 },
  smallText: { fontSize: 11.5 },
  chosen: { backgroundColor: colors.accent.gold },
  text: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: '#cfc6e8' },
  chosenText: { color: '#2b1700' },
});
