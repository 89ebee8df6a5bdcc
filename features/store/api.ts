// Every REST call about the store and about what the user owns.
import { apiFetch, apiPath } from '@/lib/api-client';
import { post, postOnce } from '@/lib/api-methods';
import { doOnce, postDeed } from '@/lib/deeds';
import type {
  CustomIdCheckResult,
  EquipSlot,
  RentalDays,
  StoreCurrency,
  StoreItem,
  UserInventory,
} from '@/shared/wire/store';

export { equipSlotForCategory, withoutPerm } from '@/shared/equip-slots';
export type {
  CustomIdCheckResult,
  EquipSlot,
  InventoryItem,
  RentalDays,
  StoreCategory,
  StoreCurrency,
  StoreItem,
  UserInventory,
} from '@/shared/wire/store';

/** Everything on sale, or one category of it, in the server's order. */
export const listStoreCatalog = (category?: string | null) =>
  apiFetch<StoreItem[]>(category ? apiPath`/store/items?category=${category}` : '/store/items');

interface Rented {
  assetKey?: string;
}

/** Rents an item. The server sets the price; a refusal says why. `look` tells from what is owned whether it was paid. */
export const purchaseStoreItem = (
  itemId: string,
  currency: StoreCurrency = 'gold',
  durationDays: RentalDays = 7,
  look?: () => Promise<Rented | undefined>,
) =>
  doOnce({
    name: `rent ${itemId}`,
    ask: (key) => postOnce<Rented>(key, apiPath`/store/items/${itemId}/purchase`, { currency, durationDays }),
    look,
  });

export const getUserInventory = () => apiFetch<UserInventory>('/store/inventory');

/** Null takes off what is worn there. */
export const equipInventoryItem = (slot: EquipSlot, assetKey: string | null) =>
  post('/store/inventory/equip', { category: slot, assetKey });

/** The id is text: 007 keeps its zeros. */
export const checkCustomId = (customId: string) =>
  apiFetch<CustomIdCheckResult>(apiPath`/store/custom-id/check?customId=${customId}`);

export const purchaseCustomId = (
  customId: string,
  durationDays: RentalDays = 7,
  currency: StoreCurrency = 'gold',
) => postDeed('/store/custom-id/purchase', { customId, durationDays, currency });
