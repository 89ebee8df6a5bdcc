import type { ActiveLuckyPocket } from '@/store/room.store';
import { pocketStateOf } from './pocket-state';

const NOON = Date.parse('2026-01-05T12:00:00Z');
const grab = (userId: string) => ({ userId, userName: 'x', amount: 7, grabbedAt: '' });

it.each<[string, Partial<ActiveLuckyPocket>, object]>([
  [
    'also counts grabs that are missing in its list',
    { grabs: [grab('a'), grab('b'), grab('c')], remainingShares: 6 },
    { claimedCount: 4, isAllClaimed: false, isExpired: false },
  ],
  [
    'contains the share of the user',
    { grabs: [grab('me')], remainingShares: 0 },
    { ownGrab: grab('me'), isAllClaimed: true },
  ],
  ['expires at its end time', { expiresAt: '2026-01-05T11:59:59Z' }, { isExpired: true }],
  ['does not expire if its end time is invalid', { expiresAt: 'soon' }, { isExpired: false }],
])('a pocket %s', (_, given, expected) => {
  const pocket = { pocketId: 'p', totalCoins: 10_000, totalShares: 10, remainingShares: 10, ...given };
  expect(pocketStateOf(pocket, 'me', NOON)).toMatchObject(expected);
});
