import { memo } from 'react';
import { View } from 'react-native';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { createMysteryBoxModalStyles } from './styles';

const PAYOUTS = [
  ['0.1×', '#94a3b8'],
  ['0.3×', '#94a3b8'],
  ['0.5×', '#94a3b8'],
  ['1×', '#4ade80'],
  ['2×', '#38bdf8'],
  ['5×', '#38bdf8'],
  ['10×', '#c084fc'],
  ['👑 50×', '#ffd24a'],
] as const;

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
