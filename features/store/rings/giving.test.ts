import { WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { queryClient } from '@/lib/query-client';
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

test('without an answer the wallet tells whether the ring was given', async () => {
  let superCoins = 5_000;
  fakeBackend({
    'POST /cp/rings/send': () => ({ status: 504, body: {} }),
    'GET /me/wallet': () => ({ body: { superCoins } }),
  });
  const ring = { _id: 'r', coinCost: 5_000 };
  queryClient.setQueryData(WALLET_QUERY_KEY, { superCoins: 5_000 });
  await expect(giveRing(ring, 'b')).rejects.toMatchObject({ status: 504 });
  superCoins = 0;
  await expect(giveRing(ring, 'b')).resolves.toBeUndefined();
});
