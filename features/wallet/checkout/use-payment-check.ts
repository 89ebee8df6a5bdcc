// Asks about an order that was paid outside the application.
import { useEffect, useState } from 'react';
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import type { ApiError } from '@/lib/api-client';
import { post } from '@/lib/api-methods';
import { queryClient } from '@/lib/query-client';
import { sleep } from '@/lib/sleep';
import { verifyCashfreePayment } from '../api';
import { isCredited, verdictOfFailure } from '../shop/poll-order';

export type PaymentState =
  | { kind: 'checking' }
  | { kind: 'credited'; coins: number }
  | { kind: 'pending' }
  | { kind: 'error'; message: string; orderId?: string };

const PAUSES_MS = [0, 2_000, 4_000, 8_000];
const UPDATE = 'Please update Tavrio to the latest version to complete payment verification.';
const REASONS: Record<string, string> = {
  APP_UPDATE_REQUIRED: UPDATE,
  UPDATE_REQUIRED: UPDATE,
  ECONOMY_MAINTENANCE: 'The wallet is currently undergoing maintenance. Please try again shortly.',
  PAYMENT_DECLINED: 'Payment was declined by the bank or payment method. Please try again.',
  PAYMENT_EXPIRED: 'The payment session expired. Please return to wallet to try again.',
};

const reloadWallet = () => queryClient.invalidateQueries({ queryKey: WALLET_QUERY_KEY });

/** The state after one question; null when it has to be asked again. */
async function ask(orderId: string): Promise<PaymentState | null> {
  try {
    const answer = await verifyCashfreePayment(orderId);
    if (!isCredited(answer)) return null;
    await reloadWallet();
    return { kind: 'credited', coins: answer.coinsCredited ?? 0 };
  } catch (error) {
    const verdict = verdictOfFailure(error);
    if (verdict === 'unknown') return null;
    if (verdict === 'already') {
      await reloadWallet();
      return { kind: 'credited', coins: 0 };
    }
    const { code = '', message } = error as ApiError;
    post('/payments/cashfree/diagnostics', { orderId, errorCode: code, gatewayMessage: message }).catch(
      () => {},
    );
    return { kind: 'error', message: REASONS[code] ?? message, orderId };
  }
}

export function usePaymentCheck(orderId: string | undefined, isOurs = true) {
  const [state, setState] = useState<PaymentState>({ kind: 'checking' });
  const [attempt, setAttempt] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: every attempt asks anew
  useEffect(() => {
    if (!isOurs) return;
    let isOver = false;
    const run = async (): Promise<PaymentState | null> => {
      if (!orderId) return { kind: 'error', message: 'Missing order reference.' };
      for (const pause of PAUSES_MS) {
        await sleep(pause);
        if (isOver) return null;
        const outcome = await ask(orderId);
        if (outcome) return outcome;
      }
      return { kind: 'pending' };
    };
    setState({ kind: 'checking' });
    void run().then((outcome) => {
      // The answer about one order must not stand for the next.
      if (outcome && !isOver) setState(outcome);
    });
    return () => {
      isOver = true;
    };
  }, [orderId, isOurs, attempt]);

  return { state, retry: () => setAttempt((count) => count + 1) };
}
