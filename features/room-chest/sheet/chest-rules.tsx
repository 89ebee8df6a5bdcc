import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

const RULES: [icon: IconName, key: string][] = [
  ['people', 'hunter.rule1'],
  ['gift', 'hunter.rule2'],
  ['time', 'hunter.rule3'],
  ['phone-portrait', 'hunter.rule4'],
];

/** Explains how the chest works. Collapsed at first. */
export function ChestRules() {
  const { t } = useTranslation('rooms');
  const [isExpanded, setExpanded] = useState(false);
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityState={{ expanded: isExpanded }}
        aria-expanded={isExpanded}
        onPress={() => setExpanded(!isExpanded)}
        style={styles.header}
      >
        <Icon name="information-circle" size={20} color={hues.gold[600]} />
        <Text numberOfLines={1} style={styles.title}>
          {t('hunter.rulesTitle')}
        </Text>
        <Icon name={isExpanded ? 'chevron-up' : 'chevron-down'} size={18} color="#cbbfe6" />
      </Pressable>
      {isExpanded &&
        RULES.map(([icon, key]) => (
          <View key={key} style={styles.rule}>
            <View style={styles.bubble}>
              <Icon name={icon} size={15} color={hues.gold[600]} />
            </View>
            <Text style={styles.text}>{t(key)}</Text>
          </View>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    paddingHorizontal: 14,
    paddingBottom: 4,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.04)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 9, minHeight: 48 },
  title: { flex: 1, fontFamily: fonts.displaySemiBold, fontSize: 15, lineHeight: 21, color: hues.white },
  rule: { flexDirection: 'row', gap: 11, paddingBottom: 12 },
  bubble: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: 'rgba(250, 204, 21, 0.14)',
  },
  text: { flex: 1, fontSize: 13, lineHeight: 19, color: '#d5cce8' },
});
