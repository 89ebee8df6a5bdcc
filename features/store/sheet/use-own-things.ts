import { useQuery } from '@tanstack/react-query';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { getThemes } from '@/features/rooms/api';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { StoreCategory } from '@/shared/wire/store';
import { inventoryQuery } from '../inventory';
import { useRentalTime } from '../rental-time';
import { ownershipOf } from '../shelves';

/** Tells which items the user already has. */
export function useOwnThings() {
  const inventory = useQuery(inventoryQuery);
  const roomThemes = useQuery({ queryKey: APP_QUERY_KEYS.catalog.themes, queryFn: getThemes });
  const now = useRentalTime();
  const ownedItemIds = useInventoryStore((s) => s.ownedItemIds);
  const activeTheme = useInventoryStore((s) => s.activeProfileTheme);
  const remembered = activeTheme ? [...ownedItemIds, activeTheme] : ownedItemIds;
  return {
    ...ownershipOf({ inventory: inventory.data, roomThemes: roomThemes.data, remembered }, now),
    /**
     * The queries that tell which items of a category the user has. Sell nothing before they have loaded: the user
     * could pay for an item that they already have.
     */
    ownershipQueriesOf: (category: StoreCategory) =>
      category === 'room_theme' ? [inventory, roomThemes] : [inventory],
  };
}
