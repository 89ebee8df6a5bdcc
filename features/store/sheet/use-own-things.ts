import { useQuery } from '@tanstack/react-query';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { getThemes } from '@/features/rooms/api';
import { inventoryQuery } from '../inventory';
import { ownershipOf } from '../shelves';

/** What the user need not rent now. */
export function useOwnThings() {
  const { data: inventory, isPending, isFetching, dataUpdatedAt } = useQuery(inventoryQuery);
  const { data: roomThemes } = useQuery({ queryKey: ['themes'], queryFn: getThemes });
  const ownedItemIds = useInventoryStore((s) => s.ownedItemIds);
  const activeTheme = useInventoryStore((s) => s.activeProfileTheme);
  const remembered = activeTheme ? [...ownedItemIds, activeTheme] : ownedItemIds;
  return {
    ...ownershipOf({ inventory, roomThemes, remembered }, Math.max(Date.now(), dataUpdatedAt)),
    /** Whoever pays now might pay for something that is theirs. */
    isUnknown: isPending && isFetching,
  };
}
