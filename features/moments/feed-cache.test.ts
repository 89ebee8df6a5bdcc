import { InfiniteQueryObserver } from '@tanstack/react-query';
import { waitFor } from '@testing-library/react-native';
import { ApiError } from '@/lib/api/error';
import { queryClient } from '@/lib/query-client';
import type { LikeResult, Moment } from '@/shared/wire/social';
import { addMoment, dropMoment, toggleLike } from './feed-cache';
import { type FeedPages, getFeedQueryKey } from './feed-rules';

const mockToggle = jest.fn<Promise<LikeResult>, [string]>();
jest.mock('@/features/social/api', () => ({ togglePostLike: (id: string) => mockToggle(id) }));

const [trending, friends] = [getFeedQueryKey('trending', 'IN'), getFeedQueryKey('friends')];
const moment = (_id: string, given: Partial<Moment> = {}): Moment => ({
  _id,
  authorId: 'u',
  createdAt: '',
  ...given,
});
const itemsOf = (key: readonly string[]) =>
  queryClient.getQueryData<FeedPages>(key)?.pages.flatMap(({ items }) => items);

beforeEach(() => queryClient.clear());

const fillFeed = (key: readonly string[], shown: Moment, updatedAt?: number) =>
  queryClient.setQueryData(
    key,
    { pages: [{ items: [shown], nextCursor: null }], pageParams: [null] },
    { updatedAt },
  );

test('shows a like at once, also where the same moment is in another list', async () => {
  const onProfile = ['user-moments', 'u'];
  const loadedAt = Date.now() - 30_000;
  for (const key of [trending, friends]) fillFeed(key, moment('a', { likeCount: 3 }), loadedAt);
  queryClient.setQueryData(onProfile, [moment('a', { likeCount: 3 }), moment('b')]);
  let answer = (_result: LikeResult) => {};
  mockToggle.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const toggled = toggleLike('a', false, 3);
  expect(itemsOf(trending)).toMatchObject([{ liked: true, likeCount: 4 }]);
  answer({ liked: true, likeCount: 9 });
  await toggled;
  for (const key of [trending, friends]) expect(itemsOf(key)).toMatchObject([{ liked: true, likeCount: 9 }]);
  expect(queryClient.getQueryData(onProfile)).toMatchObject([{ liked: true, likeCount: 9 }, moment('b')]);
  // A feed that is out of sight loads again when it is due, neither later nor earlier.
  expect(queryClient.getQueryState(friends)).toMatchObject({ dataUpdatedAt: loadedAt, isInvalidated: false });
});

test('reverts a tap that the server refuses, but not one with an unknown outcome', async () => {
  fillFeed(trending, moment('a', { liked: true, likeCount: 9 }));
  mockToggle.mockRejectedValueOnce(new ApiError('no', 403));
  await expect(toggleLike('a', true, 9)).rejects.toThrow('no');
  expect(itemsOf(trending)).toMatchObject([{ liked: true, likeCount: 9 }]);
  mockToggle.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await expect(toggleLike('a', true, 9)).rejects.toThrow('fetch');
  expect(itemsOf(trending)).toMatchObject([{ liked: false, likeCount: 8 }]);
});

test('a like does not create a feed that is not in the cache, but a new moment does', async () => {
  mockToggle.mockResolvedValueOnce({ liked: true, likeCount: 1 });
  await toggleLike('a', false, 0);
  expect(itemsOf(trending)).toBeUndefined();
  addMoment(trending, moment('new'));
  addMoment(trending, moment('newer'));
  expect(itemsOf(trending)?.map(({ _id }) => _id)).toEqual(['newer', 'new']);
});

test('a like is kept if a page that was requested before it arrives later', async () => {
  const items = [moment('a', { liked: false, likeCount: 3 })];
  let answer = (_page: FeedPages['pages'][number]) => {};
  const list = new InfiniteQueryObserver(queryClient, {
    queryKey: trending,
    queryFn: () =>
      new Promise<FeedPages['pages'][number]>((resolve) => {
        answer = resolve;
      }),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
    initialData: { pages: [{ items, nextCursor: '1' }], pageParams: [null] },
    staleTime: 60_000,
  });
  const stop = list.subscribe(() => {});
  const loading = list.fetchNextPage();
  mockToggle.mockResolvedValueOnce({ liked: true, likeCount: 4 });
  await toggleLike('a', false, 3);
  answer({ items: [moment('b')], nextCursor: null });
  await loading;
  expect(itemsOf(trending)).toMatchObject([{ _id: 'a', liked: true, likeCount: 4 }, { _id: 'b' }]);
  stop();
});

test.each([
  ['stays first if the reloaded feed lacks it', 'new', [moment('hot')], ['new', 'hot']],
  ['is listed once if the reloaded feed has it', 'new', [moment('hot'), moment('new')], ['hot', 'new']],
  ['does not come back if it was deleted meanwhile', 'deleted', [moment('hot')], ['hot']],
  ['does not come back with an older response', 'deleted', [moment('hot'), moment('deleted')], ['hot']],
])('a new moment %s', async (_, id, reloaded, expected) => {
  fillFeed(trending, moment('hot'));
  const feed = new InfiniteQueryObserver(queryClient, {
    queryKey: trending,
    queryFn: async () => ({ items: reloaded, nextCursor: null }),
    initialPageParam: null as string | null,
    getNextPageParam: () => null,
    staleTime: 60_000,
  });
  const stop = feed.subscribe(() => {});
  addMoment(trending, moment(id));
  if (id === 'deleted') dropMoment(trending, id);
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  await waitFor(() => expect(itemsOf(trending)?.map(({ _id }) => _id)).toEqual(expected));
  stop();
});
