// A practice store for browsers. It keeps purchases in the page, and asks how each one should end.
import { AppAlert } from '../alert';
import { randomText } from '../random-text';
import type { PurchaseFailure, StoreProduct, StorePurchase } from './purchases';

const KEY = 'tavrio-practice-store';

const listeners = new Set<{
  onPurchase: (purchase: StorePurchase) => void;
  onFailure: (failure: PurchaseFailure) => void;
}>();

const read = (): StorePurchase[] => JSON.parse(localStorage.getItem(KEY) ?? '[]');
const write = (purchases: StorePurchase[]) => localStorage.setItem(KEY, JSON.stringify(purchases));

export const connectToStore = async (): Promise<void> => {};

export const fetchStoreProducts = async (ids: string[]): Promise<StoreProduct[]> =>
  ids.flatMap((id) => {
    const price = /^tavrio_topup_(\d+)$/.exec(id)?.[1];
    return price ? [{ id, price: `₹${Number(price).toLocaleString('en-IN')}.00` }] : [];
  });

export async function requestStorePurchase(productId: string, accountId: string): Promise<void> {
  const bought = (isPending: boolean) => () => {
    const purchase = { productId, purchaseToken: `practice:${accountId}:${randomText(12)}`, isPending };
    write([...read(), purchase]);
    for (const { onPurchase } of listeners) onPurchase(purchase);
  };
  const failed = (failure: PurchaseFailure) => () => {
    for (const { onFailure } of listeners) onFailure(failure);
  };
  AppAlert.alert('Practice store', `${productId}\nNothing is charged.`, [
    { text: 'Pay', onPress: bought(false) },
    { text: 'Pay later', onPress: bought(true) },
    { text: 'Cancel', style: 'cancel', onPress: failed({ code: 'user-cancelled' }) },
  ]);
}

export async function finishStorePurchase({ purchaseToken }: StorePurchase, isKept: boolean): Promise<void> {
  write(
    read().flatMap((purchase) => {
      if (purchase.purchaseToken !== purchaseToken) return purchase;
      return isKept ? { ...purchase, isAcknowledged: true } : [];
    }),
  );
}

export const listStorePurchases = async (): Promise<StorePurchase[]> => read();

export async function onStorePurchase(
  onPurchase: (purchase: StorePurchase) => void,
  onFailure: (failure: PurchaseFailure) => void,
): Promise<() => void> {
  const listener = { onPurchase, onFailure };
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
