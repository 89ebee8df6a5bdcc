/*
 * Runs `useVideoLists` with the app's query client and a mocked `apiFetch`. One test answers
 * searches out of order, to show that an outdated response changes nothing; the other lets a
 * search fail in different ways and reads the banner.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { ApiError, apiFetch } from '@/lib/api/client';
import { queryClient } from '@/lib/query-client';
import { useVideoLists } from './use-video-lists';

// The rest of the module stays real: `apiPath` builds the paths, and `bannerFor` checks for the
// true `ApiError` class.
jest.mock('@/lib/api/client', () => ({ ...jest.requireActual('@/lib/api/client'), apiFetch: jest.fn() }));
const fetched = jest.mocked(apiFetch);

const wrapper = ({ children }: { children: ReactNode }) =>
  createElement(QueryClientProvider, { client: queryClient }, children);

const results = (title: string) => ({ results: [{ videoId: title, title, thumbnail: '' }] });

test('shows only the results of the latest search', async () => {
  // Keeps the resolver of each request under its path, so that the test chooses when and in which
  // order the answers come.
  const waiting = new Map<string, (answer: unknown) => void>();
  fetched.mockImplementation((path: string) => new Promise((resolve) => waiting.set(path, resolve)));
  const { result } = await renderHook(() => useVideoLists('room'), { wrapper });
  const answer = (query: string) =>
    act(async () => waiting.get(`/rooms/room/watch/search?q=${query}`)?.(results(query)));

  // The outer spaces are trimmed and the rest is encoded, hence the key `a%20b%26c` below. `void`
  // keeps `act` from waiting for a search that is answered later.
  await act(async () => void result.current.search(' a b&c '));
  await act(async () => void result.current.search('rain'));
  await answer('rain');
  await answer('a%20b%26c');
  expect(result.current.found.map(({ title }) => title)).toEqual(['rain']);

  // The answer to `early` must not end the loading state of `late`, and after clearing, the answer
  // to `late` is outdated too.
  await act(async () => void result.current.search('early'));
  await act(async () => void result.current.search('late'));
  await answer('early');
  expect(result.current.isSearching).toBe(true);
  await act(async () => result.current.clearSearch());
  expect(result.current.isSearching).toBe(false);
  await answer('late');
  expect(result.current.found).toEqual([]);
});

test.each<[{ status: number; code?: string; message: string }, string | RegExp]>([
  [{ status: 429, message: 'Come back at noon.' }, 'Come back at noon.'],
  [{ status: 503, code: 'QUOTA_EXCEEDED', message: '' }, /search budget has reached capacity/],
  [{ status: 500, message: '' }, 'Search failed. You can paste a YouTube link directly.'],
])('explains what to do when a search fails with %p', async ({ status, code, message }, banner) => {
  // Lets the two lists load first, so that the rejection set below meets the search.
  fetched.mockResolvedValue({});
  const { result } = await renderHook(() => useVideoLists('room'), { wrapper });
  fetched.mockRejectedValue(Object.assign(new ApiError('', status), { code, message }));
  await act(() => result.current.search('rain'));
  expect(result.current.banner).toEqual(typeof banner === 'string' ? banner : expect.stringMatching(banner));
});
