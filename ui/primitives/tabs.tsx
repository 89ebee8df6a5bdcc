import type { ReactElement } from 'react';
import {
  type LayoutChangeEvent,
  ScrollView,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useChosenInSight } from '@/hooks/use-chosen-in-sight';
import { tick } from '@/lib/platform/haptics';
import { Icon, type IconName } from '../icon';
import { golden, gradient, white } from '../identity/gradient';
import { Pressable } from '../pressable';
import { Text } from '../text';
import { colors, type HexColor, radii, spacing, tint, typography, ZefaTokens } from '../theme';

export interface Tab<Key extends string = string> {
  key: Key;
  label: string;
  /** What screen readers say instead of the label. */
  accessibilityLabel?: string;
  /** An icon in the colour of the text, or an element of the caller's. */
  icon?: IconName | ReactElement;
  /** Counts something new or unread; 0 is not shown. */
  badge?: number | string;
  badgeColor?: string;
  badgeDot?: boolean;
  /** While the tab is selected, replaces the colour of the row's `look`. */
  color?: HexColor;
}

type Look = 'gold' | 'goldGradient' | 'violet' | 'white' | 'outline' | 'underline';

interface TabsProps<Key extends string> {
  tabs: readonly Tab<Key>[];
  activeKey: Key;
  onSelect: (key: Key) => void;
  /** How the selected tab looks. */
  look?: Look;
  style?: StyleProp<ViewStyle>;
}

interface SharingTabsProps<Key extends string> extends TabsProps<Key> {
  /** Gives longer labels wider tabs. */
  isUneven?: boolean;
  /** Makes room for long labels. */
  isSmall?: boolean;
  /** For more than four tabs that are all visible: they continue on a second line. */
  isWrapping?: boolean;
}

interface ScrollableTabsProps<Key extends string> extends TabsProps<Key> {
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** In points. Tabs that share the width of such a window have smaller labels. */
const NARROW_WINDOW = 360;
/** With the phone's largest display size. The words of four tabs only fit if their letters don't grow as well. */
const TINY_WINDOW = 320;

/** A row of up to four tabs that share its width. Labels that are too long get a second line. */
export function Tabs<Key extends string>({
  tabs,
  activeKey,
  onSelect,
  look = 'gold',
  isUneven,
  isSmall,
  isWrapping,
  style,
}: SharingTabsProps<Key>) {
  const { width } = useWindowDimensions();
  const isNarrow = width <= NARROW_WINDOW;
  const hasThinEdges = isUneven || isSmall || tabs.length > 3;
  const isTiny = hasThinEdges && !isWrapping && width < TINY_WINDOW;
  return (
    <View
      accessibilityRole="tablist"
      style={[look !== 'underline' && styles.frame, styles.row, isWrapping && styles.wrapping, style]}
    >
      {tabs.map((tab) => (
        <TabButton
          key={tab.key}
          tab={tab}
          look={look}
          isSelected={tab.key === activeKey}
          onSelect={onSelect}
          fontSize={isTiny ? 10.5 : isSmall ? 11 : isNarrow && !isWrapping ? 11.5 : undefined}
          maxFontSizeMultiplier={isTiny ? 1 : undefined}
          style={
            isWrapping
              ? styles.pill
              : [styles.sharing, isUneven && styles.uneven, hasThinEdges && styles.narrow]
          }
        />
      ))}
    </View>
  );
}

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
            isScrolling
            counter={tab.key === activeKey ? colors.surface.shade : colors.surface.bright}
            style={styles.pill}
          />
        ))}
      </ScrollView>
    </View>
  );
}

interface TabButtonProps<Key extends string> {
  tab: Tab<Key>;
  look: Look;
  isSelected: boolean;
  onSelect: (key: Key) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  /** Belongs to a row that scrolls. Such tabs show exact counts, and give no vibration. */
  isScrolling?: boolean;
  /** The colour behind the tab's count. */
  counter?: string;
  fontSize?: number;
  maxFontSizeMultiplier?: number;
  style?: StyleProp<ViewStyle>;
}

function TabButton<Key extends string>({
  tab,
  look,
  isSelected,
  onSelect,
  onLayout,
  isScrolling = false,
  counter = colors.status.dangerDeep,
  fontSize = 13,
  maxFontSizeMultiplier,
  style,
}: TabButtonProps<Key>) {
  const { key, label, icon, badge, badgeColor = counter, badgeDot } = tab;
  const selected = isSelected ? looks[look](tab.color) : undefined;
  const color = selected?.ink ?? (isScrolling ? white(0.65) : colors.text.quiet);
  const hasBadge = badge !== undefined && badge !== 0;
  const press = () => {
    if (!isScrolling) tick();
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
      style={[styles.tab, style, selected?.shape]}
    >
      {typeof icon === 'string' ? <Icon name={icon} size={16} color={selected?.icon ?? color} /> : icon}
      <Text
        numberOfLines={2}
        maxFontSizeMultiplier={maxFontSizeMultiplier}
        style={[
          styles.label,
          !icon && styles.alone,
          isScrolling && isSelected && styles.strong,
          { color, fontSize },
        ]}
      >
        {label}
      </Text>
      {badgeDot && <View style={styles.dot} />}
      {hasBadge && (
        <View style={[styles.counter, { backgroundColor: badgeColor }]}>
          <Text numberOfLines={1} style={styles.count}>
            {!isScrolling && Number(badge) > 99 ? '99+' : badge}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

interface SelectedLook {
  /** The colour of the label. */
  ink: string;
  /** The colour of the icon, if it differs. */
  icon?: string;
  shape: ViewStyle;
}

const looks: Record<Look, (color?: HexColor) => SelectedLook> = {
  gold: (color = colors.accent.gold) => ({ ink: colors.onGold, shape: { backgroundColor: color } }),
  goldGradient: () => ({ ink: colors.onGold, shape: golden }),
  violet: (color = colors.accent.deepPurple) => ({
    ink: colors.text.bright,
    icon: colors.accent.gold,
    shape: { backgroundColor: color },
  }),
  white: (color = colors.text.bright) => ({ ink: colors.surface.ground, shape: { backgroundColor: color } }),
  outline: (color) => ({
    ink: color ? colors.text.bright : colors.text.gold,
    icon: color,
    shape: {
      backgroundColor: tint(color ?? colors.accent.gold, 0.15),
      // Unlike a border, a shadow takes no space, so that the tab keeps its size.
      boxShadow: `inset 0px 0px 0px 1px ${color ?? colors.accent.gold}`,
    },
  }),
  underline: (color = colors.accent.gold) => ({
    ink: color,
    // Not an inner shadow: Android draws those only since version 10.
    shape: { borderRadius: 0, ...gradient(`linear-gradient(to top, ${color} 3px, transparent 3px)`) },
  }),
};

const styles = StyleSheet.create({
  frame: { borderRadius: radii.pill, backgroundColor: colors.surface.faint, overflow: 'hidden' },
  row: { flexDirection: 'row', gap: 4, padding: 3 },
  wrapping: { flexWrap: 'wrap', borderRadius: radii.lg },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 38,
    borderRadius: radii.pill,
  },
  // Each tab has a fill, so that one that is cut off at the edge shows that there are more.
  pill: { paddingHorizontal: spacing.md, backgroundColor: colors.surface.faint },
  sharing: { flexGrow: 1, flexShrink: 1, flexBasis: 0, paddingHorizontal: 8 },
  narrow: { gap: 4, paddingHorizontal: 2 },
  uneven: { flexBasis: 'auto' },
  label: {
    ...typography.caption,
    flexShrink: 1,
    lineHeight: 17,
    fontWeight: '700',
  },
  // Beside an icon, a label of two lines begins next to it.
  alone: { textAlign: 'center' },
  strong: { fontWeight: '800' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: ZefaTokens.colors.success },
  counter: {
    minWidth: 18,
    alignItems: 'center',
    paddingHorizontal: 5,
    paddingVertical: 1,
    borderRadius: radii.pill,
  },
  count: { color: colors.text.bright, fontSize: 10, fontWeight: '800' },
});
