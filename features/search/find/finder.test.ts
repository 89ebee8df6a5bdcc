// Each response belongs to one text and one tab. It must be ignored if the user has changed either meanwhile.
import { ApiError } from '@/lib/api/client';
import { later } from '@/scripts/jest/backend';
import { clearSearchCache, getCachedSearch, type SearchAnswer, setCachedSearch } from './answer-cache';
import { createFinder } from './finder';

const mockSearch = jest.fn();
jest.mock('@/features/rooms/api', () => ({ searchUniversal: (...input: unknown[]) => mockSearch(...input) }));

const answer = (names: string[], nextCursor: string | null = null): SearchAnswer => ({
  rooms: names.map((_id) => ({ _id, roomName: _id, maxSeats: 8 })),
  users: names.map((_id) => ({ _id: `u-${_id}` })),
  counts: { rooms: names.length, people: names.length },
  nextCursor,
});

let finder: ReturnType<typeof createFinder>;
const state = () => finder.store.getState();
const found = () => state().rooms.map(({ _id }) => _id);
/** The text, the tab and the cursor of each request. */
const requests = () =>
  mockSearch.mock.calls.map(([text, tab, cursor]) => [text, tab, cursor ?? null].join(' '));
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const type = async (text: string, ms = 750) => {
  finder.setQuery(text);
  await pass(ms);
};

beforeEach(() => {
  jest.useFakeTimers();
  clearSearchCache();
  mockSearch.mockReset().mockImplementation(async (text: string) => answer([text]));
  finder = createFinder();
  finder.enable(true);
});
afterEach(() => {
  finder.stop();
  jest.useRealTimers();
});

test('searches after a pause in typing, and uses the cache if a text is repeated within a minute', async () => {
  for (const text of ['raj', 'raja']) await type(text, 749);
  await type('rajan');
  expect(requests()).toEqual(['rajan rooms ']);
  expect(found()).toEqual(['rajan']);

  await type('x');
  expect(found()).toEqual([]);
  expect(state().isAnswered).toBe(false);
  finder.setQuery(' rajan ');
  finder.setActiveTab('people');
  expect(found()).toEqual(['rajan']);
  await pass(60_001);
  await type('rajan  ');
  expect(requests()).toEqual(['rajan rooms ', 'rajan people ']);
});

test('ignores the response to an earlier text', async () => {
  const slow = later<SearchAnswer>();
  mockSearch.mockReturnValueOnce(slow.promise);
  await type('old');
  expect(state().isLoading).toBe(true);
  await type('new');
  const [, , , signal] = mockSearch.mock.calls[0] as [string, string, null, AbortSignal];
  expect(signal.aborted).toBe(true);
  slow.give(answer(['late']));
  await pass(0);
  expect(found()).toEqual(['new']);
  expect(getCachedSearch('old:initial')).toBeUndefined();
  expect(state().isLoading).toBe(false);
});

test('loads the next page only for the text whose results are shown', async () => {
  mockSearch.mockImplementation(async (text: string, _tab, cursor) =>
    answer([`${text}${cursor ?? 1}`], cursor ? null : '2'),
  );
  await type('old');
  finder.setQuery('new');
  finder.loadMore();
  mockSearch.mockRejectedValueOnce(new ApiError('Broken', 500));
  await pass(750);
  expect(state()).toMatchObject({ error: 'Broken', isLoading: false, isAnswered: false });
  expect(found()).toEqual(['old1']);
  finder.loadMore();
  await pass(0);
  expect(requests()).toEqual(['old rooms ', 'new rooms ']);

  await type('old');
  finder.loadMore();
  finder.loadMore();
  await pass(0);
  expect(found()).toEqual(['old1', 'old2']);
  finder.loadMore();
  expect(requests().slice(2)).toEqual(['old rooms 2']);
});

test('ignores the next page of an earlier text, and can load that of the new one', async () => {
  mockSearch.mockImplementation(async (text: string, _tab, cursor) =>
    answer(cursor ? [text, `${text}2`] : [text], '2'),
  );
  await type('old');
  const slow = later<SearchAnswer>();
  mockSearch.mockReturnValueOnce(slow.promise);
  finder.loadMore();
  await type('new');
  slow.give(answer(['late']));
  await pass(0);
  expect(found()).toEqual(['new']);
  expect(state().isFetchingMore).toBe(false);
  finder.loadMore();
  await pass(0);
  // The second page repeats a room of the first.
  expect(found()).toEqual(['new', 'new2']);
});

test('skips a page without rooms, but ends although the server sends ever new cursors', async () => {
  mockSearch.mockImplementation(async (_text, _tab, cursor) => {
    const names = { 0: ['old'], 2: ['late'] }[Number(cursor)] ?? [];
    return answer(names, `${Number(cursor) + 1}`);
  });
  await type('old');
  for (let call = 0; call < 10; call += 1) {
    finder.loadMore();
    await pass(0);
  }
  expect(found()).toEqual(['old', 'late']);
  expect(requests()).toHaveLength(1 + 2 + 5);
});

test('keeps the old results when the server rejects a search as one too many', async () => {
  await type('old');
  mockSearch.mockRejectedValueOnce(new ApiError('Slow down', 429));
  await type('new');
  expect(state()).toMatchObject({ rateLimited: true, error: null, isLoading: false });
  expect(found()).toEqual(['old']);
  await type('newer');
  expect(state().rateLimited).toBe(false);
});

test('removes the oldest entry from a full cache, even if it was just read', () => {
  const keys = Array.from({ length: 101 }, (_, i) => `text${i}`);
  for (const key of keys) setCachedSearch(key, answer([]));
  expect(getCachedSearch('text0')).toBeDefined();
  setCachedSearch('one more', answer([]));
  expect(getCachedSearch('text0')).toBeUndefined();
  expect(getCachedSearch('text1')).toBeDefined();
});
