// Exchanges and withdrawals carry no key of their own: after a lost answer, the movements of the wallet tell whether it
// was done, and they are read before the same is asked for once more.
import { getWallet, WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { queryClient } from '@/lib/query-client';
import { isOpenQuestion } from '@/lib/server-error';
import { session } from '@/lib/session';
import type { WalletRecord } from '@/shared/wire/wallet';

interface Order {
  from: 'diamonds' | 'superDiamonds';
  amount: number;
  into: string;
}

/** Orders that got no answer, each with the movements known before it. */
const open = new Map<string, Set<string>>();

const movementsOf = (wallet?: WalletRecord) => wallet?.recentActivity ?? [];

async function hasGoneThrough({ from, amount }: Order, known: Set<string>): Promise<boolean> {
  const wallet = await queryClient.fetchQuery({
    queryKey: WALLET_QUERY_KEY,
    queryFn: getWallet,
    staleTime: 0,
  });
  return movementsOf(wallet).some((entry) => !known.has(entry._id) && entry[`${from}Delta`] === -amount);
}

/** Gives the server's answer, or an empty one when it was lost and the order has gone through. */
export async function spendOnce<Answer>(
  order: Order,
  request: () => Promise<Answer>,
): Promise<Partial<Answer>> {
  const question = [session.userId(), order.from, order.amount, order.into].join(' ');
  const unanswered = open.get(question);
  if (unanswered) {
    const isDone = await hasGoneThrough(order, unanswered);
    open.delete(question);
    if (isDone) return {};
  }
  const wallet = queryClient.getQueryData<WalletRecord>(WALLET_QUERY_KEY);
  try {
    return await request();
  } catch (error) {
    if (!isOpenQuestion(error) || !wallet) throw error;
    const known = new Set(movementsOf(wallet).map(({ _id }) => _id));
    open.set(question, known);
    if (!(await hasGoneThrough(order, known).catch(() => false))) throw error;
    open.delete(question);
    return {};
  }
}
