// After a payment elsewhere: asks the server until it knows how the payment ended.
import { ApiError } from '@/lib/api-client';
import { sleep } from '@/lib/sleep';
import { type CashfreeVerdict, verifyCashfreePayment } from '../api';

export const isCredited = ({ success, coinsCredited = 0 }: CashfreeVerdict): boolean =>
  success === true || coinsCredited > 0;

/** What a failed question says: paid long ago, not known yet, or no use in asking again. */
export function verdictOfFailure(error: unknown): 'already' | 'unknown' | 'refused' {
  if (!(error instanceof ApiError)) return 'unknown';
  if (error.code === 'ALREADY_PROCESSED') return 'already';
  return error.code === 'ORDER_NOT_PAID' || error.status >= 500 ? 'unknown' : 'refused';
}

export type PollResult =
  { kind: 'credited'; res: CashfreeVerdict } | { kind: 'already' } | { kind: 'pending' };

const PAUSES_MS = [0, 2_000, 4_000, 8_000, 16_000];

/** Ends early when nobody waits for the answer any more. */
export async function pollCashfreeVerify(orderId: string, isStillOpen: () => boolean): Promise<PollResult> {
  for (const pause of PAUSES_MS) {
    if (!isStillOpen()) break;
    await sleep(pause);
    if (!isStillOpen()) break;
    try {
      const res = await verifyCashfreePayment(orderId);
      if (isCredited(res)) return { kind: 'credited', res };
    } catch (error) {
      const verdict = verdictOfFailure(error);
      if (verdict === 'already') return { kind: 'already' };
      // The bank has answered: this order will never be credited.
      if (verdict === 'refused' && /^PAYMENT_/.test((error as ApiError).code ?? '')) throw error;
      if (verdict === 'refused') break;
    }
  }
  return { kind: 'pending' };
}
