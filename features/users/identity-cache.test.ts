/*
 * Checks how records merge into the user cache and how missing users are requested, against a fake
 * backend and a fake clock. The merge cases call the pure function on one held record, while the
 * others go through the store, the queue or the hook. The cache and its bookkeeping live at module
 * level, so the tests share them and reset them before each run. That reset doesn't cover ids
 * whose request is still running, so a test has to let its requests finish.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import type { UserIdentity } from '@/shared/wire/identity';
import {
  enqueueMissingUser,
  flushMissingUserQueue,
  getNegativeCacheEntry,
  mergeUserIdentity,
  resetRoomNegativeCache,
  useIdentityCacheStore,
  useNormalizedUserIdentities,
} from './identity-cache.store';

beforeEach(() => {
  // The clock starts at a fixed value because `Date.now()` decides whether an id may be requested
  // again.
  jest.useFakeTimers({ now: 1_000_000 });
  // Also forgets a flush timer that an earlier test left behind. While that variable is set,
  // enqueuing an id starts no new timer, and the batch would not be sent.
  resetRoomNegativeCache();
  // `setState` merges, so the store keeps its actions and loses only the users.
  useIdentityCacheStore.setState({ usersById: {} });
});
afterEach(() => jest.useRealTimers());

const cache = () => useIdentityCacheStore.getState();

describe('a newer record', () => {
  const title = { text: 'Queen', nicknameColor: '#fff' };
  // Built by the merge itself, so tier 3 and the title are already copied into `identity`. The
  // cases below that expect them there depend on this.
  const held = mergeUserIdentity(null, {
    userId: 'u',
    username: 'asha',
    displayName: 'Asha',
    avatarUrl: 'a.webp',
    avatarFrame: 'gold',
    chatBubble: 'rose',
    micWave: 'pulse',
    vipTier: 3,
    identity: { avatarFrame: 'gold', chatBubble: 'rose' },
    customTitle: title,
  });

  // Each row has a name, the fields of the newer record and the part of the result that matters.
  // An expected `undefined` means that the held value must be gone.
  it.each<[string, Partial<UserIdentity>, Partial<UserIdentity>]>([
    [
      'does not replace known values with empty ones',
      { username: '  ', displayName: '', avatarUrl: null, micWave: '' },
      held,
    ],
    ['can change the name to a space', { displayName: ' ' }, { displayName: ' ' }],
    [
      'can remove the frame',
      { avatarFrame: 'none' },
      {
        avatarFrame: undefined,
        chatBubble: 'rose',
        identity: { avatarFrame: undefined, chatBubble: 'rose' },
      },
    ],
    [
      'can remove the bubble',
      { chatBubble: '' },
      {
        chatBubble: undefined,
        avatarFrame: 'gold',
        identity: { avatarFrame: 'gold', chatBubble: undefined },
      },
    ],
    ['does not remove a title that has a text', { customTitle: null }, { customTitle: title }],
    [
      'can reset the colour of the name',
      { customTitle: { nicknameColor: '' } as never },
      { customTitle: { text: 'Queen', nicknameColor: null } },
    ],
    [
      'can remove the tier',
      { vipTier: null },
      { vipTier: null, identity: { vipTier: null, customTitle: title } },
    ],
    [
      'also updates the nested identity, from which badges are drawn',
      { blueLevel: 7 },
      { blueLevel: 7, identity: { blueLevel: 7, vipTier: 3, customTitle: title } },
    ],
  ])('%s', (_, next, expected) => {
    // `toMatchObject` ignores fields that a row doesn't list, so a row says nothing about those.
    expect(mergeUserIdentity(held, { userId: 'u', ...next })).toMatchObject(expected);
  });

  it('has default names for an unnamed or anonymous user', () => {
    // The id outweighs the flag: `anon_1` comes out as anonymous although the record says `false`.
    expect(mergeUserIdentity(null, { userId: 'anon_1', isAnonymous: false })).toMatchObject({
      username: 'user',
      displayName: 'User',
      isAnonymous: true,
      vipTier: 0,
    });
  });
});

it('does not notify subscribers when a record repeats what is known', () => {
  const record = { userId: 'u', displayName: 'Asha', identity: { blueLevel: 2 } };
  cache().replaceUser(record);
  const { usersById } = cache();
  // The nested object is a new one with equal content, so a comparison by reference alone would
  // see a change here.
  cache().replaceUser({ ...record, identity: { blueLevel: 2 } });
  // The same map object means that the store wasn't set at all.
  expect(cache().usersById).toBe(usersById);
});

it('loads several unknown users with one request', async () => {
  // Holds the response back, so that the test can act while the request is still running.
  const answer = later<Reply>();
  const backend = fakeBackend({ 'POST /users/batch': () => answer.promise });
  // The second `a` is already queued, and `anon_7` and the empty id may not be fetched, which
  // leaves three ids.
  for (const id of ['a', 'b', 'ghost', 'a', 'anon_7', '']) enqueueMissingUser(id);
  await jest.advanceTimersByTimeAsync(50);
  // `b` is in flight and not yet cached at this point, so it must not be queued again.
  enqueueMissingUser('b');
  answer.give({ body: [{ userId: 'a' }, { userId: 'b' }] });
  // Lets the response arrive and gives a wrongly queued `b` the 50 ms it would need to cause a
  // second request.
  await jest.advanceTimersByTimeAsync(50);
  expect(backend.calls.map(({ body }) => body)).toEqual([{ ids: ['a', 'b', 'ghost'] }]);
});

it('waits longer after each failure before it requests the same id again', async () => {
  // A successful response that leaves the id out counts as a failed attempt, just like the errors
  // below.
  fakeBackend({ 'POST /users/batch': () => ({ body: [] }) });
  enqueueMissingUser('ghost');
  // Flushes directly, so the clock needn't move for the batch delay.
  await flushMissingUserQueue();

  fakeBackend({ 'POST /users/batch': () => ({ status: 500 }) });
  const pauses = [];
  for (let miss = 1; miss <= 4; miss++) {
    const { nextAllowedAt = 0 } = getNegativeCacheEntry('ghost') ?? {};
    pauses.push(nextAllowedAt - Date.now());
    // One millisecond too early, the id is refused and the flush finds an empty queue. A request
    // would have raised `attempts` to `miss + 1`.
    jest.setSystemTime(nextAllowedAt - 1);
    enqueueMissingUser('ghost');
    await flushMissingUserQueue();
    expect(getNegativeCacheEntry('ghost')?.attempts).toBe(miss);
    // The limit itself is already allowed. This request fails and sets the pause that the next
    // round measures.
    jest.setSystemTime(nextAllowedAt);
    enqueueMissingUser('ghost');
    await flushMissingUserQueue();
  }
  // Failures 1 to 3 use the listed steps of 5, 15 and 60 seconds, and the fourth falls through to
  // the slow interval.
  expect(pauses.map((pause) => Math.round(pause / 1000))).toEqual([5, 15, 60, 120]);
});

it('stops after three retries, but still returns users who become known later', async () => {
  const backend = fakeBackend({ 'POST /users/batch': () => ({ status: 503 }) });
  const { result, unmount } = await renderHook(() =>
    useNormalizedUserIdentities(['a', 'b', 'a', '', 'anon_7']),
  );
  // Each retry is scheduled after the render that follows the previous response.
  for (let second = 0; second < 20; second++) await act(() => jest.advanceTimersByTimeAsync(1_000));
  // The first request and three retries, after pauses of 1, 2 and 4 seconds. That takes about 7 of
  // the 20 seconds, so a fifth request would have had time to appear.
  expect(backend.calls.map(({ body }) => body)).toEqual(Array(4).fill({ ids: ['a', 'b'] }));

  // The record comes through the store, not through a response to the hook. `a` is still unknown
  // and is therefore left out of the list.
  await act(async () => cache().setUsers([{ userId: 'b', displayName: 'Bina' }]));
  expect(result.current.identities.map(({ displayName }) => displayName)).toEqual(['Bina']);
  await unmount();
});
