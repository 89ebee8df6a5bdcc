import { purchaseStoreItem, type StoreCurrency } from '@/features/store/api';
import { hasSpent } from '@/hooks/use-wallet';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { prefetchAtmospherePads } from './pad-files';
import { SOUNDBOARD_PACKS } from './pads';

export type PackCurrency = StoreCurrency;

const { name, storeAssetKey, durationDays, costGold, costSuperCoins } = SOUNDBOARD_PACKS.atmosphere;

/** Pays for the pack from the user's wallet. Rejects with the server's reason if it refuses. */
export async function rentAtmospherePack(currency: PackCurrency): Promise<void> {
  const hasPaid = (since: number) =>
    currency === 'gold'
      ? hasSpent('goldCoins', costGold, since)
      : hasSpent('superCoins', costSuperCoins, since);
  await purchaseStoreItem(storeAssetKey, currency, durationDays, {
    noticeTitle: name,
    findResult: async (since) => ((await hasPaid(since)) ? {} : undefined),
  });
  prefetchAtmospherePads();
  const { userId } = useAuthStore.getState();
  if (!userId) return;
  void refreshAll([APP_QUERY_KEYS.user.me(userId), APP_QUERY_KEYS.user.wallet]);
}
