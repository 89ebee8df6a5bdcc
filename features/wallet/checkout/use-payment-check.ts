// Checks the outcome of an order that was paid outside of the application.
import { useEffect, useState } from 'react';
import { post } from '@/lib/api/methods';
import { failureText } from '@/lib/api/server-error';
import { followOrder, type OrderEnd } from '../open-orders';

export type PaymentState =
  | { kind: 'checking' }
  | { kind: 'credited'; coins: number }
  | { kind: 'pending' }
  | { kind: 'error'; message: string; orderId?: string };

/** After this time, the screen says that the bank needs longer. The checks continue. */
const PATIENCE_MS = 14_000;
const UPDATE = 'Please update Tavrio to the latest version to complete payment verification.';
const REASONS: Record<string, string> = {
  APP_UPDATE_REQUIRED: UPDATE,
  UPDATE_REQUIRED: UPDATE,
  ECONOMY_MAINTENANCE: 'The wallet is currently undergoing maintenance. Please try again shortly.',
  PAYMENT_DECLINED: 'Payment was declined by the bank or payment method. Please try again.',
  PAYMENT_EXPIRED: 'The payment session expired. Please return to wallet to try again.',
};

/** Also reports a failure to the server. */
function stateOf(end: OrderEnd, orderId: string): PaymentState {
  if (end.kind === 'already') return { kind: 'credited', coins: 0 };
  if (end.kind === 'credited') return { kind: 'credited', coins: end.verdict.coinsCredited ?? 0 };
  const { code = '', message } = end.error;
  post('/payments/cashfree/diagnostics', { orderId, errorCode: code, gatewayMessage: message }).catch(
    () => {},
  );
  return { kind: 'error', message: REASONS[code] ?? failureText(end.error), orderId };
}

/** `canCheck` is false while the shop may still close this page and check the order itself. */
export function usePaymentCheck(orderId: string | undefined, canCheck: boolean) {
  const [state, setState] = useState<PaymentState>({ kind: 'checking' });
  const [attempt, setAttempt] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt starts a new check
  useEffect(() => {
    if (!canCheck) return;
    if (!orderId) return setState({ kind: 'error', message: 'Missing order reference.' });
    setState({ kind: 'checking' });
    // Ignore responses for the previous order.
    let isOver = false;
    const patience = setTimeout(() => setState({ kind: 'pending' }), PATIENCE_MS);
    void followOrder(orderId).then((end) => {
      if (isOver || !end) return;
      clearTimeout(patience);
      setState(stateOf(end, orderId));
    });
    return () => {
      isOver = true;
      clearTimeout(patience);
    };
  }, [orderId, canCheck, attempt]);

  return { state, retry: () => setAttempt((count) => count + 1) };
}
