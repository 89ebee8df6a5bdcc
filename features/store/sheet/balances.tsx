/*
 * Shows the row with the user's two balances and the recharge button. The wallet query is read
 * here only to decide whether the balances appear: Purse is told just the currency and the size,
 * and WalletFailure gets no props at all. What a press on recharge does is left to the parent.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { WalletFailure } from '@/features/wallet/balance';
import { useWallet } from '@/hooks/use-wallet';
import { golden } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { Purse } from '../parts/price';

export function Balances({ onRecharge }: { onRecharge: () => void }) {
  const { t } = useTranslation('store');
  // Data from an earlier load outweighs a later error: if a refetch fails, both chips stay. They
  // go only when there is an error and no data. During the first load there is no error yet, so
  // they are already mounted then.
  const { data, isError } = useWallet();
  return (
    <View style={styles.row}>
      {/* Always mounted: if it appeared only after a failure, each mount would start the request again,
          without end. */}
      <WalletFailure />
      {(data || !isError) && (
        <>
          {/* No units, because the icons show the currency: both balances must fit on narrow phones. */}
          <View style={styles.chip}>
            <Purse type="gold" size={12} />
          </View>
          <View style={styles.chip}>
            <Purse type="superCoins" size={12} />
          </View>
        </>
      )}
      <Pressable onPress={onRecharge} style={[styles.recharge, golden]}>
        <Text numberOfLines={1} style={styles.rechargeText}>{`+ ${t('recharge')}`}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14, paddingBottom: 10 },
  chip: {
    flexShrink: 1,
    minHeight: 30,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 10,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  recharge: {
    minHeight: 30,
    justifyContent: 'center',
    marginStart: 'auto',
    paddingHorizontal: 12,
    borderRadius: 15,
  },
  rechargeText: { fontSize: 12, fontWeight: '800', color: colors.onGold },
});
