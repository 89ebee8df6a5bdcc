// REST calls that exchange and pay out balances, and those of the payment gateway (Cashfree). Amounts are sent as
// given; the server checks them.
import { payOnce } from '@/hooks/use-wallet';
import { postOnce, tell } from '@/lib/api/methods';
import { formatNumber } from '@/lib/formatters';

export { getWallet } from '@/hooks/use-wallet';

const NAMES = { diamonds: 'Diamonds', superDiamonds: 'Super Diamonds' };

/** Pays for an exchange or a withdrawal with diamonds or super diamonds. */
const spend = <Answer extends object>(
  currency: 'diamonds' | 'superDiamonds',
  amount: number,
  path: string,
  body: object,
  bought?: 'goldCoins' | 'superCoins',
): Promise<Partial<Answer>> =>
  payOnce({
    name: `${path} ${amount} ${JSON.stringify(body)}`,
    noticeTitle: `${formatNumber(amount)} ${NAMES[currency]}`,
    currency,
    price: amount,
    bought,
    send: (key) => postOnce<Answer>(key, path, body),
  });

export const convertDiamondsToCoins = (diamondsAmount: number) =>
  spend<{ diamondsDebited: number; coinsCredited: number; goldCredited: number }>(
    'diamonds',
    diamondsAmount,
    '/wallet/convert-diamonds',
    { diamondsAmount },
    'goldCoins',
  );

const exchangeSd = <Answer extends object>(
  superDiamondsAmount: number,
  bought: 'goldCoins' | 'superCoins',
  path: string,
) => spend<Answer>('superDiamonds', superDiamondsAmount, path, { superDiamondsAmount }, bought);

export const convertSuperDiamondsToGold = (amount: number) =>
  exchangeSd<{ goldCredited: number }>(amount, 'goldCoins', '/wallet/convert-super-diamonds/gold');

export const convertSuperDiamondsToSuperCoins = (amount: number) =>
  exchangeSd<{ superCoinsCredited: number }>(
    amount,
    'superCoins',
    '/wallet/convert-super-diamonds/super-coins',
  );

/** Converts all super diamonds. `balance` is the current amount. */
export const convertAllSd = (balance: number, to: 'gold' | 'super_coin') =>
  spend<{ superDiamondsDebited: number; to: string }>(
    'superDiamonds',
    balance,
    '/wallet/convert-sd',
    { to },
    to === 'gold' ? 'goldCoins' : 'superCoins',
  );

export const requestWithdrawal = (superDiamondsAmount: number, upiId: string) =>
  spend<{ cashAmountInr: number }>('superDiamonds', superDiamondsAmount, '/wallet/withdrawals', {
    superDiamondsAmount,
    upiId,
  });

export interface CashfreeOrder {
  orderId: string;
  paymentUrl?: string;
  paymentSessionId: string;
  /** In rupees. */
  inrAmount: number;
  totalCoins?: number;
  baseCoins?: number;
}

/** Unpaid orders are harmless, so this call needs no protection against duplicates. */
export const createCashfreeOrder = (tierId: string) =>
  tell<CashfreeOrder>('/payments/cashfree/create-order', { tierId });

export interface CashfreeVerdict {
  success: boolean;
  coinsCredited?: number;
  baseCoins?: number;
  /** Not the full price, but the `netInr` of the pack: what remains after deductions. In rupees. */
  inrAmount?: number;
  isFirstRecharge?: boolean;
}

export const verifyCashfreePayment = (orderId: string) =>
  tell<CashfreeVerdict>('/payments/cashfree/verify', { orderId });
