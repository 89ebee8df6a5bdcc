// From a price to something that is worn. Plain functions: a purchase goes on when its screen is left.
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { queryClient } from '@/lib/query-client';
import { isOpenQuestion } from '@/lib/server-error';
import { equipSlotForCategory } from '@/shared/equip-slots';
import type { InventoryItem, RentalDays, StoreCurrency, StoreItem, UserInventory } from '@/shared/wire/store';
import { useAuthStore } from '@/store/auth.store';
import { purchaseStoreItem } from './api';
import { INVENTORY_KEY, loadInventory, wear } from './inventory';
import { refresh } from './refresh';

/** Until when something is the user's: 0 for what is not. */
function heldUntil(inventory: UserInventory | undefined, assetKey: string): number {
  const items: InventoryItem[] = Object.values(inventory ?? {}).flat();
  const held = items.find((item) => item.assetKey === assetKey);
  if (!held) return 0;
  return held.trialEndsOn ? Date.parse(held.trialEndsOn) : Number.POSITIVE_INFINITY;
}

/** Purchases that got no answer, with the end of what was held before them. */
const open = new Map<string, number>();

const questionOf = ({ id }: StoreItem) => `${useAuthStore.getState().userId} ${id}`;

async function hasGoneThrough(item: StoreItem): Promise<boolean> {
  const question = questionOf(item);
  const before = open.get(question);
  if (before === undefined) return false;
  const now = heldUntil(await loadInventory(), item.assetKey);
  open.delete(question);
  return now > before;
}

/** A lost answer says nothing about the coins: what is owned does, and is read before anything is paid once more. */
async function purchase(item: StoreItem, currency: StoreCurrency, days: RentalDays): Promise<string> {
  const question = questionOf(item);
  if (await hasGoneThrough(item)) return item.assetKey;
  const before = heldUntil(queryClient.getQueryData(INVENTORY_KEY), item.assetKey);
  try {
    const { assetKey = '' } = await purchaseStoreItem(item.id, currency, days);
    return item.assetKey || assetKey;
  } catch (error) {
    if (!isOpenQuestion(error) || questionOf(item) !== question) throw error;
    // A room's theme is in no inventory: its own list tells whether it is to be bought.
    if (item.category === 'room_theme') await queryClient.refetchQueries({ queryKey: ['themes'] });
    else open.set(question, before);
    if (await hasGoneThrough(item).catch(() => false)) return item.assetKey;
    throw error;
  }
}

interface Order {
  currency: StoreCurrency;
  days?: RentalDays;
  /** Whether it is put on at once. */
  isToWear: boolean;
}

/** Rents something; tells whether it is worn. What cannot be put on is the user's all the same. */
export async function rent(item: StoreItem, { currency, days = 7, isToWear }: Order): Promise<boolean> {
  const { userId } = useAuthStore.getState();
  const assetKey = await purchase(item, currency, days);
  if (useAuthStore.getState().userId !== userId) return false;
  const slot = equipSlotForCategory(item.category);
  if (slot === 'profileTheme' || slot === 'micWave') {
    const { buyItem } = useInventoryStore.getState();
    buyItem(item.id);
    buyItem(assetKey);
  }
  const isWorn =
    isToWear &&
    !!slot &&
    (await wear(slot, assetKey).then(
      () => true,
      () => false,
    ));
  refresh('wallet', 'user-profile', 'user-me', 'users-batch', 'room');
  // Until these have answered it looks as if the thing could still be bought.
  await Promise.all(
    [INVENTORY_KEY, ['themes']].map((queryKey) => queryClient.invalidateQueries({ queryKey })),
  );
  return isWorn;
}
