// Converts super diamonds into gold, super coins or, for hosts of an agency, money.

import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { invalidateWallet, useWallet } from '@/hooks/use-wallet';
import { outcomeOf } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { convertSuperDiamondsToGold, convertSuperDiamondsToSuperCoins, requestWithdrawal } from './api';
import { AmountField, BalanceSheet, Info, type Notice, Preview } from './exchange/balance-sheet';
import { CashoutPackages } from './exchange/cashout-packages';
import { isUpiId, UPI_EXAMPLE, wholeNumber } from './exchange/rules';

const PURPLE = hues.purple[400];

type Mode = 'gold' | 'super_coins' | 'cashout';

/**
 * The order of the keys is the order of the tabs. The Record type makes the compiler demand a
 * label for each mode.
 */
const TABS: Record<Mode, string> = {
  gold: '→ Gold',
  super_coins: '→ Super Coins',
  cashout: 'Cash Out (₹)',
};

interface SuperDiamondModalProps {
  visible: boolean;
  /**
   * May be missing. The convert button then has no upper limit to check against.
   */
  superDiamondsBalance?: number;
  onClose: () => void;
}

/**
 * Mounts the content only while visible, so the tab, the amount, the UPI ID and the notice start
 * afresh at each opening.
 */
export const SuperDiamondModal = ({ visible, superDiamondsBalance, onClose }: SuperDiamondModalProps) =>
  visible ? <Manage balance={superDiamondsBalance} onClose={onClose} /> : null;

/**
 * Holds the state of all three tabs. Gold and super coins share one amount field and `convert`,
 * while cash-out has its own field and goes through `redeem`. Both paths end in `attempt`, which
 * turns the result into the notice of the sheet.
 */
function Manage({ balance, onClose }: { balance?: number; onClose: () => void }) {
  const { t } = useTranslation('wallet');
  // Compared with false here, not tested for being falsy. While the value is undefined, the
  // cash-out tab stays and the hint about joining an agency doesn't show.
  const { canWithdraw } = useWallet();
  // What the user tapped last. The rest of the component has to read `mode` instead, which falls
  // back to gold when cash-out is no longer allowed.
  const [chosen, setMode] = useState<Mode>('gold');
  const [text, setText] = useState('');
  const [upi, setUpi] = useState('');
  const [notice, setNotice] = useState<Notice | null>(null);
  const { busy, run } = useOneAtATime();
  // A user who has left the agency can't withdraw any more.
  const mode = chosen === 'cashout' && canWithdraw === false ? 'gold' : chosen;
  // Derived from the text on each render, so the preview, the button's title and the request agree
  // on one number. The button needs an amount above 0 and within the balance: 50 of 40 is refused.
  // If the balance is unknown, the check becomes 50 > 50, which is false, so the button stays
  // enabled.
  const amount = wholeNumber(text);
  // Also false on the cash-out tab, but there neither the unit nor `convert` is used.
  const isGold = mode === 'gold';
  const unit = isGold ? 'Gold' : 'SC';

  // Runs one request and reports it. `work` returns the title and message of the success notice,
  // or throws, and the error then becomes the notice. Since errors end here, callers needn't catch
  // them.
  const attempt = (work: () => Promise<{ title: string; message: string }>) =>
    run(async () => {
      try {
        const done = await work();
        invalidateWallet();
        setNotice({ type: 'success', ...done });
      } catch (error) {
        // The balance is loaded again after a failure too: a request may have been carried out
        // although its reply got lost.
        invalidateWallet();
        const outcome = outcomeOf(error, 'Request Failed', 'Something went wrong. Please try again.');
        setNotice({ type: 'error', ...outcome });
      }
    });
  // `isGold` selects both the request and the words of the message, so the two can't disagree.
  // Both are read from the same render, even if the user switches tabs while the request runs.
  const convert = () =>
    attempt(async () => {
      const credited = isGold
        ? (await convertSuperDiamondsToGold(amount)).goldCredited
        : (await convertSuperDiamondsToSuperCoins(amount)).superCoinsCredited;
      const [title, coins] = isGold
        ? ['Converted to Gold!', 'Gold Coins']
        : ['Converted to Super Coins!', 'Super Coins'];
      // The server's number wins, even if it is 0. If it is missing, the amount itself is shown,
      // which fits the rate of 1 to 1: 250 Super Diamonds are reported as 250 coins.
      const got = formatNumber(credited ?? amount);
      return {
        title,
        message: `Successfully converted ${formatNumber(amount)} Super Diamonds into ${got} ${coins}!`,
      };
    });
  // Called by the package list with the price in super diamonds and the payout in rupees. The UPI
  // ID is checked before `attempt`, so an invalid one leads to a notice and no request.
  const redeem = (sd: number, inr: number) => {
    // The trimmed ID is used for the check, the request and the message. A space left by pasting
    // or by the keyboard does no harm.
    const upiId = upi.trim();
    if (!isUpiId(upiId)) {
      const message = `Enter your UPI ID first (${UPI_EXAMPLE}).`;
      return setNotice({ type: 'error', title: 'Invalid UPI ID', message });
    }
    void attempt(async () => {
      await requestWithdrawal(sd, upiId);
      // The `en-IN` locale groups rupees in the Indian way: 100000 becomes 1,00,000.
      const [rupees, diamonds] = [inr.toLocaleString('en-IN'), formatNumber(sd)];
      return {
        title: 'Withdrawal Submitted!',
        message: `Your request for ₹${rupees} (${diamonds} SD) to ${upiId} has been submitted for processing.`,
      };
    });
  };

  return (
    <BalanceSheet
      currency="superDiamonds"
      accent={PURPLE}
      title="Super Diamonds"
      available={balance}
      unit="SD"
      notice={notice}
      onNotice={setNotice}
      onClose={onClose}
    >
      <Tabs
        tabs={(Object.keys(TABS) as Mode[])
          .filter((key) => key !== 'cashout' || canWithdraw !== false)
          .map((key) => ({ key, label: TABS[key], color: PURPLE }))}
        activeKey={mode}
        onSelect={setMode}
        look="outline"
      />
      {canWithdraw === false && (
        <View style={styles.hint}>
          <Icon name="information-circle-outline" size={16} color={PURPLE} />
          <Text style={styles.hintText}>{t('cashoutJoinAgency')}</Text>
        </View>
      )}
      {mode === 'cashout' ? (
        <>
          <Text style={styles.label}>Your UPI ID</Text>
          <TextInput
            accessibilityLabel="Your UPI ID"
            value={upi}
            onChangeText={setUpi}
            placeholder={`e.g. ${UPI_EXAMPLE}`}
            placeholderTextColor="#7d7499"
            autoCapitalize="none"
            autoCorrect={false}
            style={styles.field}
          />
          <CashoutPackages balance={balance} busy={busy} onRedeem={redeem} onNavigate={onClose} />
        </>
      ) : (
        <>
          <Info
            text={
              isGold
                ? 'Rate: 1 Super Diamond = 1 Gold Coin. Receive gold coins instantly in your wallet.'
                : 'Rate: 1 Super Diamond = 1 Super Coin. Spend on SVIP, Season Pass & Super gifts.'
            }
          />
          <AmountField
            label="Enter Super Diamonds"
            value={text}
            placeholder="0"
            max={balance}
            accent={PURPLE}
            onChange={setText}
          />
          <Preview type={isGold ? 'gold' : 'superCoins'} amount={amount} unit={unit} />
          <ZefaGoldButton
            size="lg"
            title={`Convert to ${formatNumber(amount)} ${unit}`}
            loading={busy}
            disabled={busy || amount <= 0 || amount > (balance ?? amount)}
            onPress={convert}
          />
        </>
      )}
    </BalanceSheet>
  );
}

/**
 * The negative margin of `label` pulls the UPI field closer to its caption than the sheet's usual
 * spacing.
 */
const styles = StyleSheet.create({
  hint: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  hintText: { flex: 1, fontSize: 12.5, lineHeight: 18, color: '#d9c7f5' },
  label: { marginBottom: -6, fontSize: 13, fontWeight: '600', color: '#c9c4de' },
  field: {
    height: 52,
    paddingHorizontal: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    fontSize: 17,
    color: colors.text.bright,
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
  },
});
