import { KEY_HEADER } from '@/lib/api/once';
import { wasDoneBefore } from '@/lib/api/server-error';
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import {
  confirmCpBind,
  confirmFriendCp,
  createSocialPost,
  followUser,
  getMyProposal,
  getSocialFeedPage,
  togglePostLike,
  unfollowUser,
  uploadImageToMediaStorage,
} from './api';

test.each<[Parameters<typeof getSocialFeedPage>, string, unknown, unknown]>([
  [
    ['trending', null, 'ALL'],
    'tab=trending&limit=20',
    [{ _id: 'a' }],
    { items: [{ _id: 'a', imageUrls: [], comments: [] }], nextCursor: null },
  ],
  [
    ['friends', 'c 1', 'IN'],
    'tab=friends&limit=20&cursor=c+1&country=IN',
    {},
    { items: [], nextCursor: null },
  ],
])('reads the feed of %j in either page format', async (wanted, query, body, page) => {
  fakeBackend({ [`GET /moments/feed?${query}`]: () => ({ body }) });
  expect(await getSocialFeedPage(...wanted)).toEqual(page);
});

test('uploads only the base64 text of a data URL', async () => {
  const { calls } = fakeBackend({
    'POST /media/upload': () => ({ body: { url: 'https://cdn.test/a.png' } }),
  });
  expect(await uploadImageToMediaStorage('data:image/png;base64,AAEC', 'a.png')).toBe(
    'https://cdn.test/a.png',
  );
  expect(calls[0]?.body).toEqual({ image: 'AAEC', fileName: 'a.png' });
});

test('fails if the response to an upload has no public URL', async () => {
  fakeBackend({ 'POST /media/upload': () => ({ body: { url: 'data:image/png;base64,AA' } }) });
  await expect(uploadImageToMediaStorage('AAEC')).rejects.toThrow(
    'Server failed to return a public image URL.',
  );
});

test('does not mistake a moment published meanwhile for the one whose response was lost', async () => {
  jest.useFakeTimers();
  useAuthStore.setState({ userId: 'me' });
  const other = () => ({ _id: 'other', text: 'Other', createdAt: new Date().toISOString() });
  fakeBackend({
    'POST /moments': ({ body }) =>
      (body as { text: string }).text === 'Lost' ? { status: 504 } : { body: other() },
    'GET /moments/user/me': () => ({ body: [other()] }),
  });
  const publish = (text: string) =>
    createSocialPost({ text, privacy: 'public', type: 'post', imageUrls: [] }).catch(() => 'unknown outcome');
  expect(await publish('Other')).toMatchObject({ _id: 'other' });
  const lost = publish('Lost');
  await jest.advanceTimersByTimeAsync(20_000);
  expect(await lost).toBe('unknown outcome');
});

test('a like can be taken back after its response was lost', async () => {
  const { calls } = fakeBackend({ 'POST /moments/m1/like': () => ({ status: 504 }) });
  for (let tap = 0; tap < 2; tap++) await expect(togglePostLike('m1')).rejects.toThrow();
  // With the first key, the server would respond to the second request with "liked".
  expect(new Set(calls.map(({ headers }) => headers[KEY_HEADER])).size).toBe(2);
});

test('reads a pending proposal with its older field names', async () => {
  fakeBackend({ 'GET /cp/proposal/pending': () => ({ body: { _id: 42, giftId: 'r1' } }) });
  expect(await getMyProposal()).toEqual({
    activeProposal: { proposalId: '42', ringId: 'r1', superCoins: 0, isIncoming: false },
  });
});

test('does not repeat a lost "follow" after the user has unfollowed', async () => {
  jest.useFakeTimers();
  const { calls } = fakeBackend({
    'POST /follows/ravi': () => ({ status: 502 }),
    'DELETE /follows/ravi': () => ({}),
  });
  const following = followUser('ravi').catch(() => {});
  await unfollowUser('ravi');
  await jest.advanceTimersByTimeAsync(20_000);
  await following;
  expect(calls.map(({ method }) => method)).toEqual(['POST', 'DELETE']);
  jest.useRealTimers();
});

test.each([
  ['a couple', confirmCpBind, 'POST /social/cp/confirm'],
  ['closest friends', confirmFriendCp, 'POST /social/cp/friends/confirm'],
])('accepts an invitation to become kin that looks like one to become %s', async (_, confirm, firstAsked) => {
  const answers: Record<string, Reply> = {
    kin: { status: 204 },
    full: { status: 409, body: { message: 'No free slot.' } },
    gone: { status: 404 },
  };
  const { calls } = fakeBackend({
    [firstAsked]: () => ({ status: 404, body: { message: 'No such request.' } }),
    'POST /social/kinship/confirm': ({ body }) => answers[(body as { bondId: string }).bondId]!,
  });
  await confirm('kin');
  expect(calls.at(-1)).toMatchObject({ path: '/social/kinship/confirm', body: { bondId: 'kin' } });
  await expect(confirm('full')).rejects.toThrow('No free slot.');
  await expect(confirm('gone')).rejects.toThrow('No such request.');
});

test('reports kinship as accepted although both endpoints lost their first response', async () => {
  jest.useFakeTimers();
  const replies = () => [{ status: 502 }, { status: 404, body: { code: 'ALREADY_ANSWERED' } }];
  const couple = replies();
  const kinship = replies();
  fakeBackend({
    'POST /social/cp/confirm': () => couple.shift()!,
    'POST /social/kinship/confirm': () => kinship.shift()!,
  });
  const outcome = confirmCpBind('b1').catch((error: unknown) => error);
  await jest.advanceTimersByTimeAsync(20_000);
  expect([wasDoneBefore(await outcome), kinship]).toEqual([true, []]);
  jest.useRealTimers();
});
