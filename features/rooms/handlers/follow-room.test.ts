import { fakeBackend } from '@/scripts/jest/backend';
import { toggleFollow } from './follow-room';

test.each([
  ['followed it', [{ _id: 'r1' }], true],
  ['left it', [], false],
])('a press whose answer was lost tells that it %s', async (_, followed, isFollowed) => {
  fakeBackend({
    'POST /rooms/r1/subscribe': () => ({ status: 502 }),
    'GET /rooms/subscribed': () => ({ body: followed }),
  });
  expect(await toggleFollow('r1', !isFollowed)).toBe(isFollowed);
});

test('a button that is older than the truth has done what it says', async () => {
  let subscribed = true;
  fakeBackend({
    'POST /rooms/r1/subscribe': () => {
      subscribed = !subscribed;
      return { body: { subscribed } };
    },
  });
  expect([await toggleFollow('r1', false), subscribed]).toEqual([true, true]);
});
