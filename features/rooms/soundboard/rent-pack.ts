import { purchaseStoreItem, type StoreCurrency } from '@/features/store/api';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { prefetchAtmospherePads } from './pad-files';
import { SOUNDBOARD_PACKS } from './pads';

export type PackCurrency = StoreCurrency;

const { storeAssetKey, durationDays } = SOUNDBOARD_PACKS.atmosphere;

/** Takes the price from the user's wallet; a refusal says why. */
export async function rentAtmospherePack(currency: PackCurrency): Promise<void> {
  await purchaseStoreItem(storeAssetKey, currency, durationDays);
  prefetchAtmospherePads();
  const { userId } = useAuthStore.getState();
  if (!userId) return;
  void refreshAll([APP_QUERY_KEYS.user.me(userId), APP_QUERY_KEYS.user.wallet]);
}
