import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { perScale } from '@/ui/per-scale';
import { useTopInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
import { goldFill } from '../standing/looks';

interface CenterHeaderProps {
  title: string;
  onBack: () => void;
  onHelp: () => void;
  onTopUp: () => void;
}

export function CenterHeader({ title, onBack, onHelp, onTopUp }: CenterHeaderProps) {
  const styles = stylesFor(useScale().scale);
  const paddingTop = useTopInset(spacing.sm);
  return (
    <View style={[styles.header, { paddingTop }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Back"
        hitSlop={8}
        onPress={onBack}
        style={({ pressed }) => [styles.round, pressed && styles.pressed]}
      >
        <Icon name="chevron-back" size={22} color={hues.white} />
      </Pressable>
      <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <InfoIconButton accessibilityLabel="Help" onPress={onHelp} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Top Up"
        hitSlop={8}
        onPress={onTopUp}
        style={({ pressed }) => [styles.round, styles.gold, goldFill, pressed && styles.pressed]}
      >
        <Icon name="flash" size={19} color={colors.onGold} />
      </Pressable>
    </View>
  );
}

const TABS = ['privileges', 'royalCourt'] as const;
export type CenterTab = (typeof TABS)[number];

export function CenterTabs({ tab, onSelect }: { tab: CenterTab; onSelect: (tab: CenterTab) => void }) {
  const { t } = useTranslation('vip');
  const styles = stylesFor(useScale().scale);
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {TABS.map((key) => (
        <Pressable
          key={key}
          accessibilityRole="tab"
          accessibilityState={{ selected: key === tab }}
          onPress={() => onSelect(key)}
          style={[styles.tab, key === tab && goldFill]}
        >
          <Text numberOfLines={1} style={[styles.tabText, key === tab && styles.chosen]}>
            {t(key)}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: 16,
      paddingBottom: px(12),
    },
    round: {
      width: 36,
      height: 36,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 18,
      backgroundColor: 'rgba(255, 255, 255, 0.1)',
    },
    gold: { boxShadow: '0px 2px 12px rgba(255, 190, 40, 0.55)' },
    pressed: { opacity: 0.7 },
    title: {
      flex: 1,
      fontFamily: fonts.displayExtraBold,
      fontSize: font(28, 20),
      lineHeight: font(28, 20) * 1.45,
      color: hues.white,
    },
    tabs: {
      flexDirection: 'row',
      marginHorizontal: 16,
      marginBottom: px(8),
      padding: 3,
      borderRadius: 22,
      borderWidth: 1,
      borderColor: 'rgba(255, 200, 77, 0.25)',
      backgroundColor: 'rgba(0, 0, 0, 0.3)',
    },
    tab: { flex: 1, minHeight: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 19 },
    tabText: { fontSize: font(18, 13), lineHeight: 20, fontWeight: '700', color: hues.lilac[200] },
    chosen: { fontWeight: '800', color: colors.onGold },
  }),
);
