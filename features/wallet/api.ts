// Every REST call about the user's money. Amounts go out as the caller gives them; the server judges.
import { post } from '@/lib/api-methods';

export { getWallet } from '@/hooks/use-wallet';

export const convertDiamondsToCoins = (diamondsAmount: number) =>
  post<{ diamondsDebited?: number; coinsCredited?: number; goldCredited?: number }>(
    '/wallet/convert-diamonds',
    { diamondsAmount },
  );

export const convertSuperDiamondsToGold = (superDiamondsAmount: number) =>
  post<{ goldCredited?: number }>('/wallet/convert-super-diamonds/gold', { superDiamondsAmount });

export const convertSuperDiamondsToSuperCoins = (superDiamondsAmount: number) =>
  post<{ superCoinsCredited?: number }>('/wallet/convert-super-diamonds/super-coins', {
    superDiamondsAmount,
  });

/** Converts the whole balance. */
export const convertAllSd = (to: 'gold' | 'super_coin') =>
  post<{ superDiamondsDebited?: number; to?: string }>('/wallet/convert-sd', { to });

export const requestWithdrawal = (superDiamondsAmount: number, upiId: string) =>
  post<{ cashAmountInr?: number }>('/wallet/withdrawals', { superDiamondsAmount, upiId });

export interface CashfreeOrder {
  orderId: string;
  paymentUrl?: string;
  paymentSessionId: string;
  /** Rupees. */
  inrAmount: number;
  totalCoins?: number;
  baseCoins?: number;
}

export const createCashfreeOrder = (tierId: string) =>
  post<CashfreeOrder>('/payments/cashfree/create-order', { tierId });

export interface CashfreeVerdict {
  success: boolean;
  coinsCredited?: number;
  baseCoins?: number;
  inrAmount?: number;
  isFirstRecharge?: boolean;
}

export const verifyCashfreePayment = (orderId: string) =>
  post<CashfreeVerdict>('/payments/cashfree/verify', { orderId });
