import type { ReactElement } from 'react';
import {
  type LayoutChangeEvent,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useChosenInSight } from '@/hooks/use-chosen-in-sight';
import { tick } from '@/lib/platform/haptics';
import { Icon, type IconName } from '../icon';
import { Pressable } from '../pressable';
import { Text } from '../text';
import { colors, radii, typography, ZefaTokens } from '../theme';

export interface Tab<Key extends string = string> {
  key: Key;
  label: string;
  /** What screen readers say instead of the label. */
  accessibilityLabel?: string;
  /** An icon in the colour of the text, or an element of the caller's. */
  icon?: IconName | ReactElement;
  /** Counts something new or unread; 0 is not shown. */
  badge?: number | string;
  badgeDot?: boolean;
  /** Fills the tab while it is selected, instead of the colour of the row's `look`. */
  color?: string;
}

interface TabsProps<Key extends string> {
  tabs: readonly Tab<Key>[];
  activeKey: Key;
  onSelect: (key: Key) => void;
  /** The colours of the selected tab. */
  look?: keyof typeof looks;
  style?: StyleProp<ViewStyle>;
}

interface SharingTabsProps<Key extends string> extends TabsProps<Key> {
  /** Gives longer labels wider tabs. */
  isUneven?: boolean;
}

interface ScrollableTabsProps<Key extends string> extends TabsProps<Key> {
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** A row of up to four tabs that share its width. Labels that are too long get a second line. */
export const Tabs = <Key extends string>({
  tabs,
  activeKey,
  onSelect,
  look = 'gold',
  isUneven,
  style,
}: SharingTabsProps<Key>) => (
  <View accessibilityRole="tablist" style={[styles.frame, styles.row, style]}>
    {tabs.map((tab) => (
      <TabButton
        key={tab.key}
        tab={tab}
        look={look}
        isSelected={tab.key === activeKey}
        onSelect={onSelect}
        style={[styles.sharing, isUneven && styles.uneven, (isUneven || tabs.length > 3) && styles.narrow]}
      />
    ))}
  </View>
);

/** A row of tabs that scrolls, and brings the selected one into view. */
export function ScrollableTabs<Key extends string>({
  tabs,
  activeKey,
  onSelect,
  look = 'violet',
  style,
  contentContainerStyle,
}: ScrollableTabsProps<Key>) {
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
          <TabButton
            key={tab.key}
            tab={tab}
            look={look}
            isSelected={tab.key === activeKey}
            onSelect={onSelect}
            onLayout={(event) => notePlace(tab.key, event)}
            style={styles.pill}
          />
        ))}
      </ScrollView>
    </View>
  );
}

interface TabButtonProps<Key extends string> {
  tab: Tab<Key>;
  look: keyof typeof looks;
  isSelected: boolean;
  onSelect: (key: Key) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  style?: StyleProp<ViewStyle>;
}

function TabButton<Key extends string>({
  tab,
  look,
  isSelected,
  onSelect,
  onLayout,
  style,
}: TabButtonProps<Key>) {
  const { key, label, icon, badge, badgeDot } = tab;
  const { fill, ink } = looks[look];
  const color = isSelected ? ink : colors.text.quiet;
  const hasBadge = badge !== undefined && badge !== 0;
  const press = () => {
    tick();
    onSelect(key);
  };
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={`${tab.accessibilityLabel ?? label}${hasBadge ? `, ${badge}` : ''}`}
      accessibilityState={{ selected: isSelected }}
      onPress={press}
      onLayout={onLayout}
      hitSlop={{ top: 3, bottom: 3 }}
      style={[styles.tab, style, isSelected && { backgroundColor: tab.color ?? fill }]}
    >
      {typeof icon === 'string' ? <Icon name={icon} size={16} color={color} /> : icon}
      <Text numberOfLines={2} style={[styles.label, { color }]}>
        {label}
      </Text>
      {badgeDot && <View style={styles.dot} />}
      {hasBadge && (
        <View style={styles.counter}>
          <Text numberOfLines={1} style={styles.count}>
            {Number(badge) > 99 ? '99+' : badge}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

const looks = {
  gold: { fill: colors.accent.gold, ink: colors.onGold },
  violet: { fill: colors.accent.deepPurple, ink: colors.text.bright },
} as const;

const styles = StyleSheet.create({
  frame: { borderRadius: radii.pill, backgroundColor: colors.surface.faint, overflow: 'hidden' },
  row: { flexDirection: 'row', gap: 4, padding: 3 },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 38,
    paddingHorizontal: 12,
    borderRadius: radii.pill,
  },
  // Each tab has a fill, so that one that is cut off at the edge shows that there are more.
  pill: { backgroundColor: colors.surface.faint },
  sharing: { flexGrow: 1, flexShrink: 1, flexBasis: 0, paddingHorizontal: 8 },
  narrow: { gap: 4, paddingHorizontal: 2 },
  uneven: { flexBasis: 'auto' },
  label: {
    ...typography.caption,
    flexShrink: 1,
    fontSize: 13,
    lineHeight: 17,
    fontWeight: '700',
    textAlign: 'center',
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: ZefaTokens.colors.success },
  counter: {
    minWidth: 18,
    alignItems: 'center',
    paddingHorizontal: 5,
    paddingVertical: 1,
    borderRadius: radii.pill,
    backgroundColor: colors.status.dangerDeep,
  },
  count: { color: colors.text.bright, fontSize: 10, fontWeight: '800' },
});
