// Days of SVIP that were won in games. The server identifies each voucher only by its position in the list.
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { activateSvipVoucher, getDrawState } from '@/features/minigames/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { showOutcome } from '@/lib/api/server-error';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { refreshAfterVoucher, STORE_KEYS } from '../refresh';

export function SvipStrip() {
  const { data, isFetching, isRefetchError, refetch } = useQuery({
    queryKey: STORE_KEYS.drawState,
    queryFn: getDrawState,
  });
  const { busy, run } = useOneAtATime();
  const vouchers = listOf(data?.svipVouchers);
  if (vouchers.length === 0) return null;
  // With an outdated list, the position could belong to another voucher.
  const isDisabled = busy || isFetching || isRefetchError;

  const activate = async (place: number) => {
    try {
      const { activatedTier, daysGranted } = await activateSvipVoucher(vouchers, place);
      AppAlert.alert('SVIP activated', `SVIP ${activatedTier} is active for ${daysGranted} days.`);
    } catch (error) {
      showOutcome(error, "Can't activate voucher", 'Could not activate this voucher.');
    }
    refreshAfterVoucher();
    await refetch();
  };

  return (
    <View style={styles.box}>
      <Text style={styles.title}>SVIP Vouchers</Text>
      {vouchers.map(({ tier, days, obtainedAt }, place) => (
        <View key={`${obtainedAt} ${place}`} style={styles.row}>
          <Icon name="ticket" size={18} color={colors.accent.gold} />
          <Text numberOfLines={1} style={styles.text}>{`SVIP ${tier} · ${days} days`}</Text>
          <Pressable
            disabled={isDisabled}
            onPress={() => void run(() => activate(place))}
            style={styles.button}
          >
            <Text style={styles.buttonText}>Activate</Text>
          </Pressable>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    gap: 8,
    padding: 12,
    marginBottom: 2,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    backgroundColor: 'rgba(255, 190, 60, 0.1)',
  },
  title: { fontSize: 13, fontWeight: '800', color: hues.gold[300] },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1, fontSize: 14, fontWeight: '700', color: hues.white },
  button: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: colors.accent.gold,
  },
  buttonText: { fontSize: 12, fontWeight: '800', color: colors.onGold },
});
