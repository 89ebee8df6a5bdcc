/*
 * Covers the three places where paging can go wrong: joining overlapping pages, finding the end of
 * a list, and asking again after a failure. Pages and query results are plain objects, so no query
 * runs.
 */
import { ApiError } from './api/error';
import { joinPages, loadNextPage, nextCursorOf } from './pages';

test('an item that is on two pages is listed once', () => {
  const pages = [{ items: [{ id: 'a' }, { id: 'b' }] }, { items: [{ id: 'b' }, { id: 'c' }] }];
  expect(joinPages(pages, ({ id }) => id)).toEqual([{ id: 'a' }, { id: 'b' }, { id: 'c' }]);
});

test('a list ends although the server sends a cursor with its last page, too', () => {
  const full = { items: [1], nextCursor: 'b' };
  const empty = { items: [], nextCursor: 'c' };
  const noRooms = { rooms: [], nextCursor: 'c' };
  expect(nextCursorOf(full, [full], null, [null])).toBe('b');
  expect(nextCursorOf(empty, [full, empty], 'b', [null, 'b'])).toBe('c');
  // `b` was already used as a cursor, so following it would load the same page again.
  expect(nextCursorOf(full, [full, full], 'b', [null, 'b'])).toBeNull();
  expect(nextCursorOf({ ...full, nextCursor: '' }, [full], null, [null])).toBeNull();
  // Five empty pages in a row reach `MAX_EMPTY_PAGES`; the single one above did not. Lists named
  // `rooms` count like `items`.
  for (const last of [empty, noRooms])
    expect(nextCursorOf(last, [full, ...Array(5).fill(last)], 'b', [null, 'b'])).toBeNull();
});

test('waits before it requests a refused page again, but not after a lost connection', () => {
  const fetchNextPage = jest.fn(async () => {});
  const failed = { hasNextPage: true, isFetchingNextPage: false, isFetchNextPageError: true, fetchNextPage };
  const refused = { ...failed, error: new ApiError('This moment is gone.', 404) };
  loadNextPage({ ...refused, errorUpdatedAt: Date.now() });
  expect(fetchNextPage).not.toHaveBeenCalled();
  // The pause ends at exactly 10 000 ms, because only a shorter time holds the request back.
  loadNextPage({ ...refused, errorUpdatedAt: Date.now() - 10_000 });
  loadNextPage({ ...failed, error: new TypeError('Network request failed'), errorUpdatedAt: Date.now() });
  expect(fetchNextPage).toHaveBeenCalledTimes(2);
});
