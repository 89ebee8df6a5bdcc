/*
 * Shows the time left until the reset as a row of small digit boxes with colons between them. A
 * hook supplies the time as text, and the component splits that text at its colons.
 */
import { Fragment, memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEverySecond } from '@/hooks/use-every-second';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { timeToReset } from '../super/day';

/**
 * It takes no props, so the memo shields it from the parent's renders and only its own hook
 * redraws it.
 */
export const RocketCountdownTimer = memo(function RocketCountdownTimer() {
  // Text such as "05:12:09" becomes three boxes and two colons, as the first part has no colon
  // before it. The index is a suitable key because a part's position is its identity: the box
  // stays and just its digits change.
  const left = useEverySecond(timeToReset);
  return (
    <View style={styles.row}>
      <Text style={styles.label}>Reset countdown:</Text>
      <View style={[styles.clock, leftToRight]}>
        {left.split(':').map((digits, index) => (
          <Fragment key={index}>
            {index > 0 && <Text style={styles.colon}>:</Text>}
            <View style={styles.box}>
              <Text style={styles.digits}>{digits}</Text>
            </View>
          </Fragment>
        ))}
      </View>
    </View>
  );
});

/**
 * Tabular digits share one width, so the boxes do not shift as the numbers change.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  label: { fontSize: 12, lineHeight: 16, color: hues.lilac[300] },
  clock: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  box: {
    minWidth: 28,
    alignItems: 'center',
    paddingVertical: 3,
    borderRadius: 7,
    borderWidth: 1,
    borderColor: 'rgba(91, 231, 255, 0.35)',
    backgroundColor: 'rgba(91, 231, 255, 0.12)',
  },
  digits: {
    fontSize: 14,
    lineHeight: 18,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
    color: '#d5f8ff',
  },
  colon: { fontSize: 14, fontWeight: '800', color: '#7fe9ff' },
});
