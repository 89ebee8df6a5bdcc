import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import type { BootstrapRecord } from '@/shared/wire/account';
import { creditBootstrap, creditWallet } from './credit';
import { pollCashfreeVerify } from './poll-order';
import { formatPackAmount, packToBeginWith, svipProgress, tierToOffer } from './shop-rules';

test('the shop begins with the first pack that covers what is missing', () => {
  const begin = (shortfall?: number) => packToBeginWith(DEFAULT_TOPUP_PACKS, shortfall)?.id;
  expect([undefined, 0, 300_000, 2_000_000, 1e12].map(begin)).toEqual([
    'topup_59',
    'topup_59',
    'topup_30',
    'topup_119',
    'topup_59',
  ]);
  expect(packToBeginWith(DEFAULT_TOPUP_PACKS.slice(0, 2))?.id).toBe('topup_12');
});

test('the next first-recharge offer', () => {
  const claimed = [[], ['B'], ['A', 'B'], ['A', 'C'], ['A', 'B', 'C']];
  expect(claimed.map(tierToOffer)).toEqual(['B', 'A', 'C', 'B', null]);
});

test('what is missing for the next SVIP tier', () => {
  expect(svipProgress(0, 0)).toEqual({ next: 1, missing: 1_000 });
  expect(svipProgress(3, 10_000)).toEqual({ next: 4, missing: 5_000 });
  expect(svipProgress(1, 99_999)).toEqual({ next: 2, missing: 0 });
  expect(svipProgress(10, 0)).toBeNull();
});

test.each([
  [999, '999'],
  [1_500, '1.5K'],
  [1_020_000, '1M'],
  [4_320_000, '4.3M'],
])('%i coins read %s', (amount, text) => {
  expect(formatPackAmount(amount)).toBe(text);
});

test('a credit is added to what is known, and uses up its offer once', () => {
  const credit = { goldCredited: 100, superCoinsCredited: 5, expEarned: 10 };
  expect(creditWallet(undefined, credit)).toEqual({
    goldCoins: 100,
    coins: 100,
    superCoins: 5,
    hasRecharged: true,
  });
  const record = { user: { userId: 'asha', monthlyRechargeExp: 1 } } as BootstrapRecord;
  const once = creditBootstrap(record, credit, 'B');
  expect(creditBootstrap(once, credit, 'B')).toMatchObject({
    user: { wallet: { goldCoins: 200, superCoins: 10 }, monthlyRechargeExp: 21 },
    firstRecharge: { claimed: ['B'] },
  });
  expect(creditBootstrap(record, { ...credit, expEarned: 2_999 }).user).toMatchObject({ svipTier: 2 });
  expect(creditBootstrap({ authenticated: false }, credit, 'B')).toEqual({ authenticated: false });
});

describe('an order is asked about', () => {
  const paid = { body: { success: true, coinsCredited: 10 } };
  const notPaid = { status: 409, body: { code: 'ORDER_NOT_PAID' } };
  const broken = { status: 503, body: {} };
  const refusal = (code: string) => ({ status: 409, body: { code } });

  test.each<[string, Reply[], string, number]>([
    ['until it is credited', [notPaid, broken, paid], 'credited', 3],
    ['five times at most', Array(6).fill(notPaid), 'pending', 5],
    ['no more when it was credited before', [refusal('ALREADY_PROCESSED')], 'already', 1],
    ['no more when the server refuses', [refusal('FORBIDDEN'), paid], 'pending', 1],
  ])('%s', async (_, replies, kind, asked) => {
    jest.useFakeTimers();
    const backend = fakeBackend({
      'POST /payments/cashfree/verify': () => replies[backend.calls.length - 1] ?? broken,
    });
    const result = pollCashfreeVerify('order', () => true);
    await jest.advanceTimersByTimeAsync(30_000);
    expect((await result).kind).toBe(kind);
    expect(backend.calls).toHaveLength(asked);
  });

  test('a declined payment is no pending one', async () => {
    jest.useFakeTimers();
    fakeBackend({ 'POST /payments/cashfree/verify': () => refusal('PAYMENT_DECLINED') });
    const declined = expect(pollCashfreeVerify('order', () => true)).rejects.toMatchObject({
      code: 'PAYMENT_DECLINED',
    });
    await jest.advanceTimersByTimeAsync(0);
    await declined;
  });

  test('not any more once the shop is closed', async () => {
    jest.useFakeTimers();
    const backend = fakeBackend({ 'POST /payments/cashfree/verify': () => notPaid });
    let isOpen = true;
    const result = pollCashfreeVerify('order', () => isOpen);
    await jest.advanceTimersByTimeAsync(100);
    isOpen = false;
    await jest.advanceTimersByTimeAsync(30_000);
    expect(await result).toEqual({ kind: 'pending' });
    expect(backend.calls).toHaveLength(1);
  });
});
