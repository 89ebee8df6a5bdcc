/*
 * Draws the top of the feed: a title with two round buttons, and below it the tabs that choose a
 * feed. Neither part keeps state of its own. The parent passes in the current tab and the
 * callbacks, and taps go straight back to it. All labels come from the "friends" translations.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { FeedTab } from '@/features/social/api';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Tabs } from '@/ui/primitives/tabs';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, tint } from '@/ui/theme';

/**
 * Inclusive: a window exactly 360 wide gets the smaller title.
 */
const NARROW = 360;
const BUTTON = 40;

export function FeedHeader({ onAdd, onFriends }: { onAdd: () => void; onFriends: () => void }) {
  const { t } = useTranslation('friends');
  const isNarrow = useWindowDimensions().width <= NARROW;
  return (
    <View style={styles.head}>
      <View style={styles.titleRow}>
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          style={[styles.title, isNarrow && { fontSize: 21, lineHeight: 32 }]}
        >
          {t('social')}
        </Text>
        <Icon name="sparkles" size={18} color={colors.accent.gold} />
      </View>
      <RoundButton icon="person-add-outline" label={t('addFriend')} onPress={onAdd} />
      <RoundButton icon="people-outline" label={t('friends')} onPress={onFriends} />
    </View>
  );
}

/**
 * The button is drawn at 40, and `hitSlopFor` gets that same size to work out how far touches
 * count beyond its edge.
 */
const RoundButton = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Pressable
    accessibilityLabel={label}
    hitSlop={hitSlopFor(BUTTON)}
    onPress={() => {
      tapLightly();
      onPress();
    }}
    style={styles.round}
  >
    <Icon name={icon} size={20} />
  </Pressable>
);

/**
 * The order here is the order on screen. Each key serves both as the feed's name and as the key of
 * its translation, so a new tab needs a text under the same name.
 */
const TABS: { key: FeedTab; emoji: string }[] = [
  { key: 'trending', emoji: '🔥' },
  { key: 'following', emoji: '👥' },
  { key: 'friends', emoji: '💖' },
];

export function FeedTabs({ tab, onChange }: { tab: FeedTab; onChange: (tab: FeedTab) => void }) {
  const { t } = useTranslation('friends');
  return (
    <Tabs
      look="goldGradient"
      tabs={TABS.map(({ key, emoji }) => ({ key, label: `${emoji} ${t(key)}` }))}
      activeKey={tab}
      onSelect={onChange}
      style={styles.tabs}
    />
  );
}

/**
 * `titleRow` takes up the free width and pushes the buttons to the right edge. The title may
 * shrink, so a long translation is shortened and the icon beside it stays visible.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16, paddingBottom: 10 },
  titleRow: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 24,
    lineHeight: 36,
    color: colors.text.bright,
  },
  round: {
    width: BUTTON,
    height: BUTTON,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BUTTON / 2,
    borderWidth: 1,
    borderColor: colors.border.lilac,
    backgroundColor: tint(colors.accent.purple, 0.3),
  },
  tabs: { marginHorizontal: 14 },
});
