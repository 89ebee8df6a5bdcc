import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { tapFirmly, tapLightly } from '@/lib/platform/haptics';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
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
  const tabs = [
    ['explore', t('events', 'Events')],
    ['mine', t('mineEvents', 'Mine')],
  ] as const;
  return (
    <View style={styles.top}>
      <View accessibilityRole="tablist" style={styles.tabs}>
        {tabs.map(([name, label]) => (
          <Pressable
            key={name}
            accessibilityRole="tab"
            accessibilityState={{ selected: name === view }}
            hitSlop={8}
            onPress={() => {
              tapLightly();
              onView(name);
            }}
            style={[styles.tab, name === view && styles.chosenTab]}
          >
            <Text numberOfLines={1} style={[styles.tabText, name === view && styles.chosenText]}>
              {label}
            </Text>
          </Pressable>
        ))}
      </View>
      {onCreate && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('createEvent', 'Create Event')}
          hitSlop={6}
          onPress={() => {
            tapFirmly();
            onCreate();
          }}
          style={({ pressed }) => [styles.create, pressed && styles.pressed]}
        >
          <Text numberOfLines={1} style={styles.createText}>{`+ ${t('createEvent', 'Create Event')}`}</Text>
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
  const sides = [
    ['hosting', t('hosting', 'Hosting')],
    ['subscribed', t('subscribed', 'Subscribed')],
  ] as const;
  return (
    <View style={styles.toggle}>
      {sides.map(([name, label]) => (
        <Pressable
          key={name}
          accessibilityRole="button"
          accessibilityState={{ selected: name === tab }}
          onPress={() => {
            tapLightly();
            onTab(name);
          }}
          style={[styles.side, name === tab && styles.chosenSide]}
        >
          <Text numberOfLines={1} style={[styles.sideText, name === tab && styles.chosenSideText]}>
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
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
  tabs: { flexDirection: 'row', gap: 22 },
  tab: { paddingBottom: 5, borderBottomWidth: 2.5, borderBottomColor: 'transparent' },
  chosenTab: { borderBottomColor: colors.accent.gold },
  tabText: { fontFamily: fonts.displaySemiBold, fontSize: 16, lineHeight: 23, color: colors.text.secondary },
  chosenText: { color: hues.white },
  create: {
    flexShrink: 1,
    justifyContent: 'center',
    height: 34,
    paddingHorizontal: 14,
    borderRadius: 17,
    backgroundColor: colors.accent.gold,
    boxShadow: '0px 2px 10px rgba(255, 200, 77, 0.4)',
  },
  pressed: { opacity: 0.85 },
  createText: { color: hues.brown[900], fontSize: 13, fontWeight: '800' },
  toggle: {
    flexDirection: 'row',
    marginHorizontal: spacing.md,
    marginTop: 8,
    padding: 3,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  side: { flex: 1, alignItems: 'center', justifyContent: 'center', height: 34, borderRadius: 17 },
  chosenSide: { backgroundColor: '#6d3fd1', boxShadow: '0px 2px 10px rgba(139, 92, 246, 0.45)' },
  sideText: { color: colors.text.secondary, fontSize: 13, fontWeight: '700' },
  chosenSideText: { color: hues.white },
});
