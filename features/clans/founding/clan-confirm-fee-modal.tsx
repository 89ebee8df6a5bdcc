/*
 * Lets the user pick one of two currencies for the founding fee and confirm the payment. The
 * chosen currency selects one entry of `options`, and the large coin, the cost, the balances, the
 * warning and the confirm button all follow from that entry. Nothing is paid here: confirming
 * passes the currency to the parent, which reports a running request back through `isPending`.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatKnown, formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import type { FoundingCurrency } from '../api';
import { FormButtons } from '../parts/form-card';

/**
 * The parent owns the fees, the balances and the request. The dialog itself holds just the chosen
 * currency.
 */
interface ClanConfirmFeeModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Receives the currency but not the amount, so the fee shown here is for display and for the
   * balance check.
   */
  onConfirm: (currency: FoundingCurrency) => void;
  /**
   * While true, the action is shown as busy and the cancel button is disabled.
   */
  isPending?: boolean;
  clanName: string;
  clanTag: string;
  /**
   * Defaults to 5,000,000 if the parent leaves it out.
   */
  goldFee?: number;
  /**
   * Defaults to 2,000,000 if the parent leaves it out.
   */
  superCoinsFee?: number;
  /** While a balance is unknown, the button stays enabled, and the server checks whether it is enough. */
  goldBalance?: number;
  /**
   * Independent of the gold balance: one can be known while the other isn't, and just the balance
   * of the chosen currency counts.
   */
  superCoinsBalance?: number;
}

/** Asks which currency to pay with, and shows the balance after the payment. Remembers the choice while closed. */
export function ClanConfirmFeeModal({
  visible,
  onClose,
  onConfirm,
  isPending = false,
  clanName,
  clanTag,
  goldFee = 5_000_000,
  superCoinsFee = 2_000_000,
  goldBalance,
  superCoinsBalance,
}: ClanConfirmFeeModalProps) {
  const { t } = useTranslation('clans');
  // Survives closing because it lives outside `CenterModal`, as long as the parent keeps this
  // component mounted and just turns `visible` off.
  const [currency, setCurrency] = useState<FoundingCurrency>('gold');
  // The keys are the values of `FoundingCurrency`, so the choice can be used directly as an index.
  // Built at each render, so a new fee or balance shows up at once.
  const options = {
    gold: { name: 'Gold Coins', unit: 'Gold', fee: goldFee, balance: goldBalance },
    superCoins: { name: 'Super Coins', unit: 'SC', fee: superCoinsFee, balance: superCoinsBalance },
  };
  const { name, unit, fee, balance } = options[currency];
  // Exactly the fee is enough: a balance of 5,000,000 covers 5,000,000 and leaves 0, while
  // 4,999,999 blocks the button.
  const isEnough = balance === undefined || balance >= fee;

  // One row of the cost table, in the chosen currency. It accepts a missing amount, so the rows
  // stay in place while a balance is unknown. `sign` goes in front of the number and is used for
  // the cost, which is passed as a positive fee.
  const line = (label: string, amount?: number, sign = '') => (
    <View style={styles.line}>
      <Text style={styles.lineLabel}>{label}</Text>
      <CurrencyIcon type={currency} amount={amount} size={15} />
      <Text style={styles.amount}>
        {formatKnown(amount, (known) => `${sign}${formatNumber(known)} ${unit}`)}
      </Text>
    </View>
  );
  // In the last row, `balance && balance - fee` keeps an unknown balance `undefined`, where a
  // plain subtraction would give `NaN`. With 7,000,000 and a fee of 5,000,000 it shows 2,000,000.
  // If the balance is too low, a red text takes the place of the amount, so a negative balance
  // never appears.
  return (
    <CenterModal
      visible={visible}
      onClose={onClose}
      maxWidth={400}
      accessibilityLabel="Family founding fee confirmation"
    >
      <PremiumCard variant="purple" accentHighlight style={styles.card}>
        <View style={styles.coin}>
          <CurrencyIcon type={currency} amount={fee} size={36} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {t('foundingInvestmentConfirmation')}
        </Text>
        <Text style={styles.subtitle}>
          {`${t('foundingClanPrefix')} `}
          <Text style={styles.gold}>{clanName}</Text>
          <Text style={styles.violet}>{` [${clanTag}]`}</Text>
        </Text>
        <Text style={styles.choose}>{t('choosePaymentCurrency')}</Text>
        <View style={styles.options}>
          {(['gold', 'superCoins'] as const).map((one) => {
            // Each option reads its name and fee from its own entry, so both prices can be
            // compared before choosing. The parts outside this loop follow `currency`.
            const isChosen = one === currency;
            return (
              <Pressable
                key={one}
                accessibilityState={{ selected: isChosen }}
                onPress={() => setCurrency(one)}
                style={[styles.option, isChosen && styles.chosen]}
              >
                <CurrencyIcon type={one} amount={options[one].fee} size={24} />
                <Text style={[styles.optionName, isChosen && styles.gold]}>{options[one].name}</Text>
                <Text style={styles.optionFee}>{formatNumber(options[one].fee)}</Text>
              </Pressable>
            );
          })}
        </View>
        <View style={styles.box}>
          {line(t('foundingCost'), fee, '-')}
          <View style={styles.divider} />
          {line(t('currentBalance'), balance)}
          {isEnough ? (
            line(t('balanceAfter'), balance && balance - fee)
          ) : (
            <View style={styles.line}>
              <Text style={styles.lineLabel}>{t('balanceAfter')}</Text>
              <CurrencyIcon type={currency} size={15} />
              <Text style={styles.red}>{t('insufficientFunds')}</Text>
            </View>
          )}
        </View>
        {!isEnough && (
          <View style={styles.warning}>
            <Icon name="alert-circle" size={18} color={colors.status.danger} />
            <Text style={styles.warningText}>{t('notEnoughCurrencyForFounding', { currency: name })}</Text>
          </View>
        )}
        <Text style={styles.hint}>{t('foundingFeeNonRefundable')}</Text>
        <FormButtons
          icon={<CurrencyIcon type={currency} amount={fee} size={20} />}
          action={t('confirmFound')}
          busy={isPending}
          disabled={!isEnough}
          isCancelDisabled={isPending}
          onAction={() => onConfirm(currency)}
          onClose={onClose}
        />
      </PremiumCard>
    </CenterModal>
  );
}

/**
 * `chosen` changes the colours of an option but not the width of its border, so nothing shifts
 * when the choice changes. `gold` is shared by the family's name and the name of the chosen
 * currency, so changing it affects both. The `flex: 1` of `lineLabel` pushes the coin and the
 * amount to the right edge, which lines up the rows of the table.
 */
const styles = StyleSheet.create({
  card: { width: '100%', padding: 18 },
  coin: {
    alignSelf: 'center',
    padding: 12,
    marginBottom: 8,
    borderRadius: 34,
    backgroundColor: 'rgba(255, 200, 77, 0.12)',
    boxShadow: '0px 0px 24px rgba(255, 200, 77, 0.35)',
  },
  title: {
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 19,
    lineHeight: 28,
    textAlign: 'center',
  },
  subtitle: { color: '#cdbdf2', fontSize: 13.5, lineHeight: 20, textAlign: 'center' },
  gold: { color: colors.accent.gold, fontWeight: '800' },
  violet: { color: hues.purple[400], fontWeight: '800' },
  choose: { marginTop: 14, marginBottom: 7, color: hues.lilac[600], fontSize: 12.5, lineHeight: 18 },
  options: { flexDirection: 'row', gap: 10 },
  option: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    padding: 11,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.12)' },
  optionName: { color: '#ece4ff', fontSize: 13, lineHeight: 19, fontWeight: '700', textAlign: 'center' },
  optionFee: { color: hues.lilac[600], fontSize: 12, lineHeight: 17 },
  box: { gap: 7, marginTop: 14, padding: 13, borderRadius: 16, backgroundColor: 'rgba(10, 4, 32, 0.5)' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  lineLabel: { flex: 1, color: hues.lilac[600], fontSize: 12.5, lineHeight: 18 },
  amount: { color: hues.white, fontSize: 13, lineHeight: 19, fontWeight: '800' },
  red: { color: hues.red[400], fontSize: 13, lineHeight: 19, fontWeight: '800' },
  divider: { height: 1, backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 12 },
  warningText: { flex: 1, color: '#ffb4b4', fontSize: 12.5, lineHeight: 18 },
  hint: {
    marginTop: 10,
    marginBottom: 2,
    color: '#9a8cc0',
    fontSize: 11.5,
    lineHeight: 17,
    textAlign: 'center',
  },
});
