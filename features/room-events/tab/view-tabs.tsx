import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapFirmly } from '@/lib/platform/haptics';
import { Pressable } from '@/ui/pressable';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues, spacing } from '@/ui/theme';
import type { MineTab } from '../api';
import type { EventView } from './event-rows';

interface ViewTabsProps {
  view: EventView;
  onView: (view: EventView) => void;
  /** Missing while the list is empty, because it then has a button for this itself. */
  onCreate?: () => void;
}

/** Switches between the two views, and offers to create an event. */
export function ViewTabs({ view, onView, onCreate }: ViewTabsProps) {
  const { t } = useTranslation('events');
  return (
    <View style={styles.top}>
      <Tabs
        look="underline"
        tabs={[
          { key: 'explore', label: t('events') },
          { key: 'mine', label: t('mineEvents') },
        ]}
        activeKey={view}
        onSelect={onView}
        style={styles.views}
      />
      {onCreate && (
        <Pressable
          accessibilityLabel={t('createEvent')}
          hitSlop={6}
          onPress={() => {
            tapFirmly();
            onCreate();
          }}
          style={styles.create}
        >
          <Text numberOfLines={1} style={styles.createText}>{`+ ${t('createEvent')}`}</Text>
        </Pressable>
      )}
    </View>
  );
}

interface MineToggleProps {
  tab: MineTab;
  onTab: (tab: MineTab) => void;
}

export function MineToggle({ tab, onTab }: MineToggleProps) {
  const { t } = useTranslation('events');
  return (
    <Tabs
      look="violet"
      tabs={[
        { key: 'hosting', label: t('hosting') },
        { key: 'subscribed', label: t('subscribed') },
      ]}
      activeKey={tab}
      onSelect={onTab}
      style={styles.toggle}
    />
  );
}

const styles = StyleSheet.create({
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: spacing.md,
    paddingTop: 4,
  },
  views: { flex: 1 },
  create: {
    flexShrink: 1,
    justifyContent: 'center',
    height: 34,
    paddingHorizontal: 14,
    borderRadius: 17,
    backgroundColor: colors.accent.gold,
    boxShadow: '0px 2px 10px rgba(255, 200, 77, 0.4)',
  },
  createText: { color: hues.brown[900], fontSize: 13, fontWeight: '800' },
  toggle: { marginHorizontal: spacing.md, marginTop: 8 },
});
