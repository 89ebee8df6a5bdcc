/*
 * Renders a horizontal row of tabs whose selection belongs to the caller. A press reports the
 * tab's key through `onSelect`, and the highlight moves only when the caller passes that key back
 * as `activeKey`. Each tab also reports its layout to the hook that holds the row's ref, which is
 * how the selected one can be brought into view.
 */
import {
  type LayoutChangeEvent,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useChosenInSight } from '@/hooks/use-chosen-in-sight';
import { Icon, type IconName } from '../icon';
import { Text } from '../text';
import { colors, radii, spacing, typography, ZefaTokens } from '../theme';

export interface ScrollableTab<Key extends string = string> {
  /**
   * Must be unique within the row: it identifies the tab for React, for the selection and for its
   * noted place.
   */
  key: Key;
  label: string;
  icon?: IconName;
  /** A counter; 0 is not shown. */
  badge?: number | string;
  /**
   * Independent of `badge`; with both, the dot comes before the counter.
   */
  badgeDot?: boolean;
}

interface ScrollableTabsProps<Key extends string> {
  tabs: readonly ScrollableTab<Key>[];
  /**
   * If it matches no tab, none is highlighted.
   */
  activeKey: Key;
  /**
   * Also called when the selected tab is pressed again.
   */
  onSelect: (key: Key) => void;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** A row of pills that scrolls and brings the selected one into view. */
export function ScrollableTabs<Key extends string>({
  tabs,
  activeKey,
  onSelect,
  style,
  contentContainerStyle,
}: ScrollableTabsProps<Key>) {
  // `row` has to be attached to the scroll view and `notePlace` called for each tab, as the hook
  // can't know their places otherwise.
  const { row, notePlace } = useChosenInSight(activeKey);
  return (
    <View style={[styles.frame, style]}>
      <ScrollView
        ref={row}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.row, contentContainerStyle]}
        accessibilityRole="tablist"
      >
        {tabs.map((tab) => (
          <Tab
            key={tab.key}
            tab={tab}
            isSelected={tab.key === activeKey}
            onPress={() => onSelect(tab.key)}
            onLayout={(event) => notePlace(tab.key, event)}
          />
        ))}
      </ScrollView>
    </View>
  );
}

interface TabProps {
  tab: ScrollableTab;
  isSelected: boolean;
  onPress: () => void;
  /**
   * Measured by the pressable itself, a direct child of the row, so the position is relative to
   * the scrolled content.
   */
  onLayout: (event: LayoutChangeEvent) => void;
}

/**
 * Draws one pill. It holds no state of its own: colours and weight follow `isSelected`, and the
 * screen reader gets the same value as the selected state.
 */
function Tab({ tab: { label, icon, badge, badgeDot }, isSelected, onPress, onLayout }: TabProps) {
  // The counter is compared strictly with the number 0, so a plain `badge &&` wouldn't do: it
  // would yield the 0 itself, which React Native can't render outside a text. A string such as
  // '9+' is drawn as it is.
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityState={{ selected: isSelected }}
      onPress={onPress}
      onLayout={onLayout}
      style={({ pressed }) => [styles.tab, isSelected && styles.selectedTab, pressed && styles.pressed]}
    >
      {icon && <Icon name={icon} size={16} color={isSelected ? colors.accent.gold : colors.text.quiet} />}
      <Text numberOfLines={1} style={[styles.label, isSelected && styles.selectedLabel]}>
        {label}
      </Text>
      {badgeDot && <View style={styles.dot} />}
      {badge !== undefined && badge !== 0 && (
        <View style={[styles.counter, isSelected && styles.selectedCounter]}>
          <Text numberOfLines={1} style={styles.count}>
            {badge}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * The frame clips its content, so that pills scrolled to the edge don't stick out of its rounded
 * ends. The counter's minimum width keeps a single digit from looking narrower than a pill.
 */
const styles = StyleSheet.create({
  frame: {
    borderRadius: radii.pill,
    padding: 3,
    backgroundColor: colors.surface.faint,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', gap: 4 },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing.md,
    paddingVertical: 7,
    borderRadius: radii.pill,
  },
  selectedTab: { backgroundColor: colors.accent.deepPurple },
  pressed: { opacity: 0.75 },
  label: { ...typography.caption, fontSize: 13, fontWeight: '700', color: colors.text.quiet },
  selectedLabel: { color: colors.text.bright, fontWeight: '800' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: ZefaTokens.colors.success },
  counter: {
    minWidth: 18,
    alignItems: 'center',
    paddingHorizontal: 5,
    paddingVertical: 1,
    borderRadius: radii.pill,
    backgroundColor: colors.surface.strong,
  },
  selectedCounter: { backgroundColor: colors.surface.shade },
  count: { color: colors.text.bright, fontSize: 10, fontWeight: '800' },
});
