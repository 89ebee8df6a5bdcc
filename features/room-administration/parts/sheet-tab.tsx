/*
 * Draws a single tab button with an optional badge, and leaves it to the parent to set `isOn` and
 * react to presses.
 */
import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

/**
 * A `count` of 0, or none, means no badge. 99 is shown as it is and 100 as "99+", but the
 * accessibility label has the exact number.
 */
interface SheetTabProps {
  label: string;
  isOn: boolean;
  /** For rows with four tabs. */
  isSmall?: boolean;
  /** The number of new items, shown at the tab's corner. */
  count?: number;
  onPress: () => void;
}

/** One of a few tabs that share the width of a sheet. */
export const SheetTab = ({ label, isOn, isSmall, count = 0, onPress }: SheetTabProps) => (
  <Pressable
    accessibilityRole="tab"
    aria-selected={isOn}
    accessibilityLabel={count > 0 ? `${label}, ${count}` : label}
    onPress={onPress}
    style={[styles.tab, isSmall && styles.small, isOn && styles.chosen]}
  >
    <Text numberOfLines={1} style={[styles.text, isSmall && styles.smallText, isOn && styles.chosenText]}>
      {label}
    </Text>
    {count > 0 && <Text style={styles.badge}>{count > 99 ? '99+' : count}</Text>}
  </Pressable>
);

/**
 * The badge is taken out of the layout with `absolute`, so it doesn't shift the label, and `top:
 * -5` lifts it over the tab's edge. `end` puts it on the left in right-to-left languages.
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
  text: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: hues.lilac[300] },
  chosenText: { color: hues.brown[800] },
  badge: {
    position: 'absolute',
    top: -5,
    end: 0,
    minWidth: 20,
    overflow: 'hidden',
    paddingHorizontal: 5,
    borderRadius: 10,
    fontSize: 10.5,
    lineHeight: 20,
    fontWeight: '800',
    textAlign: 'center',
    color: hues.white,
    backgroundColor: '#e0355e',
  },
});
