import { fakeBackend } from '@/scripts/jest/backend';
import { creditMerchantStock } from './api';

test('credits stock once, even if the account id is known only at the second press', async () => {
  jest.useFakeTimers();
  const { callsOf } = fakeBackend({
    'GET /admin/users?q=mitali': () => ({ body: [] }),
    'GET /power-console/users/mitali': () => ({ body: { finances: {}, recentActivity: [] } }),
    'POST /admin/merchant/stock-credit': () => ({ status: 504 }),
  });
  for (const sellerId of ['mitali', 'u1']) {
    creditMerchantStock({ sellerId, goldCoins: 90_000, superCoins: 0 }, 'mitali').catch(() => {});
    await jest.advanceTimersByTimeAsync(20_000);
  }
  expect(callsOf('POST /admin/merchant/stock-credit')).toHaveLength(1);
  jest.useRealTimers();
});
