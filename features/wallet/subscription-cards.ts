// Privilege cards: subscriptions with gold to fetch every day.
import { isPlayBuild } from '@/config/env';
import { apiFetch, apiPath } from '@/lib/api-client';
import { post } from '@/lib/api-methods';
import { postDeed } from '@/lib/deeds';
import { listStorePurchases, requestStorePurchase } from '@/lib/platform/purchases';
import { refreshAll } from '@/lib/query-client';
import { getPlayAccountHash, initPlayBilling } from './play-billing';

export interface SubscriptionCard {
  cardType: 'weekly' | 'monthly' | (string & {});
  state?: string;
  activeUntil?: string | number;
  autoRenewing?: boolean;
  /** None where the server has not set it. */
  inrPrice?: number;
  superCoins?: number;
  dailyGold?: number;
  canClaimToday: boolean;
  claimedToday: boolean;
  productId: string;
}

export interface SubscriptionCards {
  cards?: SubscriptionCard[];
  purchasingEnabled?: boolean;
}

/** The card screen and the wallet each hold the list under a key of their own. */
export const CARD_KEYS = { screen: ['privilege-cards'], wallet: ['subscription-cards'] } as const;

export function refreshCards(): void {
  void refreshAll(Object.values(CARD_KEYS));
}

export async function fetchSubscriptionCards(): Promise<SubscriptionCards> {
  const { cards, purchasingEnabled } = (await apiFetch<SubscriptionCards | null>('/cards')) ?? {};
  return { cards: Array.isArray(cards) ? cards : [], purchasingEnabled };
}

export const claimSubscriptionDailyGold = (cardType: string) => postDeed(apiPath`/cards/${cardType}/claim`);

export const verifyPrivilegeSubscription = (productId: string, purchaseToken: string) =>
  post<unknown>('/payments/play/subscriptions/verify', { productId, purchaseToken });

/** Returns when the store has the request. */
export async function subscribePrivilegeCard(productId: string): Promise<void> {
  if (!isPlayBuild)
    throw new Error('Privilege card subscriptions are only available on Android Play Store builds.');
  const account = await getPlayAccountHash();
  if (!account)
    throw new Error('Account binding verification failed. Please check your connection and try again.');
  if (!(await initPlayBilling())) throw new Error('Unable to connect to Google Play Store.');
  await requestStorePurchase(productId, account.trim(), 'subs');
}

/** Has the server look at everything that the store says the user owns. */
export async function restorePrivilegeSubscriptions() {
  const counts = { restored: 0, failed: 0 };
  if (!(await initPlayBilling())) return counts;
  try {
    for (const { productId, purchaseToken } of await listStorePurchases()) {
      if (!productId || !purchaseToken) continue;
      try {
        await verifyPrivilegeSubscription(productId, purchaseToken);
        counts.restored += 1;
      } catch (error) {
        counts.failed += 1;
        console.warn('[SubscriptionCards]', error);
      }
    }
  } catch (error) {
    console.warn('[SubscriptionCards]', error);
  }
  return counts;
}
