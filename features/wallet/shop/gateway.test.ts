import { act, renderHook, waitFor } from '@testing-library/react-native';
import { redirectSystemPath } from '@/app/+native-intent';
import { openAuthBrowser } from '@/lib/platform/auth-browser';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import { useAuthStore } from '@/store/auth.store';
import { awaitedOrder } from '../open-orders';
import { usePurchase } from './use-purchase';

jest.mock('@/config/env', () => ({ ...jest.requireActual('@/config/env'), isPlayBuild: false }));
jest.mock('@/lib/platform/auth-browser', () => ({ openAuthBrowser: jest.fn() }));

test('keeps the user in the shop after a payment in the browser window', async () => {
  const link = 'tavrio://payment-status?order_id=order_8';
  const window = later<string | null>();
  jest.mocked(openAuthBrowser).mockReturnValue(window.promise);
  fakeBackend({
    'POST /payments/cashfree/create-order': () => ({
      body: { orderId: 'order_8', paymentUrl: 'https://pay.example' },
    }),
    'POST /payments/cashfree/verify': () => ({ status: 409, body: { code: 'ALREADY_PROCESSED' } }),
  });
  const { result } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
  expect(redirectSystemPath({ path: link })).toBe(link);
  await act(async () => void result.current.buy(DEFAULT_TOPUP_PACKS[0]!));
  expect([redirectSystemPath({ path: link }), redirectSystemPath({ path: 'tavrio://room/1' })]).toEqual([
    null,
    'tavrio://room/1',
  ]);
  await act(async () => window.give(link));
  expect(redirectSystemPath({ path: link })).toBe(link);
  expect(result.current.notice?.kind).toBe('success');
});

test('opens no payment page after the user has closed the shop', async () => {
  const order = later<Reply>();
  fakeBackend({ 'POST /payments/cashfree/create-order': () => order.promise });
  jest.mocked(openAuthBrowser).mockClear();
  const { result, unmount } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
  await act(async () => void result.current.buy(DEFAULT_TOPUP_PACKS[0]!));
  await unmount();
  await act(async () => order.give({ body: { orderId: 'o1', paymentUrl: 'https://pay.example' } }));
  expect(openAuthBrowser).not.toHaveBeenCalled();
  expect(awaitedOrder()?.id).not.toBe('o1');
});

test('does not offer a used first-recharge offer again, even if the offers fail to load', async () => {
  useAuthStore.setState({ userId: 'asha' });
  fakeBackend({
    'POST /payments/cashfree/create-order': () => ({ body: { orderId: 'o2', paymentUrl: 'https://pay' } }),
    'POST /payments/cashfree/verify': () => ({
      body: { success: true, coinsCredited: 5, isFirstRecharge: true },
    }),
    'GET /api/v1/bootstrap': () => ({ status: 503, body: {} }),
  });
  jest.mocked(openAuthBrowser).mockResolvedValue(null);
  queryClient.setQueryData(APP_QUERY_KEYS.bootstrap, { user: {} });
  const { result } = await renderHook(() => usePurchase(DEFAULT_TOPUP_PACKS));
  await act(async () =>
    result.current.buy(DEFAULT_TOPUP_PACKS.find((pack) => pack.firstRechargeTier === 'B')!),
  );
  await waitFor(() => expect(result.current.summary?.tierTitle).toBeDefined());
  expect(queryClient.getQueryData(APP_QUERY_KEYS.bootstrap)).toMatchObject({
    firstRecharge: { claimed: ['B'] },
  });
});
