// What the user owns, as the server has it, and what happens when something is put on.
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { ownRecordKey } from '@/features/users/use-own-record';
import { queryClient } from '@/lib/query-client';
import type { PublicUserProfile } from '@/shared/wire/identity';
import type { EquipSlot, UserInventory } from '@/shared/wire/store';
import { useAuthStore } from '@/store/auth.store';
import { equipInventoryItem, getUserInventory } from './api';
import { refresh } from './refresh';

export const INVENTORY_KEY = ['store-inventory'] as const;

/** Also has this phone show what the server says is worn: things end, and are given, without anybody pressing here. */
async function fetchInventory(): Promise<UserInventory> {
  const { userId } = useAuthStore.getState();
  const inventory = await getUserInventory();
  const isSameUser = useAuthStore.getState().userId === userId;
  return isSameUser ? useInventoryStore.getState().takeWorn(inventory) : inventory;
}

/** Every reader of the inventory loads it with these options. */
export const inventoryQuery = { queryKey: INVENTORY_KEY, queryFn: fetchInventory };

export const loadInventory = () => queryClient.fetchQuery(inventoryQuery);

/** The fields of people's records that tell what they wear. */
const FIELDS = {
  frame: 'avatarFrame',
  bubble: 'chatBubble',
  ride: 'entryRide',
  micWave: 'micWave',
  profileTheme: 'profileTheme',
} as const satisfies Record<EquipSlot, keyof PublicUserProfile>;

/** Puts something on for everybody to see; null takes it off. The server judges first, then this phone shows it at once. */
export async function wear(slot: EquipSlot, assetKey: string | null): Promise<void> {
  const { userId } = useAuthStore.getState();
  const isStillHere = () => userId !== null && useAuthStore.getState().userId === userId;
  try {
    await equipInventoryItem(slot, assetKey);
    if (userId && isStillHere()) showWorn(userId, slot, assetKey);
  } finally {
    // Without an answer others may see it on already.
    if (isStillHere()) refresh('store-inventory', 'user-profile', 'user-me', 'users-batch', 'room');
  }
}

/** Seats, chat lines and profiles draw the user of this phone from these two. */
function showWorn(userId: string, slot: EquipSlot, assetKey: string | null): void {
  const { equipItem, unequipItem } = useInventoryStore.getState();
  if (assetKey) equipItem(slot, assetKey);
  else unequipItem(slot);
  const change = { [FIELDS[slot]]: assetKey };
  queryClient.setQueryData<object[]>(ownRecordKey(userId), (records) =>
    records?.map((record) => ({ ...record, ...change })),
  );
}
