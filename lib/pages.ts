// Lists that are loaded page by page while the user scrolls.
import type { UseInfiniteQueryResult } from '@tanstack/react-query';
import { queryRetries } from './query-client';

/** Joins the pages. An item that moved down between two requests is on both pages, but is listed once. */
export function joinPages<Item>(
  pages: readonly { items?: readonly Item[] }[] | undefined,
  idOf: (item: Item) => unknown,
): Item[] {
  const known = new Set<unknown>();
  return (pages ?? [])
    .flatMap(({ items }) => items ?? [])
    .filter((item) => {
      const id = idOf(item);
      return !id || (!known.has(id) && known.add(id));
    });
}

/** After so many empty pages in a row, a list is taken to be over. */
export const MAX_EMPTY_PAGES = 5;

type Items = readonly unknown[] | null;

interface AnyPage<Cursor> {
  items?: Items;
  rooms?: Items;
  entries?: Items;
  nextCursor?: Cursor | null;
}

/**
 * The `getNextPageParam` of lists with cursors. Some servers send a cursor with the last page, too: an empty or a
 * repeated one, or always a new one. Without an end, the list would request pages forever.
 */
export function nextCursorOf<Cursor>(
  { nextCursor }: AnyPage<Cursor>,
  pages: readonly AnyPage<Cursor>[],
  _cursor: unknown,
  cursors: readonly unknown[],
): Cursor | null {
  const last = pages.slice(-MAX_EMPTY_PAGES);
  const isOver =
    last.length === MAX_EMPTY_PAGES &&
    last.every(({ items, rooms, entries }) => (items ?? rooms ?? entries)?.length === 0);
  return nextCursor && !isOver && !cursors.includes(nextCursor) ? nextCursor : null;
}

/**
 * Loads a page, and skips empty ones. A server that reads a page before it filters it can send them, and the list would
 * end there.
 */
export async function loadFilledPage<Page extends { nextCursor?: string | null }>(
  cursor: string | null,
  load: (cursor: string | null) => Promise<Page>,
  itemsOf: (page: Page) => readonly unknown[],
): Promise<Page> {
  let page = await load(cursor);
  for (let skipped = 0; skipped < MAX_EMPTY_PAGES; skipped += 1) {
    if (itemsOf(page).length > 0 || !page.nextCursor) break;
    page = await load(page.nextCursor);
  }
  return page;
}

type Pages = Pick<
  UseInfiniteQueryResult,
  'hasNextPage' | 'isFetchingNextPage' | 'isFetchNextPageError' | 'error' | 'errorUpdatedAt'
> & { fetchNextPage: () => Promise<unknown> };

const REFUSAL_PAUSE_MS = 10_000;

/**
 * Call it when the list's end is reached. After a refusal it waits: the spinner at the end changes the height of the list,
 * which then reports its end again at once.
 */
export async function loadNextPage(pages: Pages): Promise<void> {
  if (!pages.hasNextPage || pages.isFetchingNextPage) return;
  const isRefused = pages.isFetchNextPageError && !queryRetries.retry(0, pages.error);
  if (isRefused && Date.now() - pages.errorUpdatedAt < REFUSAL_PAUSE_MS) return;
  await pages.fetchNextPage();
}
