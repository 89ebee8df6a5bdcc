// People who sell coins: their stock, their limits, and the way back from a wrong transfer.

import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { messageOf } from '@/lib/server-error';
import type { IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { Choice, Field } from '../fields';
import { PersonField } from '../person-field';
import { Pill, type Tone } from '../rows';
import { Section } from '../section';
import { readDecimal, readWhole } from '../typed-number';
import { useAction } from '../use-action';
import {
  capMerchant,
  creditMerchantStock,
  freezeMerchant,
  reconcileMerchants,
  reverseMerchantTransfer,
  switchMerchantTransfers,
} from './api';
import { Toggle } from './toggle';

/** None of the console's lists shows what these controls change. */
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

const Control = ({ icon, color = '#ffc84d', title, text, children, ...action }: ControlProps) => (
  <Section icon={icon} color={color} title={title}>
    <Text style={styles.text}>{text}</Text>
    {children}
    <Pill
      label={action.busy ? 'Working…' : action.button}
      tone={action.tone ?? 'gold'}
      busy={action.busy}
      disabled={action.disabled}
      onPress={action.onPress}
      style={styles.button}
    />
  </Section>
);

const SellerField = ({ label = 'Seller User ID', ...field }: { label?: string } & TypedText) => (
  <PersonField label={label} {...field} />
);

interface TypedText {
  value: string;
  onChangeText: (text: string) => void;
}

function useText(): [field: TypedText, text: string, clear: () => void] {
  const [value, onChangeText] = useState('');
  return [{ value, onChangeText }, value.trim(), () => onChangeText('')];
}

function MasterSwitch() {
  const [isOn, setOn] = useState(true);
  const flips = useRef(0);
  const flip = async (next: boolean) => {
    flips.current += 1;
    const flipped = flips.current;
    setOn(next);
    try {
      const { merchantTransfersEnabled: isEnabled } = await switchMerchantTransfers(next);
      setOn(isEnabled);
      const state = isEnabled ? 'ON (Enabled)' : 'OFF (Disabled)';
      AppAlert.alert('Success', `Merchant transfers kill switch: ${state}`);
    } catch (error) {
      // A later flip has its own answer.
      if (flipped === flips.current) setOn(!next);
      AppAlert.alert('Failed', messageOf(error, 'Kill switch toggle failed'));
    }
  };
  return (
    <Section
      icon="flash"
      color={isOn ? '#3ddc84' : '#ff7b7b'}
      title="Merchant Transfers Master Switch"
      action={
        <Toggle label="Merchant Transfers Master Switch" value={isOn} onChange={(next) => void flip(next)} />
      }
    >
      <Text style={styles.text}>Instantly disable or enable package transfers for all merchants.</Text>
    </Section>
  );
}

function StockCredit() {
  const [seller, sellerId] = useText();
  const [gold, goldText, clearGold] = useText();
  const [sc, scText, clearSc] = useText();
  const [note, noteText, clearNote] = useText();
  const [goldCoins, superCoins] = [readWhole(goldText) ?? 0, readWhole(scText) ?? 0];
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
  return (
    <Control
      icon="wallet"
      title="Credit Stock to Merchant"
      text="Grants stock (Gold & Super Coins) to a merchant's own wallet with audit logging."
      button="Credit Stock"
      busy={credit.busy}
      disabled={!sellerId}
      onPress={() => credit.run({ sellerId, goldCoins, superCoins, note: noteText || undefined })}
    >
      <SellerField {...seller} />
      <View style={styles.line}>
        <View style={styles.half}>
          <Field
            label="Gold Coins"
            keyboardType="number-pad"
            hint={goldText && formatNumber(goldCoins)}
            {...gold}
          />
        </View>
        <View style={styles.half}>
          <Field
            label="Super Coins"
            keyboardType="number-pad"
            hint={scText && formatNumber(superCoins)}
            {...sc}
          />
        </View>
      </View>
      <Field label="Audit Note (Optional)" {...note} />
    </Control>
  );
}

function Freeze() {
  const [seller, sellerId] = useText();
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
      busy={freeze.busy}
      disabled={!sellerId}
      onPress={() => freeze.run(sellerId, isFreezing)}
    >
      <SellerField {...seller} />
      <View accessibilityRole="radiogroup" style={styles.line}>
        <Text style={styles.text}>Freeze Action:</Text>
        <Choice text="Freeze" isChosen={isFreezing} onPress={() => setFreezing(true)} />
        <Choice text="Unfreeze" isChosen={!isFreezing} onPress={() => setFreezing(false)} />
      </View>
    </Control>
  );
}

function DailyCap() {
  const [seller, sellerId] = useText();
  const [cap, capText] = useText();
  const rupees = readDecimal(capText);
  const save = useAction(capMerchant, {
    changes,
    failure: ['Failed', 'Daily cap update failed'],
    onDone: () => AppAlert.alert('Success', 'Daily transfer cap updated.'),
  });
  // Only a blank field takes the cap away, never a slip of the finger.
  const submit = () =>
    capText && rupees === null
      ? AppAlert.alert('Failed', 'Daily cap update failed')
      : save.run(sellerId, rupees);
  return (
    <Control
      icon="stats-chart"
      title="Set Daily Transfer Cap (INR)"
      text="Limits daily package transfer volume for this merchant (resets at 00:00 IST). Leave blank to remove."
      button="Save Daily Cap"
      busy={save.busy}
      disabled={!sellerId}
      onPress={submit}
    >
      <SellerField {...seller} />
      <Field
        label="Daily Cap in INR (e.g. 50000)"
        keyboardType="numeric"
        hint={capText && (rupees === null ? 'This is no number' : `₹${formatNumber(rupees)} a day`)}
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
        `Clawed back: ${clawedBack.gold} Gold, ${clawedBack.sc} SC. Shortfall: ${shortfall.gold} Gold, ${shortfall.sc} SC.`,
      );
      clearTransfer();
      clearReason();
    },
  });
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
      onPress={() => reverse.run(transferId, reasonText || undefined)}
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
  const [seller, sellerId] = useText();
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
      <SellerField label="Seller User ID (Optional - leave blank for all)" {...seller} />
    </Control>
  );
}

const styles = StyleSheet.create({
  heading: { color: '#ffffff', fontSize: 17, lineHeight: 24, fontWeight: '800' },
  text: { color: '#aaa0c4', fontSize: 12, lineHeight: 17 },
  button: { minHeight: 44 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  half: { flex: 1 },
});
