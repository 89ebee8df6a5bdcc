/*
 * Lists the possible multipliers as coloured pills, between a headline about the average return
 * and a note about trials. All of it is fixed display text: nothing here is calculated or read
 * from a prize.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { createMysteryBoxModalStyles } from './styles';

/**
 * The text is also the React key, so it must be unique. Each colour must be a six-digit hex value,
 * because two alpha digits are appended: 99 gives a border of 60%, 26 a fill of about 15%.
 */
const PAYOUTS = [
  ['0.1×', hues.slate[400]],
  ['0.3×', hues.slate[400]],
  ['0.5×', hues.slate[400]],
  ['1×', hues.green[400]],
  ['2×', hues.sky[400]],
  ['5×', hues.sky[400]],
  ['10×', hues.purple[400]],
  ['👑 50×', hues.gold[600]],
] as const;

/**
 * Without props, `memo` keeps a parent's render from reaching the table; a change reported by
 * `useScale` still does.
 */
export const PayoutTable = memo(() => {
  const styles = createMysteryBoxModalStyles(useScale().scale);
  return (
    <View style={styles.payouts}>
      <View style={styles.payoutHead}>
        <Text style={styles.payoutTitle}>🎯 AVERAGE RETURN (95% RTP):</Text>
        <Text style={styles.payoutMost}>Up to 50×</Text>
      </View>
      <View style={styles.pills}>
        {PAYOUTS.map(([text, color]) => (
          <View
            key={text}
            style={[styles.pill, { borderColor: `${color}99`, backgroundColor: `${color}26` }]}
          >
            <Text numberOfLines={1} style={[styles.pillText, { color }]}>
              {text}
            </Text>
          </View>
        ))}
      </View>
      <Text style={styles.note}>🎁 10% Chance: Exclusive 1–3 Day Store Frame or Luxury Ride Trial!</Text>
    </View>
  );
});
