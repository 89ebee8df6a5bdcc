// The user's inventory, and equipping items from it.
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { queryClient, refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, OWN_RECORD_KEYS } from '@/lib/query-keys';
import { WORN_FIELDS } from '@/shared/equip-slots';
import type { EquipSlot, UserInventory } from '@/shared/wire/store';
import { useAuthStore } from '@/store/auth.store';
import { equipInventoryItem, getUserInventory } from './api';

/** Loads the inventory, and updates what this phone shows as equipped: items can expire or be given at any time. */
async function fetchInventory(): Promise<UserInventory> {
  const { userId } = useAuthStore.getState();
  const inventory = await getUserInventory();
  const isSameUser = useAuthStore.getState().userId === userId;
  return isSameUser ? useInventoryStore.getState().applyServerInventory(inventory) : inventory;
}

/** Use these options wherever the inventory is loaded. */
export const inventoryQuery = { queryKey: APP_QUERY_KEYS.user.inventory, queryFn: fetchInventory };

export const loadInventory = () => queryClient.fetchQuery(inventoryQuery);

/**
 * Equips an item for everybody to see. Null takes it off. This phone shows the change once the server has
 * accepted it.
 */
export async function wear(slot: EquipSlot, assetKey: string | null): Promise<void> {
  const { userId } = useAuthStore.getState();
  const isSameUser = () => userId !== null && useAuthStore.getState().userId === userId;
  try {
    await equipInventoryItem(slot, assetKey);
    if (userId && isSameUser()) showWorn(userId, slot, assetKey);
  } finally {
    // After a lost response, others may already see the change.
    if (isSameUser())
      void refreshAll([APP_QUERY_KEYS.user.inventory, ...OWN_RECORD_KEYS, APP_QUERY_KEYS.room.detail()]);
  }
}

/** Updates all sources from which seats, chat lines and profiles draw the user of this phone. */
function showWorn(userId: string, slot: EquipSlot, assetKey: string | null): void {
  const { equipItem, unequipItem } = useInventoryStore.getState();
  if (assetKey) equipItem(slot, assetKey);
  else unequipItem(slot);
  const change = { [WORN_FIELDS[slot]]: assetKey };
  // Rooms have a record of their own.
  for (const queryKey of [APP_QUERY_KEYS.user.records(userId), APP_QUERY_KEYS.user.me(userId)])
    queryClient.setQueryData<object[]>(queryKey, (records) =>
      records?.map((record) => ({ ...record, ...change })),
    );
}
