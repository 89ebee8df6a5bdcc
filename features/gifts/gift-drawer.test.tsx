import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend } from '@/scripts/jest/backend';
import { GiftDrawer } from './gift-drawer';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@/features/wallet/recharge-modal', () => ({ RechargeModal: () => null }));

test.each([
  ['closes', false],
  ['stays open while the user is buying coins in it', true],
])('the drawer %s when a lucky gift has won', async (_, isRecharging) => {
  fakeBackend({
    'GET /gifts': () => ({ body: [{ _id: 'rose', name: 'Rose', category: 'basic', coinCost: 10 }] }),
  });
  const onClose = jest.fn();
  const drawer = (hasLuckyResult: boolean) => (
    <QueryClientProvider client={queryClient}>
      <GiftDrawer
        visible
        recipients={[{ userId: 'ravi', name: 'Ravi' } as never]}
        walletCoins={5}
        hasLuckyResult={hasLuckyResult}
        onClose={onClose}
      />
    </QueryClientProvider>
  );
  await render(drawer(false));
  const recharge = await screen.findAllByText(/Recharge/i);
  if (isRecharging) await act(async () => void fireEvent.press(recharge[0]!));
  await screen.rerender(drawer(true));
  expect(onClose).toHaveBeenCalledTimes(isRecharging ? 0 : 1);
  queryClient.clear();
});
