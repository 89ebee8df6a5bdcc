// Privilege cards: subscriptions with daily gold.
import { queryOptions } from '@tanstack/react-query';
import { apiFetch, apiPath } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import { post } from '@/lib/api/methods';
import { refreshAll } from '@/lib/query-client';
import { untilChange } from '@/lib/time/until-change';

export interface SubscriptionCard {
  cardType: 'weekly' | 'monthly' | (string & {});
  state?: string;
  /**
   * Handed to `untilChange` in `cardsQuery`, so the end of a card's term also helps decide when
   * the list loads again.
   */
  activeUntil?: string | number;
  autoRenewing?: boolean;
  /** Missing if the server has no price. */
  inrPrice?: number;
  superCoins?: number;
  dailyGold?: number;
  /**
   * One card with this flag is enough for the dot on the wallet screen's card entry.
   */
  canClaimToday: boolean;
  claimedToday: boolean;
  productId: string;
}

/** The card screen and the wallet cache the list under different keys. */
export const CARD_KEYS = { screen: ['privilege-cards'], wallet: ['subscription-cards'] } as const;

/**
 * Refreshes both keys, because each holds its own copy of the list. With only one of them, the
 * other screen would go on showing the old claim state.
 */
export function refreshCards(): void {
  void refreshAll(Object.values(CARD_KEYS));
}

export async function fetchSubscriptionCards() {
  // A null reply becomes an empty object, so that taking it apart can't throw. A failed request
  // still rejects and reaches the query as an error.
  const { cards, purchasingEnabled } =
    (await apiFetch<{ cards?: SubscriptionCard[]; purchasingEnabled?: boolean } | null>('/cards')) ?? {};
  // Callers can map over `cards` without a check: a missing or malformed list becomes an empty
  // one. `purchasingEnabled` stays undefined if the reply doesn't have it.
  return { cards: Array.isArray(cards) ? cards : [], purchasingEnabled };
}

export const cardsQuery = queryOptions({
  queryKey: CARD_KEYS.screen,
  queryFn: fetchSubscriptionCards,
  staleTime: 60_000,
  refetchOnWindowFocus: 'always',
  // Computed again from the cards and the time of their last load. Before the first load there are
  // no end times, so the list passed on is empty.
  refetchInterval: ({ state: { data, dataUpdatedAt } }) =>
    untilChange(data?.cards.map(({ activeUntil }) => activeUntil) ?? [], dataUpdatedAt),
});

export const claimSubscriptionDailyGold = (cardType: string) => claimOnce(apiPath`/cards/${cardType}/claim`);

export const verifyPrivilegeSubscription = (productId: string, purchaseToken: string) =>
  post<unknown>('/payments/play/subscriptions/verify', { productId, purchaseToken });
