import { type QueryClient, useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { apiFetch } from '@/lib/api-client';
import { isSince } from '@/lib/deeds';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { WalletActivity, WalletBalances, WalletRecord } from '@/shared/wire/wallet';
import { useAuthStore } from '@/store/auth.store';

export { changeWallet } from '@/lib/balance-guard';
export type { WalletBalances } from '@/shared/wire/wallet';

export const WALLET_QUERY_KEY = APP_QUERY_KEYS.user.wallet;

const FRESH_MS = 5_000;
const NO_ACTIVITY: WalletActivity[] = [];

/** With the signal of its query a load is shared by nobody: after an invalidation it begins anew. */
export const getWallet = ({ signal }: { signal?: AbortSignal } = {}) =>
  apiFetch<WalletRecord>('/me/wallet', { signal });

function amount(value: unknown): number {
  const number = Number(value ?? 0);
  return Number.isFinite(number) ? Math.max(0, number) : 0;
}

/** Whatever the record lacks or holds wrongly counts as nothing. */
export function normalizeWalletBalances(record?: WalletRecord | null): WalletBalances {
  return {
    goldCoins: amount(record?.goldCoins ?? record?.coins),
    superCoins: amount(record?.superCoins),
    diamonds: amount(record?.diamonds),
    superDiamonds: amount(record?.superDiamonds),
  };
}

/** What the signed-in user owns: the same figures on every screen. */
export function useWallet() {
  const userId = useAuthStore((s) => s.userId);
  const { data, isLoading, isFetching, error, refetch } = useQuery({
    queryKey: WALLET_QUERY_KEY,
    queryFn: getWallet,
    enabled: userId !== null,
    staleTime: FRESH_MS,
    refetchOnWindowFocus: false,
  });
  const balances = useMemo(() => normalizeWalletBalances(data), [data]);
  return {
    ...balances,
    /** Whether the figures have ever been read; before that they are nothing. */
    isKnown: data !== undefined,
    hasRecharged: data?.hasRecharged ?? false,
    canWithdraw: data?.canWithdraw ?? false,
    isAgencyMember: data?.isAgencyMember ?? false,
    agencyId: data?.agencyId ?? null,
    recentActivity: Array.isArray(data?.recentActivity) ? data.recentActivity : NO_ACTIVITY,
    isLoading,
    isFetching,
    error,
    refetch,
  };
}

/** Whether so much was spent since then, by the server's clock: the truth about a payment whose answer was lost. */
export async function hasSpent(
  currency: keyof WalletBalances,
  amount: number,
  since: number,
): Promise<boolean> {
  const wallet = await queryClient.fetchQuery({
    queryKey: WALLET_QUERY_KEY,
    queryFn: getWallet,
    staleTime: 0,
    retry: false,
  });
  const isPayment = (movement: WalletActivity) =>
    movement[`${currency}Delta`] === -amount && isSince(movement.createdAt, since);
  return wallet.recentActivity?.some(isPayment) ?? false;
}

/** After every change that the server has confirmed. Does not wait for the new figures. */
export function invalidateWallet(cache: QueryClient = queryClient): void {
  void cache.invalidateQueries({ queryKey: WALLET_QUERY_KEY });
}
