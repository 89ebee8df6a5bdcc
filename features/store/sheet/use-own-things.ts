import { useQuery } from '@tanstack/react-query';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { getThemes } from '@/features/rooms/api';
import type { StoreCategory } from '@/shared/wire/store';
import { inventoryQuery } from '../inventory';
import { useRentalTime } from '../rental-time';
import { ownershipOf } from '../shelves';

/** What the user need not rent now. */
export function useOwnThings() {
  const inventory = useQuery(inventoryQuery);
  const roomThemes = useQuery({ queryKey: ['themes'], queryFn: getThemes });
  const now = useRentalTime();
  const ownedItemIds = useInventoryStore((s) => s.ownedItemIds);
  const activeTheme = useInventoryStore((s) => s.activeProfileTheme);
  const remembered = activeTheme ? [...ownedItemIds, activeTheme] : ownedItemIds;
  return {
    ...ownershipOf({ inventory: inventory.data, roomThemes: roomThemes.data, remembered }, now),
    /** What tells whether such a thing is theirs. Whoever pays before might pay for what they have. */
    proofOf: (category: StoreCategory) => (category === 'room_theme' ? [inventory, roomThemes] : [inventory]),
  };
}
