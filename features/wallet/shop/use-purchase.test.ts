import { act, renderHook } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import { useAuthStore } from '@/store/auth.store';
import { followOrder, keepOrder } from '../open-orders';
import {
  purchasePlayProduct,
  restoreAndProcessPlayPurchases,
  setupPlayBillingListeners,
} from '../play-billing';
import { usePurchase } from './use-purchase';

jest.mock('../play-billing', () => ({
  getPlayAccountHash: async () => 'hash',
  playProductId: (id: string) => id,
  purchasePlayProduct: jest.fn(),
  restoreAndProcessPlayPurchases: jest.fn(async () => {}),
  setupPlayBillingListeners: jest.fn(() => () => {}),
}));

test.each([true, false])(
  'reloads the vouchers only after a first purchase (first: %s)',
  async (isFirstRecharge) => {
    const vouchers = ['user-vouchers', 'active'];
    queryClient.setQueryData(vouchers, {});
    await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
    const [onStoreResult] = jest.mocked(setupPlayBillingListeners).mock.lastCall!;
    await act(async () => onStoreResult({ status: 'credited', res: { isFirstRecharge } } as never));
    expect(queryClient.getQueryState(vouchers)?.isInvalidated).toBe(isFirstRecharge);
  },
);

test('looks for a purchase that ends after the shop has closed', async () => {
  const end = later<void>();
  jest.mocked(purchasePlayProduct).mockReturnValue(end.promise);
  const { result, unmount } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
  await act(async () => void result.current.buy(DEFAULT_TOPUP_PACKS[0]!));
  const [, , isWanted] = jest.mocked(purchasePlayProduct).mock.lastCall!;
  expect(isWanted?.()).toBe(true);
  await unmount();
  expect(isWanted?.()).toBe(false);
  jest.mocked(restoreAndProcessPlayPurchases).mockClear();
  await act(async () => end.give());
  expect(restoreAndProcessPlayPurchases).toHaveBeenCalledTimes(1);
});

test.each([
  [1, 'success'],
  [0, undefined],
])(
  'if a purchase seems cancelled, looks whether it was paid after all (found: %d)',
  async (restored, kind) => {
    jest.useFakeTimers();
    jest.mocked(restoreAndProcessPlayPurchases).mockResolvedValue({ restored, pending: 0, failed: 0 });
    const { result } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
    const [, onStoreError] = jest.mocked(setupPlayBillingListeners).mock.lastCall!;
    await act(async () => onStoreError({ isUserCancel: true, message: 'Purchase was cancelled.' }));
    expect(result.current.notice).toBeNull();
    await act(() => jest.advanceTimersByTimeAsync(5_000));
    expect(result.current.notice?.kind).toBe(kind);
    jest.useRealTimers();
  },
);

test('says nothing more if a purchase that seemed cancelled is credited at once', async () => {
  jest.useFakeTimers();
  jest.mocked(restoreAndProcessPlayPurchases).mockResolvedValue({ restored: 1, pending: 0, failed: 0 });
  const { result } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
  const [onStoreResult, onStoreError] = jest.mocked(setupPlayBillingListeners).mock.lastCall!;
  await act(async () => onStoreError({ isUserCancel: true, message: 'Purchase was cancelled.' }));
  await act(async () => onStoreResult({ status: 'credited', productId: 'p' }));
  await act(() => jest.advanceTimersByTimeAsync(5_000));
  expect(result.current).toMatchObject({ notice: null, summary: {} });
  jest.useRealTimers();
});

test('shows the number of an earlier order until its payment has arrived', async () => {
  const verdict = later<Reply>();
  fakeBackend({ 'POST /payments/cashfree/verify': () => verdict.promise });
  keepOrder('order_7');
  const { result } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
  expect(result.current.notice?.message).toMatch(/Ref: order_7$/);
  await act(async () => verdict.give({ status: 409, body: { code: 'ALREADY_PROCESSED' } }));
  expect(result.current.notice?.kind).toBe('success');
});

test.each([
  ['names no order after a later one has arrived', 'ALREADY_PROCESSED', undefined],
  ['names the earlier order after a later one has expired', 'PAYMENT_EXPIRED', 'earlier'],
  ['names the latest order although its check is refused for now', 'ECONOMY_MAINTENANCE', 'later'],
])('%s', async (title, code, named) => {
  useAuthStore.setState({ userId: title });
  fakeBackend({
    'POST /payments/cashfree/verify': ({ body }) => ({
      status: 409,
      body: { code: JSON.stringify(body).includes('later') ? code : 'ORDER_NOT_PAID' },
    }),
  });
  keepOrder('earlier');
  await followOrder('later');
  const { result } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
  await act(() => followOrder('later'));
  expect(result.current.notice?.message.match(/Ref: (.*)/)?.[1]).toBe(named);
});

test('tells that a payment has arrived after a maintenance of the wallet', async () => {
  jest.useFakeTimers();
  useAuthStore.setState({ userId: 'maintenance' });
  const codes = ['ECONOMY_MAINTENANCE', 'ECONOMY_MAINTENANCE', 'ALREADY_PROCESSED'];
  fakeBackend({
    'POST /payments/cashfree/verify': () => ({ status: 409, body: { code: codes.shift() } }),
  });
  keepOrder('order_9');
  const { result } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
  await act(() => jest.advanceTimersByTimeAsync(70_000));
  expect(result.current.notice?.kind).toBe('news');
  await act(() => jest.advanceTimersByTimeAsync(70_000));
  expect(result.current.notice?.kind).toBe('success');
  jest.useRealTimers();
});
