/*
 * Shows the admin tabs as pages of buttons that can be swiped sideways, with a dot for each page
 * below. The chosen tab belongs to the parent, which gets each press through `onSelect`. The
 * current page is local and only marks a dot, while the scroll view holds the real position.
 * Swipes update the page through scroll events, and a press on a dot goes the other way, moving
 * the scroll view.
 */
import { memo, useEffect, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { Icon } from '@/ui/icon';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues, spacing } from '@/ui/theme';
import { ADMIN_TABS, type AdminTab } from './tabs';

const ADMIN_TABS_PER_PAGE = 6;
/**
 * With six tabs per page, this gives two rows.
 */
const ADMIN_TABS_PER_ROW = 3;
const GAP = 6;
/** After this time without scroll events, the pages have stopped. Some platforms don't report the end of a swipe. */
const REST_MS = 120;

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/**
 * 14 tabs would give three pages of 6, 6 and 2, as the count is rounded up and `slice` stops at
 * the end of the list.
 */
const pagesOf = (tabs: readonly AdminTab[]) =>
  Array.from({ length: Math.ceil(tabs.length / ADMIN_TABS_PER_PAGE) }, (_, page) =>
    tabs.slice(page * ADMIN_TABS_PER_PAGE, (page + 1) * ADMIN_TABS_PER_PAGE),
  );

interface AdminTabGridProps {
  activeTab: string;
  /**
   * Should keep its identity between renders of the parent, or `memo` can't skip any.
   */
  onSelect: (key: string) => void;
}

export const AdminTabGrid = memo(function AdminTabGrid({ activeTab, onSelect }: AdminTabGridProps) {
  // Width of the pager and of each page, leaving `spacing.md` on both sides of the window. Since
  // they are equal, a scroll offset divided by it gives the page.
  const width = useWindowDimensions().width - 2 * spacing.md;
  const [pages] = useState(() => pagesOf(ADMIN_TABS));
  // Starts at the first page, whichever tab is active.
  const [page, setPage] = useState(0);
  const pager = useRef<ScrollView>(null);
  const restTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Takes the two gaps off before dividing. A width of 360 gives (360 - 12) / 3 = 116, so three
  // buttons and their gaps fill the row exactly and the fourth wraps.
  const buttonWidth = (width - GAP * (ADMIN_TABS_PER_ROW - 1)) / ADMIN_TABS_PER_ROW;

  // Stops a waiting timer when the grid goes away, so that it can't set the page afterwards.
  useEffect(() => () => clearTimeout(restTimer.current), []);
  // The end of a swipe makes the waiting timer needless. Rounding absorbs small deviations: an
  // offset of 719 at width 360 is page 2.
  const settle = ({ nativeEvent }: ScrollEvent) => {
    clearTimeout(restTimer.current);
    setPage(Math.round(nativeEvent.contentOffset.x / width));
  };
  const follow = ({ nativeEvent: { contentOffset } }: ScrollEvent) => {
    clearTimeout(restTimer.current);
    // Each scroll event restarts the wait, so the dot changes only once the pages rest. The wait
    // must stay longer than `scrollEventThrottle`, or the timer could run out between two events
    // of one swipe.
    restTimer.current = setTimeout(() => setPage(Math.round(contentOffset.x / width)), REST_MS);
  };
  // Marks the dot at once instead of waiting for the animation. The scroll events that follow end
  // at the same page, so they confirm it.
  const turnTo = (next: number) => {
    pager.current?.scrollTo({ x: next * width, animated: true });
    setPage(next);
  };

  return (
    <View style={[leftToRight, styles.grid]}>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        nestedScrollEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={64}
        onScroll={follow}
        onMomentumScrollEnd={settle}
        style={{ width }}
      >
        {pages.map((tabs) => (
          <View key={tabs[0]?.key} accessibilityRole="tablist" style={[styles.page, { width }]}>
            {tabs.map(({ key, label, icon }) => {
              // Compares with the parent's value, so a press changes the highlight only after the
              // parent passes a new `activeTab`.
              const isActive = key === activeTab;
              return (
                <Pressable
                  key={key}
                  accessibilityRole="tab"
                  accessibilityLabel={label}
                  accessibilityState={{ selected: isActive }}
                  onPress={() => onSelect(key)}
                  style={[styles.tab, { width: buttonWidth }, isActive && styles.active]}
                >
                  <Icon name={icon} size={16} color={isActive ? colors.accent.gold : colors.text.secondary} />
                  <Text numberOfLines={1} style={[styles.label, isActive && styles.activeLabel]}>
                    {label}
                  </Text>
                </Pressable>
              );
            })}
          </View>
        ))}
      </ScrollView>
      <View style={styles.dots}>
        {pages.map((tabs, index) => (
          <Pressable
            key={tabs[0]?.key}
            accessibilityLabel={`Page ${index + 1}`}
            accessibilityState={{ selected: index === page }}
            hitSlop={8}
            onPress={() => turnTo(index)}
            style={[styles.dot, index === page && styles.currentDot]}
          />
        ))}
      </View>
    </View>
  );
});

/**
 * `page` uses the same `GAP` as the calculation of the button width. A larger gap here alone would
 * push the third button into the next row.
 */
const styles = StyleSheet.create({
  grid: { gap: 9 },
  page: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  tab: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    minHeight: 58,
    paddingHorizontal: 4,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  active: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.14)' },
  label: {
    color: colors.text.secondary,
    fontSize: 11.5,
    lineHeight: 14,
    fontWeight: '600',
    textAlign: 'center',
  },
  activeLabel: { color: hues.white, fontWeight: '800' },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6 },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: 'rgba(255, 255, 255, 0.28)' },
  currentDot: { width: 20, backgroundColor: colors.accent.gold },
});
