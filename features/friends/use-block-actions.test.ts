import { act, renderHook } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { useBlockActions } from './use-block-actions';

test('reloads the profile of the blocked user, and all lists that may show them', async () => {
  fakeBackend({ 'POST /me/blocked/ravi': () => ({}) });
  const theirs = [['user-profile', 'ravi'], ['friends'], ['post-comments', 'm'], ['comment-replies', 'c']];
  const cached = [...theirs, ['user-profile', 'meera'], ['wallet']];
  for (const key of cached) queryClient.setQueryData(key, {});
  const { result } = await renderHook(() => useBlockActions('ravi'));
  await act(() => result.current.block());
  expect(cached.filter((key) => queryClient.getQueryState(key)?.isInvalidated)).toEqual(theirs);
});
