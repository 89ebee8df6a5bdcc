/*
 * Lays out a merchant's remaining stock, the month's figures, totals for today and all time, and
 * the recent transfers. It fetches nothing: all data comes in through `dashboard`, and refreshing
 * or opening the full list is handed back to the parent. `Balance` draws each half of the stock
 * card, and `TransferRow` draws the transfers.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { MerchantDashboard } from './api';
import { TransferRow } from './transfer-row';

interface DashboardTabProps {
  /**
   * Nearly every part of it may be missing, so the tab has to render even from an empty object.
   */
  dashboard: MerchantDashboard;
  onRefresh: () => void;
  onViewAll: () => void;
}

/**
 * An absent or empty `month` is shown as "Current" in the heading.
 */
export function DashboardTab({ dashboard, onRefresh, onViewAll }: DashboardTabProps) {
  const { t } = useTranslation('common');
  // The default gives both the list and the check for its "no transfers" text an array to work on.
  // The other parts have no default, so they are read with `?.` below.
  const { remaining, thisMonth, today, allTime, month, recentTransactions = [] } = dashboard;
  // Pairs of value and label, drawn in this order. The label is also the React key, so the four
  // translations must differ from one another. The two counts fall back to 0 and are shown without
  // formatting, while a missing coin total reaches `formatNumber` as undefined.
  const figures = [
    [formatNumber(thisMonth?.transferredGold), t('monthlySent')],
    [formatNumber(thisMonth?.transferredSuperCoins), t('superCoinsSent')],
    [thisMonth?.transfersCount ?? 0, t('transfersCount')],
    [thisMonth?.uniqueRecipientsCount ?? 0, t('uniqueUsers')],
  ] as const;
  // A missing amount counts as 0 here, so the line below has a number to format after its plus
  // sign.
  const received = formatNumber(thisMonth?.stockReceivedGold ?? 0);
  const receivedSc = formatNumber(thisMonth?.stockReceivedSuperCoins ?? 0);
  return (
    <ScrollView contentContainerStyle={styles.body}>
      <View style={styles.card}>
        <Text style={styles.caption}>{t('remainingBalance')}</Text>
        <View style={styles.row}>
          <Balance type="gold" amount={remaining?.goldCoins} unit="Gold" />
          <Balance type="superCoins" amount={remaining?.superCoins} unit="Super Coins" />
        </View>
      </View>
      <View style={styles.row}>
        <Text style={styles.heading}>{`${t('monthlyOverview')} (${month || 'Current'})`}</Text>
        <Pressable accessibilityLabel="Refresh" hitSlop={10} onPress={onRefresh}>
          <Icon name="refresh" size={18} color={colors.accent.gold} />
        </Pressable>
      </View>
      <View style={styles.grid}>
        {figures.map(([value, label]) => (
          <View key={label} style={styles.figure}>
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
              {value}
            </Text>
            <Text numberOfLines={1} style={styles.label}>
              {label}
            </Text>
          </View>
        ))}
      </View>
      <Text style={styles.label}>{`${t('stockReceived')}: +${received} Gold  •  +${receivedSc} SC`}</Text>
      <View style={styles.row}>
        {(
          [
            ['Today (IST)', today],
            ['All Time', allTime],
          ] as const
        ).map(([title, period]) => (
          <View key={title} style={styles.figure}>
            <Text style={styles.caption}>{title}</Text>
            <Text style={styles.label}>
              {`${period?.transfersCount ?? 0} transfers • ${formatNumber(period?.transferredGold ?? 0)} Gold`}
            </Text>
          </View>
        ))}
      </View>
      <View style={styles.row}>
        <Text style={styles.heading}>{t('recentTransactions')}</Text>
        <Pressable hitSlop={10} onPress={onViewAll}>
          <Text style={styles.link}>{t('viewAll')}</Text>
        </Pressable>
      </View>
      {recentTransactions.map((entry) => (
        <TransferRow key={entry.id} entry={entry} />
      ))}
      {recentTransactions.length === 0 && <Text style={styles.label}>{t('noTransfersYet')}</Text>}
    </ScrollView>
  );
}

/**
 * The amount is passed on as it is, without a fallback to 0, so `formatKnown` can tell an unknown
 * stock from an empty one. Being a `const` below its user is fine, because it is only read when
 * the tab renders, after the module has loaded.
 */
const Balance = ({ type, amount, unit }: { type: string; amount?: number; unit: string }) => (
  <View style={styles.balance}>
    <CurrencyIcon type={type} amount={amount} size={30} />
    <View style={styles.shrink}>
      <Text numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
        {formatKnown(amount)}
      </Text>
      <Text style={styles.label}>{unit}</Text>
    </View>
  </View>
);

/**
 * A `figure` starts at 46% of the width, so two fit on a line and a third wraps, which sets the
 * four monthly figures in two rows; growing then fills the leftover space. `heading` takes the
 * free width and pushes the button beside it to the right edge. `shrink` lets a long amount become
 * narrower than its text, so that the font is scaled down instead of overflowing the card.
 */
const styles = StyleSheet.create({
  body: { gap: 12, paddingHorizontal: 16, paddingBottom: 20 },
  card: {
    gap: 8,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
  },
  caption: {
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '800',
    textTransform: 'uppercase',
    color: hues.gold[300],
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  balance: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  shrink: { flexShrink: 1 },
  amount: { fontSize: 17, lineHeight: 24, fontWeight: '800', color: colors.text.bright },
  heading: { flex: 1, fontSize: 15, lineHeight: 22, fontWeight: '700', color: colors.text.bright },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  figure: {
    flexGrow: 1,
    flexBasis: '46%',
    marginHorizontal: 2,
    padding: 12,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  value: { fontSize: 18, lineHeight: 25, fontWeight: '800', color: colors.text.bright },
  label: { fontSize: 12, lineHeight: 17, color: '#b3a9cc' },
  link: { fontSize: 13, fontWeight: '700', color: colors.accent.gold },
});
