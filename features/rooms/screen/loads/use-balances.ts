import { useQuery } from '@tanstack/react-query';
import { apiFetch } from '@/lib/api-client';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';

export interface WalletBalances {
  goldCoins: number;
  superCoins: number;
}

const EMPTY: WalletBalances = { goldCoins: 0, superCoins: 0 };

export const fetchBalances = () => apiFetch<WalletBalances>('/me/wallet');

export function useBalances(): WalletBalances {
  const { data } = useQuery({
    queryKey: APP_QUERY_KEYS.user.wallet,
    queryFn: fetchBalances,
    ...QUERY_TIERS.wallet,
  });
  return data ?? EMPTY;
}
