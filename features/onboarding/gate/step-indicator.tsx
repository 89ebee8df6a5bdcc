import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { STEPS, type Step } from './next-step';

const NAMES = { language: 'stepLanguage', age: 'stepAge', profile: 'stepProfile' } as const;

export function StepIndicator({ step }: { step: Step }) {
  const { t } = useTranslation('auth');
  const current = STEPS.indexOf(step);
  return (
    <View style={styles.block}>
      <View style={styles.row}>
        {STEPS.map((name, i) => (
          <View key={name} style={styles.row}>
            {i > 0 && <Icon name="chevron-forward" size={14} color="rgba(255, 255, 255, 0.45)" />}
            <Text numberOfLines={1} style={[styles.label, i === current && styles.currentLabel]}>
              {`${i + 1}. ${t(NAMES[name])}`}
            </Text>
          </View>
        ))}
      </View>
      <View style={styles.bar}>
        {STEPS.map((name, i) => (
          <View key={name} style={[styles.segment, i <= current && styles.filled]} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 8, paddingHorizontal: 20, paddingVertical: 10 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: 'rgba(255, 255, 255, 0.7)' },
  currentLabel: { fontWeight: '800', color: colors.accent.gold },
  bar: { flexDirection: 'row', gap: 6 },
  segment: { flex: 1, height: 4, borderRadius: 2, backgroundColor: 'rgba(255, 255, 255, 0.2)' },
  filled: { backgroundColor: colors.accent.gold, boxShadow: '0 0 8px rgba(255, 200, 77, 0.6)' },
});
