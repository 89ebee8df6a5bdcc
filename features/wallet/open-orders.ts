// Orders at the payment gateway. The phone keeps the id of each until the server has said how it ended, and asks about it
// whether the shop is open or not: after the next start, too, and when the network is back.
import { fetchBootstrap, primeBootstrapCache } from '@/features/start-up/bootstrap';
import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { ApiError } from '@/lib/api/client';
import { onlineOrAfter } from '@/lib/api/deeds';
import { isOpenQuestion } from '@/lib/api/server-error';
import { remember, storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { session } from '@/lib/session';
import { sleep } from '@/lib/time/sleep';
import { type CashfreeVerdict, verifyCashfreePayment } from './api';

export type OrderEnd =
  /** `isShown`: the figures on screen hold it already. */
  | { kind: 'credited'; verdict: CashfreeVerdict; isShown?: boolean }
  /** The coins have come before, and nobody says how many: another window has asked, or the gateway has told the server. */
  | { kind: 'already' }
  | { kind: 'refused'; error: ApiError };

const LONGEST_PAUSE_MS = 60_000;
const LOOK_MS = 2_000;
/** After these refusals there is nothing left to ask. Others pass: an update is missing, the wallet rests. */
const FINAL = /^(?:PAYMENT_|ORDER_NOT_FOUND$|USER_MISMATCH$)/;

/** Not paid yet, the server could not ask the gateway, or was asked too often. */
const NOT_KNOWN = /^(?:ORDER_NOT_PAID|CASHFREE_API_ERROR|RATE_LIMITED|TOO_MANY_REQUESTS)$|_IN_PROGRESS$/;

const keyOf = (user: string | null) => `open_orders_${user}`;
const openOrders = (user: string | null): string[] =>
  (storage.getString(keyOf(user)) ?? '').split(' ').filter(Boolean);
const store = (user: string | null, orders: string[]) => remember(keyOf(user), orders.join(' '));

/** As soon as the order exists: whatever happens while it is being paid, it is asked about. */
export function keepOrder(orderId: string): void {
  const user = session.userId();
  store(user, [...new Set([...openOrders(user), orderId])]);
}

const forgetOrder = (user: string | null, orderId: string) =>
  store(
    user,
    openOrders(user).filter((id) => id !== orderId),
  );

/** Null while nobody knows. */
async function ask(orderId: string): Promise<OrderEnd | null> {
  try {
    const verdict = await verifyCashfreePayment(orderId);
    return verdict.success || (verdict.coinsCredited ?? 0) > 0 ? { kind: 'credited', verdict } : null;
  } catch (error) {
    // A server that is closed for now says nothing of what was paid.
    if (!(error instanceof ApiError) || isOpenQuestion(error) || error.status >= 500) return null;
    if (error.code === 'ALREADY_PROCESSED') {
      const verdict = error.data as CashfreeVerdict | undefined;
      return verdict?.coinsCredited ? { kind: 'credited', verdict } : { kind: 'already' };
    }
    return NOT_KNOWN.test(error.code ?? '') || error.status === 429 ? null : { kind: 'refused', error };
  }
}

/** The offers that a first purchase uses up. */
async function refreshOffers(user: string | null): Promise<void> {
  const record = await fetchBootstrap();
  if (session.userId() === user) primeBootstrapCache(record);
}

async function askUntilEnded(
  orderId: string,
  user: string | null,
  onOpen?: () => void,
): Promise<OrderEnd | null> {
  for (let pause = 2_000; ; pause = Math.min(pause * 2, LONGEST_PAUSE_MS)) {
    const end = await ask(orderId);
    if (session.userId() !== user) return null;
    if (end) {
      if (end.kind !== 'refused' || FINAL.test(end.error.code ?? '')) forgetOrder(user, orderId);
      // Who is told of coins looks for them.
      if (end.kind === 'refused') return end;
      refreshOffers(user).catch(() => {});
      const shown = queryClient
        .invalidateQueries({ queryKey: WALLET_QUERY_KEY }, { throwOnError: true })
        .then(
          () => true,
          () => false,
        );
      const isShown = (await Promise.race([shown, sleep(LOOK_MS)])) === true;
      return end.kind === 'credited' ? { ...end, isShown } : end;
    }
    onOpen?.();
    await onlineOrAfter(pause);
    if (session.userId() !== user) return null;
  }
}

const followed = new Map<string, Promise<OrderEnd | null>>();

/**
 * How the order ends, however long that takes. Null when its user has signed out before. `onOpen` hears each time that
 * nobody knows yet.
 */
export function followOrder(orderId: string, onOpen?: () => void): Promise<OrderEnd | null> {
  const user = session.userId();
  const name = `${user} ${orderId}`;
  const running = followed.get(name);
  if (running) return running;
  keepOrder(orderId);
  const end = askUntilEnded(orderId, user, onOpen);
  followed.set(name, end);
  // What was credited is told only once: the shop hears it also when it asks later than somebody else here.
  void end.then(async (ended) => {
    if (ended?.kind !== 'credited') followed.delete(name);
    if (ended?.kind !== 'refused' || ended.error.code !== 'ECONOMY_MAINTENANCE') return;
    // The wallet rests, and its user knows: what was paid comes when it is back.
    await onlineOrAfter(LONGEST_PAUSE_MS);
    if (session.userId() === user) void followOrder(orderId);
  });
  return end;
}

export function followOpenOrders(): void {
  for (const orderId of openOrders(session.userId())) void followOrder(orderId);
}
