/*
 * Checks against a fake backend that toggleFollow reports the right state when the response is
 * lost, incomplete, or shows that the button was out of date.
 */
import { fakeBackend } from '@/scripts/jest/backend';
import { toggleFollow } from './follow-room';

test.each([
  ['followed it', [{ _id: 'r1' }], true],
  ['unfollowed it', [], false],
])('finds out after a lost response that the user %s', async (_, followed, isFollowed) => {
  fakeBackend({
    'POST /rooms/r1/subscribe': () => ({ status: 502 }),
    'GET /rooms/subscribed': () => ({ body: followed }),
  });
  expect(await toggleFollow('r1', !isFollowed)).toBe(isFollowed);
});

test('counts as followed if the response leaves the new state out', async () => {
  fakeBackend({ 'POST /rooms/r1/subscribe': () => ({ body: {} }) });
  expect(await toggleFollow('r1', false)).toBe(true);
});

test('ends up in the state that the button offered, even if the button was out of date', async () => {
  // The user already follows, but the button shows false. The first request gives false, the same
  // as shown, so a second one gives true.
  let subscribed = true;
  fakeBackend({
    'POST /rooms/r1/subscribe': () => {
      subscribed = !subscribed;
      return { body: { subscribed } };
    },
  });
  expect([await toggleFollow('r1', false), subscribed]).toEqual([true, true]);
});
