import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import type { MerchantTransfer } from './api';

/** For example "Mar 5, 03:07 pm". Returns invalid dates unchanged. */
export function formatDate(value: string): string {
  const date = new Date(value);
  if (Number.isNaN(date.getTime())) return value;
  const parts = { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;
  return date.toLocaleString('en-IN', parts);
}

/** A transfer to a user. `isDetailed` adds the pack and the status, for the history. */
export function TransferRow({ entry, isDetailed }: { entry: MerchantTransfer; isDetailed?: boolean }) {
  const { id, recipient, createdAt, gold, superCoins, inrPrice = 0, exp = 0, status } = entry;
  const name = recipient?.displayName || recipient?.username || '';
  return (
    <View style={styles.row}>
      <Avatar
        uri={recipient?.avatarUrl}
        frame={recipient?.avatarFrame ?? null}
        userId={recipient?.userId}
        label={name}
        size={isDetailed ? 40 : 36}
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.small}>{formatDate(createdAt)}</Text>
        {isDetailed && <Text style={styles.small}>{`Pack ₹${inrPrice} • +${exp} XP`}</Text>}
        {/* Support needs this id to reverse a transfer. */}
        {isDetailed && (
          <Text selectable style={styles.small}>
            {`ID: ${id}`}
          </Text>
        )}
      </View>
      <View style={styles.amounts}>
        <Text style={styles.gold}>{`-${formatNumber(gold)} G`}</Text>
        <Text style={styles.small}>{`-${formatNumber(superCoins)} SC`}</Text>
        {isDetailed && !!status && (
          <Text style={[styles.status, status === 'reversed' && styles.reversed]}>{status}</Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
  },
  texts: { flex: 1 },
  name: { fontSize: 14.5, lineHeight: 20, fontWeight: '600', color: colors.text.bright },
  small: { fontSize: 12, lineHeight: 17, color: '#b3a9cc' },
  amounts: { alignItems: 'flex-end' },
  gold: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: colors.accent.gold },
  status: {
    fontSize: 10.5,
    lineHeight: 16,
    fontWeight: '800',
    textTransform: 'uppercase',
    color: colors.status.successText,
  },
  reversed: { color: colors.status.dangerText },
});
