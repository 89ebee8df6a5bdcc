/*
 * Shows the ghost mode switch of the administrator and sends the opposite state when it is
 * pressed. The switch has no state of its own: its position comes from the cached query. The
 * result of a change is written straight into that cache entry, so the switch and other readers of
 * the same key move together.
 */
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Row } from '../rows';
import { Section } from '../section';
import { getSpecialPower, setSpecialPower } from '../special-power';
import { useAction } from '../use-action';

export function SpecialPowerSection() {
  const { t } = useTranslation('admin');
  const power = useQuery({ queryKey: APP_QUERY_KEYS.staff.specialPower, queryFn: getSpecialPower });
  // Only an explicit true counts as on. The `{}` that stands for a missing record therefore shows
  // the switch as off.
  const isOn = power.data?.enabled === true;
  const change = useAction(setSpecialPower, {
    changes: [APP_QUERY_KEYS.staff.specialPower],
    failure: [t('ghostModeToggleFailed'), 'An error occurred'],
    isShownByOnDone: true,
    // The order of the spread matters: the sent value comes first and the server's answer
    // overrides it. After sending true, an undefined answer leaves `enabled` true, while an answer
    // with `enabled: false` wins and shows the switch as off.
    onDone: (answer, enabled) =>
      queryClient.setQueryData(APP_QUERY_KEYS.staff.specialPower, { enabled, ...answer }),
  });
  // While a change is running, a spinner replaces the switch, so it can't be pressed twice. The
  // spinner uses the same `track` size, which keeps the row from jumping.
  return (
    <Section icon="flash" color={hues.purple[400]} title={t('specialPower')} load={power}>
      <Row>
        <View style={styles.line}>
          <View style={styles.words}>
            <Text style={styles.title}>{t('ghostMode')}</Text>
            <Text style={styles.text}>{t('ghostModeDesc')}</Text>
          </View>
          {change.busy ? (
            <ActivityIndicator size="small" color={hues.purple[400]} style={styles.track} />
          ) : (
            <Pressable
              accessibilityRole="switch"
              accessibilityLabel={t('ghostMode')}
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

/**
 * The knob moves by alignment alone. Of the track's 52, the padding leaves 46, so the knob of 24
 * travels 22 between `flex-start` and `flex-end`. The height of 30 leaves 3 above and below it.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, gap: 2 },
  title: { color: hues.white, fontSize: 14.5, lineHeight: 20, fontWeight: '800' },
  text: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  track: { width: 52, height: 30 },
  switch: {
    alignItems: 'flex-start',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: 15,
    backgroundColor: '#5d5674',
  },
  on: { alignItems: 'flex-end', backgroundColor: hues.green[500] },
  knob: { width: 24, height: 24, borderRadius: 12, backgroundColor: hues.white },
});
