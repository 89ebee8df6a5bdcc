import { useEffect, useRef } from 'react';
import {
  type LayoutRectangle,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { scrollRowTo } from '@/lib/platform/scroll-row';
import { Icon, type IconName } from '../icon';
import { Text } from '../text';
import { colors, radii, spacing, typography } from '../theme';

// Leaves the end of the tab before in sight, so that the row shows where it came from.
const LEFT_OF_SELECTED = 30;

export interface ScrollableTab<Key extends string = string> {
  key: Key;
  label: string;
  icon?: IconName;
  /** A counter; 0 is not shown. */
  badge?: number | string;
  badgeDot?: boolean;
}

interface ScrollableTabsProps<Key extends string> {
  tabs: readonly ScrollableTab<Key>[];
  activeKey: Key;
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
  const scroll = useRef<ScrollView>(null);
  const places = useRef(new Map<string, LayoutRectangle>());

  useEffect(() => {
    const place = places.current.get(activeKey);
    if (place) scrollRowTo(scroll.current, place.x - LEFT_OF_SELECTED);
  }, [activeKey]);

  return (
    <View style={[styles.frame, style]}>
      <ScrollView
        ref={scroll}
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
            onPlaced={(place) => places.current.set(tab.key, place)}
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
  onPlaced: (place: LayoutRectangle) => void;
}

function Tab({ tab: { label, icon, badge, badgeDot }, isSelected, onPress, onPlaced }: TabProps) {
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityState={{ selected: isSelected }}
      onPress={onPress}
      onLayout={(event) => onPlaced(event.nativeEvent.layout)}
      style={({ pressed }) => [styles.tab, isSelected && styles.selectedTab, pressed && styles.pressed]}
    >
      {icon && (
        <Icon name={icon} size={16} color={isSelected ? colors.accent.gold : 'rgba(255, 255, 255, 0.6)'} />
      )}
      <Text style={[styles.label, isSelected && styles.selectedLabel]}>{label}</Text>
      {badgeDot && <View style={styles.dot} />}
      {badge !== undefined && badge !== 0 && (
        <View style={[styles.counter, isSelected && styles.selectedCounter]}>
          <Text style={styles.count}>{badge}</Text>
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  frame: {
    borderRadius: radii.pill,
    padding: 3,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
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
  selectedTab: { backgroundColor: '#6366f1' },
  pressed: { opacity: 0.75 },
  label: { ...typography.caption, fontSize: 13, fontWeight: '700', color: 'rgba(255, 255, 255, 0.65)' },
  selectedLabel: { color: '#ffffff', fontWeight: '800' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '#22c55e' },
  counter: {
    minWidth: 18,
    alignItems: 'center',
    paddingHorizontal: 5,
    paddingVertical: 1,
    borderRadius: radii.pill,
    backgroundColor: 'rgba(255, 255, 255, 0.16)',
  },
  selectedCounter: { backgroundColor: 'rgba(0, 0, 0, 0.28)' },
  count: { color: '#ffffff', fontSize: 10, fontWeight: '800' },
});
