import type { QueryClient } from '@tanstack/react-query';
import { prefetchPictures } from '@/lib/prefetch-pictures';
import { QUERY_TIERS } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { listGiftCatalog } from './api';
import { filterDrawerGifts } from './drawer/catalogue';
import { GIFT_GRID_COLUMNS, GIFT_GRID_MAX_ROWS } from './drawer/grid-size';

const IN_SIGHT = GIFT_GRID_COLUMNS * GIFT_GRID_MAX_ROWS;

/** Loads the catalogue and its first images, so that the drawer opens with them. Never fails. */
export async function prefetchGifts(client: QueryClient): Promise<void> {
  try {
    const gifts = await client.fetchQuery({
      queryKey: APP_QUERY_KEYS.catalog.gifts,
      queryFn: () => listGiftCatalog(),
      ...QUERY_TIERS.staticCatalog,
    });
    const first = filterDrawerGifts(gifts, 'basic').slice(0, IN_SIGHT);
    await prefetchPictures(first.flatMap(({ iconUrl }) => iconUrl || []));
  } catch {
    // The drawer then loads them itself.
  }
}
