/*
 * Shows the user's vouchers, or a dashed card with a hint if there are none. The parent owns both
 * the loading and the use of vouchers: Loaded turns the load into a page for the function inside
 * it, and a tap on a row goes back up through onUse.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { Voucher, VoucherPage } from '@/shared/wire/vip';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Heading } from '../parts/heading';
import { VoucherDisc, VoucherRow } from '../voucher-row';

interface VaultProps {
  vouchers: Load<VoucherPage>;
  /**
   * One flag serves the whole list, so while a voucher is being used, the other rows are marked
   * busy as well.
   */
  busy: boolean;
  /**
   * Gets the whole voucher. The callback of a row takes no argument, so each row is given a
   * closure over its own voucher.
   */
  onUse: (voucher: Voucher) => void;
}

/**
 * The heading stands outside Loaded, so it doesn't depend on the state of the load.
 */
export function Vault({ vouchers, busy, onUse }: VaultProps) {
  const { t } = useTranslation('vip');
  return (
    <View>
      <Heading title={t('vault')} line={t('activeVouchers')} />
      <Loaded of={vouchers} isSmall>
        {({ items }) =>
          items.length === 0 ? (
            <View style={styles.empty}>
              <VoucherDisc icon="ticket" size={26} />
              <Text style={styles.title}>{t('noVouchersYet')}</Text>
              <Text style={styles.hint}>{t('vouchersEarnedHint')}</Text>
            </View>
          ) : (
            <View style={styles.list}>
              {items.map((voucher) => (
                <VoucherRow key={voucher.id} voucher={voucher} busy={busy} onUse={() => onUse(voucher)} />
              ))}
            </View>
          )
        }
      </Loaded>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  empty: {
    alignItems: 'center',
    gap: 4,
    padding: 24,
    borderRadius: 20,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(255, 200, 77, 0.3)',
    backgroundColor: 'rgba(255, 255, 255, 0.03)',
  },
  hint: { fontSize: 12, lineHeight: 18, color: '#c9b8dc', textAlign: 'center' },
});
