import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { Voucher } from '@/shared/wire/vip';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { goldFill } from './standing/looks';
import { voucherLabel } from './vouchers';

interface VoucherRowProps {
  voucher: Voucher;
  busy: boolean;
  onUse: () => void;
}

export const VoucherDisc = ({ icon, size = 21 }: { icon: IconName; size?: number }) => (
  <View style={styles.disc}>
    <Icon name={icon} size={size} color={colors.accent.gold} />
  </View>
);

export function VoucherRow({ voucher, busy, onUse }: VoucherRowProps) {
  const { t } = useTranslation('vip');
  const { icon, title, detail, expiry } = voucherLabel(voucher);
  return (
    <View style={styles.row}>
      <VoucherDisc icon={icon} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Text numberOfLines={1} style={styles.detail}>
          {detail}
        </Text>
        {!!expiry && <Text style={styles.expiry}>{expiry}</Text>}
      </View>
      <Pressable
        accessibilityLabel={`${t('use')} ${title}`}
        disabled={busy}
        onPress={onUse}
        style={[styles.use, goldFill]}
      >
        <Text style={styles.useText}>{t('use')}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.28)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  disc: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.35)',
    backgroundColor: 'rgba(255, 190, 60, 0.14)',
  },
  texts: { flex: 1 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.primary },
  detail: { fontSize: 12, lineHeight: 17, color: '#c9b8dc' },
  expiry: { fontSize: 11, lineHeight: 15, color: '#ffb86b' },
  use: { minHeight: 36, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 18 },
  useText: { fontSize: 13, fontWeight: '800', color: colors.onGold },
});
