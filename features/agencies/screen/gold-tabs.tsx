/*
 * Draws a horizontally scrolling row of tabs and reports taps on them. It doesn't remember the
 * choice: the parent has to pass the key from `onChoose` back as `chosen` before another pill
 * turns gold.
 */
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { useChosenInSight } from '@/hooks/use-chosen-in-sight';
import { Icon, type IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { GOLD } from '../targets/colors';

/**
 * One `Key` type links the tabs, the choice and the callback, so a caller with a union of keys
 * gets that union back without a cast.
 */
interface GoldTabsProps<Key extends string> {
  tabs: readonly { key: Key; label: string; icon: IconName }[];
  chosen: Key;
  onChoose: (key: Key) => void;
}

/** A row of pills that extends to the edges of the screen. Scrolls the selected one fully into view. */
export function GoldTabs<Key extends string>({ tabs, chosen, onChoose }: GoldTabsProps<Key>) {
  // The hook needs each pill's place, which is only known after layout, so every pill reports it
  // in `onLayout`.
  const { row, notePlace } = useChosenInSight(chosen);
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      accessibilityRole="tablist"
      style={styles.row}
      contentContainerStyle={styles.tabs}
    >
      {tabs.map(({ key, label, icon }) => (
        <Pressable
          key={key}
          accessibilityRole="tab"
          accessibilityState={{ selected: chosen === key }}
          onLayout={(event) => notePlace(key, event)}
          onPress={() => onChoose(key)}
          style={[styles.tab, chosen === key && styles.chosen]}
        >
          <Icon name={icon} size={16} color={chosen === key ? hues.brown[800] : GOLD} />
          <Text style={[styles.label, chosen === key && styles.chosenLabel]}>{label}</Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

/**
 * The margin of -16 and the padding of 16 belong together: the row reaches past its parent, yet
 * the first pill lines up with the page.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 0, marginHorizontal: -16 },
  tabs: { gap: 8, paddingHorizontal: 16 },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 99,
    backgroundColor: 'rgba(255, 255, 255, 0.09)',
  },
  chosen: { backgroundColor: GOLD },
  label: { color: hues.lilac[100], fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  chosenLabel: { color: hues.brown[800] },
});
