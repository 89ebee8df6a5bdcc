import { ApiError } from './api/error';
import { joinPages, loadNextPage } from './pages';

test('an item that is on two pages is listed once', () => {
  const pages = [{ items: [{ id: 'a' }, { id: 'b' }] }, { items: [{ id: 'b' }, { id: 'c' }] }];
  expect(joinPages(pages, ({ id }) => id)).toEqual([{ id: 'a' }, { id: 'b' }, { id: 'c' }]);
});

test('waits before it requests a refused page again, but not after a lost connection', () => {
  const fetchNextPage = jest.fn(async () => {});
  const failed = { hasNextPage: true, isFetchingNextPage: false, isFetchNextPageError: true, fetchNextPage };
  const refused = { ...failed, error: new ApiError('This moment is gone.', 404) };
  loadNextPage({ ...refused, errorUpdatedAt: Date.now() });
  expect(fetchNextPage).not.toHaveBeenCalled();
  loadNextPage({ ...refused, errorUpdatedAt: Date.now() - 10_000 });
  loadNextPage({ ...failed, error: new TypeError('Network request failed'), errorUpdatedAt: Date.now() });
  expect(fetchNextPage).toHaveBeenCalledTimes(2);
});
