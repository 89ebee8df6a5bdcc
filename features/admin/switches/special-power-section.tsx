import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { queryClient } from '@/lib/query-client';
import { Text } from '@/ui/text';
import { Row } from '../rows';
import { Section } from '../section';
import { getSpecialPower, SPECIAL_POWER_KEY, setSpecialPower } from '../special-power';
import { useAction } from '../use-action';

export function SpecialPowerSection() {
  const { t } = useTranslation('admin');
  const power = useQuery({ queryKey: SPECIAL_POWER_KEY, queryFn: getSpecialPower });
  const isOn = power.data?.enabled === true;
  const change = useAction(setSpecialPower, {
    changes: [SPECIAL_POWER_KEY],
    failure: [t('ghostModeToggleFailed', 'Failed to update ghost mode'), 'An error occurred'],
    isToldByAnswer: true,
    onDone: (answer, enabled) => queryClient.setQueryData(SPECIAL_POWER_KEY, answer ?? { enabled }),
  });
  return (
    <Section icon="flash" color="#c084fc" title={t('specialPower', 'Special Power')} load={power}>
      <Row>
        <View style={styles.line}>
          <View style={styles.words}>
            <Text style={styles.title}>{t('ghostMode', 'Ghost Mode')}</Text>
            <Text style={styles.text}>
              {t(
                'ghostModeDesc',
                'When active, enter any room silently without appearing in member lists, counts, or seat occupancy.',
              )}
            </Text>
          </View>
          {change.busy ? (
            <ActivityIndicator size="small" color="#c084fc" style={styles.track} />
          ) : (
            <Pressable
              accessibilityRole="switch"
              accessibilityLabel={t('ghostMode', 'Ghost Mode')}
              accessibilityState={{ checked: isOn }}
              hitSlop={8}
              onPress={() => void change.run(!isOn)}
              style={[styles.track, styles.switch, isOn && styles.on]}
            >
              <View style={styles.knob} />
            </Pressable>
          )}
        </View>
      </Row>
    </Section>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, gap: 2 },
  title: { color: '#ffffff', fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  text: { color: '#aaa0c4', fontSize: 12, lineHeight: 17 },
  track: { width: 52, height: 30 },
  switch: {
    alignItems: 'flex-start',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: 15,
    backgroundColor: '#5d5674',
  },
  on: { alignItems: 'flex-end', backgroundColor: '#22c55e' },
  knob: { width: 24, height: 24, borderRadius: 12, backgroundColor: '#ffffff' },
});
