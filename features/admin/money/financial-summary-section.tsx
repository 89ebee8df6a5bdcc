// The platform's coin movements in the last 30 days, by type.

import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { formatNumber } from '@/lib/formatters';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { getFinancialSummary } from '../api';
import { inWords } from '../rows';
import { Section } from '../section';

const LEDGER_TYPE_LABELS: Record<string, string> = {
  gift_sent: 'Gifts sent',
  gift_received: 'Gifts received',
  store_purchase: 'Store purchases',
  vip_purchase: 'VIP / SVIP',
  gold_purchase: 'Coin purchases',
  level_up_reward: 'Level-up rewards',
  trial_reward: 'Welcome rewards',
  withdrawal: 'Withdrawals',
  reseller_transfer: 'Reseller transfers',
  gacha_pull: 'Gacha pulls',
  admin_adjustment: 'Admin adjustments',
  platform_fee: 'Platform fees',
  game_payout: 'Game payouts',
  game_buy_in: 'Game buy-ins',
  quest: 'Quest rewards',
};

/** Types without a label here get a readable name, such as "Daily login". */
const labelOf = (type: string) =>
  Object.hasOwn(LEDGER_TYPE_LABELS, type) ? LEDGER_TYPE_LABELS[type] : inWords(type);

export function FinancialSummarySection() {
  const { t } = useTranslation('admin');
  const summary = useQuery({
    queryKey: ['admin-financial-summary'],
    queryFn: async () => (await getFinancialSummary(30)) ?? null,
  });
  const rows = listOf(summary.data?.byType);
  return (
    <Section
      icon="stats-chart"
      color={colors.accent.gold}
      title={t('30dayPlatformFinancials')}
      load={summary}
      empty={rows.length === 0 && t('noFinancialLogsInThisWindow')}
    >
      {rows.length > 0 && (
        <View>
          {rows.map(({ _id, count, coinsDelta = 0 }) => (
            <View key={_id} style={styles.line}>
              <Text style={styles.label}>{labelOf(_id)}</Text>
              <Text style={[styles.value, coinsDelta < 0 ? styles.out : styles.in]}>
                {`${count}× · ${coinsDelta >= 0 ? '+' : ''}${formatNumber(coinsDelta)} Coins`}
              </Text>
            </View>
          ))}
        </View>
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    minHeight: 33,
    borderBottomWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.06)',
  },
  label: { flexShrink: 1, color: '#d4c9ea', fontSize: 13, lineHeight: 18 },
  value: { fontSize: 12.5, lineHeight: 18, fontWeight: '800', fontVariant: ['tabular-nums'] },
  in: { color: '#63e9a0' },
  out: { color: '#ff9d9d' },
});
