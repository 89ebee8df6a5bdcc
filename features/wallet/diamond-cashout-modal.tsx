// Converts diamonds, which users earn from gifts, into gold.

import { useState } from 'react';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { invalidateWallet } from '@/hooks/use-wallet';
import { outcomeOf } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { ZefaGoldButton } from '@/ui/gold-button';
import { hues } from '@/ui/theme';
import { convertDiamondsToCoins } from './api';
import { AmountField, BalanceSheet, Info, type Notice, Preview } from './exchange/balance-sheet';
import { goldForDiamonds, MIN_DIAMONDS, wholeNumber } from './exchange/rules';

const BLUE = hues.sky[400];

interface DiamondCashoutModalProps {
  visible: boolean;
  /**
   * Takes precedence over `diamondsBalance`, even when it is 0, since `??` skips just null and
   * undefined. If both are missing, the balance is unknown.
   */
  userDiamonds?: number;
  /** Another name for `userDiamonds`. */
  diamondsBalance?: number;
  onClose: () => void;
}

/**
 * Unmounts `Exchange` when hidden, so the next opening has the default amount and no old notice.
 */
export const DiamondCashoutModal = ({
  visible,
  userDiamonds,
  diamondsBalance,
  onClose,
}: DiamondCashoutModalProps) =>
  visible ? <Exchange available={userDiamonds ?? diamondsBalance} onClose={onClose} /> : null;

function Exchange({ available, onClose }: { available?: number; onClose: () => void }) {
  const [text, setText] = useState('1000');
  const [notice, setNotice] = useState<Notice | null>(null);
  const { busy, run } = useOneAtATime();
  // The amount and the gold are derived from the text on each render, so they cannot drift apart
  // from the field. The initial `1000` previews 400 gold at the rate shown.
  const amount = wholeNumber(text);
  const gold = goldForDiamonds(amount);
  // Returns nothing, so `return fail(...)` in `convert` both shows the notice and stops.
  const fail = (title: string, message: string) => setNotice({ type: 'error', title, message });

  const convert = async () => {
    // The minimum is tested before the balance, so an amount that breaks both rules gets this
    // notice. Its text spells out the limit and the rate, and must be changed together with the
    // rules.
    if (amount < MIN_DIAMONDS)
      return fail(
        'Minimum Conversion',
        'You must convert a minimum of 100 Diamonds (100 Diamonds = 40 Gold Coins).',
      );
    // If the balance is unknown, the server checks the amount.
    if (available !== undefined && amount > available)
      return fail('Insufficient Diamonds', `You only have ${formatNumber(available)} Diamonds available.`);
    await run(async () => {
      try {
        const { coinsCredited, goldCredited } = await convertDiamondsToCoins(amount);
        invalidateWallet();
        // Either field may carry the credited amount. The local estimate is used if both are
        // missing; a reported 0 is shown as 0.
        const credited = formatNumber(coinsCredited ?? goldCredited ?? gold);
        setNotice({
          type: 'success',
          title: 'Converted to Gold Coins!',
          message: `Successfully converted ${formatNumber(amount)} Diamonds into ${credited} Gold Coins at 1 : 0.4 rate.`,
        });
      } catch (error) {
        // Refreshes the wallet after a failure too: the server may have converted the diamonds
        // although its response was lost.
        invalidateWallet();
        const { title, message } = outcomeOf(
          error,
          'Conversion Failed',
          'Could not convert diamonds. Please try again.',
        );
        // An error notice leaves the sheet open with the typed amount, while a success notice
        // closes it on OK.
        fail(title, message);
      }
    });
  };

  return (
    <BalanceSheet
      currency="diamonds"
      accent={BLUE}
      title="Exchange Diamonds"
      available={available}
      unit="Diamonds"
      notice={notice}
      onNotice={setNotice}
      onClose={onClose}
      animationType="fade"
      backdropColor="rgba(0, 0, 0, 0.75)"
    >
      <Info text="Diamonds are earned from receiving virtual gifts. Exchange rate is fixed at 1 Diamond = 0.4 Gold Coins (1,000 Diamonds = 400 Gold Coins). Diamonds are non-withdrawable." />
      <AmountField
        label="Enter Diamonds to Convert"
        value={text}
        placeholder="1000"
        max={available}
        maxAlways
        accent={BLUE}
        onChange={setText}
      />
      <Preview type="gold" amount={gold} unit="Gold" rate="Rate: 1 Diamond = 0.4 Gold" />
      <ZefaGoldButton
        size="lg"
        title={`Convert to ${formatNumber(gold)} Gold`}
        loading={busy}
        disabled={busy}
        onPress={convert}
      />
    </BalanceSheet>
  );
}
