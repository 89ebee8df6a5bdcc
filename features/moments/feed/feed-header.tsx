import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { FeedTab } from '@/features/social/api';
import { tapLightly, tick } from '@/lib/platform/haptics';
import { Icon, type IconName } from '@/ui/icon';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, tint } from '@/ui/theme';
import { golden } from './feed-states';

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

const RoundButton = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={hitSlopFor(BUTTON)}
    onPress={() => {
      tapLightly();
      onPress();
    }}
    style={({ pressed }) => [styles.round, pressed && styles.pressed]}
  >
    <Icon name={icon} size={20} />
  </Pressable>
);

const TABS: { id: FeedTab; emoji: string }[] = [
  { id: 'trending', emoji: '🔥' },
  { id: 'following', emoji: '👥' },
  { id: 'friends', emoji: '💖' },
];

export function FeedTabs({ tab, onChange }: { tab: FeedTab; onChange: (tab: FeedTab) => void }) {
  const { t } = useTranslation('friends');
  const isNarrow = useWindowDimensions().width <= NARROW;
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {TABS.map(({ id, emoji }) => (
        <Pressable
          key={id}
          accessibilityRole="tab"
          aria-selected={id === tab}
          onPress={() => {
            if (id === tab) return;
            tick();
            onChange(id);
          }}
          style={[styles.tab, id === tab && golden]}
        >
          <Text
            numberOfLines={1}
            style={[styles.tabText, isNarrow && { fontSize: 11.5 }, id === tab && styles.chosenText]}
          >
            {`${emoji} ${t(id)}`}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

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
  pressed: { opacity: 0.65 },
  tabs: {
    flexDirection: 'row',
    gap: 4,
    marginHorizontal: 14,
    padding: 4,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.surface.shade,
  },
  tab: {
    flex: 1,
    minHeight: 38,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 19,
  },
  tabText: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.text.soft },
  chosenText: { color: colors.onGold },
});
