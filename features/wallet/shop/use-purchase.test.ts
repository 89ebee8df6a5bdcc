import { act, renderHook } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import { setupPlayBillingListeners } from '../play-billing';
import { usePurchase } from './use-purchase';

jest.mock('../play-billing', () => ({
  restoreAndProcessPlayPurchases: async () => {},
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
