/*
 * Checks what remains of a follow after the server has answered with an error, running the real
 * hook against a fake backend. Both cases begin with the same tap and differ only in the reply.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { useFollows } from './use-follows';

/**
 * Not followed according to the search result, so a true at the end can only come from the change
 * that the hook kept.
 */
const person = { _id: 'u1', isFollowing: false };

test.each<[string, Reply, boolean]>([
  ['was refused is undone', { status: 403, body: { code: 'BLOCKED' } }, false],
  // The search result is older than the follow, and still says that the user isn't followed.
  ['already existed stays', { status: 409, body: { code: 'ALREADY_FOLLOWING' } }, true],
])('a follow that %s', async (_, reply, isFollowed) => {
  fakeBackend({ 'POST /follows/u1': () => reply });
  const { result } = await renderHook(useFollows);
  // Holds the running request, so that the second `act` can wait for the reply and the state
  // changes it causes.
  let answered = Promise.resolve();
  await act(async () => {
    answered = result.current.toggle('u1', false);
  });
  await act(() => answered);
  expect(result.current.isFollowed(person)).toBe(isFollowed);
});
