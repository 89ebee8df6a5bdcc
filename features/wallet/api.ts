// Every REST call about the user's money. Amounts go out as the caller gives them; the server judges.
import { hasSpent } from '@/hooks/use-wallet';
import { doOnce } from '@/lib/api/deeds';
import { postOnce, tell } from '@/lib/api/methods';
import { formatNumber } from '@/lib/formatters';

export { getWallet } from '@/hooks/use-wallet';

const NAMES = { diamonds: 'Diamonds', superDiamonds: 'Super Diamonds' };

/** Exchanges and withdrawals are paid for with what was earned: the wallet tells whether a lost answer meant yes. */
const spend = <Answer extends object>(
  currency: 'diamonds' | 'superDiamonds',
  amount: number,
  path: string,
  body: object,
  bought?: 'goldCoins' | 'superCoins',
): Promise<Partial<Answer>> =>
  doOnce({
    name: `${path} ${amount} ${JSON.stringify(body)}`,
    called: `${formatNumber(amount)} ${NAMES[currency]}`,
    ask: (key) => postOnce<Partial<Answer>>(key, path, body),
    look: async (since) => ((await hasSpent(currency, amount, since, bought)) ? {} : undefined),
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

/** Converts the whole balance, which the caller names. */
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
  /** Rupees. */
  inrAmount: number;
  totalCoins?: number;
  baseCoins?: number;
}

/** A second order hurts nobody: only a payment costs. */
export const createCashfreeOrder = (tierId: string) =>
  tell<CashfreeOrder>('/payments/cashfree/create-order', { tierId });

export interface CashfreeVerdict {
  success: boolean;
  coinsCredited?: number;
  baseCoins?: number;
  inrAmount?: number;
  isFirstRecharge?: boolean;
}

export const verifyCashfreePayment = (orderId: string) =>
  tell<CashfreeVerdict>('/payments/cashfree/verify', { orderId });
