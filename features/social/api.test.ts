import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { getMyProposal, getSocialFeedPage, uploadImageToMediaStorage } from './api';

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
])('reads the feed of %j, whichever form its pages have', async (wanted, query, body, page) => {
  fakeBackend({ [`GET /moments/feed?${query}`]: () => ({ body }) });
  expect(await getSocialFeedPage(...wanted)).toEqual(page);
});

test('a picture travels without its prefix, and counts only once it has a public address', async () => {
  const replies: Reply[] = [
    { body: { url: 'https://cdn.test/a.png' } },
    { body: { url: 'data:image/png;base64,AA' } },
  ];
  const { calls } = fakeBackend({ 'POST /media/upload': () => replies.shift()! });
  expect(await uploadImageToMediaStorage('data:image/png;base64,AAEC', 'a.png')).toBe(
    'https://cdn.test/a.png',
  );
  expect(calls[0]?.body).toEqual({ image: 'AAEC', fileName: 'a.png' });
  await expect(uploadImageToMediaStorage('AAEC')).rejects.toThrow(
    'Server failed to return a public image URL.',
  );
});

test('a pending proposal reads the same under its older names', async () => {
  fakeBackend({ 'GET /cp/proposal/pending': () => ({ body: { _id: 42, giftId: 'r1' } }) });
  expect(await getMyProposal()).toEqual({
    activeProposal: { proposalId: '42', ringId: 'r1', superCoins: 0, isIncoming: false },
  });
});
