import { fakeBackend } from '@/scripts/jest/backend';
import { friendsForRing, giveRing } from './giving';

test('the partner comes first, then the closest', () => {
  const friends = friendsForRing(
    [
      { friendId: 'a', intimacyXp: 250 },
      { friendId: 'b', intimacyXp: 900 },
      { userId: 'c', intimacyXp: 10, friendshipLevel: 4 },
    ],
    'c',
  );
  expect(friends.map(({ id, level, isPartner }) => [id, level, isPartner])).toEqual([
    ['c', 4, true],
    ['b', 9, false],
    ['a', 2, false],
  ]);
});

test('a ring whose answer was lost is asked for again as the same gift', async () => {
  jest.useFakeTimers();
  const backend = fakeBackend({
    'POST /cp/rings/send': () => ({ status: backend.calls.length === 1 ? 504 : 200, body: {} }),
  });
  const given = giveRing({ _id: 'r', coinCost: 5_000 }, 'b');
  await jest.advanceTimersByTimeAsync(1_000);
  await given;
  const keys = backend.calls.map(({ headers }) => headers['x-idempotency-key']);
  expect([keys.length, new Set(keys).size]).toEqual([2, 1]);
  jest.useRealTimers();
});
