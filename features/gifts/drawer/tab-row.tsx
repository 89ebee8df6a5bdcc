import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';
import { useChosenInSight } from '@/hooks/use-chosen-in-sight';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { GIFT_DRAWER_TABS, type GiftTab } from './catalogue';
import type { GiftDrawerStyles } from './drawer-styles';

interface TabRowProps {
  tab: GiftTab;
  onOpen: (tab: GiftTab) => void;
  styles: GiftDrawerStyles;
}

export function TabRow({ tab, onOpen, styles }: TabRowProps) {
  const { t } = useTranslation('common');
  const { row, notePlace } = useChosenInSight(tab);
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      accessibilityRole="tablist"
      style={styles.tabs}
      contentContainerStyle={styles.tabRow}
    >
      {GIFT_DRAWER_TABS.map(({ value, label, spoken }) => (
        <Pressable
          key={value}
          accessibilityRole="tab"
          accessibilityLabel={t(spoken)}
          aria-selected={value === tab}
          onPress={() => onOpen(value)}
          onLayout={(event) => notePlace(value, event)}
          style={[styles.tab, value === tab && styles.openTab]}
        >
          {value === 'super_coin' && <CurrencyIcon type="superCoins" size={16} />}
          <Text maxFontSizeMultiplier={1.3} style={[styles.tabText, value === tab && styles.openTabText]}>
            {t(label)}
          </Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}
