import { fakeBackend } from '@/scripts/jest/backend';
import { friendsForRing, giveRing } from './giving';

test('sorts the partner first, then by intimacy', () => {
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

test('after a lost response, takes the payment in the wallet as proof that the ring was sent', async () => {
  jest.useFakeTimers();
  const createdAt = new Date(Date.now() + 200).toISOString();
  const backend = fakeBackend({
    'POST /cp/rings/send': () => ({ status: 504 }),
    'GET /me/wallet': () => ({
      body: { recentActivity: [{ _id: 'new', superCoinsDelta: -5_000, createdAt }] },
    }),
  });
  const given = giveRing({ _id: 'r', coinCost: 5_000 }, 'b');
  await jest.advanceTimersByTimeAsync(1_000);
  await given;
  expect(backend.callsOf('POST /cp/rings/send')).toHaveLength(1);
  jest.useRealTimers();
});
