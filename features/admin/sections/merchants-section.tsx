// Merchants are users who sell coins. This section credits their stock, limits their sales and reverses wrong ones.

import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import type { IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Choice, Field } from '../fields';
import { whoIs } from '../person';
import { PersonField, useAccountId, usePersonCalled } from '../person-field';
import { Chip, Pill, type Tone } from '../rows';
import { Section } from '../section';
import { readAmount, readDecimal } from '../typed-number';
import { askFirst, useAction } from '../use-action';
import {
  capMerchant,
  creditMerchantStock,
  freezeMerchant,
  reconcileMerchants,
  reverseMerchantTransfer,
  switchMerchantTransfers,
} from './api';

/** For controls after which no query of the console has to be loaded again. */
const changes: never[] = [];

export function MerchantsSection() {
  return (
    <>
      <Text accessibilityRole="header" style={styles.heading}>
        Merchant Administration
      </Text>
      <MasterSwitch />
      <StockCredit />
      <Freeze />
      <DailyCap />
      <Reversal />
      <Reconciliation />
    </>
  );
}

interface ControlProps {
  icon: IconName;
  color?: string;
  title: string;
  text: string;
  button: string;
  tone?: Tone;
  busy: boolean;
  disabled?: boolean;
  onPress: () => unknown;
  children: ReactNode;
}

const Control = ({ icon, color = colors.accent.gold, title, text, children, ...action }: ControlProps) => (
  <Section icon={icon} color={color} title={title}>
    <Text style={styles.text}>{text}</Text>
    {children}
    <Pill
      label={action.button}
      tone={action.tone ?? 'gold'}
      busy={action.busy}
      hasSpinner
      disabled={action.disabled}
      onPress={action.onPress}
      style={styles.button}
    />
  </Section>
);

interface TypedText {
  value: string;
  onChangeText: (text: string) => void;
}

function useText(): [field: TypedText, text: string, clear: () => void] {
  const [value, onChangeText] = useState('');
  return [{ value, onChangeText }, value.trim(), () => onChangeText('')];
}

/** The server reports the state only in response to a change, so it is unknown at first. */
function MasterSwitch() {
  const [isOn, setOn] = useState<boolean>();
  const flip = useAction(switchMerchantTransfers, {
    changes,
    failure: ['Failed', 'Kill switch toggle failed'],
    onDone({ merchantTransfersEnabled }, wanted) {
      const isEnabled = merchantTransfersEnabled ?? wanted;
      setOn(isEnabled);
      const state = isEnabled ? 'ON (Enabled)' : 'OFF (Disabled)';
      AppAlert.alert('Success', `Merchant transfers kill switch: ${state}`);
    },
  });
  const askToStop = () =>
    askFirst(
      'Stop all merchant transfers?',
      'No merchant can hand coins to anybody until transfers are allowed again.',
      'Stop Transfers',
      () => flip.run(false),
    );
  return (
    <Section
      icon="flash"
      color={isOn === undefined ? hues.lilac[600] : isOn ? colors.status.success : '#ff7b7b'}
      title="Merchant Transfers Master Switch"
      action={isOn !== undefined && <Chip text={isOn ? 'ON' : 'OFF'} tone={isOn ? 'good' : 'danger'} />}
    >
      <Text style={styles.text}>Instantly disable or enable package transfers for all merchants.</Text>
      <View style={styles.line}>
        <Pill label="Allow Transfers" tone="good" busy={flip.busy} onPress={() => flip.run(true)} />
        <Pill label="Stop Transfers" tone="danger" busy={flip.busy} onPress={askToStop} />
      </View>
    </Section>
  );
}

const amountHint = (text: string, amount: number | null) =>
  text && (amount === null ? 'This is no amount' : formatNumber(amount));

function StockCredit() {
  const [seller, typedName] = useText();
  const [gold, goldText, clearGold] = useText();
  const [sc, scText, clearSc] = useText();
  const [note, noteText, clearNote] = useText();
  const person = usePersonCalled(typedName);
  const sellerId = person?._id ?? typedName;
  const [goldCoins, superCoins] = [readAmount(goldText), readAmount(scText)];
  const credit = useAction(creditMerchantStock, {
    changes,
    failure: ['Failed', 'Stock credit failed'],
    onDone() {
      AppAlert.alert('Success', 'Stock successfully credited to merchant.');
      clearGold();
      clearSc();
      clearNote();
    },
  });
  const isValid = goldCoins !== null && superCoins !== null && goldCoins + superCoins > 0;
  const submit = () => {
    const stock = { goldCoins: goldCoins ?? 0, superCoins: superCoins ?? 0 };
    const merchant = person ? whoIs(person._id, person) : typedName;
    askFirst(
      'Credit this stock?',
      `${merchant} gets ${formatNumber(stock.goldCoins)} Gold and ${formatNumber(stock.superCoins)} Super Coins, and can sell them at once.`,
      'Credit Stock',
      () => credit.run({ sellerId, ...stock, note: noteText || undefined }, typedName),
      'default',
    );
  };
  return (
    <Control
      icon="wallet"
      title="Credit Stock to Merchant"
      text="Grants stock (Gold & Super Coins) to a merchant's own wallet with audit logging."
      button="Credit Stock"
      busy={credit.busy}
      disabled={!sellerId || !isValid}
      onPress={submit}
    >
      <PersonField label="Seller User ID" accessibilityLabel="Merchant to credit" {...seller} />
      <View style={styles.halves}>
        <View style={styles.half}>
          <Field
            label="Gold Coins"
            keyboardType="number-pad"
            hint={amountHint(goldText, goldCoins)}
            {...gold}
          />
        </View>
        <View style={styles.half}>
          <Field
            label="Super Coins"
            keyboardType="number-pad"
            hint={amountHint(scText, superCoins)}
            {...sc}
          />
        </View>
      </View>
      <Field label="Audit Note (Optional)" {...note} />
    </Control>
  );
}

function Freeze() {
  const [seller] = useText();
  const sellerId = useAccountId(seller.value);
  const [isFreezing, setFreezing] = useState(true);
  const freeze = useAction(freezeMerchant, {
    changes,
    failure: ['Failed', 'Freeze toggle failed'],
    onDone: (_, _id, frozen) => AppAlert.alert('Success', `Merchant ${frozen ? 'frozen' : 'unfrozen'}.`),
  });
  return (
    <Control
      icon="snow"
      color="#7fb2ff"
      title="Freeze / Unfreeze Merchant"
      text="Blocks merchant package transfers without locking the user out of login, wallet, or gameplay."
      button="Apply Freeze State"
      tone="amber"
      busy={freeze.busy}
      disabled={!sellerId}
      onPress={() => freeze.run(sellerId, isFreezing)}
    >
      <PersonField label="Seller User ID" accessibilityLabel="Merchant to freeze" {...seller} />
      <View accessibilityRole="radiogroup" style={styles.line}>
        <Text style={styles.text}>Freeze Action:</Text>
        <Choice text="Freeze" isChosen={isFreezing} onPress={() => setFreezing(true)} />
        <Choice text="Unfreeze" isChosen={!isFreezing} onPress={() => setFreezing(false)} />
      </View>
    </Control>
  );
}

/** Includes paise, because the cap may have them. */
const rupeesText = (amount: number) =>
  `₹${amount.toLocaleString(undefined, { numberingSystem: 'latn', maximumFractionDigits: 2 })}`;

function DailyCap() {
  const [seller] = useText();
  const sellerId = useAccountId(seller.value);
  const [cap, capText] = useText();
  const rupees = readDecimal(capText);
  const save = useAction(capMerchant, {
    changes,
    failure: ['Failed', 'Daily cap update failed'],
    onDone: () => AppAlert.alert('Success', 'Daily transfer cap updated.'),
  });
  return (
    <Control
      icon="stats-chart"
      title="Set Daily Transfer Cap (INR)"
      text="Limits daily package transfer volume for this merchant (resets at 00:00 IST). Leave blank to remove."
      button="Save Daily Cap"
      busy={save.busy}
      // Only a blank field removes the cap. An invalid one must not.
      disabled={!sellerId || (capText !== '' && rupees === null)}
      onPress={() => save.run(sellerId, rupees)}
    >
      <PersonField label="Seller User ID" accessibilityLabel="Merchant to limit" {...seller} />
      <Field
        label="Daily Cap in INR (e.g. 50000)"
        keyboardType="numeric"
        hint={capText && (rupees === null ? 'This is no number' : `${rupeesText(rupees)} a day`)}
        {...cap}
      />
    </Control>
  );
}

function Reversal() {
  const [transfer, transferId, clearTransfer] = useText();
  const [reason, reasonText, clearReason] = useText();
  const reverse = useAction(reverseMerchantTransfer, {
    changes,
    failure: ['Failed', 'Reversal failed'],
    onDone({ clawedBack, shortfall }) {
      AppAlert.alert(
        'Transfer Reversed',
        clawedBack &&
          shortfall &&
          `Clawed back: ${clawedBack.gold} Gold, ${clawedBack.sc} SC. Shortfall: ${shortfall.gold} Gold, ${shortfall.sc} SC.`,
      );
      clearTransfer();
      clearReason();
    },
  });
  const ask = () =>
    askFirst(
      'Reverse this transfer?',
      "What the buyer still has of it goes back to the merchant. This can't be undone.",
      'Reverse Transfer',
      () => reverse.run(transferId, reasonText || undefined),
    );
  return (
    <Control
      icon="arrow-undo"
      color="#ff7b7b"
      title="Reverse Transfer (Clawback)"
      text="Claws back what remains in recipient wallet, credits seller back, and logs any shortfall."
      button="Reverse Transfer"
      tone="danger"
      busy={reverse.busy}
      disabled={!transferId}
      onPress={ask}
    >
      <Field
        label="Transfer ID (UUID)"
        placeholder="From the merchant's transfer history"
        autoCapitalize="none"
        autoCorrect={false}
        {...transfer}
      />
      <Field label="Reversal Reason" {...reason} />
    </Control>
  );
}

function Reconciliation() {
  const [seller] = useText();
  const sellerId = useAccountId(seller.value);
  const audit = useAction((id: string | undefined) => reconcileMerchants(id), {
    changes,
    failure: ['Failed', 'Reconciliation failed'],
    onDone: ({ sellersChecked, mismatches }) =>
      mismatches.length === 0
        ? AppAlert.alert('Reconciled', `Checked ${sellersChecked} sellers. Zero mismatches.`)
        : AppAlert.alert('Mismatch Alert', `Found ${mismatches.length} issues. Alerts triggered.`),
  });
  return (
    <Control
      icon="checkmark-done"
      color="#5eead4"
      title="Reconcile Merchant Ledgers"
      text="Verifies supply invariant (transfer deltas net to 0) and seller stock vs wallet balance."
      button="Run Reconciliation Audit"
      busy={audit.busy}
      onPress={() => audit.run(sellerId || undefined)}
    >
      <PersonField label="Seller User ID (Optional - leave blank for all)" {...seller} />
    </Control>
  );
}

const styles = StyleSheet.create({
  heading: { color: hues.white, fontSize: 17, lineHeight: 24, fontWeight: '800' },
  text: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  button: { minHeight: 44 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  halves: { flexDirection: 'row', gap: 9 },
  half: { flex: 1 },
});
