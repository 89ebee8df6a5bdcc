// Changes a user's balances by hand, or books an "offline recharge": a payment that was made outside the application.
// Both require a reason.

import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { vipTierFor } from '@/shared/vip-spend';
import type { AdminUser } from '@/shared/wire/admin';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { adjustAdminUserWallet } from '../api';
import { Dialog } from '../dialog';
import { Choice, Field } from '../fields';
import { ADMIN_KEYS } from '../keys';
import { nameOf, shortIdOf } from '../person';
import { readWhole } from '../typed-number';
import { askFirst, useAction } from '../use-action';

/**
 * The upper limit in rupees for one recharge, inclusive: 100,000 passes and 100,001 is refused.
 * The message in handleSubmit spells this number out, so change both together.
 */
const MAX_RECHARGE = 100_000;
/**
 * Compared with the trimmed reason, so spaces around it don't count. The number is also written
 * out in the error message.
 */
const SHORTEST_REASON = 5;

/**
 * The value is added to what the field already holds. It doesn't replace it.
 */
type Preset = [label: string, value: number];

const GOLD_ADJUST_PRESETS: Preset[] = [
  ['+100K', 100_000],
  ['+1M', 1_000_000],
  ['+10M', 10_000_000],
  ['+100M', 100_000_000],
  ['+1B', 1_000_000_000],
];
const SUPER_COIN_ADJUST_PRESETS: Preset[] = [
  ['+10K', 10_000],
  ['+100K', 100_000],
  ['+1M', 1_000_000],
  ['+10M', 10_000_000],
  ['+100M', 100_000_000],
];
const DIAMOND_ADJUST_PRESETS: Preset[] = [
  ['+10K', 10_000],
  ['+50K', 50_000],
  ['+100K', 100_000],
  ['+1M', 1_000_000],
];
/**
 * The tiers in these labels are plain text. The estimate in the confirmation is calculated from
 * the user's monthly total instead, so it can name another tier than the button did.
 */
const OFFLINE_RECHARGE_PRESETS: Preset[] = [
  ['+₹50 (VIP 1)', 50],
  ['+₹150 (VIP 2)', 150],
  ['+₹500 (VIP 3)', 500],
  ['+₹1,000 (VIP 4)', 1_000],
  ['+₹2,500 (VIP 5)', 2_500],
  ['+₹5,000 (VIP 6)', 5_000],
];
/**
 * Each key indexes both the typed texts and the balances, and `as const` keeps the keys as literal
 * types so that this type-checks. A new currency also needs an entry in `typed`, `amounts` and
 * `balances`.
 */
const CURRENCIES = [
  {
    key: 'coins',
    icon: 'gold',
    name: 'Gold Coins',
    placeholder: 'e.g. 10000000 or -500000',
    presets: GOLD_ADJUST_PRESETS,
  },
  {
    key: 'superCoins',
    icon: 'superCoins',
    name: 'Super Coins',
    placeholder: 'e.g. 5000000 or -10000',
    presets: SUPER_COIN_ADJUST_PRESETS,
  },
  {
    key: 'diamonds',
    icon: 'diamond',
    name: 'Diamonds',
    placeholder: 'e.g. 50000 or -1000',
    presets: DIAMOND_ADJUST_PRESETS,
  },
] as const;
const ADJUST_REASON_PRESETS = [
  'VIP Compensation',
  'Event / Contest Prize',
  'QA / Test Top-up',
  'Support Resolution',
];

/** 0 for an empty field, NaN for an invalid one. */
const amountIn = (text: string) => (text.trim() ? (readWhole(text) ?? Number.NaN) : 0);
/**
 * Only the plus sign is added here, so 5 becomes "+5" and 0 stays "0".
 */
const signed = (amount: number) => `${amount > 0 ? '+' : ''}${formatNumber(amount)}`;

interface WalletAdjustModalProps {
  user: AdminUser;
  onClose: () => void;
}

/**
 * Keeps the fields as typed text and derives the numbers from it on every render. Saving goes
 * through handleSubmit, which checks the numbers, asks for confirmation if rupees are involved,
 * and then runs the action. The action ends in onDone or failure, and these decide whether the
 * form closes.
 */
export function WalletAdjustModal({ user, ...props }: WalletAdjustModalProps) {
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('admin');
  const { wallet, monthlyRechargeInr = 0, vipTier = 0 } = user;
  // Kept as text, because states such as an empty field or a lone minus sign have no number while
  // the user is typing.
  const [typed, setTyped] = useState({ coins: '', diamonds: '', superCoins: '' });
  const [recharge, setRecharge] = useState('');
  const [reason, setReason] = useState('');
  const rupees = amountIn(recharge);
  // These are changes and not new balances: with 500 coins, typing 100 sends 100, not 600. An
  // empty field is sent as 0, and NaN is stopped in handleSubmit.
  const amounts = {
    coins: amountIn(typed.coins),
    diamonds: amountIn(typed.diamonds),
    superCoins: amountIn(typed.superCoins),
    rechargeInr: rupees,
  };
  const why = reason.trim();

  const save = useAction(() => adjustAdminUserWallet(user._id, amounts, why, nameOf(user)), {
    changes: [ADMIN_KEYS.users()],
    // After a definite failure the form stays open with its values, so the user can correct them
    // or try again. It closes only if the adjustment may have been booked, because sending the
    // form again could then book it twice.
    failure(error) {
      showOutcome(error, 'Adjustment Failed', 'Could not update wallet');
      // A notice will report the outcome once it is known.
      if (isOutcomeUnknown(error)) close();
    },
    // The longer message is for recharges only. It shows the total and tier from the answer, which
    // may differ from the estimate the admin confirmed.
    onDone(answer) {
      AppAlert.alert(
        'Success',
        rupees > 0
          ? [
              'User balance adjusted successfully.',
              `Offline Recharge: ₹${rupees}`,
              `New Monthly Total: ₹${answer?.monthlyRechargeInr ?? rupees}`,
              `VIP Tier: VIP ${answer?.vipTier ?? 0}`,
            ].join('\n')
          : 'User balance adjusted successfully',
      );
      close();
    },
  });

  // The order of the checks decides which message appears when several apply. Nothing is sent
  // until all of them have passed.
  const handleSubmit = () => {
    const values = Object.values(amounts);
    // This comes first because NaN would also fail the safe integer check and be reported as too
    // large. One unreadable field stops the whole adjustment, even if the others are fine.
    if (values.some(Number.isNaN)) return AppAlert.alert('Error', 'Amounts must be whole numbers');
    // Each value must be 0 for this, so a single filled field is enough to go on.
    if (values.every((amount) => amount === 0))
      return AppAlert.alert('Error', 'Enter a currency adjustment or offline recharge amount');
    // Beyond 2^53 - 1 a number can no longer hold every integer exactly, so the booked amount
    // could differ from the typed one. 22 nines end here.
    if (!values.every(Number.isSafeInteger)) return AppAlert.alert('Error', 'This amount is too large');
    // Zero passes, as it means that there is no recharge. The currency deltas have no such range,
    // and they may be negative.
    if (rupees < 0 || rupees > MAX_RECHARGE)
      return AppAlert.alert('Error', 'Offline recharge amount must be between ₹1 and ₹100,000');
    if (why.length < SHORTEST_REASON)
      return AppAlert.alert('Error', 'Please provide an audit reason of at least 5 characters');
    // Changes of balances alone are sent without a question. A recharge continues below, together
    // with any deltas that were entered with it.
    if (rupees === 0) return save.run();
    // The new total can't lower the tier: a user on VIP 3 whose month grows from ₹60 to ₹110 is
    // still shown VIP 3, even if ₹110 alone earns less.
    const estimate = Math.max(vipTier, vipTierFor(monthlyRechargeInr + rupees));
    const lines = [
      `Member: ${nameOf(user)}`,
      `Offline Recharge: ₹${formatNumber(rupees)}`,
      `Estimated Tier: VIP ${estimate}`,
      '',
      'Proceed with adjustment?',
    ];
    askFirst('Confirm Offline Recharge', lines.join('\n'), 'Confirm', () => save.run(), 'default');
  };

  // `??` falls through only on null or undefined, so a goldCoins of 0 is kept and doesn't give way
  // to `coins`. A user without a wallet starts from zeros.
  const balances = {
    coins: wallet?.goldCoins ?? wallet?.coins ?? 0,
    superCoins: wallet?.superCoins ?? 0,
    diamonds: wallet?.diamonds ?? 0,
  };
  return (
    <Dialog
      title={t('adjustUserBalance')}
      subtitle={`${nameOf(user)} · ID: ${shortIdOf(user)}`}
      icon="wallet"
      color={colors.status.success}
      action={t('saveAdjustment')}
      busy={save.busy}
      onAction={handleSubmit}
      onClose={close}
    >
      <View style={styles.card}>
        <Text style={styles.caption}>CURRENT BALANCES</Text>
        {CURRENCIES.map(({ key, icon, name }) => (
          <Balance key={key} type={icon} label={name} amount={balances[key]} />
        ))}
      </View>
      {CURRENCIES.map(({ key, name, placeholder, presets }) => (
        <Amount
          key={key}
          label={`${name} Delta (+ / -)`}
          placeholder={placeholder}
          presets={presets}
          text={typed[key]}
          balance={balances[key]}
          onChange={(text) => setTyped((old) => ({ ...old, [key]: text }))}
        />
      ))}
      <Amount
        label="Offline recharge (₹)"
        placeholder="e.g. 500 (credits toward VIP monthly spend)"
        presets={OFFLINE_RECHARGE_PRESETS}
        text={recharge}
        onChange={setRecharge}
      />
      <Field
        label={t('auditReasonRequired')}
        placeholder="e.g. Compensation / Event prize / VIP bonus"
        value={reason}
        onChangeText={setReason}
      />
      <View style={styles.reasons}>
        {ADJUST_REASON_PRESETS.map((text) => (
          <Choice
            key={text}
            role="button"
            text={text}
            isChosen={text === reason}
            onPress={() => setReason(text)}
          />
        ))}
      </View>
    </Dialog>
  );
}

const Balance = ({ type, label, amount }: { type: string; label: string; amount: number }) => (
  <View style={styles.balance}>
    <CurrencyIcon type={type} amount={amount} size={17} />
    <Text style={styles.balanceLabel}>{label}</Text>
    <Text style={styles.balanceAmount}>{formatNumber(amount)}</Text>
  </View>
);

interface AmountProps {
  label: string;
  placeholder: string;
  presets: Preset[];
  text: string;
  /** The current balance. Undefined for rupees. */
  balance?: number;
  onChange: (text: string) => void;
}

/**
 * One amount field with its preset buttons, used for the currencies and for rupees. Whether a
 * balance was passed selects the mode: with one, the hint shows the resulting balance and the
 * keyboard offers a minus sign; without one, the hint shows only the credited rupees.
 */
function Amount({ label, placeholder, presets, text, balance, onChange }: AmountProps) {
  // Unreadable text counts as 0 here, unlike in handleSubmit. The hint then reads "Books 0", and a
  // preset replaces the text with its own value.
  const amount = readWhole(text) ?? 0;
  // Taps add up: "+1M" pressed twice gives 2000000, and after a typed -500000 it gives 500000.
  const addPreset = (value: number) => {
    const sum = amount + value;
    // A sum that is no longer exact is dropped, and the field keeps its text.
    if (Number.isSafeInteger(sum)) onChange(String(sum));
  };
  // Shows the result, so that typing errors are noticed before sending.
  const hint =
    text.trim() === ''
      ? null
      : balance === undefined
        ? `Credits ₹${formatNumber(amount)}`
        : `Books ${signed(amount)} → ${formatNumber(balance + amount)}`;
  return (
    <View style={styles.group}>
      <Field
        label={label}
        placeholder={placeholder}
        keyboardType={balance === undefined ? 'numeric' : 'numbers-and-punctuation'}
        value={text}
        hint={hint}
        onChangeText={onChange}
        onClear={() => onChange('')}
      />
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.presets}
      >
        {presets.map(([name, value]) => (
          <Choice key={name} role="button" text={name} onPress={() => addPreset(value)} />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The balances use digits of equal width, so that the figures line up below each other.
 */
const styles = StyleSheet.create({
  card: { gap: 4, padding: 11, borderRadius: 13, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  caption: { color: hues.lilac[800], fontSize: 10.5, lineHeight: 15, fontWeight: '800', letterSpacing: 0.6 },
  balance: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  balanceLabel: { flex: 1, color: hues.lilac[300], fontSize: 13, lineHeight: 21 },
  balanceAmount: {
    color: hues.white,
    fontSize: 14.5,
    lineHeight: 21,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
  group: { gap: 7 },
  presets: { gap: 6 },
  reasons: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
